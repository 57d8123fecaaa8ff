using System.Runtime.Serialization;
using Newtonsoft.Json;

/// <summary>
/// The register of all creatures and squads. Code that creates, spawns or removes a creature changes the sets and maps first,
/// and then announces it here.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class NpcSystemModel : IDeserializationCallback
{
    public event EventHandler<SquadCreatedArgs>? SquadCreated;

    public event EventHandler<SquadDestoyedArgs>? SquadDestroyed;

    public event EventHandler<SquadSpawnedArgs>? SquadSpawned;

    public event EventHandler<SquadDespawnedArgs>? SquadDespawned;

    public event EventHandler<NpcCreatedArgs>? NpcCreated;

    public event EventHandler<NpcDestroyedArgs>? NpcDestroyed;

    public event EventHandler<NpcSpawnedArgs>? NpcSpawned;

    /// <summary>Raised while the creature still stands in every register.</summary>
    public event EventHandler<NpcDespawnedArgs>? NpcDespawned;

    /// <summary>All squads that exist, in the world or not.</summary>
    public HashSet<SquadModel> Squads { get; private set; } = [];

    /// <summary>All creatures that exist, in the world or not.</summary>
    public HashSet<NpcModel> Npcs { get; private set; } = [];

    public HashSet<NpcModel> SpawnedNpcs { get; private set; } = [];

    public HashSet<SquadModel> SpawnedSquads { get; private set; } = [];

    public Dictionary<NpcModel, SquadModel> NpcToSquad { get; private set; } = [];

    public Dictionary<string, NpcRelation> ArchetypeIdToRelation { get; } = [];

    /// <summary>Creatures in the world by their health.</summary>
    public Dictionary<DamageTakerModel, NpcModel> DamageTakerToNpcModel { get; private set; } = [];

    /// <summary>Where each family member should swim to accompany the player.</summary>
    public Dictionary<IMovementModel, Vector3> PlayerEscortToEscortPos { get; private set; } = [];

    /// <summary>A squad stands to the player as the first creature it was made of, whoever is left of it.</summary>
    public bool IsEnemy(SquadModel squad) =>
        squad.initialComposition is [var first, ..] && ArchetypeIdToRelation.GetValueOrDefault(first.archetypeId) == NpcRelation.Enemy;

    /// <summary>The nearest enemy that fights.</summary>
    public NpcModel? FindNearestFighter(Vector3 place) => FindNearestEnemy(place, isFighting: true);

    /// <summary>The nearest one, whether it fights or not.</summary>
    public NpcModel? FindNearestEnemy(Vector3 place, Func<NpcModel, bool>? suits = null, bool isFighting = false)
    {
        NpcModel? nearest = null;
        float least = float.MaxValue;
        foreach (var squad in SpawnedSquads)
        {
            if ((isFighting && !squad.IsInCombat) || !IsEnemy(squad)) { continue; }
            foreach (var npc in squad.members)
            {
                float distance = Vector3.DistanceSquared(npc.movement.Position, place);
                if (distance < least && npc.combat.damageTaker.IsAlive && suits?.Invoke(npc) != false) { (nearest, least) = (npc, distance); }
            }
        }
        return nearest;
    }

    public void NotifySquadCreated(SquadModel squad) => SquadCreated?.Invoke(this, new SquadCreatedArgs(squad));

    public void NotifySquadDestroyed(SquadModel squad) => SquadDestroyed?.Invoke(this, new SquadDestoyedArgs(squad));

    public void NotifySquadSpawned(SquadModel squad) => SquadSpawned?.Invoke(this, new SquadSpawnedArgs(squad));

    public void NotifySquadDespawned(SquadModel squad) => SquadDespawned?.Invoke(this, new SquadDespawnedArgs(squad));

    public void NotifyNpcCreated(NpcModel npc, SquadModel squad) => NpcCreated?.Invoke(this, new NpcCreatedArgs(npc, squad));

    public void NotifyNpcDestroyed(NpcModel npc, SquadModel squad) => NpcDestroyed?.Invoke(this, new NpcDestroyedArgs(npc, squad));

    public void NotifyNpcSpawned(NpcModel npc, SquadModel squad) => NpcSpawned?.Invoke(this, new NpcSpawnedArgs(npc, squad));

    public void NotifyNpcDespawned(NpcModel npc, SquadModel squad) => NpcDespawned?.Invoke(this, new NpcDespawnedArgs(npc, squad));

    /// <summary>Forgets every creature; how the kinds stand to the player stays.</summary>
    public void OnDeserialization(object? sender)
    {
        Squads = [];
        Npcs = [];
        DamageTakerToNpcModel = [];
        NpcToSquad = [];
        PlayerEscortToEscortPos = [];
        SpawnedNpcs = [];
        SpawnedSquads = [];
    }

    public readonly record struct SquadCreatedArgs(SquadModel squad);

    public readonly record struct SquadDestoyedArgs(SquadModel squad);

    public readonly record struct SquadSpawnedArgs(SquadModel squad);

    public readonly record struct SquadDespawnedArgs(SquadModel squad);

    public readonly record struct NpcCreatedArgs(NpcModel npc, SquadModel squad);

    public readonly record struct NpcDestroyedArgs(NpcModel npc, SquadModel squad);

    public readonly record struct NpcSpawnedArgs(NpcModel npc, SquadModel squad);

    public readonly record struct NpcDespawnedArgs(NpcModel npc, SquadModel squad);
}
