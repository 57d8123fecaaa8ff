/// <summary>What carries the player's body: water, in which it rises and sinks at will, or the ground and its own feet.</summary>
public interface IPlayerMotion
{
    /// <summary>Metres per second, up is positive.</summary>
    float Speed { get; }

    bool IsAscending { get; }

    bool IsDescending { get; }

    float MaxForwardSpeed { get; }

    /// <summary>By how much the body noses up, in degrees. Unset where it goes by its way.</summary>
    float? Pitch { get; }

    /// <summary>It goes on falling when it cannot move a limb.</summary>
    bool IsHeavy { get; }

    void Initialize();

    /// <summary>For a body that is put somewhere else.</summary>
    void Reset();

    /// <param name="depthInput">Above 0 to rise, below 0 to sink.</param>
    void SetInput(float depthInput);

    void BeginPass(float depthInput, float deltaTime);

    /// <param name="center">The middle of the body.</param>
    /// <param name="radius">Of the body.</param>
    /// <param name="forwardVelocity">Level.</param>
    /// <param name="deltaTime">Seconds.</param>
    void UpdateVerticalSpeed(Vector3 center, float radius, Vector3 forwardVelocity, float deltaTime);

    /// <summary>Tells the movement model how the body moves in this frame.</summary>
    /// <param name="direction">Level, of length 1.</param>
    /// <param name="forwardSpeed">What the body has gained.</param>
    /// <param name="targetForwardSpeed">What it is after.</param>
    /// <param name="deltaTime">Seconds.</param>
    void UpdateVelocity(Vector3 direction, float forwardSpeed, float targetForwardSpeed, float deltaTime);

    void Move(CharacterController controller, Vector3 step);

    bool IsGrounded(CharacterController controller);

    /// <summary>The body will leap as soon as it can, if that is soon.</summary>
    void Jump();

    /// <summary>Whether it has begun to leap, told once.</summary>
    bool TakeLeap();

    /// <summary>How it came to the ground, told once.</summary>
    PlayerMovement.LandedArgs? TakeLanding();
}
