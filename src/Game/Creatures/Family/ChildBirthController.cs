/// <summary>Gives the family a new child when the player wishes for one and can afford it. Only one grows up at a time.</summary>
public sealed class ChildBirthController(
    FamilyMemberModelFactory familyMemberModelFactory,
    PlayerModel playerModel,
    CurrencySystemModel currencySystemModel,
    FamilyManager familyManager) : IInitializedService, IDisposable
{
    public int CurChildCount => FamilyModel.CurChildCount;

    public int MaxChildCount => familyManager.MaxChildCount;

    public int CurLevel => playerModel.progress.level;

    public FamilyModel FamilyModel => playerModel.family;

    public void Initialize() => Tovik.Input.makeChildPressedEvent += OnMakeChildPressed;

    public void Dispose() => Tovik.Input.makeChildPressedEvent -= OnMakeChildPressed;

    public bool CanMakeChild()
    {
        if (CurChildCount >= MaxChildCount || HasGrowingChild() || playerModel.combat.IsInCombat) { return false; }
        var condition = GetChildCondition();
        return CurLevel >= condition.level && currencySystemModel.CurCoins >= condition.cost;
    }

    /// <summary>Whatever the conditions say. Coins are spent if there are enough.</summary>
    public void MakeChild()
    {
        // The child counts as soon as it is there, and the next one costs more.
        int cost = GetChildCondition().cost;
        familyMemberModelFactory.Create(playerModel, FamilyMemberScheme.GrowingChild).BeGlad();
        currencySystemModel.SpendCurrency(ResourceType.Coin, cost);
    }

    /// <summary>What the next child takes; after the last one, what that took.</summary>
    public MakeChildCondition GetChildCondition()
    {
        var conditions = familyManager.makeChildConditions;
        return conditions.Count == 0 ? new MakeChildCondition() : conditions[Math.Clamp(CurChildCount, 0, conditions.Count - 1)];
    }

    public bool HasGrowingChild() => FamilyModel.HasGrowingChild;

    private void OnMakeChildPressed()
    {
        if (CanMakeChild()) { MakeChild(); }
    }
}
