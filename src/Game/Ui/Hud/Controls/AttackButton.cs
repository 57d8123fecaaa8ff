using Tovik;

/// <summary>Strikes whom the player fights, again and again while it is held.</summary>
public sealed class AttackButton : XORButton, IInitializableUI
{
    public bool attackWhilePressed = true;

    private PlayerModel playerModel = null!;
    private bool buttonPressed;

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    public void OnInitializeUI()
    {
        UpdateActiveState();
        playerModel.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        playerModel.combat.AttackTargetChanged += OnAttackTargetChanged;
    }

    public override bool NeedToBeEnabled() => playerModel.combat.IsInCombat && (playerModel.combat.HasAttackTarget || AreOtherButtonsDisabled());

    public void OnPointerDown()
    {
        if (!IsInteractable) { return; }
        buttonPressed = true;
        Attack();
    }

    public void OnPointerUp() => buttonPressed = false;

    protected override void OnUpdate()
    {
        if (buttonPressed && attackWhilePressed) { Attack(); }
    }

    protected override void OnDisable() => buttonPressed = false;

    protected override void OnPause(bool paused)
    {
        if (!paused) { buttonPressed = false; }
    }

    protected override void OnDestroy()
    {
        playerModel.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        playerModel.combat.AttackTargetChanged -= OnAttackTargetChanged;
    }

    private void Attack()
    {
        if (IsInteractable) { Input.OnAttack(); }
    }

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args) => UpdateActiveState();

    private void OnAttackTargetChanged(object? sender, EventArgs args) => UpdateActiveState();
}
