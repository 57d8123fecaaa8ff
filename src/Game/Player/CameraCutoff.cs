/// <summary>
/// Brings the camera before the rocks that stand behind the body, or aside, up or down into the open, but never so near that the
/// body would fill the picture: then it goes into the rock, and what is left between the two is cut away.
/// </summary>
public sealed class CameraCutoff
{
    /// <summary>How quickly rock gives way, and how quickly it comes back.</summary>
    private const float openingRate = 18, closingRate = 12;

    /// <summary>Of what is thinner than this before the eye, nobody sees anything, metres.</summary>
    private const float thinnest = 0.05f;

    /// <summary>From here on the eye is in a rock altogether, metres.</summary>
    private const float deepest = 0.01f;

    /// <summary>Metres to the skin of a column or a boulder from within, at most, and degrees from straight ahead at which that is looked for.</summary>
    private const float thinRock = 2.5f, sideways = 40;

    /// <summary>Folds of a rock between the body and the eye that are looked at, and a step through its skin, metres.</summary>
    private const int mostSkins = 6;
    private const float skinStep = 0.01f;

    private readonly CastHit[] hits = new CastHit[5];

    /// <summary>By so many degrees it goes aside at most to stand in the open, or the body would leave the picture.</summary>
    private const int farthestAside = 25;

    /// <summary>By so many degrees it rises or sinks at most where there is no room at the sides.</summary>
    private const int farthestUp = 45;

    /// <summary>So many degrees to either side it looks for room: once round most walls and corners.</summary>
    private const int farthestTurn = 125;

    /// <summary>To stand in the open it comes as near as this, metres.</summary>
    private const float nearestInOpen = 2.6f;

    /// <summary>In a fight it turns away from a rock so many metres before that would bring it nearer than it may come.</summary>
    private const float roomToBackOff = 1.5f;

    /// <summary>Metres by which an open place may become narrower before it looks for another one.</summary>
    private const float steadiness = 0.3f;

    /// <summary>
    /// For the camera to stand in the open, an opponent may be so many degrees outside its part of the picture, and at most so many
    /// where there is no other room.
    /// </summary>
    private const float tolerance = 12, mostMissed = 60;

    /// <summary>Its way begins where so many times the room that it needs is free: beside a rock that it touches it would get nowhere.</summary>
    private const float leeway = 1.1f;

    /// <summary>How quickly it goes aside, up or down and comes back.</summary>
    private const float asideRate = 6;

    /// <summary>So many seconds before a rock would be in its way it begins to come nearer.</summary>
    private const float foretime = 0.2f;

    /// <summary>How quickly it learns where its way leads: not from a single picture.</summary>
    private const float learningRate = 12;

    /// <summary>By so much rocks have brought it nearer, metres.</summary>
    private float shortening;

    /// <summary>By so many degrees it stands aside of where it would like to be, as seen from the body.</summary>
    private float aside;

    /// <summary>By so many degrees it stands higher than it would like to.</summary>
    private float rise;

    /// <summary>Where its way began and in which direction it led in the last picture, if there was one.</summary>
    private (Vector3 Start, Vector3 Way)? last;

    /// <summary>How its way turns and where it begins, a second.</summary>
    private Vector3 turning, moving;

    /// <summary>Layers that push the camera towards the body.</summary>
    public LayerMask CutoffMask { get; init; }

    /// <summary>Things with one of these tags do not.</summary>
    public IReadOnlyList<string> ExcludeCutoffTags { get; init; } = [];

    /// <summary>The camera does not come nearer for them than this, metres.</summary>
    public float LeastReach { get; init; }

    /// <summary>How quickly it comes in and goes back out.</summary>
    public float Lerp { get; init; } = 9999999;

    /// <summary>How quickly it comes in if that is quicker: nobody gets it into a wall by running towards it.</summary>
    public float LerpIn { get; init; }

    /// <summary>Metres a second by which it comes in at most: what is quicker looks like a jump.</summary>
    public float QuickestIn { get; init; } = float.PositiveInfinity;

    /// <summary>How hurriedly it turns away from a rock behind it while the body comes towards it, 0..1. At 0 it waits until it is in the rock.</summary>
    public float Foresight { get; init; }

    /// <summary>The body comes towards it.</summary>
    public bool IsBackingOff { get; set; }

    /// <summary>Radius of the room that the eye needs.</summary>
    public float EyeRadius { get; set; } = 0.3f;

    /// <summary>So far from the eye all rock is to be cut away, metres.</summary>
    public float CutAway { get; private set; }

    /// <summary>How much the eye is within rock, 0..1.</summary>
    public float InRock { get; private set; }

    /// <summary>It is in a column or a boulder: of that nothing need be shown.</summary>
    public bool IsRockThin { get; private set; }

    /// <summary>
    /// Degrees to turn round the body, to the right, until the place that it would like to be at is in the open and the opponent
    /// beside the body.
    /// </summary>
    public float TurnToOpen { get; private set; }

    /// <summary>How hurriedly it has to turn there, 0..1.</summary>
    public float Hurry => MathF.Max(InRock, IsWary ? Foresight : 0);

    /// <summary>It turns away from rocks that it will soon back into.</summary>
    public bool IsWary => IsBackingOff && Foresight > 0;

    /// <summary>The camera is somewhere else now: it takes its place at once.</summary>
    public void Reset() => (last, shortening, aside, rise, TurnToOpen, CutAway, InRock) = (null, 0, 0, 0, 0, 0, 0);

    /// <summary>Finds where the camera may be.</summary>
    /// <param name="body">What it must see.</param>
    /// <param name="start">Above the body: here its way begins.</param>
    /// <param name="position">Where it would like to be.</param>
    /// <param name="leastReach">It does not come nearer to the start than this.</param>
    /// <param name="fight">Says where the opponent is best seen.</param>
    /// <param name="opponent">The way to it from the body, if there is one. The two share the picture: nothing may move them aside.</param>
    /// <param name="deltaTime">Seconds.</param>
    public Vector3 Apply(Vector3 body, Vector3 start, Vector3 position, float leastReach, FightView fight, Vector3? opponent, float deltaTime)
    {
        if (position == start) { return position; }
        // Below a ledge its way would begin within the rock, where it meets nothing.
        float height = MathF.Max(start.Y - body.Y, 0);
        start.Y -= height - FindFreeWay(body, Vector3.UnitY, height, EyeRadius * leeway);
        var way = position - start;
        float length = way.Length();
        way /= length;
        // A fight needs some distance, and whoever backs off will soon need more.
        float room = MathF.Min(FightView.IsOn(opponent) ? LeastReach + roomToBackOff : IsWary ? length : nearestInOpen, length);
        float preferred = fight.FindRest(-way, opponent);
        float? open = FindOpenSide(start, way, length, room, preferred, fight, opponent);
        TurnToOpen = open ?? preferred;
        bool isAside = open is >= -farthestAside and <= farthestAside;
        // Without a rock in its way it only turns there: both fighters would leave the middle of the picture.
        bool isHeld = open != preferred || FindFreeWay(start, way, length, EyeRadius) < room;
        aside += ((isAside && isHeld ? fight.LimitAside(TurnToOpen) : 0) - aside) * (1 - MathF.Exp(-asideRate * deltaTime));
        float? higher = isAside ? null : FindOpenHeight(start, way, length, room);
        rise += ((higher ?? 0) - rise) * (1 - MathF.Exp(-asideRate * deltaTime));
        isAside |= higher is not null;
        float least = MathF.Max(leastReach, isAside ? nearestInOpen : LeastReach);
        way = Raise(way.Rotate(aside, Vector3.UnitY), rise);
        float free = MathF.Min(FindFreeWay(start, way, length, EyeRadius), FindFreeWaySoon(start, way, length, deltaTime));
        float rest = length - MathF.Min(MathF.Max(free, least), length) - shortening;
        shortening += MathF.Min(rest * Math.Clamp((rest > 0 ? MathF.Max(Lerp, LerpIn) : Lerp) * deltaTime, 0, 1), QuickestIn * deltaTime);
        var place = start + (way * MathF.Max(length - shortening, 0));
        Open(body, place, deltaTime);
        return place;
    }

    /// <summary>How far it will get in a moment, if all goes on as it does.</summary>
    private float FindFreeWaySoon(Vector3 start, Vector3 way, float length, float deltaTime)
    {
        if (last is not { } before || !float.IsFinite(deltaTime)) { (turning, moving) = (Vector3.Zero, Vector3.Zero); }
        else
        {
            float part = 1 - MathF.Exp(-learningRate * deltaTime);
            turning += (((way - before.Way) / deltaTime) - turning) * part;
            moving += (((start - before.Start) / deltaTime) - moving) * part;
        }
        last = (start, way);
        return FindFreeWay(start, (way + (turning * foretime)).Normalized(), length, EyeRadius) - MathF.Max(Vector3.Dot(moving, way) * foretime, 0);
    }

    /// <summary>How far round the body there is room for the eye, degrees, if anywhere.</summary>
    /// <param name="preferred">There it looks first.</param>
    private float? FindOpenSide(Vector3 start, Vector3 way, float length, float room, float preferred, FightView fight, Vector3? opponent)
    {
        float? best = null;
        float least = float.MaxValue;
        for (int angle = 0; angle <= farthestTurn; angle += angle < farthestAside ? 5 : 10)
        {
            // First to the side to which it went before.
            float side = MathF.CopySign(angle, TurnToOpen - preferred);
            if (IsBetter(preferred + side) || (angle > 0 && IsBetter(preferred - side))) { return best; }
        }
        return best;

        // Says whether it is good enough.
        bool IsBetter(float angle)
        {
            var turned = way.Rotate(angle, Vector3.UnitY);
            float missed = MathF.Abs(fight.FindRest(-turned, opponent));
            // Of two sides that are as good it keeps to one.
            float change = MathF.Abs(angle - TurnToOpen);
            float cost = missed + (change / 4);
            if (missed > mostMissed || cost >= least || FindFreeWay(start, turned, length, EyeRadius) < room - (change < 1 ? steadiness : 0)) { return false; }
            (best, least) = (angle, cost);
            return missed < tolerance;
        }
    }

    /// <summary>By how many degrees to rise until there is room for the eye, if anywhere.</summary>
    private float? FindOpenHeight(Vector3 start, Vector3 way, float length, float room)
    {
        for (int angle = 0; angle <= farthestUp; angle += 5)
        {
            // First the way that it went before.
            float first = MathF.CopySign(angle, rise);
            if (FindFreeWay(start, Raise(way, first), length, EyeRadius) >= room) { return first; }
            if (FindFreeWay(start, Raise(way, -first), length, EyeRadius) >= room) { return -first; }
        }
        return null;
    }

    private static Vector3 Raise(Vector3 way, float angle) => way.Rotate(angle, Vector3.Cross(way, Vector3.UnitY).Normalized());

    /// <summary>Has the rocks between the two give way.</summary>
    private void Open(Vector3 body, Vector3 eye, float deltaTime)
    {
        var sight = eye - body;
        float length = sight.Length();
        // A low stone would hide its lower half first.
        var low = sight + new Vector3(0, EyeRadius, 0);
        float free = MathF.Min(FindFreeWay(body, sight / length, length, EyeRadius / 4), FindFreeWay(eye - low, low.Normalized(), length, EyeRadius / 4));
        // A wall that the body touches would hide its head from the side.
        float hidden = free < length ? MathF.Min(length - free + (EyeRadius * 2), length) : 0;
        float rate = hidden > CutAway ? openingRate : closingRate;
        CutAway += (hidden - CutAway) * (1 - MathF.Exp(-rate * deltaTime));
        if (hidden == 0 && CutAway < thinnest) { CutAway = 0; }
        InRock = hidden > 0 ? Math.Clamp(FindDepth(body, sight / length, length) / deepest, 0, 1) : 0;
        IsRockThin = InRock > 0 && IsThin(eye, -sight / length);
    }

    /// <summary>The rock around the eye ends soon to both sides and above.</summary>
    private bool IsThin(Vector3 eye, Vector3 ahead) =>
        EndsSoon(eye, ahead.Rotate(sideways, Vector3.UnitY)) && EndsSoon(eye, ahead.Rotate(-sideways, Vector3.UnitY)) && EndsSoon(eye, Raise(ahead, sideways));

    // Only from outside its skin is met.
    private bool EndsSoon(Vector3 eye, Vector3 way) => Physics.CastRay(eye + (way * thinRock), -way, thinRock, CutoffMask, out _);

    /// <summary>How far the eye is within a rock, metres along the line of sight.</summary>
    private float FindDepth(Vector3 body, Vector3 way, float length)
    {
        // From within a rock its skin is not met, but on the way there it is: the last one that is met there is the eye's own.
        float last = 0;
        for (int i = 0; i < mostSkins && Physics.CastRay(body + (way * last), way, length - last, CutoffMask, out var skin); i++)
        {
            last += skin.Distance + skinStep;
        }
        return last == 0 || last >= length || Physics.CastRay(body + (way * length), -way, length - last, CutoffMask, out _) ? 0 : length - last;
    }

    /// <summary>How far the eye gets before it meets something that it must not look through.</summary>
    private float FindFreeWay(Vector3 start, Vector3 way, float length, float radius)
    {
        Array.Clear(hits);
        int count = Physics.CastSphere(start, radius, way, length, CutoffMask, hits);
        for (int i = 0; i < count; i++)
        {
            if (!IsExcluded(hits[i].Collider.SceneObject.Tag)) { return hits[i].Distance; }
        }
        return length;
    }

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
