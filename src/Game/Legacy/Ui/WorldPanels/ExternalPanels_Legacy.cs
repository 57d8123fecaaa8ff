/// <summary>Gives panels to whatever matters in the older generation's world.</summary>
public sealed class ExternalPanels_Legacy : ExternalPanelSpawnerBase<SceneObject>
{
    /// <summary>
    /// Goes to each of the eight kinds separately, so raising it by one asks for eight more panels
    /// in all.
    /// </summary>
    private const int prewarmCount = 8;

    /// <summary>
    /// Empty until Construct has run; MakeKind hands it to each kind, so Construct has to come
    /// before OnInitializeUI.
    /// </summary>
    private ExternalPanelFactory factory = null!;
    /// <summary>
    /// Also the mark of an enemy: FightRank compares a target's panelsData with this very instance,
    /// and EvaluateWithOthers looks squad members up in it.
    /// </summary>
    private ExternalPanelsData npcPanelsData = null!;
    private ExternalPanelsData familyPanelsData = null!;
    private ExternalPanelsData itemPanelsData = null!;
    private ExternalPanelsData allyPanelsData = null!;
    private ExternalPanelsData companionPanelsData = null!;
    private ExternalPanelsData defendPanelsData = null!;
    private ExternalPanelsData chestPanelsData = null!;
    private ExternalPanelsData heapPanelsData = null!;

    /// <summary>
    /// Serves spawned enemies as well as the objects that stand for them, so its panel has to find
    /// the creature from either.
    /// </summary>
    public required Template NPCPanelTemplate { get; init; }

    public required Template FamilyPanelTemplate { get; init; }

    /// <summary>
    /// Shared by items and food sources.
    /// </summary>
    public required Template ItemPanelTemplate { get; init; }

    /// <summary>
    /// For the objects that stand for allies and, if AllyManager allows it, for squads that were
    /// spawned for a skirmish.
    /// </summary>
    public required Template AllyPanelTemplate { get; init; }

    public required Template CompanionPanelTemplate { get; init; }

    /// <summary>
    /// For an animal under attack, from the spawn of its squad or from the moment when the player
    /// attacks its enemies.
    /// </summary>
    public required Template DefendPanelTemplate { get; init; }

    public required Template ChestPanelTemplate { get; init; }

    public required Template HeapPanelTemplate { get; init; }

    public void Construct(ExternalPanelFactory externalPanelFactory) => factory = externalPanelFactory;

    /// <summary>
    /// Makes the kinds first and subscribes afterwards, because the handlers pass the kinds on and
    /// would hand over null if an event came earlier.
    /// </summary>
    public override void OnInitializeUI()
    {
        base.OnInitializeUI();
        npcPanelsData = MakeKind(NPCPanelTemplate);
        familyPanelsData = MakeKind(FamilyPanelTemplate);
        itemPanelsData = MakeKind(ItemPanelTemplate);
        allyPanelsData = MakeKind(AllyPanelTemplate);
        companionPanelsData = MakeKind(CompanionPanelTemplate);
        defendPanelsData = MakeKind(DefendPanelTemplate);
        chestPanelsData = MakeKind(ChestPanelTemplate);
        heapPanelsData = MakeKind(HeapPanelTemplate);

        // These events belong to the classes, not to instances, so they keep this object reachable
        // until it unsubscribes. Whatever is added here needs its counterpart in OnDestroy.
        EnemySpawner_Legacy.NpcSpawned += OnSpawnNPC;
        EnemySpawner_Legacy.NpcUnspawned += OnUnspawnNPC;
        EnemySpawner_Legacy.NPCFakeGOSpawned += OnNPCFakeGOSpawned;
        EnemySpawner_Legacy.NPCFakeGOUnspawned += OnNPCFakeGOUnspawned;
        FamilySpawner_Legacy.spawnEvent += OnFamilyMemberSpawn;
        FamilySpawner_Legacy.unspawnEvent += OnFamilyMemberUnspawn;
        FoodSpawner_Legacy.Spawned += OnItemSpawn;
        FoodSpawner_Legacy.Unspawned += OnItemUnspawn;
        FoodSource.changeActiveStateEvent += OnFoodSourceSwitched;
        AllySpawner.AllyFakeGOSpawned += OnAllyFakeGOSpawned;
        AllySpawner.AllyFakeGOUnspawned += OnAllyFakeGOUnspawned;
        AllySpawner.AllySquadSpawned += OnAllySquadSpawned;
        AllySpawner.AllySquadUnspawned += OnAllySquadUnspawned;
        AllySpawner.CompanionJoined += OnCompanionJoined;
        AllySpawner.CompanionLeft += OnCompanionLeft;
        AllySpawner.CompanionUnspawned += OnCompanionUnspawned;
        ChestSpawner.chestSpawned += OnChestSpawned;
        ChestSpawner.chestUnspawned += OnChestUnspawned;
        HeapSpawner.heapSpawned += OnHeapSpawned;
        HeapSpawner.heapUnspawned += OnHeapUnspawned;
        PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned;
    }

    /// <summary>
    /// Takes back each subscription that OnInitializeUI made; one left behind would still call into
    /// this object after its end.
    /// </summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        EnemySpawner_Legacy.NpcSpawned -= OnSpawnNPC;
        EnemySpawner_Legacy.NpcUnspawned -= OnUnspawnNPC;
        EnemySpawner_Legacy.NPCFakeGOSpawned -= OnNPCFakeGOSpawned;
        EnemySpawner_Legacy.NPCFakeGOUnspawned -= OnNPCFakeGOUnspawned;
        FamilySpawner_Legacy.spawnEvent -= OnFamilyMemberSpawn;
        FamilySpawner_Legacy.unspawnEvent -= OnFamilyMemberUnspawn;
        FoodSpawner_Legacy.Spawned -= OnItemSpawn;
        FoodSpawner_Legacy.Unspawned -= OnItemUnspawn;
        FoodSource.changeActiveStateEvent -= OnFoodSourceSwitched;
        AllySpawner.AllyFakeGOSpawned -= OnAllyFakeGOSpawned;
        AllySpawner.AllyFakeGOUnspawned -= OnAllyFakeGOUnspawned;
        AllySpawner.AllySquadSpawned -= OnAllySquadSpawned;
        AllySpawner.AllySquadUnspawned -= OnAllySquadUnspawned;
        AllySpawner.CompanionJoined -= OnCompanionJoined;
        AllySpawner.CompanionLeft -= OnCompanionLeft;
        AllySpawner.CompanionUnspawned -= OnCompanionUnspawned;
        ChestSpawner.chestSpawned -= OnChestSpawned;
        ChestSpawner.chestUnspawned -= OnChestUnspawned;
        HeapSpawner.heapSpawned -= OnHeapSpawned;
        HeapSpawner.heapUnspawned -= OnHeapUnspawned;
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
    }

    /// <summary>The panels of a squad appear together.</summary>
    protected override void EvaluateWithOthers(PanelObservedTarget target)
    {
        // Without a spawner, a creature or a squad there is nobody to share the moment with, and
        // the target is evaluated alone. That covers things other than enemies, too.
        if (EnemySpawner_Legacy.Instance?.GOToNPC.GetValueOrDefault(target.targetModel) is not { Squad: { } squad })
        {
            Evaluate(target);
            return;
        }
        // The target gets its turn here as one of the living members. Members without an entry are
        // passed over, such as a miniboss, whose own object OnSpawnNPC does not register.
        foreach (var member in squad.AliveMembers)
        {
            if (npcPanelsData.modelToTarget.TryGetValue(member.SceneObject, out var memberTarget)) { Evaluate(memberTarget); }
        }
    }

    /// <summary>Where one panel stood for a squad, each of its members now needs its own.</summary>
    protected override void OnPanelGone(SceneObject target)
    {
        // Only an object that GOToSquad knows leads to a squad; for any other target nothing
        // happens.
        if (EnemySpawner_Legacy.Instance?.GOToSquad.GetValueOrDefault(target) is { } squad) { ShowAtOnce(squad); }
    }

    /// <summary>In a fight whom the player bites comes first, then other enemies; besides, the nearest.</summary>
    protected override int CompareImportance(PanelObservedTarget one, PanelObservedTarget other)
    {
        // The two sides are swapped so that the higher rank comes first: with the marked enemy as
        // one (2) and another enemy as other (1), 1 compared with 2 is negative. Outside a fight
        // the rank is 0 and distance alone decides.
        int rank = OlderPanels.IsPlayerFighting ? FightRank(other).CompareTo(FightRank(one)) : 0;
        // Squared distances sort just like plain ones, so no root is needed.
        return rank != 0 ? rank : one.sqrDistance.CompareTo(other.sqrDistance);
    }

    /// <summary>
    /// Gives 2 for the enemy that the player has marked, 1 for other enemies and 0 for all other
    /// kinds. It reads the player without a check, so call it only while the player fights, as
    /// CompareImportance does.
    /// </summary>
    private int FightRank(PanelObservedTarget target)
    {
        if (target.panelsData != npcPanelsData) { return 0; }
        // The condition as a whole chooses between 2 and 1, so with nobody marked every enemy gets
        // 1. FindNpc leads from the target's object to the creature, since the mark is a creature
        // and not an object.
        return PlayerSpawner_Legacy.Player!.Opponent.Marked is { } marked && OlderPanels.FindNpc(target.targetModel) == marked ? 2 : 1;
    }

    /// <summary>
    /// Needs the factory from Construct; the kind also receives this object's Transform.
    /// </summary>
    private ExternalPanelsData MakeKind(Template template)
    {
        var kind = new ExternalPanelsData(template, factory, Transform);
        kind.Prewarm(prewarmCount);
        return kind;
    }

    /// <summary>
    /// Goes through the living only, and puts each under the enemies' kind by its own object.
    /// </summary>
    private void ShowAtOnce(Squad_Legacy squad)
    {
        foreach (var member in squad.AliveMembers) { ShowAtOnce(member.SceneObject, npcPanelsData); }
    }

    /// <summary>
    /// The attack event belongs to the player's own DamageDealer, so it can be subscribed to only
    /// once a player is there.
    /// </summary>
    private void OnPlayerSpawned() => PlayerSpawner_Legacy.Player!.DamageDealer.AttackStarted += OnPlayerAttackStarted;

    /// <summary>Whoever steps into the fight of others sees at once whom it fights.</summary>
    private void OnPlayerAttackStarted(DamageDealer_Legacy player, DamageTaker_Legacy? target, bool willHit, DamageDealer_Legacy.HitEventArgs? delayedHit)
    {
        // Goes on only if the player was not yet in combat and the target is an enemy whose squad
        // is in a skirmish. A null target fails the pattern and ends here as well.
        if (player.IsInCombat || target is not NPCDamageTaker_Legacy { Npc.Squad: { IsInSkirmish: true } squad }) { return; }
        ShowAtOnce(squad);
        // The one whom the squad attacks gets the same kind of sign that OnAllySquadSpawned gives.
        // Without a skirmish target, or with one that has no spawned object, only the squad is
        // shown.
        if (squad.SquadSpawnData.skirmishTarget?.spawnedObject.OrNull() is { } attacked) { ShowAtOnce(attacked.SceneObject, defendPanelsData); }
    }

    /// <summary>A miniboss is known by the object that stands for it, also from afar.</summary>
    private void OnSpawnNPC(NPC_Legacy npc)
    {
        // Its panel comes through OnNPCFakeGOSpawned instead; registering the creature too would
        // give one miniboss two entries.
        if (npc.Rank == EnemyRank.MiniBoss) { return; }
        Register(npc.SceneObject, npcPanelsData);
        npc.DamageTaker.changeLifeStateEvent += OnNPCChangeLifeState;
    }

    /// <summary>
    /// Runs for minibosses as well, which were never subscribed: removing an absent handler does
    /// nothing in C#. Unregister is also reached for enemies that OnNPCChangeLifeState has already
    /// taken out, so it has to bear an object without an entry.
    /// </summary>
    private void OnUnspawnNPC(NPC_Legacy npc)
    {
        npc.DamageTaker.changeLifeStateEvent -= OnNPCChangeLifeState;
        Unregister(npc.SceneObject, npcPanelsData);
    }

    /// <summary>The dying lose their panel at once.</summary>
    private void OnNPCChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState state)
    {
        // Other changes of state leave the entry alone; OnUnspawnNPC ends it for whoever did not
        // die.
        if (state == DamageTaker_Legacy.LifeState.Dying) { Unregister(taker.SceneObject, npcPanelsData); }
    }

    /// <summary>
    /// Uses the same kind as real enemies, so both compete by the same rank and distance.
    /// </summary>
    private void OnNPCFakeGOSpawned(object? sender, EnemySpawner_Legacy.FakeGOEventArgs args) => Register(args.fakeGO, npcPanelsData);

    private void OnNPCFakeGOUnspawned(object? sender, EnemySpawner_Legacy.FakeGOEventArgs args) => Unregister(args.fakeGO, npcPanelsData);

    private void OnFamilyMemberSpawn(FamilyMember member) => Register(member.SceneObject, familyPanelsData);

    private void OnFamilyMemberUnspawn(FamilyMember member) => Unregister(member.SceneObject, familyPanelsData);

    private void OnItemSpawn(Item item) => Register(item.SceneObject, itemPanelsData);

    private void OnItemUnspawn(Item item) => Unregister(item.SceneObject, itemPanelsData);

    /// <summary>
    /// A source is not spawned and unspawned like an item but switched, so this one handler does
    /// the work of both, depending on the state that the source has now.
    /// </summary>
    private void OnFoodSourceSwitched(FoodSource source)
    {
        if (source.IsActive) { Register(source.SceneObject, itemPanelsData); }
        else { Unregister(source.SceneObject, itemPanelsData); }
    }

    private void OnAllyFakeGOSpawned(object? sender, AllySpawner.FakeGOEventArgs args) => Register(args.fakeGO, allyPanelsData);

    private void OnAllyFakeGOUnspawned(object? sender, AllySpawner.FakeGOEventArgs args) => Unregister(args.fakeGO, allyPanelsData);

    /// <summary>An attacked animal has one sign until the player helps, and another one in the fight.</summary>
    private void OnAllySquadSpawned(object? sender, AllySpawner.SquadEventArgs args)
    {
        if (!args.squad.IsSpawnedForSkirmish) { return; }
        Register(args.squad.SceneObject, defendPanelsData);
        // The same object may then stand in two kinds at once, each with its own entry.
        if (AllyManager.Required.AllySkirmishPanel) { Register(args.squad.SceneObject, allyPanelsData); }
    }

    /// <summary>
    /// Clears both kinds without asking what was registered. Asking AllySkirmishPanel again could
    /// leave an entry behind if the setting had changed since the spawn.
    /// </summary>
    private void OnAllySquadUnspawned(object? sender, AllySpawner.SquadEventArgs args)
    {
        Unregister(args.squad.SceneObject, defendPanelsData);
        Unregister(args.squad.SceneObject, allyPanelsData);
    }

    /// <summary>
    /// Uses the squad's object as the key, so leaving and unspawning must name the same object.
    /// </summary>
    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args) => Register(args.squad.SceneObject, companionPanelsData);

    private void OnCompanionLeft(object? sender, AllySpawner.CompanionLeftEventArgs args) => Unregister(args.squad.SceneObject, companionPanelsData);

    /// <summary>
    /// A companion can go without leaving first, so this ends the entry as well; after
    /// OnCompanionLeft it finds nothing more to remove.
    /// </summary>
    private void OnCompanionUnspawned(object? sender, AllySpawner.SquadEventArgs args) => Unregister(args.squad.SceneObject, companionPanelsData);

    private void OnChestSpawned(object? sender, ChestSpawner.SpawnChestEventArgs args) => Register(args.chest.SceneObject, chestPanelsData);

    private void OnChestUnspawned(object? sender, ChestSpawner.SpawnChestEventArgs args) => Unregister(args.chest.SceneObject, chestPanelsData);

    /// <summary>
    /// The entry lasts until the heap is unspawned. One that is dug out earlier is turned away by
    /// HeapPanel.DefineTargetActiveState, not here.
    /// </summary>
    private void OnHeapSpawned(Heap heap) => Register(heap.SceneObject, heapPanelsData);

    private void OnHeapUnspawned(Heap heap) => Unregister(heap.SceneObject, heapPanelsData);
}
