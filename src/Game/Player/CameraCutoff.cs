/// <summary>Keeps the camera out of the ground and the rocks, and these from between it and the body that it follows.</summary>
public sealed class CameraCutoff
{
    /// <summary>For the sake of caution the camera does not come closer than this part of the free way.</summary>
    private const float leastCautiousWay = 0.75f;

    /// <summary>So far ahead it looks for what comes between, in seconds: that is how long it may take to get before it.</summary>
    private const float foresight = 0.6f;

    /// <summary>Within that time it looks so often.</summary>
    private const int glances = 5;

    /// <summary>How quickly it notices that it moves otherwise.</summary>
    private const float attention = 40;

    private readonly CastHit[] hits = new CastHit[5];

    /// <summary>The middle of the body, how far above it the way to the camera would begin, and how far it does.</summary>
    private (Vector3 Body, float Height, float Room) origin;

    /// <summary>Where the way to the camera begins, and its direction.</summary>
    private (Vector3 Start, Vector3 Way) last;

    /// <summary>Their change in a second.</summary>
    private (Vector3 Start, Vector3 Way) speed;

    /// <summary>Where the camera is, seen from the body: away from it and above it, metres.</summary>
    private Vector2 seated;

    /// <summary>Seconds since something last pushed it.</summary>
    private float restTime;

    /// <summary>Layers that push the camera towards the body.</summary>
    public LayerMask CutoffMask { get; init; }

    /// <summary>Things with one of these tags do not.</summary>
    public IReadOnlyList<string> ExcludeCutoffTags { get; init; } = [];

    /// <summary>How quickly the camera comes in when something gets between. Through rock it goes at once.</summary>
    public float CutoffLerp { get; init; } = 9999999;

    /// <summary>How quickly it goes back out.</summary>
    public float ReleaseLerp { get; init; } = 9999999;

    /// <summary>How quickly it gets to another place where open water leads there.</summary>
    public float GlideLerp { get; init; } = 9999999;

    /// <summary>Seconds for which nothing may be in the way before it does: between rocks it would go to and fro.</summary>
    public float Patience { get; init; }

    /// <summary>
    /// From how far off it makes room for what is about to come between: so many times the room that the eye needs.
    /// </summary>
    public float Caution { get; init; } = 1;

    /// <summary>With less way than this behind it the camera has no room for caution, and sees more at the sides.</summary>
    public float CrampedWay { get; init; }

    /// <summary>Radius of the room that the eye needs.</summary>
    public float EyeRadius { get; set; }

    /// <summary>How far the camera is from the body now.</summary>
    public float Reach { get; private set; } = float.PositiveInfinity;

    /// <summary>The camera is somewhere else now: it takes its place at once.</summary>
    public void Reset() => (Reach, restTime, seated) = (float.PositiveInfinity, float.PositiveInfinity, default);

    /// <summary>Looks how much room there is above the body. To be called once it has moved, before all that asks for a way.</summary>
    /// <param name="body">The middle of the body.</param>
    /// <param name="height">How far above the body the way to the camera begins.</param>
    public void LookUp(Vector3 body, float height) => origin = (body, height, CutoffMask.IsEmpty ? height : FindRoomAbove(body, height));

    /// <summary>Brings the camera before whatever stands between it and the body.</summary>
    /// <param name="position">Where it would like to be.</param>
    /// <param name="leastReach">It does not come nearer to the body than this.</param>
    /// <param name="deltaTime">Seconds.</param>
    public Vector3 Apply(Vector3 position, float leastReach, float deltaTime)
    {
        if (CutoffMask.IsEmpty) { return position; }
        var (start, way, length) = FindWay(position);
        if (length == 0) { return position; }
        // Above the body it is far enough from it already.
        float least = MathF.Max(leastReach - origin.Room, 0);
        float free = MathF.Max(FindFreeWay(start, way, length), least);
        float wanted = MathF.Max(FindFreeWay(start, way, free, Caution), MathF.Max(free * leastCautiousWay, MathF.Min(free, CrampedWay)));
        wanted = MathF.Min(wanted, Foresee(start, way, length, least, deltaTime));
        Reach = MathF.Min(Reach, length);
        restTime = wanted < Reach - 0.01f ? 0 : restTime + deltaTime;
        // Close behind the body is no place to wait.
        float patience = Patience * Math.Clamp((Reach / MathF.Max(CrampedWay, 0.01f) * 2) - 1, 0, 1);
        float rate = wanted < Reach ? CutoffLerp : patience == 0 ? ReleaseLerp : ReleaseLerp * Math.Clamp((restTime / patience) - 1, 0, 1);
        float next = Reach + ((wanted - Reach) * Math.Clamp(rate * deltaTime, 0, 1));
        Reach = next <= free || IsBehindObstacle(start + (way * next), -way, next - free) ? next : free;
        return Glide(start + (way * Reach), origin.Body, way, deltaTime);
    }

    /// <summary>How far the camera could be from the body on the way to some place.</summary>
    /// <inheritdoc cref="Apply"/>
    /// <param name="size">So many times the room that the eye needs.</param>
    public float FindReach(Vector3 position, float size = 1)
    {
        var (start, way, length) = FindWay(position);
        return FindFreeWay(start, way, length, size);
    }

    /// <summary>How far the eye gets before it meets something that it must not look through.</summary>
    /// <param name="start">Where it begins.</param>
    /// <param name="way">Its direction.</param>
    /// <param name="length">The farthest that it goes.</param>
    /// <param name="size">So many times the room that it needs.</param>
    public float FindFreeWay(Vector3 start, Vector3 way, float length, float size = 1)
    {
        Array.Clear(hits);
        int count = Physics.CastSphere(start, EyeRadius * size, way, length, CutoffMask, hits);
        for (int i = 0; i < count; i++)
        {
            if (!IsExcluded(hits[i].Collider.SceneObject.Tag)) { return hits[i].Distance; }
        }
        return length;
    }

    private (Vector3 Start, Vector3 Way, float Length) FindWay(Vector3 position)
    {
        var (body, height, room) = origin;
        var start = body + new Vector3(0, room, 0);
        // Below an overhang the camera comes down to the body's height.
        position.Y += (start.Y - position.Y) * MathF.Min((1 - (room / height)) * 2, 1);
        var way = position - start;
        float length = way.Length();
        return (start, length == 0 ? way : way / length, length);
    }

    /// <summary>Takes the camera to its new place by and by, as far as there is open water on the way.</summary>
    /// <param name="place">Where it is to be.</param>
    /// <param name="body">The middle of the body.</param>
    /// <param name="way">Its bearing, which is the player's.</param>
    /// <param name="deltaTime">Seconds.</param>
    private Vector3 Glide(Vector3 place, Vector3 body, Vector3 way, float deltaTime)
    {
        var aside = (way with { Y = 0 }).Normalized();
        var offset = place - body;
        var seat = new Vector2(Vector3.Dot(offset, aside), offset.Y);
        float part = float.IsInfinity(deltaTime) || seated == default ? 1 : Math.Clamp(GlideLerp * deltaTime, 0, 1);
        var late = (seat - seated) * (part - 1);
        float length = late.Length();
        if (length > 0.01f)
        {
            var back = ((aside * late.X) + new Vector3(0, late.Y, 0)) / length;
            // Where it is to be it may touch the rock.
            float free = FindFreeWay(place, back, length, 0.8f);
            place += back * free;
            seat += late * (free / length);
        }
        seated = seat;
        return place;
    }

    /// <summary>How far off the camera may be now to get gently before what will soon stand between, if all goes on as it does.</summary>
    private float Foresee(Vector3 start, Vector3 way, float length, float least, float deltaTime)
    {
        if (float.IsInfinity(Reach) || float.IsInfinity(deltaTime))
        {
            (last, speed) = ((start, way), default);
            return length;
        }
        float part = 1 - MathF.Exp(-attention * deltaTime);
        speed.Start = Vector3.Lerp(speed.Start, (start - last.Start) / deltaTime, part);
        speed.Way = Vector3.Lerp(speed.Way, (way - last.Way) / deltaTime, part);
        last = (start, way);

        // The body itself gets no farther than to the next wall.
        var (step, turn) = (speed.Start * foresight, speed.Way * foresight);
        float stepLength = step.Length();
        if (stepLength > 0.01f) { step *= FindFreeWay(start, step / stepLength, stepLength) / stepLength * 0.9f; }
        float allowed = length;
        for (int i = 1; i <= glances; i++)
        {
            float time = i / (float)glances;
            float free = MathF.Max(FindFreeWay(start + (step * time), (way + (turn * time)).Normalized(), length), least);
            allowed = MathF.Min(allowed, float.Lerp(free, length, time * time * (3 - (2 * time))));
        }
        return allowed;
    }

    private float FindRoomAbove(Vector3 place, float height)
    {
        float room = FindFreeWay(place, Vector3.UnitY, height);
        // Where a wall leans over the body, the way up may end in it.
        if (FindFreeWay(place + new Vector3(0, room * 0.99f, 0), -Vector3.UnitY, room) == 0) { return 0; }
        // What starts close below the rock does not get far.
        return MathF.Max((room * 2) - height, 0);
    }

    /// <summary>Whether the eye would be in open water there. From within a rock its far side is not met.</summary>
    private bool IsBehindObstacle(Vector3 place, Vector3 wayBack, float length) =>
        FindFreeWay(place, wayBack, length) is var free && free > 0 && free < length;

    private bool IsExcluded(string tag)
    {
        // Going through it as a list would allocate.
        for (int i = 0; i < ExcludeCutoffTags.Count; i++)
        {
            if (tag == ExcludeCutoffTags[i]) { return true; }
        }
        return false;
    }
}
