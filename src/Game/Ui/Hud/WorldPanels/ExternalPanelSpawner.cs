using Tovik;

/// <summary>
/// Decides which creatures, food and family members have a panel on the screen, and hands pooled panels to them. A panel
/// that is no longer wanted disappears by itself and then comes back here.
/// </summary>
public sealed class ExternalPanelSpawner : Component, IInitializableUI
{
    private const int prewarmCount = 8;

    /// <summary>Everybody is looked at once in a cycle, and panels are handed out at its end.</summary>
    private readonly Timer spawnTimer = new(0.5f, Timer.StartState.Expired);

    private readonly List<PanelObservedTarget> allTargets = [];
    private readonly List<PanelObservedTarget> shownTargets = [];
    private readonly Comparison<PanelObservedTarget> compareImportance;
    private ExternalPanelsData npcPanelsData = null!;
    private ExternalPanelsData foodPanelsData = null!;
    private ExternalPanelsData familyPanelsData = null!;
    private NpcSystemModel npcSystemModel = null!;
    private FoodSystemModel foodSystemModel = null!;
    private PlayerModel playerModel = null!;
    private ExternalPanelFactory externalPanelFactory = null!;

    public ExternalPanelSpawner() => compareImportance = CompareImportance;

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

    public void OnInitializeUI()
    {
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
        ExternalPanel.ActiveStateChanged += OnPanelActiveStateChanged;
    }

    protected override void OnUpdate()
    {
        UpdatePanelsActiveState(Time.Delta);
        SortPanels();
    }

    protected override void OnDestroy()
    {
        npcSystemModel.NpcSpawned -= OnNpcSpawned;
        npcSystemModel.NpcDespawned -= OnNpcDespawned;
        foodSystemModel.FoodSpawned -= OnFoodSpawned;
        foodSystemModel.FoodDespawned -= OnFoodDespawned;
        playerModel.family.FamilyMemberSpawned -= OnFamilyMemberSpawned;
        playerModel.family.FamilyMemberDespawned -= OnFamilyMemberDespawned;
        ExternalPanel.ActiveStateChanged -= OnPanelActiveStateChanged;
    }

    private void UpdatePanelsActiveState(float deltaTime)
    {
        spawnTimer.Tick(deltaTime);
        if (spawnTimer.Expired)
        {
            spawnTimer.Restart();
            HandPanelsOut();
            return;
        }
        for (int i = 0; i < allTargets.Count; i++)
        {
            if (LoadBalancingUtils.CheckNeedCalculate(i, spawnTimer.Interval)) { EvaluateWithSquad(allTargets[i]); }
        }
    }

    private void HandPanelsOut()
    {
        foreach (var target in allTargets)
        {
            Evaluate(target);
            target.isEvaluated = false;
            if (!target.isVisible || target.panel is not null) { continue; }
            target.panel = target.panelsData.Pull();
            shownTargets.Add(target);
            target.panel.Spawn(target.targetModel);
        }
    }

    /// <summary>The panels of a squad appear together.</summary>
    private void EvaluateWithSquad(PanelObservedTarget target)
    {
        if (target.targetModel is not NpcModel npc || !npcSystemModel.NpcToSquad.TryGetValue(npc, out var squad))
        {
            Evaluate(target);
            return;
        }
        foreach (var member in squad.members)
        {
            if (npcPanelsData.modelToTarget.TryGetValue(member, out var memberTarget)) { Evaluate(memberTarget); }
        }
    }

    /// <summary>Once in a cycle.</summary>
    private static void Evaluate(PanelObservedTarget target)
    {
        if (target.isEvaluated) { return; }
        target.isEvaluated = true;
        var judge = target.panelsData.TemplatePanel;
        target.isVisible = judge.DefineTargetActiveState(target.targetModel);
        target.sqrDistance = target.isVisible ? judge.GetSqrDistanceToCamera(target.targetModel) : float.MaxValue;
    }

    /// <summary>The most important panel lies on top.</summary>
    private void SortPanels()
    {
        shownTargets.Sort(compareImportance);
        for (int i = 0; i < shownTargets.Count; i++)
        {
            var panel = shownTargets[i].panel!.Transform;
            int place = Transform.Children.Count - 1 - i;
            if (Transform.Children[place] != panel) { panel.SiblingIndex = place; }
        }
    }

    /// <summary>In a fight whom the player fights comes first, then other creatures; besides, the nearest.</summary>
    private int CompareImportance(PanelObservedTarget one, PanelObservedTarget other)
    {
        int rank = playerModel.combat.IsInCombat ? FightRank(other).CompareTo(FightRank(one)) : 0;
        return rank != 0 ? rank : one.sqrDistance.CompareTo(other.sqrDistance);
    }

    private int FightRank(PanelObservedTarget target)
    {
        if (target.targetModel is not NpcModel npc) { return 0; }
        return npc.combat.damageTaker == playerModel.combat.priorityTarget ? 2 : 1;
    }

    private void Register(IExternalPanelTarget targetModel, ExternalPanelsData panelsData)
    {
        var target = new PanelObservedTarget(targetModel, panelsData);
        allTargets.Add(target);
        panelsData.modelToTarget.Add(targetModel, target);
    }

    private void Unregister(IExternalPanelTarget targetModel, ExternalPanelsData panelsData)
    {
        ExternalPanel.Forget(targetModel);
        if (!panelsData.modelToTarget.Remove(targetModel, out var target)) { return; }
        allTargets.Remove(target);
        if (target.panel is not null) { TakePanelBack(target); }
    }

    private void TakePanelBack(PanelObservedTarget target)
    {
        target.panelsData.Push(target.panel!);
        target.panel = null;
        shownTargets.Remove(target);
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
        args.npc.combat.damageTaker.LifeStateChanged -= OnLifeStateChanged;
        Unregister(args.npc, npcPanelsData);
    }

    /// <summary>The dying lose their panel at once.</summary>
    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (args.newState != EntityLifeState.Collapsing) { return; }
        if (npcSystemModel.DamageTakerToNpcModel.TryGetValue((DamageTakerModel)sender!, out var npc)) { Unregister(npc, npcPanelsData); }
    }

    private void OnFoodSpawned(object? sender, FoodSystemModel.FoodSpawnedArgs args) => Register(args.food, foodPanelsData);

    private void OnFoodDespawned(object? sender, FoodSystemModel.FoodDespawnedArgs args) => Unregister(args.food, foodPanelsData);

    private void OnFamilyMemberSpawned(object? sender, FamilyModel.FamilyMemberSpawnedArgs args) => Register(args.familyMember, familyPanelsData);

    private void OnFamilyMemberDespawned(object? sender, FamilyModel.FamilyMemberDespawnedArgs args) => Unregister(args.familyMember, familyPanelsData);

    private void OnPanelActiveStateChanged(object? sender, ExternalPanel.ActiveStateChangedArgs args)
    {
        if (shownTargets.Find(target => target.panel == args.panel) is { } shown) { TakePanelBack(shown); }
    }

    /// <summary>Something in the world that may have a panel, and what was found out about it in this cycle.</summary>
    private sealed class PanelObservedTarget(IExternalPanelTarget targetModel, ExternalPanelsData panelsData)
    {
        public readonly IExternalPanelTarget targetModel = targetModel;
        public readonly ExternalPanelsData panelsData = panelsData;
        public ExternalPanel? panel;
        public bool isEvaluated;
        public bool isVisible;
        public float sqrDistance = float.MaxValue;
    }

    /// <summary>The panels of one kind, and those that they are for.</summary>
    private sealed class ExternalPanelsData(Template panelTemplate, ExternalPanelFactory factory, Transform parent)
    {
        public readonly Dictionary<IExternalPanelTarget, PanelObservedTarget> modelToTarget = [];
        /// <summary>The one that has rested longest comes next: the last one may still show numbers of whom it belonged to.</summary>
        private readonly Queue<ExternalPanel> pool = new();

        /// <summary>Answers for all panels of its kind, and is never seen.</summary>
        public ExternalPanel TemplatePanel
        {
            get
            {
                if (field is not null) { return field; }
                field = panelTemplate.Original.Get<ExternalPanel>();
                factory.SetupPrefabPanel(field);
                return field;
            }
        }

        public void Prewarm(int count)
        {
            for (int i = 0; i < count; i++)
            {
                var panel = factory.Create(panelTemplate, parent);
                panel.SceneObject.SetActive(false);
                pool.Enqueue(panel);
            }
        }

        public ExternalPanel Pull()
        {
            if (!pool.TryDequeue(out var panel)) { return factory.Create(panelTemplate, parent); }
            panel.SceneObject.SetActive(true);
            return panel;
        }

        public void Push(ExternalPanel panel)
        {
            panel.Unspawn();
            panel.SceneObject.SetActive(false);
            pool.Enqueue(panel);
        }
    }
}
