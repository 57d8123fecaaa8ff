/// <summary>Walks about its habitat.</summary>
public sealed class SquadPatrolState_Legacy : SquadState_Legacy
{
    /// <summary>The first look of an ally squad at a player who comes near.</summary>
    public static event EventHandler? AllyStartedLookingAtPlayer;

    /// <summary>Before it is turned.</summary>
    public Bounds PatrolArea { get; private set; }

    public Quaternion PatrolAreaRotation { get; private set; } = Quaternion.Identity;

    /// <summary>Until then its members stay about where they are.</summary>
    public Timer ChangePatrolAreaTimer { get; } = new(0, Timer.StartState.Expired);

    public Dictionary<NPC_Legacy, Timer> SquadMemberToIdleTimer { get; } = [];

    public void ChooseNewPatrolArea() => throw new NotImplementedException();

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.Patrol;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();

    public sealed class PatrolEnterArgs(NpcPatrolConfig patrolConfig) : DefaultStateEnterArgs
    {
        public NpcPatrolConfig PatrolConfig { get; } = patrolConfig;
    }
}
