using Shoalkin.Engine.Interface;

/// <summary>The panel over a wild creature of the sea. Its colour tells what the creature is to the player.</summary>
public sealed class NpcPanel : CreaturePanelBase<IExternalPanelTarget>
{
    private readonly List<ActorHealthPanel> healthPanels = [];
    private readonly List<DamageTextSpawner> damageTextSpawners = [];

    /// <summary>Squads shrink in a fight, and the player grows.</summary>
    private readonly Timer dangerTimer = new(interval: 0.5f, Timer.StartState.Full);

    private PlayerCombatModel playerCombat = null!;
    private NpcSystemModel npcSystemModel = null!;
    private NpcGraphicConfig npcGraphicConfig = null!;
    private NpcRegistry npcRegistry = null!;
    private NpcManager npcManager = null!;
    private UIManager uiManager = null!;
    private MightManager mightManager = null!;
    private NpcModel? npcModel;

    /// <summary>Takes the colour of what the creature is to the player.</summary>
    public required Image RelationImage { get; init; }

    /// <summary>One colour for each relation.</summary>
    public required Dictionary<NpcRelation, Color> RelationColors { get; init; }

    /// <summary>The strip of its health, in the same colour: a weak one of a strong kind is known at a glance.</summary>
    public required Image HealthImage { get; init; }

    /// <summary>Warns of whom the player had better leave alone.</summary>
    public required SceneObject DangerSign { get; init; }

    /// <summary>The same in a fight, where a champion has its skull.</summary>
    public required SceneObject WarningSign { get; init; }

    /// <summary>Eyes that look towards the player: whoever comes nearer is noticed.</summary>
    public required SceneObject WatchSign { get; init; }

    /// <summary>Tells developers how strong the creature is.</summary>
    public required Label MightTextDebug { get; init; }

    protected override ExternalPanelParameters Parameters =>
        IsPlayersTarget ? FightInfo.Parameters : ShortInfo.Parameters;

    protected override bool MovesAside => base.MovesAside || IsFighting || DangerSign.IsActiveSelf || npcModel!.scheme.rank == NpcRank.MiniBoss;

    protected override LayerMask ColliderLayerMask => uiManager.panelObstacleLayerMask;

    protected override Vector3 TargetPosition => PlaceOf(npcModel!, npcRegistry);

    protected override Vector3 WorldPositionOffset => OffsetOver(npcModel!, npcRegistry);

    protected override bool IsRemote => GetSqrDistanceToCamera(npcModel!) > npcGraphicConfig.graphicRange * npcGraphicConfig.graphicRange;

    /// <summary>While the player fights, those who do not are of less interest.</summary>
    protected override float CustomAlphaMultiplier => IsFighting || !playerCombat.IsInCombat ? 1 : uiManager.fightAlphaMultiplier;

    /// <summary>Whom the key to bite leads back to wears the mark from afar, too.</summary>
    protected override bool IsPlayersTarget =>
        npcModel is not null && npcModel.combat.damageTaker == playerCombat.opponent && playerCombat.opponentReason != PlayerOpponent.Reason.NearestFighter;

    protected override bool IsFighting => IsInCombat(npcModel!);

    protected override Timer? StunTimer => npcModel is { combat.stun: { IsStunned: true } stun } ? stun.stunTimer : null;

    public void Construct(
        PlayerModel playerModel,
        NpcSystemModel npcSystemModel,
        NpcGraphicConfig npcGraphicConfig,
        NpcRegistry npcRegistry,
        NpcManager npcManager,
        UIManager uiManager,
        MightManager mightManager)
    {
        playerCombat = playerModel.combat;
        this.npcSystemModel = npcSystemModel;
        this.npcGraphicConfig = npcGraphicConfig;
        this.npcRegistry = npcRegistry;
        this.npcManager = npcManager;
        this.uiManager = uiManager;
        this.mightManager = mightManager;
    }

    /// <summary>Where its body is seen, which may have made way for others.</summary>
    public static Vector3 PlaceOf(NpcModel npc, NpcRegistry npcRegistry) =>
        npcRegistry.NpcModelToController.TryGetValue(npc, out var body) ? body.GraphicGo.Transform.Position : npc.movement.Position;

    /// <summary>From a creature's place to just above its body.</summary>
    public static Vector3 OffsetOver(NpcModel npc, NpcRegistry npcRegistry) =>
        npcRegistry.NpcModelToController.TryGetValue(npc, out var body)
            ? body.Archetype.infoPanelOffset + new Vector3(0, body.MeshRenderer.WorldBounds.Extents.Y, 0)
            : Vector3.Zero;

    public override void Spawn(IExternalPanelTarget target)
    {
        npcModel = (NpcModel)target;
        base.Spawn(target);
        var combat = npcModel.combat;
        foreach (var panel in healthPanels)
        {
            panel.Spawn(combat.damageTaker);
        }
        foreach (var spawner in damageTextSpawners)
        {
            spawner.Enable(npcModel);
        }
        combat.stun.StunReceived += OnStunReceived;
        combat.stun.StunEnded += OnStunEnded;
        ShowStun(combat.stun.IsStunned);

        ShowKind(npcModel.ArchetypeId);
        ShowInfo(isFighting: false);
        UpdateBarWidth(combat.damageTaker.MaxHealth);
        ShowDanger();
        ShowMight();
    }

    public override void Unspawn()
    {
        foreach (var panel in healthPanels)
        {
            panel.Unspawn();
        }
        foreach (var spawner in damageTextSpawners)
        {
            spawner.Disable();
        }
        if (npcModel is not null)
        {
            npcModel.combat.stun.StunReceived -= OnStunReceived;
            npcModel.combat.stun.StunEnded -= OnStunEnded;
            npcModel = null;
        }
        base.Unspawn();
    }

    /// <summary>Who fights is seen from any distance.</summary>
    public override bool DefineTargetActiveState(IExternalPanelTarget target)
    {
        if (IsInCombat((NpcModel)target)) { return true; }
        float range = uiManager.enemyPanelByGraphic ? npcGraphicConfig.graphicRange : uiManager.enemyPanelRange;
        return GetSqrDistanceToCamera(target) < range * range;
    }

    public override float GetSqrDistanceToCamera(IExternalPanelTarget target) => SqrDistanceToCamera(((NpcModel)target).movement.Position);

    protected override float GetGraphicRangeOfTarget(IExternalPanelTarget target) => npcGraphicConfig.graphicRange;

    protected override void OnCreate()
    {
        SceneObject.FindAllInChildren(healthPanels, inactive: true);
        SceneObject.FindAllInChildren(damageTextSpawners, inactive: true);
    }

    protected override void OnDestroy() => Unspawn();

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        WatchSign.SetActive(npcModel is not null && npcSystemModel.NpcToSquad.TryGetValue(npcModel, out var squad) && squad.isWatching);
        dangerTimer.Tick(Time.Delta);
        if (npcModel is null || !dangerTimer.Expired) { return; }
        dangerTimer.Restart();
        ShowDanger();
    }

    private bool IsInCombat(NpcModel npc) => npcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) && squad.IsInCombat;

    private void ShowKind(string archetypeId)
    {
        ShortArchetypeIcon.Sprite = npcManager.ArchetypeIdToConfig[archetypeId].icon;
        NameTextLoc.Term = "Enemies/" + archetypeId;
        var scheme = npcModel!.scheme;
        // Whom the player has outgrown is hardly an enemy.
        RelationImage.Color = HealthImage.Color = RelationColors[scheme.IsOutgrown ? NpcRelation.Neutral : npcSystemModel.ArchetypeIdToRelation[archetypeId]];
        ShowRank(scheme.rank == NpcRank.Simple ? scheme.reinforceLevel : 0, scheme.rank == NpcRank.MiniBoss);
        if (scheme.rank == NpcRank.MiniBoss) { SetGuideIds(archetypeId, nameof(NpcRank.MiniBoss)); }
        else { SetGuideIds(archetypeId); }
    }

    private void ShowDanger()
    {
        bool isDangerous = npcSystemModel.NpcToSquad.TryGetValue(npcModel!, out var squad) && !mightManager.IsFair(squad);
        DangerSign.SetActive(isDangerous);
        WarningSign.SetActive(isDangerous && npcModel!.scheme.rank == NpcRank.Simple);
    }

    private void ShowMight()
    {
        bool isShown = DebugManager.Required.DebugMode == DebugManager.Mode.Development;
        MightTextDebug.SceneObject.SetActive(isShown);
        if (!isShown) { return; }
        float might = mightManager.MightOf(npcModel!.combat.damageTaker, npcModel.combat.damageDealer);
        MightTextDebug.Text = FormattableString.Invariant($"{MathF.Round(might)}");
    }

    private void OnStunReceived(object? sender, StunModel.StunReceivedArgs args) => ShowNewStun(args.stunReceiver.stunTimer);

    private void OnStunEnded(object? sender, EventArgs args) => ShowStun(false);
}
