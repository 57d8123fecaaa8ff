/// <summary>Fights the targets that its members are given.</summary>
public sealed class SquadCombatState_Legacy : SquadFightState
{
    /// <summary>
    /// With a reach of 2, the base class sends the member to a point 1 short of its target, so the
    /// target can shift a little and still be within reach.
    /// </summary>
    protected override float ApproachPart => 0.5f;

    public override Id GetId() => Id.Combat;

    /// <summary>
    /// Asked anew at each call, so the target may change between frames. On null the base class
    /// skips the fight but still calls UpdateSpeed.
    /// </summary>
    protected override DamageTaker_Legacy? FindTarget(NPC_Legacy member) => TargetDistributor_Legacy.Required.GetTarget(member.DamageDealer);

    protected override bool TryStrike(NPC_Legacy member, DamageTaker_Legacy target, float deltaTime)
    {
        // False leaves the time of the last attack alone, so the member's urgency keeps growing
        // while it waits and turns to its target.
        if (!IsItsTurn(member, target) || (Squad.IsFriendly && SkillQuest_Legacy.IsLeftToPlayer(target))) { return false; }
        member.DamageDealer.Attack(target, DamageTaker_Legacy.DamageTypes.Physical);
        return true;
    }

    /// <summary>
    /// A member without an entry in the player's target table counts as out of reach.
    /// </summary>
    protected override bool IsWithinReachOf(DamageTaker_Legacy target, NPC_Legacy member) =>
        target is PlayerDamageTaker_Legacy && Squad.Player.DamageDealer.NPCToTargetInfo.GetValueOrDefault(member) is { IsInAttackBox: true };

    protected override bool TryStrikeFromAfar(NPC_Legacy member, DamageTaker_Legacy target)
    {
        if (!member.DamageDealer.CanRunAt(target) || !IsItsTurn(member, target)) { return false; }
        member.DamageDealer.RunAt(target);
        return true;
    }

    protected override void UpdateSpeed(NPC_Legacy member, float deltaTime)
    {
        var agent = member.NavMeshAgent_Legacy;
        if (member.AnimatorController.IsInExtraIdle) { agent.Speed = 0; }
        else if (FindTarget(member) is PlayerDamageTaker_Legacy)
        {
            // Without braking it does not slow down as it nears the player, and it gets its full
            // speed at once. Against others its speed changes gradually.
            agent.AutoBraking = false;
            agent.Speed = member.SpeedMaximum;
        }
        else
        {
            agent.AutoBraking = true;
            float acceleration = member.StateController.Acceleration;
            NavMeshAgentUtils.UpdateSpeedCustom(agent, member.SpeedMaximum, acceleration, acceleration, deltaTime);
        }
    }

    /// <summary>At the player they strike one after another: nobody can look out for two blows at once. A boss and its guard wait for nobody, and from a hare nobody runs away.</summary>
    private static bool IsItsTurn(NPC_Legacy member, DamageTaker_Legacy target)
    {
        if (target is not PlayerDamageTaker_Legacy || member.DamageDealer.IsHarmless || member.Rank is EnemyRank.Boss or EnemyRank.Convoy) { return true; }
        // Dealers are not filtered by squad, so a blow under way from another squad makes this
        // member wait too.
        foreach (var dealer in DamageDealer_Legacy.Instances)
        {
            if (dealer is NPCDamageDealer_Legacy { IsDangerForPlayer: true }) { return false; }
        }
        return true;
    }
}
