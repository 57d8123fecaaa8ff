/// <summary>All talents get their first levels.</summary>
public sealed class Cheat_TalentsToPriorityLevel : Component
{
    public void GetPriorityLevels() => CheatManager.Required.GetTalentsPriorityLevel();
}
