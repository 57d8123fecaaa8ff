/// <summary>Turns the player towards its target, if need be, and strikes once.</summary>
public sealed class PlayerAttackCommand(
    Player player,
    PlayerModel playerModel,
    DualStickControlManager controls,
    CombatEntityRegistry combatEntityRegistry) : PlayerCommand
{
    /// <summary>Slower than this the player stands, metres per second.</summary>
    private const float standingSpeed = 0.1f;

    private readonly PlayerMovement movement = player.Movement;
    private readonly PlayerDamageDealer damageDealer = player.DamageDealer;
    private DamageTakerModel? target;
    private IMovementModel? targetMovement;
    private bool isAttackStarted;

    public override PlayerCommandId Id => PlayerCommandId.Attack;

    public override PlayerCommandId CancelMask => PlayerCommandId.Dig | PlayerCommandId.Drink | PlayerCommandId.Eat;

    public bool CanBeExecuted => damageDealer.CanAttack;

    /// <summary>A blow of this attack has landed.</summary>
    public bool WasHitRegistered { get; private set; }

    private Vector3 TargetDirection => targetMovement is null ? movement.Forward : targetMovement.Position - playerModel.movement.Position;

    private bool IsStanding => MathF.Abs(movement.CurForwardMoveSpeed) < standingSpeed;

    public override void Update(float deltaTime)
    {
        // The blow of one who is stunned has to wait.
        if (playerModel.combat.stun.IsStunned) { return; }

        var direction = TargetDirection;
        float angle = AngleTo(direction);
        if (!isAttackStarted && IsGivenUp(angle))
        {
            Cancel();
            return;
        }
        if (CanTurn()) { movement.RotateTowardByAngle(direction, TurnOf(angle, deltaTime), deltaTime); }
        if (angle < controls.StartAttackSectorAngle) { StartAttack(); }
    }

    protected override void OnExecute()
    {
        isAttackStarted = false;
        WasHitRegistered = false;
        if (!damageDealer.CanAttack)
        {
            CompleteExecution();
            return;
        }

        target = playerModel.combat.AttackTarget;
        targetMovement = target is null ? null : combatEntityRegistry.DamageTakerToMovementModel.GetValueOrDefault(target);
        if (AngleTo(TargetDirection) < controls.StartAttackSectorAngle) { StartAttack(); }
    }

    protected override void OnEndExecution()
    {
        target = null;
        targetMovement = null;
        isAttackStarted = false;
        var model = playerModel.combat.damageDealer;
        model.AttackFinished -= OnAttackFinished;
        model.HitInflicted -= OnHitInflicted;
    }

    private void StartAttack()
    {
        if (isAttackStarted) { return; }
        var model = playerModel.combat.damageDealer;
        model.AttackFinished += OnAttackFinished;
        model.HitInflicted += OnHitInflicted;
        isAttackStarted = true;
        damageDealer.Attack(target, model, DamageType.Physical);
    }

    private void OnAttackFinished(object? sender, DamageDealerModel.AttackFinishedArgs args) => CompleteExecution();

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args) => WasHitRegistered = true;

    /// <summary>The player swims away from the target, or the target got away from the player.</summary>
    private bool IsGivenUp(float angle)
    {
        if (target is not null && !playerModel.combat.attackRangeTargets.Contains(target)) { return true; }
        var stick = Input.MoveInput;
        return angle > controls.StartAttackSectorAngle && stick.X != 0 && stick.Y != 0 && !IsStanding;
    }

    private bool CanTurn()
    {
        if (!movement.AutoTurnDelayTimer.Expired) { return false; }
        var stick = Input.MoveInput;
        return !controls.AutoTurnOnStop || (stick.X.NearlyEqual(0) && stick.Y.NearlyEqual(0) && IsStanding);
    }

    /// <summary>Degrees to turn in this frame.</summary>
    private float TurnOf(float angle, float deltaTime)
    {
        float rest = controls.AutoTurnResultAngle;
        if (!controls.AutoTurnByLerp) { return Math.Min(angle - Math.Max(rest, angle - (controls.AutoTurnSpeed * deltaTime)), 180); }
        return angle > rest ? angle - MathUtils.LerpByExpDecay(angle, rest, controls.AutoTurnSpeed, deltaTime) : 0;
    }

    private float AngleTo(Vector3 direction)
    {
        var forward = movement.Forward;
        return MathF.Atan2(Vector3.Cross(forward, direction).Length(), Vector3.Dot(forward, direction)) * Angles.ToDegrees;
    }
}
