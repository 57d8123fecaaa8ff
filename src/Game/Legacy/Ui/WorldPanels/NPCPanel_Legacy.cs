/*
 * Shows name, rank, health, stun and relation to the player over an enemy, or over an object that
 * stands for one. Spawn looks for the creature behind the target and lets Follow bind the panel to
 * it; without a creature, the picture comes from the spawner's record. OnUpdate repeats the
 * search, since the creature may appear or vanish while the panel stays. Follow alone changes npc,
 * which most of the overridden properties read, so bars, damage texts and stun events are bound
 * and released there. DefineTargetActiveState decides who may have a panel, with a longer range
 * for minibosses that a child wants.
 */
using Shoalkin.Engine.Interface;
using static SquadState_Legacy;

/// <summary>The panel over an enemy of the older generation, or over the object that stands for a miniboss.</summary>
public sealed class NPCPanel_Legacy : CreaturePanelBase<SceneObject>
{
    /// <summary>
    /// Filled once in OnCreate; Follow then gives all of them the same creature or takes it away.
    /// </summary>
    private readonly List<ActorHealthPanel_Legacy> healthPanels = [];
    private readonly List<DamageTextSpawner2> damageTextSpawners = [];
    private NPC_Legacy? npc;

    /// <summary>Seen while a miniboss that the growing child asks for is out of sight.</summary>
    public required DistancePanel DistancePanel { get; init; }

    /// <summary>Around its picture: tells what the creature is to the player.</summary>
    public required Image RelationRing { get; init; }

    /// <summary>The strip of its health, in the same colour.</summary>
    public required Image HealthImage { get; init; }

    /// <summary>
    /// Also the colour while no creature is known, because prey can be told only by a creature.
    /// </summary>
    public required Color EnemyColor { get; init; }

    /// <summary>For whoever is no match for the player.</summary>
    public required Color PreyColor { get; init; }

    /// <summary>For whoever is stronger than the player.</summary>
    public List<SceneObject> DangerSigns { get; init; } = [];

    /// <summary>Of the name, one for each level of reinforcement; the last one serves all higher ones. Everybody else's is white.</summary>
    public List<Color> ReinforceColors { get; init; } = [];

    protected override ExternalPanelParameters Parameters => (IsPlayersTarget ? FightInfo : ShortInfo).Parameters;

    /// <summary>
    /// The distance counts towards the panel's space only while the fight view is hidden.
    /// </summary>
    protected override Rect Extent => FightInfo.IsShown ? base.Extent : DistancePanel.Join(base.Extent);

    protected override bool MovesAside => base.MovesAside || IsFighting || npc.OrNull() is { IsStrongerThanPlayer: true };

    protected override LayerMask ColliderLayerMask => PlayerManager_Legacy.Required.ColliderLayerMask;

    /// <summary>
    /// Follows the visible body, and falls back to the target's own object while there is no
    /// creature.
    /// </summary>
    protected override Vector3 TargetPosition => npc.OrNull()?.GraphicGO.Transform.Position ?? ExternalTarget!.Transform.Position;

    protected override Vector3 WorldPositionOffset => npc.OrNull() is { } creature ? creature.InfoPanelOffset * creature.ScaleMult : Vector3.Zero;

    protected override bool IsRemote => IsBeyondSight(ExternalTarget!) && EnemySpawner_Legacy.Required.NPCFakeGOToGuid.ContainsKey(ExternalTarget!);

    protected override float CustomAlphaMultiplier => IsFighting ? 1 : OlderPanels.FightAlpha;

    protected override bool IsSought => IsWantedFromAfar(ExternalTarget!);

    /// <summary>
    /// The check for a creature has to come first: with no creature and nobody marked, both sides
    /// would be null and count as equal.
    /// </summary>
    protected override bool IsPlayersTarget => npc.Exists() && PlayerSpawner_Legacy.Player.OrNull()?.Opponent.Marked == npc;

    /// <summary>
    /// The squad's combat counts, so a member that has not struck yet is fighting too.
    /// </summary>
    protected override bool IsFighting => npc.OrNull() is { Squad.IsInCombat: true };

    /// <summary>The growing child wants the head of a miniboss.</summary>
    private static bool IsMinibossWanted =>
        FamilyManager_Legacy.Required.GrowingChild is { HasMinibossDemand: true }
        && (GuideManager_Legacy.Required.guideChildDemandAlways || QuestSpawner.Instance is { HasActiveQuest: true, ActiveQuest: TeachQuest_Legacy });

    protected override Timer? StunTimer => npc.OrNull() is { StunController: { IsStunned: true } stun } ? stun.StunTimer : null;

    public override void Spawn(SceneObject target)
    {
        // Comes before base.Spawn, so that the overridden properties already answer for the new
        // creature.
        Follow(OlderPanels.FindNpc(target));
        // Follow has drawn nothing without a creature, so the kind is taken from the record; bars
        // and stun wait until OnUpdate finds somebody.
        if (npc is null && OlderPanels.FindRecord(target) is { enemyScheme: { } scheme } record) { ShowKind(scheme.Id, scheme, scheme.Archetype, record.reinforce); }
        base.Spawn(target);
        ShowInfo(isFighting: false);
    }

    public override void Unspawn()
    {
        Follow(null);
        base.Unspawn();
    }

    /// <summary>
    /// The order matters: state and death rule a creature out even in combat, while combat beats
    /// distance, blocked bosses and skirmishes.
    /// </summary>
    public override bool DefineTargetActiveState(SceneObject target)
    {
        // Without a creature or its squad, a record and the distance are enough.
        if (OlderPanels.FindNpc(target) is not { Squad: { } squad } creature) { return OlderPanels.FindRecord(target) is not null && IsInRange(target); }
        if (squad.CurrentStateId is Id.Disappear or Id.BossPrepareEscape or Id.BossDeath || squad.IsFriendly) { return false; }
        if (!creature.DamageTaker.IsAlive) { return false; }
        if (squad.IsInCombat) { return true; }
        // Those who fight among themselves stay without a panel unless OlderPanels counts their
        // squad as under attack.
        if (IsOutOfReach(creature) || (squad.IsInSkirmish && !OlderPanels.IsUnderAttack(squad))) { return false; }
        return IsInRange(target);
    }

    public override float GetSqrDistanceToCamera(SceneObject target) => SqrDistanceToCamera(target.Transform.Position);

    protected override float GetGraphicRangeOfTarget(SceneObject target) => NPCManager_Legacy.Required.GraphicRange;

    /// <summary>
    /// Inactive children are included, since parts of the panel may be hidden at this moment.
    /// </summary>
    protected override void OnCreate()
    {
        SceneObject.FindAllInChildren(healthPanels, inactive: true);
        SceneObject.FindAllInChildren(damageTextSpawners, inactive: true);
    }

    protected override void OnUpdate()
    {
        if (ExternalTarget is null) { return; }
        // The creature behind an object that stands for it comes and goes.
        var found = OlderPanels.FindNpc(ExternalTarget);
        // Only on a change, because Follow restarts the bars and redraws everything. If the
        // creature is gone, its picture and name stay, as Follow(null) does not touch them.
        if (found != npc) { Follow(found); }
        // The root turns the squared distance into a plain one: 900 is shown as 30. IsRemote is
        // asked first and spares the count over all minibosses for those in sight.
        OlderPanels.ShowDistance(DistancePanel, IsRemote && IsWantedFromAfar(ExternalTarget), MathF.Sqrt(GetSqrDistanceToCamera(ExternalTarget)));
    }

    protected override void OnDestroy() => Follow(null);

    /// <summary>The boss and its convoy are of no interest as long as nobody may fight them.</summary>
    private static bool IsOutOfReach(NPC_Legacy creature) =>
        creature.Rank is EnemyRank.Boss or EnemyRank.Convoy && EnemySpawner_Legacy.Required.IsBossBlocked && BossZone.Instance is not { IsPlayerInside: true };

    private bool IsInRange(SceneObject target)
    {
        float range = UIManager_Legacy.Required.enemyPanelByGraphic ? GetGraphicRangeOfTarget(target) : UIManager_Legacy.Required.enemyPanelRange;
        // Replaces the usual range rather than adding to it. Whether the target already has this
        // panel is passed on, so the range may differ between gaining and keeping it.
        if (IsWantedFromAfar(target)) { range = OlderPanels.RemoteRange(hasPanel: target == ExternalTarget); }
        return GetSqrDistanceToCamera(target) < range * range;
    }

    private bool IsBeyondSight(SceneObject target)
    {
        float range = GetGraphicRangeOfTarget(target);
        return GetSqrDistanceToCamera(target) > range * range;
    }

    /// <summary>One of the nearest minibosses, for a child that asks for one. Those in sight take no place from others.</summary>
    private bool IsWantedFromAfar(SceneObject target)
    {
        var minibosses = EnemySpawner_Legacy.Required.NPCFakeGOToGuid;
        if (!IsMinibossWanted || !minibosses.ContainsKey(target)) { return false; }
        int nearer = 0;
        foreach (var other in minibosses.Keys)
        {
            // The strict comparison keeps the target from counting itself, and equal distances do
            // not count either.
            if (IsBeyondSight(other) && GetSqrDistanceToCamera(other) < GetSqrDistanceToCamera(target)) { nearer++; }
        }
        // With a limit of 2, the nearest two beyond sight have 0 and 1 before them and pass; the
        // third has 2 and fails. One in sight has nobody counted before it.
        return nearer < GuideManager_Legacy.Required.maxRemoteMinibosses;
    }

    /// <summary>
    /// Releases the old creature while npc still points to it, then binds the new one. Null only
    /// releases, which is how Unspawn and OnDestroy use it.
    /// </summary>
    private void Follow(NPC_Legacy? creature)
    {
        if (npc is not null)
        {
            foreach (var panel in healthPanels) { panel.Unspawn(); }
            foreach (var spawner in damageTextSpawners) { spawner.Disable(); }
            npc.StunController.GotStunned -= OnGotStunned;
            npc.StunController.StunEnded -= OnStunEnded;
        }
        npc = creature;
        if (creature is null) { return; }
        foreach (var panel in healthPanels) { panel.Spawn(creature.DamageTaker); }
        foreach (var spawner in damageTextSpawners) { spawner.Enable(creature); }
        creature.StunController.GotStunned += OnGotStunned;
        creature.StunController.StunEnded += OnStunEnded;
        // A stun that began before the subscription raises no event here any more, so the present
        // state is shown directly.
        ShowStun(creature.StunController.IsStunned);
        ShowKind(creature.SchemeId, creature.EnemyScheme, creature.Archetype, creature.Reinforce);
        UpdateBarWidth(creature.MaxHealth);
    }

    /// <summary>
    /// Reads npc for danger and prey, so Follow sets that field before calling; from a record, npc
    /// is null and neither applies.
    /// </summary>
    private void ShowKind(string id, EnemyScheme? scheme, FighterArchetype archetype, int reinforce)
    {
        var (icon, scale) = UIManager_Legacy.Required.GetNPCIcon(archetype);
        ShortArchetypeIcon.Sprite = UIManager_Legacy.Required.GetEnemySprite(scheme) ?? icon;
        ShortInfo.Rectangle.Transform.LocalScale = new Vector3(scale);
        // Without a scheme the term is built from the id: "Crab" would give "Enemies/Crab".
        NameTextLoc.Term = scheme?.NameTerm ?? $"Enemies/{id}";
        // With three colours, a reinforcement of 5 becomes level 3 and takes the colour at index
        // 2. Zero, or an empty list, gives white.
        int level = Math.Min(reinforce, ReinforceColors.Count);
        NameTextLoc.SceneObject.Get<Label>().Color = level > 0 ? ReinforceColors[level - 1] : Color.White;
        ShowRank(level, scheme is { rank: EnemyRank.MiniBoss });
        SetGuideIds(id, archetype.Id);
        // A champion's skull says it already.
        bool isDangerous = npc is { Rank: EnemyRank.Simple, IsStrongerThanPlayer: true };
        foreach (var sign in DangerSigns) { sign.SetActive(isDangerous); }
        RelationRing.Color = HealthImage.Color = npc is { IsPrey: true } ? PreyColor : EnemyColor;
    }

    /// <summary>
    /// The handler is subscribed only while Follow holds a creature, so npc is set whenever it
    /// runs.
    /// </summary>
    private void OnGotStunned(object? sender, StunController_Legacy.StunEventArgs args) => ShowNewStun(npc!.StunController.StunTimer);

    private void OnStunEnded(object? sender, EventArgs args) => ShowStun(false);
}
