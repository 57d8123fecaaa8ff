/// <summary>Gives the family new children.</summary>
public sealed class ChildBirthController
{
    public bool CanMakeChild() => throw new NotImplementedException();

    public void MakeChild() => throw new NotImplementedException();

    /// <summary>What the next child takes.</summary>
    public MakeChildCondition GetChildCondition() => throw new NotImplementedException();

    public bool HasGrowingChild() => throw new NotImplementedException();
}
