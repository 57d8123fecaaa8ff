/// <summary>How the older generation's player gets children.</summary>
public sealed class PlayerFamilyCreator_Legacy : Component
{
    /// <param name="level">The player's level from which it may have another child.</param>
    /// <param name="cost">Coins.</param>
    public readonly record struct GetChildCondition(int level, int cost);
}
