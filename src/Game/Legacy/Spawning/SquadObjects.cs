/*
 * Turns squad records into live squads with creatures and writes them back when they leave. Spawn
 * takes objects from the pools, or makes them if a pool is empty, registers them with the spawner
 * and hands over TakeBack as the callback for their return. Unspawn saves the living members in
 * the record before it lets the squad go; the callbacks then detach the objects from the spawner
 * and put them into their pools. Fill stocks the pools beforehand, and LeaveBody sets down
 * remains, which have a pool of their own.
 */
using System.Globalization;

/// <summary>
/// Brings the squads of the older generation into the world and takes them out of it. Objects, creatures and remains are
/// used again and again.
/// </summary>
public sealed class SquadObjects(EnemySpawner_Legacy spawner, Transform spawnedParent, Transform poolParent)
{
    private const int squadsAtStart = 5;
    private const int creaturesAtStart = 4;

    private readonly ViewPool<Squad_Legacy> squads = new(poolParent);
    private readonly ViewPool<NPCDeadBody> bodies = new(poolParent);
    private readonly Dictionary<Template, ViewPool<NPC_Legacy>> creatures = [];

    /// <summary>So that the first squads that are seen need not be made.</summary>
    public void Fill(IEnumerable<(Template Template, EnemyRank Rank)> kinds)
    {
        for (int i = 0; i < squadsAtStart; i++)
        {
            squads.Put(MakeSquad());
        }
        // Creatures need a place to be made at, so without a habitat just the empty squads are
        // stocked.
        if (HabitatArea_Legacy.Instances.Random() is not { } habitat) { return; }
        var place = FindGround(habitat.GetRandomPoint());
        foreach (var (template, rank) in kinds)
        {
            // Kinds may share a template; it is stocked once, for the rank that comes first.
            if (creatures.ContainsKey(template)) { continue; }
            // A boss starts at 3 and is made once, the others four times.
            for (int i = rank == EnemyRank.Boss ? creaturesAtStart - 1 : 0; i < creaturesAtStart; i++)
            {
                PoolOf(template).Put(spawner.Make(template, place, Quaternion.Identity).Get<NPC_Legacy>());
            }
        }
    }

    /// <summary>The squad is in the world when this returns, and its members have been announced.</summary>
    public Squad_Legacy Spawn(SquadSpawnData record)
    {
        var squad = squads.Take() ?? MakeSquad();
        squad.Transform.SetParent(spawnedParent);
        squad.SceneObject.SetActive(true);
        spawner.SpawnedSquads.Add(squad);
        spawner.GOToSquad[squad.SceneObject] = squad;
        if (record.combination is { } combination)
        {
            // Allies have no combination, so they get neither this entry nor the descriptive name.
            spawner.SquadToCombination[squad] = combination;
            squad.SceneObject.Name = string.Create(CultureInfo.InvariantCulture,
                $"Squad {spawner.GetMight(combination)} (B: {Count(EnemyRank.Boss)}, MB: {Count(EnemyRank.MiniBoss)}, S: {Count(EnemyRank.Simple)})");
        }
        var members = new List<NPC_Legacy>(record.squadMembersData.Count);
        foreach (var member in record.squadMembersData)
        {
            var npc = SpawnMember(squad, member);
            // Has to follow the respawn in SpawnMember, which would otherwise come after the saved
            // health.
            RestoreHealth(npc, member, record);
            if (member.material is { } material) { npc.MeshRenderer.Material = material; }
            members.Add(npc);
        }
        // Whoever hears of it finds it.
        record.spawnedObject = squad;
        // The squad keeps TakeBack and returns its objects through it, so nothing here has to wait
        // for its end.
        squad.Spawn(record, members, record.habitat, TakeBack);
        return squad;

        int Count(EnemyRank rank) => record.combination.FindAll(member => member.scheme.rank == rank).Count;
    }

    /// <summary>Out of sight: the living members are written down, and the dying are as good as dead.</summary>
    public void Unspawn(Squad_Legacy squad)
    {
        var record = squad.SquadSpawnData;
        // The list is rebuilt from the living, so whoever died or is dying does not come back with
        // the record.
        record.squadMembersData.Clear();
        foreach (var npc in squad.AliveMembers)
        {
            record.squadMembersData.Add(new SquadSpawnData.NPCSpawnData(npc.EnemyScheme, npc.Position)
            {
                guid = spawner.NPCToGuid[npc],
                allyScheme = npc.AllyScheme,
                reinforce = npc.Reinforce,
                rotation = npc.Transform.Rotation,
                curHealth = npc.DamageTaker.CurHealth,
                material = npc.MeshRenderer.Material,
            });
        }
        // RestoreHealth measures the healing from here.
        record.unspawnTime = Time.Now;
        // Comes last, because the members may return to their pools from here on and lose their
        // entries in the spawner.
        squad.Unspawn();
    }

    /// <summary>
    /// Where no ground is found the place is used as it is.
    /// </summary>
    private static Vector3 FindGround(Vector3 place) =>
        NavMeshUtils.SamplePositionIterative(place, out var ground, 2, 20, 4, NPCManager_Legacy.Required.GroundNavArea) ? ground.Position : place;

    private Squad_Legacy MakeSquad()
    {
        var squad = new SceneObject("Squad", spawnedParent).Add<Squad_Legacy>();
        spawner.Inject(squad);
        return squad;
    }

    private ViewPool<NPC_Legacy> PoolOf(Template template)
    {
        if (!creatures.TryGetValue(template, out var pool)) { pool = creatures[template] = new ViewPool<NPC_Legacy>(poolParent); }
        return pool;
    }

    private NPC_Legacy SpawnMember(Squad_Legacy squad, in SquadSpawnData.NPCSpawnData member)
    {
        // A member is either an enemy or an ally; one of the two schemes must be there and have a
        // template.
        var template = member.enemyScheme?.template ?? member.allyScheme!.template!;
        var place = FindGround(member.position);
        var npc = PoolOf(template).Take();
        if (npc is null) { npc = spawner.Make(template, place, member.rotation).Get<NPC_Legacy>(); }
        else
        {
            // Moved before it is switched on, so that a reused creature wakes at its new place and
            // not where it was last.
            npc.Transform.SetPose(place, member.rotation);
            npc.NavMeshAgent_Legacy.Enabled = true;
            npc.SceneObject.SetActive(true);
        }
        npc.Transform.SetParent(squad.Transform);
        spawner.Register(npc, squad, member);

        npc.Setup(squad, member.enemyScheme, member.allyScheme);
        npc.DamageTaker.Configure();
        npc.DamageTaker.Respawn();
        npc.StateController.Spawn(TakeBack);
        npc.SceneObject.Name = string.Create(CultureInfo.InvariantCulture, $"{npc.SchemeId} {npc.Might}");
        // Subscribed after Configure and Respawn, so changes of state during these do not reach
        // the spawner. TakeBack removes both handlers; otherwise a reused creature would report
        // twice.
        npc.DamageTaker.changeLifeStateEvent += spawner.OnNPCChangeLifeState;
        npc.DamageTaker.DeathAnimationEnded += spawner.OnDeathAnimationEnded;
        spawner.OnNpcSpawned(npc);
        return npc;
    }

    /// <summary>While nobody saw them they healed, but for those who spar.</summary>
    private static void RestoreHealth(NPC_Legacy npc, in SquadSpawnData.NPCSpawnData member, SquadSpawnData record)
    {
        if (member.curHealth == member.MaxHealth) { return; }
        float regeneration = npc.Rank == EnemyRank.Boss ? EnemyManager_Legacy.Required.bossHealthRegen : NPCManager_Legacy.Required.HealthRegen;
        // Thirty seconds out of sight at a regeneration of 2 give 60 back. In a skirmish it is 0,
        // which preserves the losses that were shared out.
        float healed = record.isSkirmish ? 0 : (Time.Now - record.unspawnTime) * regeneration;
        npc.DamageTaker.SetupCurHealth(member.curHealth + healed);
    }

    private void TakeBack(Squad_Legacy squad)
    {
        // The members leave before the spawner hears of the squad, and the squad is pooled last,
        // when it is empty.
        TakeBackMembers(squad.AliveMembers);
        TakeBackMembers(squad.DyingMembers);
        spawner.OnSquadUnspawned(squad);
        squads.Put(squad);

        void TakeBackMembers(List<NPC_Legacy> members)
        {
            // Ends because RemoveMember shortens the list that is being read; going from the end
            // avoids skipping anybody.
            while (members is [.., var last])
            {
                squad.RemoveMember(last);
                // Leads to the other TakeBack, which was handed to the StateController when the
                // creature spawned.
                last.StateController.Unspawn();
            }
        }
    }

    private void TakeBack(NPC_Legacy npc)
    {
        npc.DamageTaker.changeLifeStateEvent -= spawner.OnNPCChangeLifeState;
        npc.DamageTaker.DeathAnimationEnded -= spawner.OnDeathAnimationEnded;
        spawner.OnNpcUnspawned(npc);
        // Goes by the creature's own template, so that the pool it is next taken from holds its
        // like.
        PoolOf(npc.Template!).Put(npc);
    }

    /// <summary>What is left of a creature that has died. It lies as it fell.</summary>
    public void LeaveBody(NPC_Legacy npc)
    {
        if (spawner.deadBodyTemplate is null) { return; }
        // Has to come before Bake, which captures the mesh for the body, and while the creature
        // still stands where it died.
        npc.AnimatorController.PrepareToBakeDeadBody();
        var shape = npc.MeshRenderer.Transform;
        var body = bodies.Take() ?? spawner.Make(spawner.deadBodyTemplate, shape.Position, shape.Rotation).Get<NPCDeadBody>();
        body.Transform.SetParent(spawnedParent);
        // A body from the pool still has its old pose; for a new one this changes nothing.
        body.Transform.SetPose(shape.Position, shape.Rotation);
        body.SceneObject.SetActive(true);
        // The body gets the pool's Put as its way back.
        body.Spawn(npc, npc.MeshRenderer.Bake(), false, bodies.Put);
    }
}
