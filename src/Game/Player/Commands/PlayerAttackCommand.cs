/// <summary>Strikes whoever is within reach.</summary>
public sealed class PlayerAttackCommand(
    Player player,
    PlayerModel playerModel,
    DualStickControlManager controls,
    CombatEntityRegistry combatEntityRegistry,
    NpcSystemModel npcSystemModel,
    NpcRegistry npcRegistry,
    PlayerMovementConfig movementConfig) : PlayerAttackCommandBase
{
    private DamageTakerModel? target;
    private IMovementModel? targetMovement;

    public override bool CanBeExecuted => player.DamageDealer.CanAttack && !Pursuit.IsOnTheWay;

    public Pursuit Pursuit { get; } = new(player, npcSystemModel, npcRegistry, controls, movementConfig);

    public override Vector2 Steering => Pursuit.IsLeading ? Vector2.Zero : base.Steering;

    protected override PlayerMovement Movement => player.Movement;

    protected override DualStickControlManager Controls => controls;

    protected override Vector3 TargetDirection => targetMovement is null ? Movement.Forward : targetMovement.Position - playerModel.movement.Position;

    protected override bool IsHeldUp => playerModel.combat.stun.IsStunned;

    /// <summary>The target got away, or the player has turned to another.</summary>
    protected override bool HasLostTarget =>
        target is not null
        && (!playerModel.combat.attackRangeTargets.Contains(target) || (playerModel.combat.chosenOpponent is { } chosen && chosen.combat.damageTaker != target));

    protected override void ChooseTarget()
    {
        target = playerModel.combat.chosenOpponent?.combat.damageTaker ?? playerModel.combat.AttackTarget;
        targetMovement = target is null ? null : combatEntityRegistry.DamageTakerToMovementModel.GetValueOrDefault(target);
    }

    /// <summary>To be called once: events joined and left with every blow would cost more than the blow.</summary>
    public void Listen()
    {
        playerModel.combat.damageDealer.AttackFinished += OnAttackFinished;
        playerModel.combat.damageDealer.HitInflicted += OnHitInflicted;
    }

    public void StopListening()
    {
        playerModel.combat.damageDealer.AttackFinished -= OnAttackFinished;
        playerModel.combat.damageDealer.HitInflicted -= OnHitInflicted;
    }

    protected override void Strike() => player.DamageDealer.Attack(target, playerModel.combat.damageDealer, DamageType.Physical);

    protected override void OnEndExecution()
    {
        base.OnEndExecution();
        target = null;
        targetMovement = null;
    }

    private void OnAttackFinished(object? sender, DamageDealerModel.AttackFinishedArgs args) => OnAttackOver();

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args) => WasHitRegistered = true;
}
