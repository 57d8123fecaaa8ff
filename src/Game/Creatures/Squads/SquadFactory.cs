/// <summary>Brings squads into the world, and keeps the creatures of those that left it for the next ones.</summary>
public sealed class SquadFactory : IDisposable
{
    private readonly Container container;
    private readonly NpcManager npcManager;
    private readonly NpcSystemModel npcSystemModel;
    private readonly NpcRegistry npcRegistry;
    private readonly Dictionary<NpcArchetype, Queue<Npc>> npcArchetypeToPool = [];

    /// <summary>Where each creature goes when it leaves the world.</summary>
    private readonly Dictionary<NpcModel, Transform?> npcToPoolParent = [];

    public SquadFactory(Container container, NpcManager npcManager, NpcSystemModel npcSystemModel, NpcRegistry npcRegistry)
    {
        this.container = container;
        this.npcManager = npcManager;
        this.npcSystemModel = npcSystemModel;
        this.npcRegistry = npcRegistry;
        foreach (var archetype in npcManager.Archetypes)
        {
            npcArchetypeToPool[archetype] = [];
        }
        npcSystemModel.NpcDespawned += OnNpcDespawned;
    }

    public void Dispose() => npcSystemModel.NpcDespawned -= OnNpcDespawned;

    /// <param name="squadTemplate">Makes the squad's object.</param>
    /// <param name="squadModel">The squad, with the members that are to appear.</param>
    /// <param name="habitat">Where it lives.</param>
    /// <param name="parent">Holds the squad's object.</param>
    /// <param name="poolParent">Holds its creatures once they are out of the world; the scene itself if unset.</param>
    public Squad Create(Template squadTemplate, SquadModel squadModel, HabitatArea? habitat, Transform parent, Transform? poolParent)
    {
        var squad = container.Create(squadTemplate, parent).Get<Squad>();
        var members = new List<Npc>();
        foreach (var model in squadModel.members)
        {
            npcToPoolParent[model] = poolParent;
            var archetype = npcManager.ArchetypeIdToConfig[model.ArchetypeId];
            var npc = PullFromPool(archetype, model.movement.Position, model.movement.Rotation, squad.Transform);
            npc.Spawn(archetype, model, squadModel, squad);
            members.Add(npc);
        }
        squad.Setup(squadModel, members, habitat, isAutoSetup: false);
        return squad;
    }

    public void Destroy(Squad squad)
    {
        squad.SceneObject.SetActive(false);
        squad.SceneObject.Destroy();
    }

    private Npc PullFromPool(NpcArchetype archetype, Vector3 position, Quaternion rotation, Transform parent)
    {
        while (npcArchetypeToPool[archetype].TryDequeue(out var npc))
        {
            if (!npc.Exists()) { continue; }
            npc.NavAgent.Teleport(position);
            npc.Transform.Rotation = rotation;
            npc.Transform.SetParent(parent);
            return npc;
        }
        return container.Create(archetype.template, parent, position, rotation).Get<Npc>();
    }

    private void OnNpcDespawned(object? sender, NpcSystemModel.NpcDespawnedArgs args)
    {
        if (!npcRegistry.NpcModelToController.TryGetValue(args.npc, out var npc) || !npcToPoolParent.Remove(args.npc, out var poolParent)) { return; }
        npcArchetypeToPool[npcManager.ArchetypeIdToConfig[args.npc.ArchetypeId]].Enqueue(npc);
        npc.Transform.SetParent(poolParent);
    }
}
