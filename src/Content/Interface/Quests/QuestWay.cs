namespace Shoalkin.Content;

/// <summary>
/// How whoever is led by a quest's card gets to a goal. Nobody can follow a way that jumps: what was told stays until one has
/// set out for where the way turns, or until it has been wrong for a while.
/// </summary>
internal abstract class QuestWay
{
    /// <summary>What nobody gets over who is not led round it.</summary>
    protected static readonly LayerMask Rocks = LayerMask.Of(Layers.Obstacle, Layers.Border);

    /// <summary>Metres of rock that a fish swims over, without being led round.</summary>
    protected const float Ledge = 5;

    /// <summary>Metres within which one goes for what one sees.</summary>
    private const float AtHand = 8;

    /// <summary>Metres by which a goal may move and still be the same.</summary>
    private const float SameGoal = 5;

    /// <summary>Metres from the edge of a roof to where one can sink.</summary>
    private const float OffRoof = 5;

    /// <summary>Looks in a row: between two rocks or over a ridge the goal comes in sight for one.</summary>
    private const int Patience = 3;

    /// <summary>Part of the way to where it turns after which one looks for what comes next: whoever glances at the card now and then would swim past.</summary>
    private const float Begun = 0.3f;

    /// <summary>Metres to the last place in sight within which one is there.</summary>
    private const float Nearness = 3;

    private Vector3? turn;

    /// <summary>Where that was told, and the goal to which it leads.</summary>
    private (Vector3 Place, Vector3 Goal)? told;

    /// <summary>From where the player looked last.</summary>
    private Vector3 lookout;

    /// <summary>Looks since what was told was right.</summary>
    private int doubts;

    /// <summary>What leads up or down has to be told.</summary>
    public abstract bool CanRise { get; }

    public abstract IPlayerBody? Player { get; }

    /// <summary>Metres that are left where the way turns.</summary>
    public float Rest => WayRound.Rest;

    /// <summary>Metres over which one gets without being led round.</summary>
    protected abstract float Climb { get; }

    /// <summary>Metres within which one stays where one is.</summary>
    protected abstract float Standing { get; }

    /// <summary>Metres above its own place from which it looks.</summary>
    protected virtual float EyeHeight => 0;

    /// <summary>The tag of what one gets round by itself.</summary>
    protected virtual string? Passable => null;

    /// <summary>See <see cref="WayRound.Bend"/>.</summary>
    protected virtual float Bend => 0;

    protected WayRound WayRound => field ??= new(Layers.Solid | LayerMask.Of(Layers.Border)) { Climb = Climb, Girth = 0.5f, PassableTag = Passable, Bend = Bend, Rocks = Rocks };

    /// <summary>Where to go first, if one cannot go straight to the goal. To be asked every now and then.</summary>
    public Vector3? FindTurn(PlayerMovementModel player, Vector3 goal)
    {
        var place = player.Position;
        bool isSameGoal = told is { } then && (goal - then.Goal).IsShorter(SameGoal);
        if (isSameGoal && (place - lookout).IsShorter(Standing)) { return turn; }
        lookout = place;
        bool isFree = WayRound.IsStraight(Eye(place), Eye(goal), Ledge) || IsAtHand(Eye(place), Eye(goal));
        bool isOnTheWay = isSameGoal && IsOnTheWay(place);
        var next = isOnTheWay && !isFree ? FindNext(place) : null;
        // Where nothing more is in sight, as behind a ledge, one first goes on to where one was sent.
        bool isDone = isOnTheWay && (isFree || next is not null || IsBeside(place, turn!.Value));
        if (isSameGoal && !isDone)
        {
            bool isHidden = turn is { } first && WayRound.IsBlocked(Eye(place), first);
            doubts = isHidden || isFree != turn is null ? doubts + 1 : 0;
            // Whoever is so far above it would soon be on the roof over it.
            bool isBelow = turn is { } low && place.Y - low.Y > Ledge;
            if (doubts < Patience && !(isHidden && isBelow)) { return turn; }
        }
        if (!isSameGoal) { turn = null; }
        turn = isFree ? null : next ?? (turn is null || isOnTheWay ? null : FindNext(place)) ?? FindAnew(player, goal);
        (told, doubts) = ((place, goal), 0);
        return turn;
    }

    /// <summary>The next way is found anew.</summary>
    public void Forget() => told = null;

    /// <summary>All that one has to follow from where it is, if it cannot go straight to the goal.</summary>
    public NavPath? FindPath(PlayerMovementModel player, Vector3 goal)
    {
        Forget();
        return FindTurn(player, goal) is null ? null : WayRound.Path;
    }

    /// <summary>One finds it without being told.</summary>
    /// <param name="way">Metres of the shortest way there.</param>
    protected virtual bool IsNearlyStraight(Vector3 eye, Vector3 goal, float way) => false;

    private Vector3 Eye(Vector3 place) => place with { Y = place.Y + EyeHeight };

    /// <summary>Whoever sees it so near gets past the edge of a rock that it touches.</summary>
    private bool IsAtHand(Vector3 eye, Vector3 goal) => (goal - eye).IsShorter(AtHand) && WayRound.IsSeen(eye, goal);

    /// <summary>It is on its way, if perhaps not quite to that side.</summary>
    private bool IsOnTheWay(Vector3 place) =>
        turn is { } first && told is { } then && Vector3.Distance(place, then.Place) > Vector3.Distance(first, then.Place) * Begun;

    private static bool IsBeside(Vector3 place, Vector3 other) => !((other - place) with { Y = 0 }).IsLonger(Nearness);

    /// <summary>Farther along the same way: another might lead round the other side of a rock.</summary>
    private Vector3? FindNext(Vector3 place) =>
        WayRound.FindNext(place) is { } next && !IsBeside(place, next) ? next : null;

    /// <summary>As far along the shortest way as one can go straight on.</summary>
    private Vector3? FindAnew(PlayerMovementModel player, Vector3 goal)
    {
        var place = player.Position;
        if (WayRound.Find(place, goal))
        {
            return IsNearlyStraight(Eye(place), Eye(goal), WayRound.Path.Length) ? null : WayRound.FindNext(place) ?? WayRound.FindBend(place);
        }
        // Over a roof it keeps to what was told: from the next place another side might come first.
        if (turn is { } last && !IsBeside(place, last) && WayRound.LeadsIn(place, last, goal)) { return last; }
        if (WayRound.FindWayDown(place, goal, player.Forward) is not { } edge) { return null; }
        // Whoever has nearly got to the edge is to go on until it is off the roof, but not onto the next one.
        var beyond = edge + ((edge - place).Normalized() * OffRoof);
        return FindNext(place) ?? (WayRound.LeadsIn(place, beyond, goal) ? beyond : edge);
    }
}
