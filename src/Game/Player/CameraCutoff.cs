/// <summary>Keeps the camera out of the ground and the rocks, and these from between it and the body that it follows.</summary>
public sealed class CameraCutoff
{
    /// <summary>For the sake of caution the camera does not come closer than this part of the free way.</summary>
    private const float leastCautiousWay = 0.75f;

    private readonly CastHit[] hits = new CastHit[5];

    /// <summary>Layers that push the camera towards the body.</summary>
    public LayerMask CutoffMask { get; init; }

    /// <summary>Things with one of these tags do not.</summary>
    public IReadOnlyList<string> ExcludeCutoffTags { get; init; } = [];

    /// <summary>How quickly the camera comes in when something gets between. Through rock it goes at once.</summary>
    public float CutoffLerp { get; init; } = 9999999;

    /// <summary>How quickly it goes back out.</summary>
    public float ReleaseLerp { get; init; } = 9999999;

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
    public void Reset() => Reach = float.PositiveInfinity;

    /// <summary>Brings the camera before whatever stands between it and the body.</summary>
    /// <param name="position">Where it would like to be.</param>
    /// <param name="body">The middle of the body.</param>
    /// <param name="height">How far above the body the way to the camera begins.</param>
    /// <param name="leastReach">It does not come nearer to the body than this.</param>
    /// <param name="deltaTime">Seconds.</param>
    public Vector3 Apply(Vector3 position, Vector3 body, float height, float leastReach, float deltaTime)
    {
        if (CutoffMask.IsEmpty) { return position; }
        float room = FindRoomAbove(body, height);
        var start = body + new Vector3(0, room, 0);
        // Below an overhang the camera comes down to the body's height.
        position.Y += (start.Y - position.Y) * MathF.Min((1 - (room / height)) * 2, 1);

        var way = position - start;
        float length = way.Length();
        if (length == 0) { return position; }
        way /= length;
        // Above the body it is far enough from it already.
        float free = MathF.Max(FindFreeWay(start, way, length), MathF.Max(leastReach - room, 0));
        float wanted = MathF.Max(FindFreeWay(start, way, free, Caution), MathF.Max(free * leastCautiousWay, MathF.Min(free, CrampedWay)));
        Reach = MathF.Min(Reach, length);
        float next = Reach + ((wanted - Reach) * Math.Clamp((wanted > Reach ? ReleaseLerp : CutoffLerp) * deltaTime, 0, 1));
        Reach = next <= free || IsBehindObstacle(start + (way * next), -way, next - free) ? next : free;
        return start + (way * Reach);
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
