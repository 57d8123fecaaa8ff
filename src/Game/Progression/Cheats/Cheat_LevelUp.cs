/// <summary>The next level, and what the family would have learned on the way there.</summary>
public sealed class Cheat_LevelUp : Component
{
    public void LevelUp()
    {
        CheatManager.Required.LevelUp(1);
        CheatManager.Required.AddChildLevels(1);
    }
}
