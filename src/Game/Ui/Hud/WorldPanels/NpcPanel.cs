using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;

/// <summary>
/// The panel over a wild creature: a small one while it is near, and the full one with name and health while it is the
/// player's target.
/// </summary>
public sealed class NpcPanel : ExternalPanel, IGuideIdContainer
{
    /// <summary>The maximum health of creatures with the narrowest and the widest full panel.</summary>
    public FloatRange healthRange = new(100, 300);

    /// <summary>What stands at either side of the full panel, in units of the canvas.</summary>
    public float signWidth;

    /// <summary>The widths of these panels, in units of the canvas.</summary>
    public FloatRange barWidthRange = new(296, 500);

    private readonly List<ActorHealthPanel> healthPanels = [];
    private readonly List<DamageTextSpawner> damageTextSpawners = [];
    private PlayerCombatModel playerCombat = null!;
    private NpcSystemModel npcSystemModel = null!;
    private NpcGraphicConfig npcGraphicConfig = null!;
    private NpcRegistry npcRegistry = null!;
    private NpcManager npcManager = null!;
    private UIManager uiManager = null!;
    private NpcModel? npcModel;

    public event EventHandler? GuideStrIdsChanged;

    public required Info FightInfo { get; init; }

    public required Info ShortInfo { get; init; }

    public required LocalisedLabel NameTextLoc { get; init; }

    public required Image ShortArchetypeIcon { get; init; }

    /// <summary>Takes the colour of what the creature is to the player.</summary>
    public required Image RelationImage { get; init; }

    /// <summary>One colour for each relation.</summary>
    public required Dictionary<NpcRelation, Color> RelationColors { get; init; }

    /// <summary>What is left of a stun.</summary>
    public required Bar StunBar { get; init; }

    public List<SceneObject> StunIcons { get; init; } = [];

    /// <summary>Tells developers how strong the creature is.</summary>
    public required Label MightTextDebug { get; init; }

    /// <summary>The creature's kind.</summary>
    public List<string> GuideStrIds { get; } = [];

    protected override ExternalPanelParameters Parameters =>
        npcModel is not null && npcModel.combat.damageTaker == playerCombat.AttackTarget ? FightInfo.Parameters : ShortInfo.Parameters;

    protected override LayerMask ColliderLayerMask => uiManager.panelObstacleLayerMask;

    protected override Vector3 TargetPosition => npcModel!.movement.Position;

    protected override Vector3 WorldPositionOffset => OffsetOver(npcModel!, npcRegistry);

    protected override RectangleTransform SeenPart => (FightInfo.IsShown ? FightInfo : ShortInfo).Rectangle;

    protected override Rect Extent
    {
        get
        {
            if (!FightInfo.IsShown) { return base.Extent; }
            var bar = FightInfo.Rectangle.Rect;
            return new Rect(bar.X - signWidth, bar.Y, bar.Width + (2 * signWidth), bar.Height);
        }
    }

    protected override bool IsRemote => GetSqrDistanceToCamera(npcModel!) > npcGraphicConfig.graphicRange * npcGraphicConfig.graphicRange;

    /// <summary>While the player fights, those who do not are of less interest.</summary>
    protected override float CustomAlphaMultiplier => IsInCombat(npcModel!) || !playerCombat.IsInCombat ? 1 : uiManager.fightAlphaMultiplier;

    private bool IsPlayersTarget =>
        npcModel is { combat.damageTaker: var health } && playerCombat.priorityTarget == health && playerCombat.attackRangeTargets.Contains(health);

    public void Construct(
        PlayerModel playerModel,
        NpcSystemModel npcSystemModel,
        NpcGraphicConfig npcGraphicConfig,
        NpcRegistry npcRegistry,
        NpcManager npcManager,
        UIManager uiManager)
    {
        playerCombat = playerModel.combat;
        this.npcSystemModel = npcSystemModel;
        this.npcGraphicConfig = npcGraphicConfig;
        this.npcRegistry = npcRegistry;
        this.npcManager = npcManager;
        this.uiManager = uiManager;
    }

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

    protected override void OnLateUpdate()
    {
        if (TargetActiveState && FightInfo.IsShown != IsPlayersTarget) { ShowInfo(IsPlayersTarget); }
        base.OnLateUpdate();
        if (FightInfo.IsShown && TargetActiveState) { CurAlpha = 1; }
        if (npcModel is not { combat.stun: var stun }) { return; }
        StunBar.SceneObject.SetActive(stun.IsStunned);
        if (stun.IsStunned) { StunBar.SetValue(stun.stunTimer.TimeLeft, stun.stunTimer.Interval); }
    }

    protected override void OnDestroy() => Unspawn();

    private bool IsInCombat(NpcModel npc) => npcSystemModel.NpcToSquad.TryGetValue(npc, out var squad) && squad.IsInCombat;

    private void ShowInfo(bool isFighting)
    {
        FightInfo.Rectangle.SceneObject.SetActive(isFighting);
        ShortInfo.Rectangle.SceneObject.SetActive(!isFighting);
    }

    private void ShowKind(string archetypeId)
    {
        ShortArchetypeIcon.Sprite = npcManager.ArchetypeIdToConfig[archetypeId].icon;
        NameTextLoc.Term = "Enemies/" + archetypeId;
        RelationImage.Color = RelationColors[npcSystemModel.ArchetypeIdToRelation[archetypeId]];
        FightInfo.ShowRank(npcModel!.scheme);
        ShortInfo.ShowRank(npcModel.scheme);
        GuideStrIds.Clear();
        GuideStrIds.Add(archetypeId);
        GuideStrIdsChanged?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>The healthier, the wider.</summary>
    private void UpdateBarWidth(float maxHealth)
    {
        float part = healthRange.min == healthRange.max ? 0 : Math.Clamp((maxHealth - healthRange.min) / (healthRange.max - healthRange.min), 0, 1);
        var size = FightInfo.Rectangle.SizeDelta with { X = float.Lerp(barWidthRange.min, barWidthRange.max, part) };
        if (FightInfo.Rectangle.SizeDelta != size) { FightInfo.Rectangle.SizeDelta = size; }
    }

    private void ShowMight()
    {
        bool isShown = DebugManager.Instance.DebugMode == DebugManager.Mode.Development;
        MightTextDebug.SceneObject.SetActive(isShown);
        if (!isShown) { return; }
        float might = MightManager.Instance.CalculateMight(npcModel!.combat.damageTaker.MaxHealth, npcModel.combat.damageDealer.attackPower);
        MightTextDebug.Text = FormattableString.Invariant($"{MathF.Round(might)}");
    }

    private void ShowStun(bool isStunned)
    {
        foreach (var icon in StunIcons)
        {
            icon.SetActive(isStunned);
        }
    }

    private void OnStunReceived(object? sender, StunModel.StunReceivedArgs args)
    {
        ShowStun(true);
        var timer = args.stunReceiver.stunTimer;
        StunBar.SetValueInstantly(timer.TimeLeft, timer.Interval);
    }

    private void OnStunEnded(object? sender, EventArgs args) => ShowStun(false);

    /// <summary>One of the two forms that the panel takes.</summary>
    public sealed record Info(RectangleTransform Rectangle, ExternalPanelParameters Parameters)
    {
        /// <summary>One mark for each level of reinforcement.</summary>
        public List<SceneObject> ReinforceMarks { get; init; } = [];

        public SceneObject? MinibossMark { get; init; }

        public bool IsShown => Rectangle.SceneObject.IsActiveSelf;

        public void ShowRank(NpcScheme scheme)
        {
            int level = scheme.rank == NpcRank.Simple ? scheme.reinforceLevel : 0;
            for (int i = 0; i < ReinforceMarks.Count; i++)
            {
                ReinforceMarks[i].SetActive(i == level - 1);
            }
            MinibossMark?.SetActive(scheme.rank == NpcRank.MiniBoss);
        }
    }
}
