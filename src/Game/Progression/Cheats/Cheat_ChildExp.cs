/// <summary>Lets the growing child grow, or brings one.</summary>
public sealed class Cheat_ChildExp : Component
{
    public void AddExperience() => CheatManager.Required.AddChildExp();
}
