/// <summary>The coins and other finds of the player.</summary>
public sealed class ResourceManager : ResourceManagerBase<ResourceManager>
{
    private PlayerManager playerManager = null!;
    private CurrencySystemModel currencySystemModel = null!;

    public override IPlayerBody? Picker => PlayerSpawner.Player;

    /// <summary>
    /// Has to run before a chance is rolled or coins come in: until then both fields are null, and
    /// a completed quest that pays coins would throw.
    /// </summary>
    public void Construct(PlayerManager playerManager, CurrencySystemModel currencySystemModel)
    {
        this.playerManager = playerManager;
        this.currencySystemModel = currencySystemModel;
    }

    protected override float ApplyLuck(float chance) => playerManager.ApplyLuck(chance);

    /// <summary>
    /// Raises the purse's lifetime total too, and its listeners learn the origin.
    /// </summary>
    protected override void AddCoins(int amount, ResourceOrigin origin) => currencySystemModel.AddCurrency(ResourceType.Coin, amount, origin);
}
