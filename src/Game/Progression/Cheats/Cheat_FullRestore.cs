/// <summary>The whole family is healthy and full.</summary>
public sealed class Cheat_FullRestore : Component
{
    public void FullRestore() => CheatManager.Required.FullRestore();
}
