/// <summary>Turns the player towards its target, if need be, and strikes once.</summary>
public abstract class PlayerAttackCommandBase : PlayerCommand
{
    /// <summary>Slower than this the player stands, metres per second.</summary>
    private const float standingSpeed = 0.1f;

    /// <summary>The blow is on its way.</summary>
    private bool isAttackStarted;

    public sealed override PlayerCommandId Id => PlayerCommandId.Attack;

    public sealed override PlayerCommandId CancelMask => PlayerCommandId.Dig | PlayerCommandId.Drink | PlayerCommandId.Eat;

    public abstract bool CanBeExecuted { get; }

    /// <summary>It will land in a moment.</summary>
    public bool IsBlowComing => isAttackStarted && !WasHitRegistered;

    /// <summary>A blow of this attack has landed; what is left of it can be broken off.</summary>
    public bool WasHitRegistered { get; protected set; }

    /// <summary>The way in which the player is pushed meanwhile.</summary>
    public virtual Vector2 Steering => Input.MoveInput;

    protected abstract PlayerMovement Movement { get; }

    protected abstract DualStickControlManager Controls { get; }

    /// <summary>Ahead, if there is nobody.</summary>
    protected abstract Vector3 TargetDirection { get; }

    /// <summary>The blow of one who is stunned has to wait.</summary>
    protected abstract bool IsHeldUp { get; }

    /// <summary>The target got away.</summary>
    protected virtual bool HasLostTarget => false;

    /// <summary>The target can be struck from here.</summary>
    protected virtual bool IsInReach => true;

    protected bool IsStanding => MathF.Abs(Movement.CurForwardMoveSpeed) < standingSpeed;

    protected bool IsFacingTarget => AngleTo(TargetDirection) < Controls.StartAttackSectorAngle;

    public sealed override void Update(float deltaTime)
    {
        if (IsHeldUp) { return; }
        var direction = TargetDirection;
        float angle = AngleTo(direction);
        if (!isAttackStarted && IsGivenUp(angle))
        {
            Cancel();
            return;
        }
        if (CanTurn()) { Movement.RotateTowardByAngle(direction, TurnOf(angle, deltaTime), deltaTime); }
        if (angle < Controls.StartAttackSectorAngle && IsInReach) { StartAttack(); }
    }

    protected sealed override void OnExecute()
    {
        isAttackStarted = false;
        WasHitRegistered = false;
        if (!CanBeExecuted)
        {
            CompleteExecution();
            return;
        }
        ChooseTarget();
        if (IsFacingTarget && IsInReach) { StartAttack(); }
    }

    protected override void OnEndExecution() => isAttackStarted = false;

    protected abstract void ChooseTarget();

    protected abstract void Strike();

    /// <summary>To be called when any attack of the player is over.</summary>
    protected void OnAttackOver()
    {
        if (isAttackStarted) { CompleteExecution(); }
    }

    private void StartAttack()
    {
        if (isAttackStarted) { return; }
        isAttackStarted = true;
        Strike();
    }

    /// <summary>The player moves away from the target, or the target got away from the player.</summary>
    private bool IsGivenUp(float angle)
    {
        if (HasLostTarget) { return true; }
        var stick = Steering;
        return angle > Controls.StartAttackSectorAngle && stick.X != 0 && stick.Y != 0 && !IsStanding;
    }

    private bool CanTurn()
    {
        if (!Movement.AutoTurnDelayTimer.Expired) { return false; }
        var stick = Steering;
        return !Controls.AutoTurnOnStop || (stick.X.NearlyEqual(0) && stick.Y.NearlyEqual(0) && IsStanding);
    }

    /// <summary>Degrees to turn in this frame.</summary>
    private float TurnOf(float angle, float deltaTime)
    {
        float rest = Controls.AutoTurnResultAngle;
        if (!Controls.AutoTurnByLerp) { return Math.Min(angle - Math.Max(rest, angle - (Controls.AutoTurnSpeed * deltaTime)), 180); }
        return angle > rest ? angle - MathUtils.LerpByExpDecay(angle, rest, Controls.AutoTurnSpeed, deltaTime) : 0;
    }

    private float AngleTo(Vector3 direction)
    {
        var forward = Movement.Forward;
        return MathF.Atan2(Vector3.Cross(forward, direction).Length(), Vector3.Dot(forward, direction)) * Angles.ToDegrees;
    }
}
