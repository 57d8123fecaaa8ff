/// <summary>Strikes the player's opponent.</summary>
public sealed class PlayerAttackCommand(
    Player player,
    PlayerModel playerModel,
    DualStickControlManager controls,
    PlayerMovementConfig movementConfig) : PlayerAttackCommandBase
{
    /// <summary>
    /// Set by ChooseTarget when the command starts and cleared when it ends. Null means that there
    /// was no opponent: the blow is struck all the same, and HasLostTarget stays false.
    /// </summary>
    private DamageTakerModel? target;
    private IMovementModel? targetMovement;

    public override bool CanBeExecuted => player.DamageDealer.CanAttack && !IsOnTheWay;

    public Pursuit Pursuit { get; } = new(player, controls, movementConfig);

    /// <summary>
    /// While the pursuit leads, the stick counts as released, so pushing it neither gives up the
    /// attack nor keeps the player from turning to its target.
    /// </summary>
    public override Vector2 Steering => Pursuit.IsLeading ? Vector2.Zero : base.Steering;

    protected override PlayerMovement Movement => player.Movement;

    protected override DualStickControlManager Controls => controls;

    /// <summary>
    /// Without a target this is the player's own forward, so the angle comes out as 0 and no turn
    /// is needed before the blow.
    /// </summary>
    protected override Vector3 TargetDirection => targetMovement is null ? Movement.Forward : targetMovement.Position - playerModel.movement.Position;

    protected override bool IsHeldUp => playerModel.combat.stun.IsStunned;

    /// <summary>A bite into the water now would delay the one that counts.</summary>
    private bool IsOnTheWay => playerModel.combat.opponent is { } opponent && !playerModel.combat.attackRangeTargets.Contains(opponent);

    /// <summary>The target got away, or the player has turned to another.</summary>
    protected override bool HasLostTarget => target is not null && target != playerModel.combat.AttackTarget;

    protected override void ChooseTarget() => (target, targetMovement) = (playerModel.combat.opponent, player.Opponent.Movement);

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

    /// <summary>
    /// StartAttack lets this through once per execution. From then on a lost target no longer
    /// cancels the command, which runs until AttackFinished.
    /// </summary>
    protected override void Strike() => player.DamageDealer.Attack(target, playerModel.combat.damageDealer, DamageType.Physical);

    protected override void OnEndExecution()
    {
        base.OnEndExecution();
        (target, targetMovement) = (null, null);
    }

    /// <summary>
    /// Comes for other attacks of this damage dealer too; the base ignores it unless this command
    /// has begun its blow.
    /// </summary>
    private void OnAttackFinished(object? sender, DamageDealerModel.AttackFinishedArgs args) => OnAttackOver();

    /// <summary>
    /// Stays set after the command ends, until the next execution resets it.
    /// </summary>
    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args) => WasHitRegistered = true;
}
