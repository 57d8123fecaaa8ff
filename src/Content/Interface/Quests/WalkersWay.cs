namespace Shoalkin.Content;

/// <summary>A wolf goes round whatever it cannot walk up.</summary>
internal sealed class WalkersWay : QuestWay
{
    /// <summary>Metres, and parts of the straight way, that it goes farther to get round trees without being told.</summary>
    private const float Detour = 2, Winding = 0.03f;

    public override bool CanRise => false;

    public override IPlayerBody? Player => PlayerSpawner_Legacy.Player.OrNull();

    protected override float Climb => 0;

    /// <summary>Also while it leaps or pushes against a bank: each step hides the goal behind a hill, or shows it.</summary>
    protected override float Standing => 2;

    protected override bool IsNearlyStraight(float straight, float way) => way < (straight * (1 + Winding)) + Detour;
}
