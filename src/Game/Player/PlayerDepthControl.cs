/// <summary>
/// Rising and sinking. The player keeps a height above the ground within a range: it rises and sinks at will, holds what
/// it reached, and after a while goes back to the lowest by itself.
/// </summary>
public sealed class PlayerDepthControl(PlayerMovementModel model, PlayerMovementConfig config) : IPlayerMotion
{
    /// <summary>A height this much over a limit still counts as within it.</summary>
    private const float tolerance = 0.01f;

    /// <summary>Metres from its target height within which the player drifts there, and does not swim.</summary>
    private const float driftDistance = 0.1f;

    /// <summary>How quickly it drifts in.</summary>
    private const float driftRate = 5;

    /// <summary>Metres per second by which <see cref="rise"/> falls off behind a ridge, so that the body is over it before it sinks.</summary>
    private const float riseLoss = 4;

    /// <summary>Metres of rise in the way from which on it is a wall.</summary>
    private const float highestStep = 5;

    /// <summary>What rises less than this in the way is swum over in any case, metres.</summary>
    private const float lowestLedge = 0.5f;

    private readonly Timer withoutInputTimer = new(3, Timer.StartState.Expired);
    private readonly Timer tooHighTimer = new(3, Timer.StartState.Expired);
    private bool isGroundHit = true;
    private bool wasGroundHit = true;
    private float prevGroundOffset;

    /// <summary>By how much the ground ahead is higher than below; all heights are kept above that.</summary>
    private float rise;
    private float prevDepthInput;

    /// <summary>On the way to a height, with acceleration.</summary>
    private bool isGroundingDeltaAboveEpsilon;

    private float speed;

    public bool IsAscending { get; private set; }

    public bool IsDescending { get; private set; }

    /// <summary>Up is positive.</summary>
    public float Speed => speed;

    public float TargetSpeed { get; private set; }

    public float MaxForwardSpeed => config.speedMedium;

    public float? Pitch => null;

    public bool IsHeavy => false;

    public float MaxVertSpeed => IsAscending ? MaxAscendSpeed : MaxDescendSpeed;

    // Only the whole part of these counts.
    public float MaxAscendSpeed => Math.Abs((int)config.maxAscendSpeed);

    public float MaxDescendSpeed => Math.Abs((int)config.maxDescendSpeed);

    public float AscendAcceleration => Math.Abs((int)config.ascendAcceleration);

    public float DescendAcceleration => Math.Abs((int)config.descendAcceleration);

    public void Initialize()
    {
        Reset();
        withoutInputTimer.Interval = config.autoDescendTimer;
        tooHighTimer.Interval = config.tooHighTimer;
    }

    /// <summary>The body is at rest, and bound for the lowest height.</summary>
    public void Reset()
    {
        model.TargetGroundOffset = config.groundOffsetRange.min;
        speed = 0;
        rise = 0;
    }

    public void SetInput(float depthInput)
    {
        IsAscending = depthInput > 0;
        IsDescending = depthInput < 0;
    }

    /// <summary>Decides whether the player sinks by itself, by the ground as it was measured last.</summary>
    public void BeginPass(float depthInput, float deltaTime)
    {
        bool hasInput = !depthInput.NearlyEqual(0);
        if (!hasInput && !prevDepthInput.NearlyEqual(0)) { withoutInputTimer.Restart(); }
        withoutInputTimer.Tick(deltaTime);
        prevDepthInput = depthInput;
        bool isIdle = !hasInput && withoutInputTimer.Expired && model.CurGroundOffset - tolerance > config.groundOffsetRange.min + rise;

        bool isInRange = isGroundHit && IsWithinRange(model.CurGroundOffset);
        if (wasGroundHit && IsWithinRange(prevGroundOffset) && !isInRange) { tooHighTimer.Restart(); }
        tooHighTimer.Tick(deltaTime);
        bool isTooHigh = !isInRange && tooHighTimer.Expired;

        model.IsAutoDescending = isIdle || isTooHigh;
        if (model.IsAutoDescending) { IsDescending = true; }
    }

    public void UpdateVerticalSpeed(Vector3 center, float radius, Vector3 forwardVelocity, float deltaTime)
    {
        float prevSpeed = speed;
        var course = new Course();
        if (IsAscending) { course = new Course(MaxAscendSpeed, AscendAcceleration); }
        else if (IsDescending) { course = new Course(-MaxDescendSpeed, DescendAcceleration); }
        else if (prevSpeed > 0) { course.Acceleration = AscendAcceleration; }
        else if (prevSpeed < 0) { course.Acceleration = DescendAcceleration; }

        MeasureGround(center, radius, course.Acceleration);
        rise = isGroundHit ? MathF.Max(FindRise(center, forwardVelocity * config.foresight, radius), rise - (riseLoss * deltaTime)) : 0;
        if (isGroundHit) { SteerByGround(ref course, deltaTime); }
        else { SteerWithoutGround(ref course, deltaTime); }

        TargetSpeed = course.Speed;
        float newSpeed = isGroundingDeltaAboveEpsilon
            ? prevSpeed + Math.Clamp(course.Speed - prevSpeed, -course.Acceleration * deltaTime, course.Acceleration * deltaTime)
            : (MathUtils.LerpByExpDecay(model.CurGroundOffset, model.TargetGroundOffset, driftRate, deltaTime) - model.CurGroundOffset) / deltaTime;

        // Nobody swims past a target within one frame.
        float limit = Math.Min(Math.Abs(course.Way / deltaTime), MaxVertSpeed);
        speed = Math.Clamp(newSpeed, -limit, limit);
    }

    public void UpdateVelocity(Vector3 direction, float forwardSpeed, float targetForwardSpeed, float deltaTime)
    {
        var top = new Vector2(MaxForwardSpeed, MaxVertSpeed);
        var speeds = new Vector2(forwardSpeed, speed);
        var limits = Vector2.Abs(LimitToEllipse(speeds, top));

        var prevVelocity = model.CurVelocity;
        model.CurVelocity = Combine(direction, Vector2.Clamp(speeds, -limits, limits));
        model.CurFrameVelocity = (prevVelocity + model.CurVelocity) / 2;
        model.MaxVelocity = Combine(direction, TopSpeeds(speeds, top));
        var targets = new Vector2(targetForwardSpeed, TargetSpeed);
        var targetLimits = Vector2.Abs(LimitToEllipse(targets, top));
        targets = Vector2.Clamp(targets, -targetLimits, targetLimits);
        model.TargetVelocity = (direction * targets.X) + (Vector3.UnitY * targets.Y);
    }

    public void Move(CharacterController controller, Vector3 step) => controller.Move(step);

    public bool IsGrounded(CharacterController controller) => controller.IsGrounded;

    public void Jump() { }

    public bool TakeLeap() => false;

    public PlayerMovement.LandedArgs? TakeLanding() => null;

    /// <summary>The most that the body could do on its present course.</summary>
    private static Vector2 TopSpeeds(Vector2 speeds, Vector2 top)
    {
        if (speeds.Y == 0) { return top with { Y = 0 }; }
        return speeds.X == 0 ? top with { X = 0 } : LimitToEllipse(speeds, top);
    }

    /// <summary>Forward and vertical speed on a slanting course, where neither reaches its own maximum.</summary>
    private static Vector2 LimitToEllipse(Vector2 speeds, Vector2 top)
    {
        if (speeds.X == 0 || speeds.Y == 0) { return speeds; }
        if (speeds.LengthSquared() < 1e-10f) { return Vector2.Zero; }
        var course = Vector2.Normalize(speeds);
        return course / (course / top).Length();
    }

    /// <param name="direction">Level.</param>
    /// <param name="speeds">Forward and vertical.</param>
    private Vector3 Combine(Vector3 direction, Vector2 speeds)
    {
        var velocity = (direction * speeds.X) + (Vector3.UnitY * speeds.Y);
        float length = velocity.Length();
        return length > model.MovementLimit ? velocity * (model.MovementLimit / length) : velocity;
    }

    private bool IsWithinRange(float groundOffset) => groundOffset - tolerance <= config.groundOffsetRange.max;

    private void MeasureGround(Vector3 center, float radius, float acceleration)
    {
        wasGroundHit = isGroundHit;
        prevGroundOffset = model.CurGroundOffset;
        // Ground that comes into reach while the player gains its full speed counts as well.
        float gainingSpeed = acceleration > 0 ? MaxVertSpeed / acceleration * MaxVertSpeed / 2 : 0;
        float length = gainingSpeed + radius + config.groundOffsetRange.max;
        isGroundHit = Physics.CastRay(center, -Vector3.UnitY, length, config.groundOffsetMask, out var hit);
        model.CurGroundOffset = isGroundHit ? hit.Distance : float.MaxValue;
    }

    private float FindRise(Vector3 center, Vector3 way, float radius)
    {
        var ahead = center + way;
        // What hangs over the way is no ground.
        bool hasRoof = Physics.CastRay(ahead, Vector3.UnitY, highestStep, config.groundOffsetMask, out var roof);
        float top = hasRoof ? roof.Distance : highestStep;
        float length = top + model.CurGroundOffset;
        bool isHigher = Physics.CastRay(ahead + new Vector3(0, top, 0), -Vector3.UnitY, length, config.groundOffsetMask, out var hit);
        float higher = isHigher ? length - hit.Distance : 0;
        if (higher < lowestLedge) { return higher; }
        // Each bump of a wall would have it climb and sink again: only above a ledge there is room to swim on.
        var above = center with { Y = hit.Point.Y + config.groundOffsetRange.min };
        return Physics.CastSphere(above, radius, way.Normalized(), way.Length() - radius, config.groundOffsetMask, out _) ? 0 : higher;
    }

    private void SteerByGround(ref Course course, float deltaTime)
    {
        // This frame is still made at the old speed.
        float brakingDistance = course.Acceleration > 0 ? (speed * speed / 2 / course.Acceleration) + (MathF.Abs(speed) * deltaTime) : 0;
        float min = config.groundOffsetRange.min + rise;
        float max = config.groundOffsetRange.max + rise;
        float current = model.CurGroundOffset;
        float target = IsAscending
            ? model.IsAutoDescending ? max : Math.Max(max, current)
            : IsDescending ? min : Math.Clamp(current, min, max);
        model.TargetGroundOffset = target;

        float way = target - current;
        course.Way = way;
        if (!isGroundingDeltaAboveEpsilon)
        {
            isGroundingDeltaAboveEpsilon = Math.Abs(way) > driftDistance;
            course.Speed = 0;
            return;
        }

        model.isVerticalSpeedNegligible = way == 0;
        if (way == 0)
        {
            // Here it stays, as soon as it has come to a stop.
            isGroundingDeltaAboveEpsilon = speed != 0;
            course = new Course(0, config.stopDeceleration) { Way = speed * deltaTime };
            return;
        }
        bool isBraking = Math.Abs(way) < brakingDistance || (!IsAscending && !IsDescending && current >= min);
        if (isBraking) { course.Speed = 0; }
        else { course.Speed = way > 0 ? MaxAscendSpeed : -MaxDescendSpeed; }
        course.Acceleration = way > 0 == isBraking ? DescendAcceleration : AscendAcceleration;
    }

    /// <summary>Too high to see the ground: no higher, and down if that is wanted.</summary>
    private void SteerWithoutGround(ref Course course, float deltaTime)
    {
        if (!IsAscending && !IsDescending)
        {
            course.Way = 0;
            return;
        }
        isGroundingDeltaAboveEpsilon = true;
        course.Acceleration = DescendAcceleration;
        course.Speed = IsDescending ? -MaxDescendSpeed : 0;
        course.Way = -MaxDescendSpeed * deltaTime;
    }

    /// <param name="Speed">To reach in the end.</param>
    /// <param name="Acceleration">By which to get there.</param>
    private record struct Course(float Speed, float Acceleration)
    {
        /// <summary>What is left to the target.</summary>
        public float Way;
    }
}
