/// <summary>
/// How the older generation's player eats or drinks: it turns to what is before it, gets its head down, and goes on until
/// it is done. Its owner lets the time pass, and can stop it at any moment.
/// </summary>
/// <param name="player">Who does it.</param>
/// <param name="trigger">Starts the movement.</param>
/// <param name="flag">Keeps it going.</param>
/// <param name="enterState">The head goes down.</param>
public sealed class PlayerIntake(Player_Legacy player, AnimatorHash trigger, AnimatorHash flag, AnimatorHash enterState)
{
    /// <summary>Seconds after which it begins to eat or drink even if something kept it from lowering its head.</summary>
    private const float longestEntrance = 1;

    /// <summary>Metres a second on the last steps to it.</summary>
    private const float stepSpeed = 1.6f;

    /// <summary>Metres.</summary>
    private const float longestWay = 1.5f;

    private Vector3 way;
    private float stepsLeft;
    private float entrance;
    private Phase phase;

    private enum Phase
    {
        None,
        Turning,
        Entering,
        Going,
    }

    public bool IsRunning => phase != Phase.None;

    /// <summary>0..1.</summary>
    public float Progress { get; private set; }

    /// <param name="direction">From the player to what it is after.</param>
    /// <param name="steps">Metres that it goes there first; less than 0 takes it back, off what it stands on.</param>
    public void Start(Vector3 direction, float steps = 0)
    {
        way = direction with { Y = 0 };
        stepsLeft = Math.Clamp(steps, -longestWay, longestWay);
        (phase, entrance, Progress) = (Phase.Turning, 0, 0);
    }

    /// <summary>Lets time pass.</summary>
    /// <param name="deltaTime">Since the last frame.</param>
    /// <param name="duration">Seconds that all of it takes once the head is down.</param>
    /// <returns>Whether it is done now.</returns>
    public bool Update(float deltaTime, float duration)
    {
        if (!IsRunning || deltaTime == 0) { return false; }
        if (phase == Phase.Turning)
        {
            bool isTurning = player.Movement.RotateToward(way, deltaTime, PlayerManager_Legacy.Required.eatDrinkRotationSpeed);
            if (TakeStep(deltaTime) || isTurning) { return false; }
            player.Animator?.SetTrigger(trigger);
            player.Animator?.SetBool(flag, true);
            phase = Phase.Entering;
            return false;
        }
        if (phase == Phase.Entering)
        {
            entrance += deltaTime;
            if (entrance < longestEntrance && player.Animator is { } animator && animator.CurrentState.NameHash != enterState) { return false; }
            phase = Phase.Going;
        }
        Progress = duration > 0 ? Math.Min(Progress + (deltaTime / duration), 1) : 1;
        return Progress == 1;
    }

    public void Stop()
    {
        (phase, Progress) = (Phase.None, 0);
        player.Animator?.ResetTrigger(trigger);
        player.Animator?.SetBool(flag, false);
    }

    /// <returns>Whether there was any way left.</returns>
    private bool TakeStep(float deltaTime)
    {
        if (stepsLeft == 0) { return false; }
        float step = Math.Clamp(stepsLeft, -stepSpeed * deltaTime, stepSpeed * deltaTime);
        stepsLeft -= step;
        player.Movement.Step(way.Normalized() * step);
        return true;
    }
}
