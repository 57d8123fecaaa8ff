/// <summary>Goes to what the player has given it, and eats it.</summary>
public sealed class CompanionEatState : CompanionState
{
    private readonly Timer timeoutTimer = new(30, Timer.StartState.Full);
    private Action<bool, IFood>? endCallback;
    private Vector3 nearestPositionToFood;
    private float eatNormalizedTime;
    private AvoidanceQuality prevAvoidance;
    private float prevAcceleration;

    public IFood FoodToEat { get; private set; } = null!;

    public bool IsEatEnded { get; private set; }

    private bool IsEaten => eatNormalizedTime.NearlyEqual(1);

    private NPCAnimator_Legacy Animator => Companion.AnimatorController;

    public override Id GetId() => Id.Eat;

    /// <summary>For a companion that has something better to do. The food counts as eaten.</summary>
    public void CompleteEatingInstantly()
    {
        eatNormalizedTime = 1;
        Animator.StopEatAnimation();
    }

    protected override void OnBegin(DefaultStateEnterArgs enterArgs)
    {
        var args = (StateEnterArgs)enterArgs;
        (FoodToEat, endCallback) = (args.FoodToEat, args.EndCallback);
        if (Agent.IsPathPending) { Agent.ResetPath(); }
        if (NavMeshUtils.SamplePositionIterative(FoodToEat.Position, out var place, 2, 20, 4, Squad.MoveNavAreaMask)) { nearestPositionToFood = place.Position; }
        else { IsEatEnded = true; }
        (prevAcceleration, prevAvoidance) = (Agent.Acceleration, Agent.Avoidance);
        Agent.Speed = Companion.SpeedMaximum;
        Agent.Acceleration = Companion.StateController.Acceleration;
        Agent.StoppingDistance = 0;
        Agent.AutoBraking = true;
        Agent.Avoidance = AvoidanceQuality.None;
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (IsEatEnded) { return; }
        if (IsEaten || timeoutTimer.Expired)
        {
            Animator.StopEatAnimation();
            IsEatEnded = !Animator.IsEatingAnimation;
            return;
        }
        bool isHeld = Companion.Holder.CheckIsHeld(FoodToEat);
        if (!isHeld && !Holder.CanHold(FoodToEat))
        {
            Animator.StopEatAnimation();
            IsEatEnded = true;
            StopWithoutPath();
            return;
        }

        if (!IsAtFood()) { GoToFood(); }
        else
        {
            if (!isHeld) { Companion.Holder.Hold(FoodToEat); }
            Agent.Velocity = Vector3.Zero;
            if (Companion.StateController.LookAt(FoodToEat.Position, deltaTime)) { Eat(deltaTime); }
        }
        timeoutTimer.Tick(deltaTime);
    }

    protected override void OnExit()
    {
        Agent.StoppingDistance = 0;
        (Agent.Acceleration, Agent.Avoidance) = (prevAcceleration, prevAvoidance);
        Animator.StopEatAnimation();
        if (IsEaten) { FoodToEat.CountAsEaten(); }
        Companion.Holder.Unhold(FoodToEat);
        endCallback?.Invoke(IsEaten, FoodToEat);
    }

    private void Eat(float deltaTime)
    {
        Animator.PlayEatAnimation();
        eatNormalizedTime = Math.Min(eatNormalizedTime + (deltaTime / NPCManager_Legacy.Instance.EatTime), 1);
        if (IsEaten) { Animator.StopEatAnimation(); }
    }

    private void GoToFood()
    {
        Animator.StopEatAnimation();
        if (Animator.IsEatingAnimation) { return; }
        bool isUnderWay = Agent.IsPathPending || (Agent.HasPath && (Agent.Destination - nearestPositionToFood).IsShorter(1e-5f));
        if (!isUnderWay) { Agent.SetDestination(nearestPositionToFood); }
        Agent.IsStopped = false;
    }

    private bool IsAtFood()
    {
        float distance = Companion.NavAgentScaledRadius + Companion.AllyScheme!.eatDistanceOffset + (1.5f * FindCrowding());
        bool isNear = Distance(Companion.Position, nearestPositionToFood) < distance;
        // Nearer than this it cannot come.
        return isNear || (!Agent.IsPathPending && Agent.PathStatus == PathStatus.Partial && (Agent.PathEnd - Companion.Position).IsShorter(distance));
    }

    /// <summary>How much room those take who stand in the food.</summary>
    private float FindCrowding()
    {
        float most = Overlap(FollowedPlayer.Position, FollowedPlayer.Radius);
        if (FamilySpawner_Legacy.Exists)
        {
            foreach (var member in FamilySpawner_Legacy.Instance.SaveDataToFamilyMember.Values)
            {
                most = Math.Max(most, Overlap(member.Position, member.SceneObject.Get<NavAgent>().Radius * member.Transform.Scale.X));
            }
        }
        foreach (var squad in AllySpawner.Instance.CompanionSquadTimers.Keys)
        {
            if (squad != Squad && squad.AliveMembers is [var other, ..]) { most = Math.Max(most, Overlap(other.Position, other.NavAgentScaledRadius)); }
        }
        return most;

        float Overlap(Vector3 position, float radius) => Math.Clamp(radius - Distance(position, nearestPositionToFood), 0, radius);
    }

    private static float Distance(Vector3 one, Vector3 other) => ((one - other) with { Y = 0 }).Length();

    /// <param name="foodToEat">Where it goes.</param>
    /// <param name="endCallback">Hears whether it was eaten.</param>
    public sealed class StateEnterArgs(IFood foodToEat, Action<bool, IFood>? endCallback) : DefaultStateEnterArgs
    {
        public IFood FoodToEat { get; } = foodToEat;

        public Action<bool, IFood>? EndCallback { get; } = endCallback;
    }
}
