/// <summary>Do what a growing child asks for.</summary>
public sealed class TeachQuest_Legacy : Quest
{
    protected override int MaxTargetValueAvailable => throw new NotImplementedException();

    protected override void BeforeStart() => throw new NotImplementedException();

    protected override void OnEnd() => throw new NotImplementedException();
}
