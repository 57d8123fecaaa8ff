/// <summary>A member of the family goes to the food that it was given, turns to it and eats.</summary>
public sealed class SquadEatState(EscortPlayerConfig escortPlayerConfig, FamilyManager familyManager, PlayerManager playerManager) : SquadState
{
    /// <summary>How far below the food its ground is sought.</summary>
    private const float groundSearchLength = 50;

    /// <summary>Seconds after which a member gives up on food that it does not get to.</summary>
    private const float patience = 20;

    private FoodModel consumedFood = null!;

    /// <summary>On the ground below the food.</summary>
    private Vector3 nearestPosToEat;

    /// <summary>How much of the meal is done, 0..1.</summary>
    private float eatingProgress;

    private float searchTime;

    /// <summary>Eaten or given up.</summary>
    public bool HasFinishedEating { get; private set; }

    public override Id GetId() => Id.Eating;

    public override void Update(float deltaTime, float time)
    {
        if (HasFinishedEating || Squad.AliveMembers is not [var member, ..] || deltaTime == 0) { return; }
        if (IsAtEatingDistance(member))
        {
            LookAtFood(member, deltaTime);
            if (!IsRotatedToFood(member)) { return; }
            member.AnimatorController.PlayEating();
            UpdateEatingProgress(member, deltaTime);
        }
        else if (member.AnimatorController.IsEatingAnimation) { member.AnimatorController.StopEating(); }
        else { MoveToFood(member, deltaTime); }
    }

    protected override void OnEnter()
    {
        if (Squad.AliveMembers is not [var member, ..] || member.NpcModel.satiety.consumedFood is not { } food)
        {
            HasFinishedEating = true;
            return;
        }
        var agent = member.NavAgent;
        // It was on its way to its place beside the player.
        agent.Stop(withResetPath: true);
        agent.StoppingDistance = 0.1f;
        agent.AutoBraking = true;
        // Nobody drives it away from its food.
        agent.ObstacleAvoidanceType = AvoidanceQuality.None;
        agent.AngularSpeed = escortPlayerConfig.rotationSpeed;
        agent.Speed = agent.MaxGroundingSpeed = member.SpeedMaximum;

        consumedFood = food;
        member.NpcModel.satiety.NotifyEatingStarted(food);
        if (!FindPlaceToEat(member)) { FinishEating(member, success: false); }
    }

    /// <summary>Whoever is called away swallows the rest.</summary>
    protected override void OnExit()
    {
        if (Squad.AliveMembers is not [var member, ..]) { return; }
        member.NavAgent.ObstacleAvoidanceType = AvoidanceQuality.Medium;
        FinishEating(member, success: true);
    }

    /// <summary>Some food can only be reached by those who do not follow the ground.</summary>
    private bool FindPlaceToEat(Npc member)
    {
        // Food lies on the ground and may sway a little into it.
        var above = consumedFood.Position + Vector3.UnitY;
        return Physics.CastRay(above, -Vector3.UnitY, groundSearchLength, playerManager.movementConfig.colliderLayerMask, out var ground)
            && member.NavAgent.SamplePosition(ground.Point, out nearestPosToEat)
            && ((nearestPosToEat - consumedFood.Position) with { Y = 0 }).IsShorter(GetEatingDistance(member))
            && member.NavAgent.SamplePosition(member.Transform.Position, out var start)
            && member.NavAgent.CheckHasPath(start, nearestPosToEat, familyManager.eatRadius * 2);
    }

    private float GetEatingDistance(Npc member) =>
        familyManager.eatDistance + member.NpcModel.navigation.NavObstacleRadius + consumedFood.scaledTriggerRadius;

    private bool IsAtEatingDistance(Npc member) =>
        (consumedFood.Position - member.NpcModel.movement.Position).IsShorter(GetEatingDistance(member));

    private void MoveToFood(Npc member, float deltaTime)
    {
        searchTime += deltaTime;
        if (searchTime > patience)
        {
            FinishEating(member, success: false);
            return;
        }
        var agent = member.NavAgent;
        agent.TargetGroundOffset = agent.CurGroundOffset + consumedFood.Center.Y - member.NpcModel.movement.Center.Y;
        if (agent.HasArrived) { agent.SetDestination(nearestPosToEat, asyncPathCalculation: true, samplePosition: false); }
    }

    private void LookAtFood(Npc member, float deltaTime)
    {
        member.NavAgent.Stop(withResetPath: true);
        member.NavAgent.RotateToward(consumedFood.Center, deltaTime);
    }

    private bool IsRotatedToFood(Npc member)
    {
        var way = (consumedFood.Position - member.Transform.Position) with { Y = 0 };
        var forward = member.Transform.Forward;
        float lengths = forward.Length() * way.Length();
        return lengths < 1e-15f || Vector3.Dot(forward, way) / lengths > MathF.Cos(1 * Angles.ToRadians);
    }

    private void UpdateEatingProgress(Npc member, float deltaTime)
    {
        eatingProgress = Math.Min(eatingProgress + (deltaTime / familyManager.familyEatTime), 1);
        if (eatingProgress.NearlyEqual(1)) { FinishEating(member, success: true); }
    }

    private void FinishEating(Npc member, bool success)
    {
        if (HasFinishedEating) { return; }
        HasFinishedEating = true;
        member.AnimatorController.StopEating();
        var satiety = member.NpcModel.satiety;
        if (success)
        {
            consumedFood.Eat();
            satiety.NotifyEatingFinished(consumedFood, consumedFood.satiety);
        }
        else { satiety.NotifyEatingCanceled(consumedFood); }
    }
}
