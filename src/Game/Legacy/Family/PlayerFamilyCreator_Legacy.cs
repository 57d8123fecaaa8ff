/// <summary>How the older generation's player gets children.</summary>
public sealed class PlayerFamilyCreator_Legacy : Component
{
    public static event EventHandler? CanMakeChildUpdated;

    public static event EventHandler? MakingChildStarted;

    public bool CanMakeChild()
    {
        var (family, player) = (FamilyManager_Legacy.Instance, PlayerManager_Legacy.Instance);
        return player.level >= family.LevelForNewChild
            && family.GrowingChild is null
            && ResourceManager_Legacy.Instance.ChechHasResources(ResourceType.Coin, family.NewChildCost)
            && !player.isSleeping;
    }

    public void StartMakingChild() => throw new NotImplementedException();

    /// <param name="withRespawn">The player wakes in a burrow.</param>
    public void MakeChild(bool withRespawn) => throw new NotImplementedException();

    public void ReleaseChild() => FamilyManager_Legacy.Instance.ReleaseChild();

    /// <param name="percent">Of what the growing child's stage takes.</param>
    public void CheatAddExperience(float percent) => throw new NotImplementedException();

    /// <param name="level">The player's level from which it may have another child.</param>
    /// <param name="cost">Coins.</param>
    public readonly record struct GetChildCondition(int level, int cost);
}
