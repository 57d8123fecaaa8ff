namespace Shoalkin.Content;

/// <summary>A fish swims over low rocks, and round the others.</summary>
internal sealed class SwimmersWay : QuestWay
{
    public override bool CanRise => true;

    public override IPlayerBody? Player => PlayerSpawner.Player.OrNull();

    protected override float Climb => Ledge;

    /// <summary>It needs each metre to get round a rock.</summary>
    protected override float Standing => 0;
}
