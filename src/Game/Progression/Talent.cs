/// <summary>Something the player learns in levels; it changes values of the managers by modifiers.</summary>
public class Talent : Component
{
    public static event EventHandler<LevelChangedEventArgs>? LevelChanged;

    public static event EventHandler<LevelUpEventArgs>? LevelUpOccurred;

    public static event EventHandler? Acquired;

    public enum LevelUpCause
    {
        PlayerLevelUp = 0,
        ChestLoot = 1,
        Other = 2,
    }

    public int CurLevel => throw new NotImplementedException();

    /// <summary>Might that the talent gives the player.</summary>
    public float CurMight => throw new NotImplementedException();

    public void LevelUp(LevelUpCause cause) => throw new NotImplementedException();

    public void LevelDown() => throw new NotImplementedException();

    public readonly record struct LevelChangedEventArgs(int prevLevel, int curLevel);

    public readonly record struct LevelUpEventArgs(LevelUpCause levelUpCause);
}
