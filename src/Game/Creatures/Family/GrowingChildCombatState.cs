/*
 * Once a second the child's squad chooses an enemy to look at, and in every frame between the
 * choices the child acts on the last one. Within the teaching distance it stops, turns to the
 * enemy and growls at random intervals; beyond it, it swims to a point somewhat inside that
 * distance. OnEnter has to run before Update, as it creates the growl timer and resets what an
 * earlier state left in the agent.
 */
using Tovik;

/// <summary>A child too young to fight watches one of the player's attackers from a distance, and growls at it.</summary>
public sealed class GrowingChildCombatState(
    FamilyManager familyManager, CombatEntityRegistry combatEntityRegistry, NpcSystemModel npcSystemModel, PlayerModel playerModel) : SquadState
{
    /// <summary>The part of its distance to which the child comes when it was too far away.</summary>
    private const float approachShare = 0.85f;

    /// <summary>
    /// Not restarted on entering, so after a return to this state the old target can hold for up to
    /// a second.
    /// </summary>
    private readonly Timer childTargetUpdateTimer = new(1, Timer.StartState.Expired);
    private Timer warningTimer = null!;
    private DamageTakerModel? target;

    private Npc? Child => Squad.AliveMembers is [var child, ..] ? child : null;

    public override Id GetId() => Id.Combat;

    public override void Update(float deltaTime, float time)
    {
        if (Child is not { } child || deltaTime == 0) { return; }
        childTargetUpdateTimer.Tick(deltaTime);
        if (childTargetUpdateTimer.Expired)
        {
            childTargetUpdateTimer.Restart();
            target = SelectGrowingChildTarget(child);
        }
        // A target without a registered movement model leaves the agent as it is, still on any
        // path set before.
        if (target is null || !combatEntityRegistry.DamageTakerToMovementModel.TryGetValue(target, out var movement)) { return; }

        var way = movement.Position - child.NpcModel.movement.Position;
        // Only the distance over the ground counts, so an enemy high above can still be near
        // enough to watch.
        if ((way with { Y = 0 }).IsShorter(familyManager.childTeachTargetDistance)) { Watch(child, movement, deltaTime); }
        else { MoveToLookPosition(child, movement, way.Normalized()); }
        SquadCombatState.AlignGroundOffsetWithTarget(child, movement);
    }

    protected override void OnEnter()
    {
        // Created before the child is looked for, so that Watch finds a timer even if the squad
        // was empty on entering.
        warningTimer = new Timer(Dice.Float(0, familyManager.dangerGrowlFrequency.max), Timer.StartState.Full);
        if (Child is not { NavAgent: var agent } child) { return; }
        agent.CurAvoidancePriority = NavAgentMover.AvoidancePriority.LowPriority;
        // It may have rested beside the player.
        agent.Speed = child.SpeedMaximum;
        // With a stopping distance left over, the child could halt before it is near enough to
        // watch.
        agent.StoppingDistance = 0;
    }

    private void Watch(Npc child, IMovementModel movement, float deltaTime)
    {
        child.NavAgent.Stop(withResetPath: true);
        // It turns only once it has come to rest, and the growl timer stands still until then.
        if (child.NavAgent.Velocity != Vector3.Zero) { return; }
        child.NavAgent.RotateToward(movement.Position, deltaTime);
        warningTimer.Tick(deltaTime);
        if (!warningTimer.Expired) { return; }
        warningTimer.Restart(Dice.Float(familyManager.dangerGrowlFrequency.min, familyManager.dangerGrowlFrequency.max));
        child.AnimatorController.PlayAnimationByTrigger(familyManager.dangerGrowlTrigger);
    }

    private void MoveToLookPosition(Npc child, IMovementModel movement, Vector3 direction)
    {
        if (child.NavAgent.IsPathPending || child.NavAgent.IsTraversingNavLink) { return; }
        // With a teaching distance of 10 m this lies 8.5 m from the enemy, which can then drift
        // 1.5 m away before the child has to follow.
        var place = movement.Position - (direction * familyManager.childTeachTargetDistance * approachShare);
        child.NavAgent.SetDestination(place, asyncPathCalculation: false, samplePosition: true);
    }

    /// <summary>Somebody who attacks the player, best the one whom the player fights; else the nearest enemy in the fight.</summary>
    private DamageTakerModel? SelectGrowingChildTarget(Npc child)
    {
        var priority = playerModel.combat.priorityTarget;
        DamageTakerModel? attacker = null, nearest = null;
        float least = float.MaxValue;
        foreach (var squad in npcSystemModel.SpawnedSquads)
        {
            if (!squad.IsInCombat || !npcSystemModel.IsEnemy(squad)) { continue; }
            foreach (var enemy in squad.members)
            {
                var health = enemy.combat.damageTaker;
                bool isAttacker = enemy.combat.combatTarget == playerModel.combat.damageTaker;
                if (isAttacker && attacker is null && (priority is null || priority == health)) { attacker = health; }
                // Squared distances give the same order as real ones and spare the root.
                float distance = Vector3.DistanceSquared(enemy.movement.Position, child.NpcModel.movement.Position);
                if (distance < least) { (nearest, least) = (health, distance); }
            }
        }
        // Null if no hostile squad with members is in combat; Update then does nothing until a
        // later choice finds somebody.
        return attacker ?? nearest;
    }
}
