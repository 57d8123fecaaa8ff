namespace Shoalkin.Content;

/// <summary>A fish swims over low rocks, and round the others.</summary>
internal sealed class SwimmersWay : QuestWay
{
    private Vector3? turn;

    /// <summary>The goal to which the way leads that was found last.</summary>
    private Vector3? aim;

    public override bool CanRise => true;

    public override IPlayerBody? Player => PlayerSpawner.Player.OrNull();

    protected override float Climb => Ledge;

    public override Vector3? FindTurn(PlayerMovementModel player, Vector3 goal) => turn = WayRound.IsStraight(player.Position, goal, Ledge) ? null : FindNext(player, goal);

    protected override void Forget() => (turn, aim) = (null, null);

    private Vector3? FindNext(PlayerMovementModel player, Vector3 goal)
    {
        var place = player.Position;
        // Another way might lead round the other side of a rock.
        if (aim is { } same && (goal - same).IsShorter(Arrival))
        {
            if (WayRound.FindNext(place) is { } next) { return next; }
            if (turn is { } last && ((last - place) with { Y = 0 }).IsLonger(Arrival) && WayRound.IsStraight(place, last, height: 1)) { return last; }
        }
        aim = WayRound.Find(place, goal) ? goal : null;
        return aim is null ? FindWayDown(player, goal) : FindBend(place);
    }
}
