/// <summary>Fills the purse.</summary>
public sealed class Cheat_AddCoins : Component
{
    public void AddCoins() => CheatManager.Required.AddCoins();
}
