/// <summary>How the older generation's player gets children.</summary>
public sealed class PlayerFamilyCreator_Legacy : Component
{
    public bool CanMakeChild()
    {
        var (family, player) = (FamilyManager_Legacy.Instance, PlayerManager_Legacy.Instance);
        return player.level >= family.LevelForNewChild
            && family.GrowingChild is null
            && ResourceManager_Legacy.Instance.ChechHasResources(ResourceType.Coin, family.NewChildCost)
            && !player.isSleeping;
    }

    /// <param name="level">The player's level from which it may have another child.</param>
    /// <param name="cost">Coins.</param>
    public readonly record struct GetChildCondition(int level, int cost);
}
