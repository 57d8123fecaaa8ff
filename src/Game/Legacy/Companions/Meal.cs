/// <summary>Takes somebody who goes with the player to its food, and lets it eat. The food is reserved as soon as it is reached, if not before.</summary>
/// <param name="eater">Who eats.</param>
/// <param name="food">What it was given.</param>
public sealed class Meal(IDiner eater, IFood food)
{
    /// <summary>Seconds for the way and the meal.</summary>
    private readonly Timer timeoutTimer = new(30, Timer.StartState.Full);

    private Vector3 nearestPositionToFood;

    /// <summary>How far around that place there is meat to stand beside.</summary>
    private float reach;

    private float eatNormalizedTime;

    public bool IsEaten => eatNormalizedTime.NearlyEqual(1);

    /// <summary>Eaten or not, nothing is left to do.</summary>
    public bool IsEnded { get; private set; }

    private NavAgent Agent => eater.Agent;

    /// <param name="areaMask">From where it may eat.</param>
    public void Begin(int areaMask)
    {
        if (Agent.IsPathPending) { Agent.ResetPath(); }
        if (NavMeshUtils.SamplePositionIterative(food.Position, out var place, 2, 20, 4, areaMask)) { nearestPositionToFood = place.Position; }
        else { IsEnded = true; }
        reach = food.ReachTowards(Agent.Transform.Position);
        Agent.StoppingDistance = 0;
        Agent.Avoidance = AvoidanceQuality.None;
    }

    /// <summary>For somebody who has something better to do. The food counts as eaten.</summary>
    public void CompleteInstantly()
    {
        eatNormalizedTime = 1;
        eater.StopEatAnimation();
    }

    public void Update(float deltaTime)
    {
        if (IsEnded) { return; }
        if (IsEaten || timeoutTimer.Expired)
        {
            eater.StopEatAnimation();
            IsEnded = !eater.IsEatingAnimation;
            return;
        }
        bool isHeld = eater.Holder.CheckIsHeld(food);
        if (!isHeld && !Holder.CanHold(food))
        {
            // Somebody else was quicker.
            eater.StopEatAnimation();
            IsEnded = true;
            Agent.ResetPath();
            Agent.IsStopped = true;
            return;
        }

        if (!IsAtFood()) { GoToFood(); }
        else
        {
            if (!isHeld) { eater.Holder.Hold(food); }
            Agent.Velocity = Vector3.Zero;
            if (NavMeshAgentUtils.LookAt(Agent, food.Position, Agent.AngularSpeed * deltaTime)) { Eat(deltaTime); }
        }
        timeoutTimer.Tick(deltaTime);
    }

    /// <returns>Whether the food is eaten up.</returns>
    public bool End()
    {
        Agent.StoppingDistance = 0;
        eater.StopEatAnimation();
        if (IsEaten) { food.CountAsEaten(); }
        eater.Holder.Unhold(food);
        return IsEaten;
    }

    private void Eat(float deltaTime)
    {
        eater.PlayEatAnimation();
        eatNormalizedTime = Math.Min(eatNormalizedTime + (deltaTime / NPCManager_Legacy.Required.EatTime), 1);
        if (IsEaten) { eater.StopEatAnimation(); }
    }

    private void GoToFood()
    {
        eater.StopEatAnimation();
        if (eater.IsEatingAnimation) { return; }
        bool isUnderWay = Agent.IsPathPending || (Agent.HasPath && (Agent.Destination - nearestPositionToFood).IsShorter(1e-5f));
        if (!isUnderWay) { Agent.SetDestination(nearestPositionToFood); }
        Agent.IsStopped = false;
    }

    private bool IsAtFood()
    {
        float distance = eater.Radius + eater.EatDistanceOffset + reach + (1.5f * FindCrowding());
        var position = Agent.Transform.Position;
        // Nearer than this it cannot come.
        bool isAtEndOfWay = !Agent.IsPathPending && Agent.PathStatus == PathStatus.Partial && (Agent.PathEnd - position).IsShorter(distance);
        return Distance(position, nearestPositionToFood) < distance || isAtEndOfWay;
    }

    /// <summary>How much room those take who stand in the food.</summary>
    private float FindCrowding()
    {
        float most = Overlap(FollowedPlayer.Position, FollowedPlayer.Radius);
        if (FamilySpawner_Legacy.Instance is { } family)
        {
            foreach (var member in family.SpawnedFamily)
            {
                if (member.NavMeshAgent != Agent) { most = Math.Max(most, Overlap(member.Position, member.NavAgentScaledRadius)); }
            }
        }
        if (AllySpawner.Instance is { } allies)
        {
            foreach (var squad in allies.CompanionSquadTimers.Keys)
            {
                if (squad.AliveMembers is [var other, ..] && other.NavMeshAgent_Legacy != Agent) { most = Math.Max(most, Overlap(other.Position, other.NavAgentScaledRadius)); }
            }
        }
        return most;

        float Overlap(Vector3 position, float radius) => Math.Clamp(radius - Distance(position, nearestPositionToFood), 0, radius);
    }

    private static float Distance(Vector3 one, Vector3 other) => ((one - other) with { Y = 0 }).Length();
}
