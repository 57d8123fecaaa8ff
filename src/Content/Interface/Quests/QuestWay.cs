namespace Shoalkin.Content;

/// <summary>How whoever is led by a quest's card gets to a goal.</summary>
internal abstract class QuestWay
{
    /// <summary>Metres of rock that a fish swims over, without being led round.</summary>
    protected const float Ledge = 5;

    /// <summary>Metres to where the way turns within which one looks for what comes next, and by which its goal may move.</summary>
    protected const float Arrival = 5;

    /// <summary>What leads up or down has to be told.</summary>
    public abstract bool CanRise { get; }

    public abstract IPlayerBody? Player { get; }

    /// <summary>Metres over which one gets without being led round.</summary>
    protected abstract float Climb { get; }

    protected WayRound WayRound => field ??= new(Layers.Solid | LayerMask.Of(Layers.Border)) { Climb = Climb, Girth = 0.5f };

    /// <summary>Where to go first, if one cannot go straight to the goal.</summary>
    public abstract Vector3? FindTurn(PlayerMovementModel player, Vector3 goal);

    /// <summary>All that one has to follow from where it is, if it cannot go straight to the goal.</summary>
    public NavPath? FindPath(PlayerMovementModel player, Vector3 goal)
    {
        Forget();
        return FindTurn(player, goal) is null ? null : WayRound.Path;
    }

    /// <summary>The next way is to begin where the player is.</summary>
    protected abstract void Forget();

    /// <summary>As far along the shortest way as one can go straight on.</summary>
    protected Vector3 FindBend(Vector3 place) => WayRound.FindNext(place) ?? WayRound.FindBend(place);

    /// <summary>Whoever has nearly got there is to go on until it is off the roof.</summary>
    protected Vector3? FindWayDown(PlayerMovementModel player, Vector3 goal)
    {
        var place = player.Position;
        return WayRound.FindWayDown(place, goal, player.Forward, last: null) is { } edge ? edge + ((edge - place).Normalized() * Arrival) : null;
    }
}
