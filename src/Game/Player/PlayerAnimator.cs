/*
 * Writes stun, speed and turning into the animator of the worn skin at each late update. Speed
 * comes from the movement model and turning from the player's graphic. The smoothed values are not
 * kept in fields: each step reads the last one back from the animator, moves it and writes it
 * again. UpdateWalkMultiplier reads what UpdateSpeed and UpdateTurning have just written, so it
 * has to run last.
 */
using Shoalkin.Engine.Animation;

/// <summary>Tells the worn skin's animations how the player moves.</summary>
public sealed class PlayerAnimator : Component, IInitializable
{
    private const float standingSpeed = 0.1f;
    /// <summary>
    /// Share of the top speed per second: from 0 to 1 takes a third of a second.
    /// </summary>
    private const float speedChangeRate = 3;
    private const float turnChangeRate = 3;

    /// <summary>The slowest that the swimming cycle ever plays.</summary>
    private const float minWalkMultiplier = 2;

    private static readonly AnimatorHash movementSpeedHash = new("MovementSpeed");
    private static readonly AnimatorHash absoluteMovementSpeedHash = new("AbsoluteMovementSpeed");
    private static readonly AnimatorHash smoothNormalizedMovementSpeedHash = new("SmoothNormalizedMovementSpeed");
    private static readonly AnimatorHash smoothNormalizedRotationSpeedHash = new("SmoothNormalizedRotationSpeed");
    private static readonly AnimatorHash walkMultiplierHash = new("WalkMultiplier");
    private static readonly AnimatorHash absoluteWalkMultiplierHash = new("AbsoluteWalkMultiplier");
    /// <summary>
    /// Only read here; the value comes from the animator itself.
    /// </summary>
    private static readonly AnimatorHash rotationMaxMultiplierHash = new("RotationMaxMultiplier");
    private static readonly AnimatorHash isStunnedHash = new("IsStunned");

    private PlayerMovementModel movementModel = null!;
    private PlayerCombatModel combatModel = null!;
    private Player player = null!;

    /// <summary>
    /// Asked of the player at each use, because ConnectSkin replaces it.
    /// </summary>
    private Animator Animator => player.EngineAnimator;

    public void Construct(PlayerMovementModel movementModel, PlayerCombatModel combatModel)
    {
        this.movementModel = movementModel;
        this.combatModel = combatModel;
    }

    public void Initialize() => player = SceneObject.Get<Player>();

    protected override void OnLateUpdate()
    {
        if (!Animator.Exists()) { return; }
        Animator.SetBool(isStunnedHash, combatModel.stun.IsStunned);
        if (combatModel.stun.IsStunned)
        {
            // The smoothed values are zeroed as well, so that after the stun they climb from 0
            // instead of going on from where they were.
            SetSpeed(0);
            SetWalkMultiplier(0);
            Animator.SetFloat(smoothNormalizedMovementSpeedHash, 0);
            Animator.SetFloat(smoothNormalizedRotationSpeedHash, 0);
            return;
        }
        // Stands below the stun, which therefore shows even while time is stopped.
        if (Time.Delta == 0) { return; }
        UpdateSpeed();
        UpdateTurning();
        UpdateWalkMultiplier();
    }

    private void UpdateSpeed()
    {
        float speed = movementModel.ActualSpeed;
        SetSpeed(speed > standingSpeed ? speed : 0);

        float target = movementModel.MaxSpeed == 0 ? 0 : speed / movementModel.MaxSpeed;
        float current = Animator.GetFloat(smoothNormalizedMovementSpeedHash);
        float reach = speedChangeRate * Time.Delta;
        // Moves by at most reach and never past the target: from 0.2 towards 0.8 with a delta of
        // 0.02 it gets to 0.26.
        Animator.SetFloat(smoothNormalizedMovementSpeedHash, current + Math.Clamp(target - current, -reach, reach));
    }

    private void UpdateTurning()
    {
        float current = Animator.GetFloat(smoothNormalizedRotationSpeedHash);
        Animator.SetFloat(
            smoothNormalizedRotationSpeedHash,
            MathUtils.LerpByExpDecay(current, player.Graphic.NormalizedTurnSpeed, turnChangeRate, Time.Delta));
    }

    /// <summary>Who turns faster than it swims moves its fins by its turning.</summary>
    private void UpdateWalkMultiplier()
    {
        float speed = Animator.GetFloat(absoluteMovementSpeedHash);
        float turning = MathF.Abs(Animator.GetFloat(smoothNormalizedRotationSpeedHash)) * Animator.GetFloat(rotationMaxMultiplierHash);
        float multiplier = speed;
        if (speed < Animator.GetFloat(rotationMaxMultiplierHash) && turning > speed)
        {
            // With speed 1, a maximum of 4 and smoothed turning of 0.5, turning is 2 and wins, up
            // to MovementLimit. Once the graphic reports no turn the result is 0, though the
            // smoothed value is still fading.
            multiplier = player.Graphic.NormalizedTurnSpeed.NearlyEqual(0) ? 0 : MathF.Min(turning, movementModel.MovementLimit);
        }
        // Lifts 0.5 to 2 but leaves 0 alone, so that a resting body does not start to swim.
        SetWalkMultiplier(multiplier > 0 ? MathF.Max(multiplier, minWalkMultiplier) : 0);
    }

    private void SetSpeed(float speed)
    {
        Animator.SetFloat(movementSpeedHash, speed);
        // Needs no Abs, since UpdateSpeed turns whatever is not above standingSpeed into 0.
        Animator.SetFloat(absoluteMovementSpeedHash, speed);
    }

    private void SetWalkMultiplier(float multiplier)
    {
        Animator.SetFloat(walkMultiplierHash, multiplier);
        Animator.SetFloat(absoluteWalkMultiplierHash, multiplier);
    }
}
