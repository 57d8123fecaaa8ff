/// <summary>Leads whoever swims round a rock and out of a cave: along the ways of those who live on the ground, as far as one sees.</summary>
public sealed class WayRound(LayerMask solid)
{
    /// <summary>Metres of the way that are looked at together: it bends round every stone and ledge, over which one swims.</summary>
    private const float outlook = 100;

    /// <summary>Metres above the ground from which whoever walks on it looks along the way: from its feet each bump would hide that.</summary>
    private const float eyeHeight = 1;

    /// <summary>How far beside the ways on the ground both ends may be, metres.</summary>
    private const float reach = 15;

    /// <summary>No water is deeper, metres.</summary>
    private const float depth = 100;

    /// <summary>Metres from one place to the next at which a way down from a roof is looked for, and how many of them.</summary>
    private const float roofStep = 7;
    private const int roofSteps = 3;

    /// <summary>The part of a way along the ground that a shortcut may have.</summary>
    private const float worthwhile = 0.5f;

    /// <summary>Metres from one place to the next at which the ground below a straight way is looked at.</summary>
    private const float groundStep = 3;

    /// <summary>Metres above its goal to which one sinks.</summary>
    private const float sameHeight = 0.6f;

    /// <summary>Metres from the middle of whoever sinks to its sides.</summary>
    private const float width = 1;

    private readonly CastHit[] hits = new CastHit[16];
    private Vector3 start;

    /// <summary>Metres of the way up to the farthest place that was found on it.</summary>
    private float passed;

    /// <summary>Metres between the places on the way that are tried.</summary>
    public float Step { get; init; } = 4;

    /// <summary>Metres over which whoever goes there gets without being led round.</summary>
    public float Climb { get; init; }

    /// <summary>Metres that have to be free to both sides of where a straight way ends: whoever brushes along a wall gets stuck there.</summary>
    public float Girth { get; init; }

    /// <summary>
    /// Metres by which the way may bend where it is called straight, for whoever walks over bumps: from the ground each one hides
    /// what lies behind it. At 0 one goes as far as one sees.
    /// </summary>
    public float Bend { get; init; }

    /// <summary>What is no bump.</summary>
    public LayerMask Rocks { get; init; }

    /// <summary>What has this tag one gets past without being led round.</summary>
    public string? PassableTag { get; init; }

    /// <summary>What <see cref="Find"/> has found.</summary>
    public NavPath Path { get; } = new();

    /// <summary>Metres of it beyond the place that was found on it.</summary>
    public float Rest => Path.Length - passed;

    /// <summary>False for whoever swims over a cave: it is not in it.</summary>
    public bool Find(Vector3 place, Vector3 goal)
    {
        if (!FindGround(place, out var begin) || IsBlocked(place, begin.Position) || !FindGround(goal, out var end)) { return false; }
        (start, passed) = (begin.Position, 0);
        return Navigation.FindPath(start, end.Position, NavAreas.All, Path);
    }

    /// <summary>The farthest place on the way that can be seen from where it begins.</summary>
    public Vector3 FindBend(Vector3 place)
    {
        float height = MathF.Max(place.Y - start.Y, eyeHeight);
        return FindFarthest(place with { Y = start.Y + height }, height, outlook) ?? Path.PointAt(Step) + new Vector3(0, height, 0);
    }

    /// <summary>The farthest place on the way to which one can go straight on, wherever one is. None if that leads back.</summary>
    public Vector3? FindNext(Vector3 place) => FindFarthest(place, eyeHeight, Path.Length);

    private Vector3? FindFarthest(Vector3 eye, float height, float most)
    {
        var (lift, climb) = (new Vector3(0, height, 0), new Vector3(0, Climb, 0));
        // Not below a roof.
        bool canClimb = Climb > 0 && !IsBlocked(eye, eye + (climb * 2));
        // Better than none: there a ledge is in the way of whoever sinks.
        float? overLedge = null;
        for (float ahead = MathF.Min(most, Path.Length); ahead > Step && ahead >= passed; ahead -= Step)
        {
            var below = Path.PointAt(ahead);
            var seen = below + lift;
            bool isStraight = IsStraight(eye, seen, height) || LeadsStraight(eye, seen, ahead);
            if (!isStraight && !(canClimb && IsStraight(eye + climb, seen + climb, height + Climb))) { continue; }
            // High up one would get onto the roof of whom one seeks.
            if (height > eyeHeight && IsBlocked(seen, below)) { continue; }
            if (!isStraight && eye.Y - seen.Y < Climb * 2 && !IsOpenAbove(seen))
            {
                overLedge ??= ahead;
                continue;
            }
            passed = ahead;
            return seen;
        }
        if (overLedge is { } last)
        {
            passed = last;
            return Path.PointAt(last) + lift;
        }
        return null;
    }

    /// <summary>The way itself leads there as good as straight on, and only the ground hides it.</summary>
    private bool LeadsStraight(Vector3 eye, Vector3 seen, float ahead)
    {
        if (Bend == 0) { return false; }
        var line = (seen - eye) with { Y = 0 };
        float length = line.Length();
        line /= length;
        for (float back = ahead; back > 0; back -= Step)
        {
            var way = (Path.PointAt(back) - eye) with { Y = 0 };
            float along = Vector3.Dot(way, line);
            // From here on one has come along it.
            bool isHere = along < Step;
            if ((way - (line * along)).IsLonger(isHere ? Bend + Step : Bend)) { return false; }
            if (isHere) { break; }
        }
        return !Meets(Rocks, eye, seen - eye);
    }

    /// <summary>Whoever comes over a rock can sink there, and does not lie down on a ledge above.</summary>
    private bool IsOpenAbove(Vector3 place) => !Physics.CastSphere(place + new Vector3(0, Climb, 0), width, -Vector3.UnitY, Climb, solid, out _);

    /// <summary>The same for whoever may sink first: from high up the way would lead back over the rock.</summary>
    /// <param name="place">Where one is.</param>
    /// <param name="goal">What lies behind the rock.</param>
    /// <param name="height">Metres above the ground to which one can sink.</param>
    public Vector3 FindLowBend(Vector3 place, Vector3 goal, float height)
    {
        var low = place with { Y = MathF.Min(place.Y, goal.Y + sameHeight) };
        if (IsBlocked(place, low)) { return FindBend(place); }
        if (Physics.CastRay(place, -Vector3.UnitY, place.Y - low.Y + height, solid, out var floor)) { low.Y = MathF.Min(place.Y, floor.Point.Y + height); }
        var next = FindBend(low);
        // Whoever lies on the ground gets no lower.
        return IsBlocked(place, next) && place.Y - low.Y > sameHeight ? low : next;
    }

    /// <summary>From above a cave no way leads into it: first one has to get off its roof.</summary>
    /// <param name="place">Where one is.</param>
    /// <param name="goal">What lies below.</param>
    /// <param name="forward">Where one looks, for whoever is right above it.</param>
    /// <param name="isShortest">Not straight on if another side is nearer. Whoever asks anew on its way would be sent to and fro by that.</param>
    public Vector3? FindWayDown(Vector3 place, Vector3 goal, Vector3 forward, bool isShortest = false)
    {
        var ahead = (goal - place) with { Y = 0 };
        ahead = ahead.IsLonger(1) ? ahead.Normalized() : forward;
        Vector3? best = null;
        float shortest = float.PositiveInfinity;
        for (int i = 0; i < roofSteps * 8; i++)
        {
            // Ahead at first, then to both sides by turns, then farther off.
            int side = i % 8;
            if (side == 0 && best is not null) { return best; }
            var next = place + (ahead.Rotate((side % 2 == 0 ? 22.5f : -22.5f) * (side + (side % 2)), Vector3.UnitY) * roofStep * (1 + (i / 8)));
            if (!LeadsIn(place, next, goal)) { continue; }
            if (!isShortest) { return next; }
            if (Path.Length < shortest) { (best, shortest) = (next, Path.Length); }
        }
        return best;
    }

    /// <summary>One can go straight there, and on to the goal from there.</summary>
    public bool LeadsIn(Vector3 place, Vector3 next, Vector3 goal) => !IsBlocked(place, next) && Find(next, goal);

    /// <summary>Straight on at one's own height to where one can sink to the way, if it goes far round a cliff.</summary>
    public Vector3? FindShortcut(Vector3 place)
    {
        float whole = Path.Length;
        for (float ahead = whole; ahead > whole * worthwhile; ahead -= Step)
        {
            var below = Path.PointAt(ahead) + new Vector3(0, eyeHeight, 0);
            var above = below with { Y = place.Y };
            if (below.Y > place.Y || Vector3.Distance(place, above) + place.Y - below.Y > ahead * worthwhile) { continue; }
            if (!IsBlocked(place, above) && !IsBlocked(above, below)) { return above; }
        }
        return null;
    }

    /// <summary>Nothing is in the way, neither a cliff to get up nor a chasm to get out of.</summary>
    /// <param name="place">Where one is.</param>
    /// <param name="goal">Where one wants to be.</param>
    /// <param name="height">Metres from the goal down to its ground.</param>
    public bool IsStraight(Vector3 place, Vector3 goal, float height)
    {
        if (IsBlocked(place, goal)) { return false; }
        if (Climb == 0) { return true; }
        float lowest = goal.Y - height - Climb;
        float length = Vector3.Distance(place, goal);
        for (float ahead = 0; ahead < length; ahead += groundStep)
        {
            var above = Vector3.Lerp(place, goal, ahead / length);
            if (above.Y <= lowest || !Physics.CastRay(above, -Vector3.UnitY, above.Y - lowest, solid, out _)) { return false; }
        }
        return true;
    }

    public bool IsBlocked(Vector3 place, Vector3 goal)
    {
        var way = goal - place;
        var aside = Vector3.Cross(way, Vector3.UnitY).Normalized() * Girth;
        // Beside a wall nothing would be free.
        return Meets(solid, place, way) || (Girth > 0 && (Meets(solid, place, way + aside) || Meets(solid, place, way - aside)));
    }

    public bool IsSeen(Vector3 place, Vector3 goal) => !Meets(solid, place, goal - place);

    /// <summary>On a straight way there is something of these layers that one does not get past.</summary>
    public bool Meets(LayerMask layers, Vector3 place, Vector3 way)
    {
        if (PassableTag is null) { return Physics.CastRay(place, way.Normalized(), way.Length() - 1, layers, out _); }
        int count = Physics.CastRay(place, way.Normalized(), way.Length() - 1, layers, hits);
        for (int i = 0; i < count; i++)
        {
            if (hits[i].Collider.SceneObject.Tag != PassableTag) { return true; }
        }
        return count == hits.Length;
    }

    /// <summary>Where the ways pass below whoever swims there, however high.</summary>
    private bool FindGround(Vector3 place, out NavHit ground) =>
        Navigation.FindNearest(Physics.CastRay(place, -Vector3.UnitY, depth, solid, out var floor) ? floor.Point : place, reach, out ground);
}
