/// <summary>Takes the place of the other one while a child is hungry. Nobody feeds children in a fight.</summary>
public sealed class FeedChildButton : FeedFlockButton
{
    protected override bool CanAct => base.CanAct && !IsInCombat;

    public override bool NeedToBeEnabled() => Player is { FlockFeeder.NeedToFeedChild: true };
}
