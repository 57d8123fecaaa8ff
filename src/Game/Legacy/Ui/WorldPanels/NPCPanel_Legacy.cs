using static SquadState_Legacy;

/// <summary>The panel over an enemy of the older generation, or over the object that stands for a miniboss.</summary>
public sealed class NPCPanel_Legacy : CreaturePanelBase<SceneObject>
{
    private readonly List<ActorHealthPanel_Legacy> healthPanels = [];
    private readonly List<DamageTextSpawner2> damageTextSpawners = [];
    private NPC_Legacy? npc;

    protected override ExternalPanelParameters Parameters => (IsPlayersTarget ? FightInfo : ShortInfo).Parameters;

    protected override LayerMask ColliderLayerMask => PlayerManager_Legacy.Instance.ColliderLayerMask;

    protected override Vector3 TargetPosition => npc.OrNull()?.GraphicGO.Transform.Position ?? ExternalTarget!.Transform.Position;

    protected override Vector3 WorldPositionOffset => npc.OrNull() is { } creature ? creature.InfoPanelOffset * creature.ScaleMult : Vector3.Zero;

    protected override float CustomAlphaMultiplier => npc.OrNull() is { Squad.IsInCombat: true } ? 1 : OlderPanels.FightAlpha;

    protected override bool IsPlayersTarget =>
        npc.OrNull() is { } creature && PlayerSpawner_Legacy.Player.OrNull()?.DamageDealer.AttackTarget == creature.DamageTaker;

    protected override Timer? StunTimer => npc.OrNull() is { StunController: { IsStunned: true } stun } ? stun.StunTimer : null;

    public override void Spawn(SceneObject target)
    {
        Follow(OlderPanels.FindNpc(target));
        base.Spawn(target);
        ShowInfo(isFighting: false);
    }

    public override void Unspawn()
    {
        Follow(null);
        base.Unspawn();
    }

    public override bool DefineTargetActiveState(SceneObject target)
    {
        if (OlderPanels.FindNpc(target) is not { Squad: { } squad } creature) { return false; }
        if (squad.CurrentStateId is Id.Disappear or Id.BossPrepareEscape or Id.BossDeath || squad.IsFriendly) { return false; }
        if (creature.DamageTaker.CurLifeState != DamageTaker_Legacy.LifeState.Alive) { return false; }
        if (squad.IsInCombat) { return true; }
        if (IsOutOfReach(creature) || (squad.IsInSkirmish && !IsUnderAttack(squad))) { return false; }
        float range = UIManager_Legacy.Instance.enemyPanelByGraphic ? GetGraphicRangeOfTarget(target) : UIManager_Legacy.Instance.enemyPanelRange;
        return GetSqrDistanceToCamera(target) < range * range;
    }

    public override float GetSqrDistanceToCamera(SceneObject target) => SqrDistanceToCamera(target.Transform.Position);

    protected override float GetGraphicRangeOfTarget(SceneObject target) => NPCManager_Legacy.Instance.GraphicRange;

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
        if (found != npc) { Follow(found); }
    }

    protected override void OnDestroy() => Follow(null);

    /// <summary>The boss and its convoy are of no interest as long as nobody may fight them.</summary>
    private static bool IsOutOfReach(NPC_Legacy creature) =>
        creature.Rank is EnemyRank.Boss or EnemyRank.Convoy && EnemySpawner_Legacy.Instance.IsBossBlocked && BossZone.Instance.OrNull() is not { IsPlayerInside: true };

    /// <summary>The player's next hit is for one of them.</summary>
    private static bool IsUnderAttack(Squad_Legacy squad)
    {
        var target = PlayerSpawner_Legacy.Player.OrNull()?.DamageDealer.DelayedHitData?.target;
        foreach (var member in squad.AliveMembers)
        {
            if (member.DamageTaker == target) { return true; }
        }
        return false;
    }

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
        ShowStun(creature.StunController.IsStunned);
        ShowKind(creature);
        UpdateBarWidth(creature.MaxHealth);
    }

    private void ShowKind(NPC_Legacy creature)
    {
        var (icon, scale) = UIManager_Legacy.Instance.GetNPCIcon(creature.Archetype);
        ShortArchetypeIcon.Sprite = UIManager_Legacy.Instance.GetEnemySprite(creature.EnemyScheme) ?? icon;
        ShortInfo.Rectangle.Transform.LocalScale = new Vector3(scale);
        NameTextLoc.Term = creature.EnemyScheme?.NameTerm ?? $"Enemies/{creature.SchemeId}";
        ShowRank(creature.Reinforce, creature.Rank == EnemyRank.MiniBoss);
        SetGuideIds(creature.SchemeId, creature.Archetype.Id);
    }

    private void OnGotStunned(object? sender, StunController_Legacy.StunEventArgs args) => ShowNewStun(npc!.StunController.StunTimer);

    private void OnStunEnded(object? sender, EventArgs args) => ShowStun(false);
}
