namespace Shoalkin.Content;

/// <summary>A wolf goes round whatever it cannot walk up.</summary>
internal sealed class WalkersWay : QuestWay
{
    /// <summary>Metres, and parts of the straight way, that it goes farther over a hill without being told.</summary>
    private const float Detour = 2, Winding = 0.03f;

    public override bool CanRise => false;

    public override IPlayerBody? Player => PlayerSpawner_Legacy.Player.OrNull();

    protected override float Climb => 0;

    /// <summary>Also while it leaps or pushes against a bank: each step hides the goal behind a hill, or shows it.</summary>
    protected override float Standing => 2;

    /// <summary>From the ground each bump would hide the goal.</summary>
    protected override float EyeHeight => 1;

    protected override float Bend => 2.5f;

    /// <summary>Trunks.</summary>
    protected override string? Passable => Tags.GivesWay;

    protected override bool IsNearlyStraight(Vector3 eye, Vector3 goal, float way) =>
        way < (Vector3.Distance(eye, goal) * (1 + Winding)) + Detour && !WayRound.Meets(Rocks, eye, goal - eye);
}
