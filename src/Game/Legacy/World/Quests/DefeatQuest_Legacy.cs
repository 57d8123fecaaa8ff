/// <summary>Defeat enemies.</summary>
public sealed class DefeatQuest_Legacy : Quest
{
    /// <summary>The only kind that counts, if there is one.</summary>
    public FighterArchetype? ChosenArchetype { get; set; }

    protected override int MaxTargetValueAvailable => throw new NotImplementedException();

    protected override void BeforeStart() => throw new NotImplementedException();

    protected override void OnEnd() => throw new NotImplementedException();
}
