/// <summary>Makes creatures walk around the older generation's player, but only those who are near it.</summary>
public sealed class PlayerObstacleController_Legacy : Component, IInitializable
{
    /// <summary>Metres between the player and an agent that has to walk around it.</summary>
    private const float room = 0.5f;

    /// <summary>
    /// Holds the agents of spawned creatures and family members. The spawn handlers add and the
    /// unspawn handlers remove; being a set, it keeps an agent once even if it is reported twice.
    /// </summary>
    private readonly HashSet<NavAgent> navMeshAgents = [];
    private Player_Legacy? player;

    public NavObstacle NavMeshObstacle => field ??= SceneObject.Get<NavObstacle>();

    /// <summary>
    /// Takes the largest scale of the three axes, so that a stretched body is not underrated:
    /// radius 0.5 at scale (1, 2, 1) gives 1.
    /// </summary>
    public float ScaledNavObstacleRadius =>
        NavMeshObstacle.Radius * MathF.Max(Transform.Scale.X, MathF.Max(Transform.Scale.Y, Transform.Scale.Z));

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        NavMeshObstacle.Enabled = false;
        EnemySpawner_Legacy.NpcSpawned += OnSpawnNpc;
        EnemySpawner_Legacy.NpcUnspawned += OnUnspawnNpc;
        // The event tells only of members that spawn later, so those already there are entered by
        // hand. Without a spawner there is nothing to enter.
        foreach (var member in FamilySpawner_Legacy.Instance?.SpawnedFamily ?? [])
        {
            OnSpawnMember(member);
        }
        FamilySpawner_Legacy.spawnEvent += OnSpawnMember;
        FamilySpawner_Legacy.unspawnEvent += OnUnspawnMember;
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        bool isNear = IsAnybodyNear();
        if (NavMeshObstacle.Enabled != isNear) { NavMeshObstacle.Enabled = isNear; }
        // Whoever lies there beaten, or drinks, is in the way for long.
        bool isResting = player.DamageTaker.IsInjured || player.Drinker is { IsDrinking: true };
        if (NavMeshObstacle.Carves != isResting) { NavMeshObstacle.Carves = isResting; }
    }

    /// <summary>
    /// These events are static and outlive the component; without this they would keep it in memory
    /// and go on calling it.
    /// </summary>
    protected override void OnDestroy()
    {
        EnemySpawner_Legacy.NpcSpawned -= OnSpawnNpc;
        EnemySpawner_Legacy.NpcUnspawned -= OnUnspawnNpc;
        FamilySpawner_Legacy.spawnEvent -= OnSpawnMember;
        FamilySpawner_Legacy.unspawnEvent -= OnUnspawnMember;
    }

    /// <summary>
    /// Stops at the first agent within reach. With a scaled obstacle radius of 0.5 and an agent
    /// radius of 0.4 the limit is 0.5 + 0.4 + 0.5 = 1.4 metres between the two positions, height
    /// included.
    /// </summary>
    private bool IsAnybodyNear()
    {
        foreach (var agent in navMeshAgents)
        {
            float radius = agent.Radius * MathF.Max(agent.Transform.Scale.X, agent.Transform.Scale.Z);
            if ((agent.Transform.Position - Transform.Position).IsShorter(ScaledNavObstacleRadius + radius + room)) { return true; }
        }
        return false;
    }

    private void OnSpawnNpc(NPC_Legacy npc) => navMeshAgents.Add(npc.NavMeshAgent_Legacy);

    private void OnUnspawnNpc(NPC_Legacy npc) => navMeshAgents.Remove(npc.NavMeshAgent_Legacy);

    private void OnSpawnMember(FamilyMember member) => navMeshAgents.Add(member.SceneObject.Get<NavAgent>());

    private void OnUnspawnMember(FamilyMember member) => navMeshAgents.Remove(member.SceneObject.Get<NavAgent>());
}
