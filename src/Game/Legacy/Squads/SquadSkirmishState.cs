/// <summary>Allies and enemies spar until the player comes near enough to matter.</summary>
public sealed class SquadSkirmishState : SquadFightState
{
    private readonly Dictionary<NPC_Legacy, Timer> memberToAttackDelay = [];

    /// <summary>The one whom the whole squad fights.</summary>
    private NPC_Legacy? opponent;

    public Squad_Legacy AllySquad { get; private set; } = null!;

    public Squad_Legacy EnemySquad { get; private set; } = null!;

    /// <summary>It is time to fight in earnest.</summary>
    public bool NeedCombat => (Squad == AllySquad && EnemySquad.IsInCombat)
        || (EnemySquad is { HearsPlayer: true, IsInSkirmishRadius: true } && EnemySquad.IsPlayerReachableForEnemy());

    /// <summary>As near as it gets without standing in the other.</summary>
    protected override float ApproachPart => 0.95f;

    private Squad_Legacy OtherSquad => Squad == AllySquad ? EnemySquad : AllySquad;

    public override Id GetId() => Id.Skirmish;

    protected override void OnBegin(DefaultStateEnterArgs enterArgs)
    {
        var args = (StateEnterArgs)enterArgs;
        (AllySquad, EnemySquad) = (args.AllySquad, args.EnemySquad);
        opponent = Squad == AllySquad ? FindMiddleEnemy() : AllySquad.AliveMembers.Random();
        var delay = Tuning.AttackDelayRange;
        foreach (var member in Squad.AliveMembers)
        {
            memberToAttackDelay[member] = new Timer(Dice.Float(delay.min, delay.max), Timer.StartState.Full);
        }
    }

    protected override DamageTaker_Legacy? FindTarget(NPC_Legacy member) =>
        opponent is not null && OtherSquad.SquadMembers.Contains(opponent) ? opponent.DamageTaker : null;

    /// <summary>Nobody gets hurt, and nobody needs to strike where it is not seen.</summary>
    protected override bool TryStrike(NPC_Legacy member, DamageTaker_Legacy target, float deltaTime)
    {
        if (!member.IsVisible) { return false; }
        var delay = memberToAttackDelay[member];
        delay.Tick(deltaTime);
        if (!delay.Expired) { return false; }
        delay.Restart();
        member.DamageDealer.FakeAttack(target);
        return true;
    }

    /// <summary>A player who steps back is followed at its pace.</summary>
    protected override void UpdateSpeed(NPC_Legacy member, float deltaTime)
    {
        var agent = member.NavMeshAgent_Legacy;
        agent.AutoBraking = true;
        if (member.AnimatorController.IsInExtraIdle)
        {
            agent.Speed = 0;
            return;
        }
        float playerSpeed = FollowedPlayer.ForwardSpeed;
        float speed = playerSpeed < 0 ? Math.Max(member.SpeedMaximum, 1 - playerSpeed) : member.SpeedMaximum;
        float acceleration = member.StateController.Acceleration;
        NavMeshAgentUtils.UpdateSpeedCustom(agent, speed, acceleration, acceleration, deltaTime);
    }

    /// <summary>The one that stands before the ally where the others do on the whole.</summary>
    private NPC_Legacy? FindMiddleEnemy()
    {
        var place = AllySquad.SquadMembers[0].Position;
        var middle = Vector3.Zero;
        foreach (var enemy in EnemySquad.SquadMembers)
        {
            middle += (enemy.Position - place).Normalized();
        }
        return EnemySquad.SquadMembers.Max(enemy => Vector3.Dot((enemy.Position - place).Normalized(), middle));
    }

    public sealed class StateEnterArgs(Squad_Legacy enemySquad, Squad_Legacy allySquad) : DefaultStateEnterArgs
    {
        public Squad_Legacy EnemySquad { get; } = enemySquad;

        public Squad_Legacy AllySquad { get; } = allySquad;
    }
}
