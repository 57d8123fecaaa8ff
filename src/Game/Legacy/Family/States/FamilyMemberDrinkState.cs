/// <summary>Drinks beside the player.</summary>
/// <param name="drinkPosition">From where the water can be reached.</param>
/// <param name="endCallback">Hears once how far it got, 0..1.</param>
public sealed class FamilyMemberDrinkState(Vector3 drinkPosition, FamilyMemberDrinkState.DrinkEndHandler? endCallback) : FamilyMemberState
{
    /// <summary>That of somebody who still has some way to go.</summary>
    private const int minAvoidancePriority = 10;

    /// <summary>Metres on which it becomes as polite as those who stand.</summary>
    private const float arrivalDistance = 4;

    /// <summary>Only the way there can take too long.</summary>
    private readonly Timer timeoutTimer = new(9, Timer.StartState.Full);

    /// <summary>
    /// Held from OnEnter to OnExit, since the agent is shared with the other states.
    /// </summary>
    private float prevStoppingDistance;
    private float drinkNormalizedTime;
    private bool isDestinationSet;

    public delegate void DrinkEndHandler(float drinkNormalizedTime);

    public bool IsDrinkEnded { get; private set; }

    /// <summary>
    /// Before the destination is set, the remaining distance says nothing about the water, so a
    /// small value must not count as arrival.
    /// </summary>
    private bool IsThere => isDestinationSet && !Agent.IsPathPending && Agent.RemainingDistance < 0.1f;

    public override Id GetId() => Id.Drink;

    public override void Update(float deltaTime)
    {
        if (IsDrinkEnded) { return; }
        // Full or out of time, it first lets the drinking animation run out. Until then each
        // update returns here, and only afterwards does End report.
        if (drinkNormalizedTime.NearlyEqual(1) || timeoutTimer.Expired)
        {
            Animator.StopDrinkAnimation();
            if (!Animator.IsDrinkingAnimation) { End(); }
            return;
        }
        if (IsThere) { Drink(deltaTime); }
        else { GoToWater(deltaTime); }
        timeoutTimer.Tick(deltaTime);
    }

    protected override void OnEnter()
    {
        Agent.AreaMask = FamilyMember.StateController.MoveNavAreaMask;
        Agent.Speed = PlayerManager_Legacy.Required.SpeedMedium;
        prevStoppingDistance = Agent.StoppingDistance;
        // Arrival means less than 0.1 left to go; a larger stopping distance could halt it short
        // of that, and it would wait for the timeout.
        Agent.StoppingDistance = 0;
    }

    protected override void OnExit()
    {
        Agent.AvoidancePriority = defaultAvoidancePriority;
        Agent.StoppingDistance = prevStoppingDistance;
        // Cut short, it still reports the part it drank, such as 0.4. After a regular end there is
        // nothing left to tell.
        if (IsDrinkEnded) { return; }
        Animator.StopDrinkAnimation();
        End();
    }

    private void End()
    {
        // Set before the callback, so that if the listener leaves this state at once, OnExit
        // doesn't call End again.
        IsDrinkEnded = true;
        endCallback?.Invoke(drinkNormalizedTime);
    }

    private void Drink(float deltaTime)
    {
        Agent.Velocity = Vector3.Zero;
        Agent.AvoidancePriority = defaultAvoidancePriority;
        timeoutTimer.Restart();
        // Towards the player, who stands at the same water.
        if (!NavMeshAgentUtils.LookAt(Agent, drinkPosition + Player.GraphicGO.Transform.Forward, Agent.AngularSpeed * deltaTime)) { return; }
        Animator.PlayDrinkAnimation();
        // Counts only once it faces the water. With a drinkTime of 4 seconds, a step of 0.02 adds
        // 0.005; the cap keeps the reported part within 1.
        drinkNormalizedTime = Math.Min(drinkNormalizedTime + (deltaTime / PlayerManager_Legacy.Required.drinkTime), 1);
        if (drinkNormalizedTime.NearlyEqual(1)) { Animator.StopDrinkAnimation(); }
    }

    private void GoToWater(float deltaTime)
    {
        Animator.StopDrinkAnimation();
        // It sets off only when its head is up again, and asks for the path just once.
        if (!Animator.IsDrinkingAnimation)
        {
            if (!isDestinationSet)
            {
                Agent.SetDestination(drinkPosition);
                isDestinationSet = true;
            }
            Agent.IsStopped = false;
            UpdateSpeed(PlayerManager_Legacy.Required.SpeedMedium, deltaTime);
        }
        // Status and distance belong to the new path only when it has been worked out.
        if (Agent.IsPathPending) { return; }
        // What it cannot reach it does without.
        if (Agent.PathStatus != PathStatus.Complete) { IsDrinkEnded = true; }
        // With 3 metres to go this is 0.75, so the priority lies three quarters of the way to the
        // minimum; from 4 metres on it is the minimum.
        float far = Math.Clamp(Agent.RemainingDistance / arrivalDistance, 0, 1);
        Agent.AvoidancePriority = (int)float.Lerp(defaultAvoidancePriority, minAvoidancePriority, far);
    }
}
