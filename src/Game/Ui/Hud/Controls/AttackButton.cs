/// <summary>Strikes whom the player fights, again and again while it is held.</summary>
public sealed class AttackButton : HeldButton, IInitializableUI
{
    public bool attackWhilePressed = true;

    private PlayerModel playerModel = null!;

    /// <summary>
    /// When false, holding does nothing more: the base class acts once, on the press itself.
    /// </summary>
    protected override bool ActsWhilePressed => attackWhilePressed;

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    public void OnInitializeUI()
    {
        UpdateActiveState();
        playerModel.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        playerModel.combat.AttackTargetChanged += OnAttackTargetChanged;
    }

    /// <summary>
    /// Out of combat it never wants the place. In combat without a target it yields to any other
    /// button that wants it. While it asks them it is marked as asking, so a button that asks back
    /// skips it and the two do not call each other endlessly.
    /// </summary>
    public override bool NeedToBeEnabled() => playerModel.combat.IsInCombat && (playerModel.combat.HasAttackTarget || AreOtherButtonsDisabled());

    protected override void Act() => Input.OnAttack();

    protected override void OnDestroy()
    {
        playerModel.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        playerModel.combat.AttackTargetChanged -= OnAttackTargetChanged;
    }

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args) => UpdateActiveState();

    private void OnAttackTargetChanged(object? sender, EventArgs args) => UpdateActiveState();
}
