/// <summary>Something that the older generation's player can do. It shares its place with all other things that can be done.</summary>
public abstract class XORButton_Legacy : XORButton, IInitializableUI
{
    protected static Player_Legacy? Player => PlayerSpawner_Legacy.Player.OrNull();

    protected static bool IsInCombat => Player is { DamageDealer.IsInCombat: true };

    /// <summary>There is something that the wounded would rather have than what can wait.</summary>
    protected static bool HasMeal => Player is { Eater: { IsHungry: true } eater } && eater.CanEat();

    protected static bool IsFighting => Player is { DamageDealer: { IsInCombat: true, HasAttackTarget: true } };

    /// <summary>Otherwise the button is grey. Whoever is busy does nothing else until that is over.</summary>
    protected virtual bool CanAct => Player is not { InputHandler.IsBusy: true };

    public virtual void OnInitializeUI()
    {
        PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned;
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnInCombatStateChanged;
        PlayerDamageDealer_Legacy.AttackTargetChanged += OnAttackTargetChanged;
        if (Player is not null) { OnPlayerSpawned(); }
        else { OnChanged(); }
    }

    public void Press()
    {
        if (IsInteractable) { Act(); }
    }

    protected abstract void Act();

    protected override void OnUpdate() => SetInteractable(CanAct);

    protected override void OnDestroy()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnInCombatStateChanged;
        PlayerDamageDealer_Legacy.AttackTargetChanged -= OnAttackTargetChanged;
    }

    protected virtual void OnPlayerSpawned() => OnChanged();

    protected void OnChanged()
    {
        SetInteractable(CanAct);
        UpdateActiveState();
    }

    protected void OnChanged(object? sender, EventArgs args) => OnChanged();

    private void OnInCombatStateChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args) => OnChanged();

    private void OnAttackTargetChanged(object? sender, PlayerDamageDealer_Legacy.TargetChangedArgs args) => OnChanged();
}
