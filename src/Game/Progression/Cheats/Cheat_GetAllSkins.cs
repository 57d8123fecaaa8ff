/// <summary>All looks are the player's.</summary>
public sealed class Cheat_GetAllSkins : Component
{
    public void GetAllSkins() => CheatManager.Required.GetAllSkins();
}
