/// <summary>To the next chest, with a key for it. There are chests in the forest only.</summary>
public sealed class Cheat_Chest : Component
{
    public void GetKeyAndChest() => CheatManager.Required.GetKeyAndChest();
}
