/// <summary>Hurts the player.</summary>
public sealed class Cheat_TakeDamage : Component
{
    public void TakeDamage() => CheatManager.Required.TakeDamage();
}
