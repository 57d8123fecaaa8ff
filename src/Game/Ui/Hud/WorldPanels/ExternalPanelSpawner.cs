/// <summary>Gives panels to creatures, food and family members.</summary>
public sealed class ExternalPanelSpawner : ExternalPanelSpawnerBase<IExternalPanelTarget>
{
    /// <summary>
    /// This many panels are made ahead for creatures and as many for food. When more are wanted at
    /// once, the pool makes another on demand, as it does from the first family panel on.
    /// </summary>
    private const int prewarmCount = 8;

    private ExternalPanelsData npcPanelsData = null!;
    private ExternalPanelsData foodPanelsData = null!;
    private ExternalPanelsData familyPanelsData = null!;
    private NpcSystemModel npcSystemModel = null!;
    private FoodSystemModel foodSystemModel = null!;
    private PlayerModel playerModel = null!;
    private ExternalPanelFactory externalPanelFactory = null!;

    public required Template NpcPanelTemplate { get; init; }

    public required Template FoodPanelTemplate { get; init; }

    public required Template FamilyPanelTemplate { get; init; }

    public void Construct(
        NpcSystemModel npcSystemModel, FoodSystemModel foodSystemModel, PlayerModel playerModel, ExternalPanelFactory externalPanelFactory)
    {
        this.npcSystemModel = npcSystemModel;
        this.foodSystemModel = foodSystemModel;
        this.playerModel = playerModel;
        this.externalPanelFactory = externalPanelFactory;
    }

    public override void OnInitializeUI()
    {
        base.OnInitializeUI();
        // Must be done after Construct, which supplies the factory, and before the events below
        // are hooked up, since their handlers pass these three on.
        npcPanelsData = new ExternalPanelsData(NpcPanelTemplate, externalPanelFactory, Transform);
        foodPanelsData = new ExternalPanelsData(FoodPanelTemplate, externalPanelFactory, Transform);
        familyPanelsData = new ExternalPanelsData(FamilyPanelTemplate, externalPanelFactory, Transform);
        npcPanelsData.Prewarm(prewarmCount);
        foodPanelsData.Prewarm(prewarmCount);

        npcSystemModel.NpcSpawned += OnNpcSpawned;
        npcSystemModel.NpcDespawned += OnNpcDespawned;
        foodSystemModel.FoodSpawned += OnFoodSpawned;
        foodSystemModel.FoodDespawned += OnFoodDespawned;
        playerModel.family.FamilyMemberSpawned += OnFamilyMemberSpawned;
        playerModel.family.FamilyMemberDespawned += OnFamilyMemberDespawned;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        npcSystemModel.NpcSpawned -= OnNpcSpawned;
        npcSystemModel.NpcDespawned -= OnNpcDespawned;
        foodSystemModel.FoodSpawned -= OnFoodSpawned;
        foodSystemModel.FoodDespawned -= OnFoodDespawned;
        playerModel.family.FamilyMemberSpawned -= OnFamilyMemberSpawned;
        playerModel.family.FamilyMemberDespawned -= OnFamilyMemberDespawned;
    }

    /// <summary>The panels of a squad appear together.</summary>
    protected override void EvaluateWithOthers(PanelObservedTarget target)
    {
        // The base looks at targets spread over many frames. Here the first of a squad whose turn
        // comes takes the others along, so that they are judged in the same frame; when their own
        // turn comes, Evaluate returns early because they are marked.
        if (target.targetModel is not NpcModel npc || !npcSystemModel.NpcToSquad.TryGetValue(npc, out var squad))
        {
            Evaluate(target);
            return;
        }
        foreach (var member in squad.members)
        {
            // A member that is not registered, such as one that is already collapsing, is passed
            // over.
            if (npcPanelsData.modelToTarget.TryGetValue(member, out var memberTarget)) { Evaluate(memberTarget); }
        }
    }

    /// <summary>In a fight whom the player fights comes first, then other creatures; besides, the nearest.</summary>
    protected override int CompareImportance(PanelObservedTarget one, PanelObservedTarget other)
    {
        // The two change places here so that the higher rank comes first: the opponent (2) against
        // food (0) compares 0 with 2, which is below 0, and the opponent lies on top.
        int rank = playerModel.combat.IsInCombat ? FightRank(other).CompareTo(FightRank(one)) : 0;
        // Who is no longer visible has float.MaxValue as distance, so a vanishing panel sinks
        // below the others of its rank.
        return rank != 0 ? rank : one.sqrDistance.CompareTo(other.sqrDistance);
    }

    private int FightRank(PanelObservedTarget target)
    {
        if (target.targetModel is not NpcModel npc) { return 0; }
        // Creatures other than the opponent still rank above food, which gets 0.
        return npc.combat.damageTaker == playerModel.combat.opponent ? 2 : 1;
    }

    private void OnNpcSpawned(object? sender, NpcSystemModel.NpcSpawnedArgs args)
    {
        // Members of the family have panels of their own.
        if (playerModel.family.npcToFamilyMemberModel.ContainsKey(args.npc)) { return; }
        Register(args.npc, npcPanelsData);
        args.npc.combat.damageTaker.LifeStateChanged += OnLifeStateChanged;
    }

    private void OnNpcDespawned(object? sender, NpcSystemModel.NpcDespawnedArgs args)
    {
        // Also runs for family members that were skipped when they spawned: taking off a handler
        // that was not added does nothing, and Unregister then finds no entry.
        args.npc.combat.damageTaker.LifeStateChanged -= OnLifeStateChanged;
        Unregister(args.npc, npcPanelsData);
    }

    /// <summary>The dying lose their panel at once.</summary>
    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (args.newState != EntityLifeState.Collapsing) { return; }
        // The event names only the damage taker, so the creature is looked up from it. The panel
        // goes back to the pool without fading, and the later despawn finds nothing left to
        // remove.
        if (npcSystemModel.DamageTakerToNpcModel.TryGetValue((DamageTakerModel)sender!, out var npc)) { Unregister(npc, npcPanelsData); }
    }

    /// <summary>
    /// Registering only makes the food known; a panel follows at the end of a cycle if it is found
    /// visible.
    /// </summary>
    private void OnFoodSpawned(object? sender, FoodSystemModel.FoodSpawnedArgs args) => Register(args.food, foodPanelsData);

    private void OnFoodDespawned(object? sender, FoodSystemModel.FoodDespawnedArgs args) => Unregister(args.food, foodPanelsData);

    /// <summary>
    /// The key is the family member's model and not its creature, so the despawn has to pass the
    /// same model.
    /// </summary>
    private void OnFamilyMemberSpawned(object? sender, FamilyModel.FamilyMemberSpawnedArgs args) => Register(args.familyMember, familyPanelsData);

    private void OnFamilyMemberDespawned(object? sender, FamilyModel.FamilyMemberDespawnedArgs args) => Unregister(args.familyMember, familyPanelsData);
}
