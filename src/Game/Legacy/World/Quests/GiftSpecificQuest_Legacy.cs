/// <summary>Give a gift to one kind of ally.</summary>
public sealed class GiftSpecificQuest_Legacy : Quest
{
    /// <summary>Who waits for it.</summary>
    public AllyScheme? ChosenAllyScheme { get; private set; }

    protected override int MaxTargetValueAvailable => throw new NotImplementedException();

    protected override void BeforeStart() => throw new NotImplementedException();

    protected override void OnEnd() => throw new NotImplementedException();
}
