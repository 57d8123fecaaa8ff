/// <summary>Strikes whoever is within reach.</summary>
public sealed class PlayerAttackCommand(
    Player player,
    PlayerModel playerModel,
    DualStickControlManager controls,
    CombatEntityRegistry combatEntityRegistry) : PlayerAttackCommandBase
{
    /// <summary>
    /// Null also during a strike at nobody, which Strike carries out all the same.
    /// </summary>
    private DamageTakerModel? target;
    private IMovementModel? targetMovement;

    public override bool CanBeExecuted => player.DamageDealer.CanAttack;

    protected override PlayerMovement Movement => player.Movement;

    protected override DualStickControlManager Controls => controls;

    /// <summary>
    /// Not of length 1: with a target it spans the whole way there.
    /// </summary>
    protected override Vector3 TargetDirection => targetMovement is null ? Movement.Forward : targetMovement.Position - playerModel.movement.Position;

    protected override bool IsHeldUp => playerModel.combat.stun.IsStunned;

    /// <summary>
    /// A strike without a target has none to lose, so this stays false.
    /// </summary>
    protected override bool HasLostTarget => target is not null && !playerModel.combat.attackRangeTargets.Contains(target);

    protected override void ChooseTarget()
    {
        target = playerModel.combat.AttackTarget;
        // A target that the registry does not know gives null, and TargetDirection falls back to
        // straight ahead.
        targetMovement = target is null ? null : combatEntityRegistry.DamageTakerToMovementModel.GetValueOrDefault(target);
    }

    protected override void Strike()
    {
        var model = playerModel.combat.damageDealer;
        // Subscribed before the attack begins, so that nothing raised during the call is missed.
        model.AttackFinished += OnAttackFinished;
        model.HitInflicted += OnHitInflicted;
        player.DamageDealer.Attack(target, model, DamageType.Physical);
    }

    protected override void OnEndExecution()
    {
        base.OnEndExecution();
        target = null;
        targetMovement = null;
        var model = playerModel.combat.damageDealer;
        // Removing a handler that was never added does nothing, so this also holds for an
        // execution that ends before Strike.
        model.AttackFinished -= OnAttackFinished;
        model.HitInflicted -= OnHitInflicted;
    }

    private void OnAttackFinished(object? sender, DamageDealerModel.AttackFinishedArgs args) => CompleteExecution();

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args) => WasHitRegistered = true;
}
