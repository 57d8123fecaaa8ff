namespace Shoalkin.Content;

/// <summary>A wolf goes round whatever it cannot walk up.</summary>
internal sealed class WalkersWay : QuestWay
{
    /// <summary>Metres, and parts of the straight way, that it goes farther to get round trees without being told.</summary>
    private const float Detour = 2, Winding = 0.03f;

    /// <summary>Metres within which it stays where it is, also while it leaps or pushes against a bank.</summary>
    private const float Standing = 2;

    private Vector3? turn;

    /// <summary>Where the wolf and its goal were when the way was thought over.</summary>
    private (Vector3 Place, Vector3 Goal)? last;

    public override bool CanRise => false;

    public override IPlayerBody? Player => PlayerSpawner_Legacy.Player.OrNull();

    protected override float Climb => 0;

    public override Vector3? FindTurn(PlayerMovementModel player, Vector3 goal)
    {
        var place = player.Position;
        // A step hides the goal or shows it: the wolf was sent now to that and now round the hill.
        if (last is { } then && (place - then.Place).IsShorter(Standing) && (goal - then.Goal).IsShorter(Arrival)) { return turn; }
        last = (place, goal);
        if (WayRound.IsStraight(place, goal, Ledge)) { turn = null; }
        else if (!WayRound.Find(place, goal)) { turn = FindWayDown(player, goal); }
        else { turn = WayRound.Path.Length < (Vector3.Distance(place, goal) * (1 + Winding)) + Detour ? null : FindBend(place); }
        return turn;
    }

    protected override void Forget() => last = null;
}
