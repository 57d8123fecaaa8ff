/// <summary>Lets the growing child grow.</summary>
public sealed class ChildLevelController
{
    public void AddXp(float xp) => throw new NotImplementedException();
}
