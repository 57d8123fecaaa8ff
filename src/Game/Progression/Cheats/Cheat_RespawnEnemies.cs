/// <summary>Other enemies come in the place of those that are there.</summary>
public sealed class Cheat_RespawnEnemies : Component
{
    public void RespawnEnemies() => CheatManager.Required.RespawnEnemies();
}
