/// <summary>
/// How the older generation's player gets children: when it wishes and can pay, or by itself where children come free. The
/// player is busy with it for a moment before the child is there.
/// </summary>
public sealed class PlayerFamilyCreator_Legacy : Component, IInitializable
{
    /// <summary>Seconds from the wish to the child.</summary>
    private readonly Timer makingTimer = new(2, Timer.StartState.Expired);

    private bool prevCanMakeChild;
    private bool isMakingChild;

    public static event EventHandler? CanMakeChildUpdated;

    public static event EventHandler? MakingChildStarted;

    private static FamilyManager_Legacy Manager => FamilyManager_Legacy.Required;

    public void Initialize()
    {
        Input.makeChildPressedEvent += OnMakeChildPressed;
        FamilyManager_Legacy.FamilyMemberAdded += OnFamilyMemberAdded;
    }

    public bool CanMakeChild()
    {
        var player = PlayerManager_Legacy.Required;
        return player.level >= Manager.LevelForNewChild
            && Manager.GrowingChild is null
            && ResourceManager_Legacy.Required.ChechHasResources(ResourceType.Coin, Manager.NewChildCost)
            && !player.isSleeping
            && PlayerSpawner_Legacy.Player.OrNull() is not { DamageDealer.IsInCombat: true }
            && !isMakingChild;
    }

    public void StartMakingChild()
    {
        isMakingChild = true;
        makingTimer.Restart();
        MakingChildStarted?.Invoke(this, EventArgs.Empty);
    }

    /// <param name="withRespawn">The player wakes in a burrow.</param>
    public void MakeChild(bool withRespawn)
    {
        isMakingChild = false;
        Manager.MakeChild(withRespawn);
    }

    protected override void OnUpdate()
    {
        if (isMakingChild)
        {
            // A window shows the great moment, and the game stands still behind it.
            makingTimer.Tick(Time.UnscaledDelta);
            if (makingTimer.Expired) { MakeChild(withRespawn: false); }
        }
        bool canMakeChild = Manager.MaxChildCount > 0 && CanMakeChild();
        if (canMakeChild != prevCanMakeChild)
        {
            prevCanMakeChild = canMakeChild;
            CanMakeChildUpdated?.Invoke(this, EventArgs.Empty);
        }
        // By itself no grown-up child is sent away for a new one.
        if (canMakeChild && Manager.AutoChildMaking && Manager.CurChildCount < Manager.MaxChildCount) { StartMakingChild(); }
    }

    protected override void OnDestroy()
    {
        Input.makeChildPressedEvent -= OnMakeChildPressed;
        FamilyManager_Legacy.FamilyMemberAdded -= OnFamilyMemberAdded;
    }

    private void OnMakeChildPressed()
    {
        if (CanMakeChild()) { StartMakingChild(); }
    }

    private void OnFamilyMemberAdded(object? sender, FamilyManager_Legacy.FamilyMemberAddedEventArgs args) => isMakingChild = false;

    /// <param name="level">The player's level from which it may have another child.</param>
    /// <param name="cost">Coins.</param>
    public readonly record struct GetChildCondition(int level, int cost);
}
