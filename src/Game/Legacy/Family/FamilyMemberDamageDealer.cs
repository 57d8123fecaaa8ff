/*
 * Feeds the base dealer with a family member's power, speed, critical values and attack trigger,
 * taken from its save data, its scheme and the managers. Initialize subscribes to the player's
 * life state, the member's own state, stage changes and hits; the handlers cancel blows that no
 * longer fit or turn damage into health, and OnDestroy unsubscribes them.
 */
using Shoalkin.Engine.Animation;

/// <summary>What a member of the older generation's family strikes with.</summary>
public sealed class FamilyMemberDamageDealer : DamageDealer_Legacy, IInitializable
{
    public AnimatorTriggerSelector attackTriggerSelector = new();

    /// <summary>
    /// Also marks that the subscriptions exist, and holds the very object to unsubscribe from.
    /// </summary>
    private DamageTaker_Legacy? playerHealth;
    private bool prevIsInCombat;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    /// <summary>
    /// Depends on the player and the enemy squads, not on what this member itself is doing.
    /// </summary>
    public override bool IsInCombat => PlayerSpawner_Legacy.Player!.DamageDealer.IsInCombat && Squad_Legacy.IsAnyEnemySquadInCombat;

    public override float AttackPower => FamilyMember.SaveData.CurAttackPower;

    public override float AttackSpeed => FamilyMember.Scheme.AttackSpeed;

    public override Animator? Animator => FamilyMember.Animator;

    /// <summary>
    /// The manager counts the whole blow, this property only the extra: 150 there becomes 50 here.
    /// </summary>
    public override float CritDamageMod => NPCManager_Legacy.Required.CritDamage - 100;

    public override bool IsStunned => FamilyMember.StunController.IsStunned;

    public float AttackRange => FamilyManager_Legacy.Required.AttackRange;

    public void Initialize()
    {
        // A second run would subscribe twice, and each hit would then heal twice.
        if (playerHealth is not null) { return; }
        playerHealth = PlayerSpawner_Legacy.Player!.DamageTaker;
        playerHealth.changeLifeStateEvent += OnPlayerLifeStateChanged;
        FamilyMember.StateController.changeStateEvent += OnStateChanged;
        FamilyManager_Legacy.StageChanged += OnStageChanged;
        HitOccured += OnHitOccured;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (playerHealth is null) { return; }
        playerHealth.changeLifeStateEvent -= OnPlayerLifeStateChanged;
        FamilyMember.StateController.changeStateEvent -= OnStateChanged;
        // The event is static and would otherwise keep calling a destroyed member.
        FamilyManager_Legacy.StageChanged -= OnStageChanged;
        HitOccured -= OnHitOccured;
    }

    protected override void OnDealerUpdate()
    {
        if (IsInCombat == prevIsInCombat) { return; }
        // Flips even when the member is down, so that no late battle effect plays once it is up
        // again.
        prevIsInCombat = !prevIsInCombat;
        bool isAlive = FamilyMember.DamageTaker.IsAlive;
        if (isAlive) { FamilyMember.VfxTarget?.Play(prevIsInCombat ? VFXManager_Legacy.BattleStartTag : VFXManager_Legacy.BattleEndTag); }
    }

    protected override string? GetAttackTrigger() => attackTriggerSelector.GetPriorityTrigger();

    /// <summary>
    /// Striking the player's last target pays off: power 20 with a multiplier of 1.5 deals 30. A
    /// critical hit changes nothing at this point.
    /// </summary>
    protected override float CalculateDamage(DamageTaker_Legacy target, bool isCritical, ref DamageTaker_Legacy.DamageTypes damageTypes) =>
        target == PlayerSpawner_Legacy.Player!.DamageDealer.LastAttackTarget ? AttackPower * FamilyManager_Legacy.Required.JointAttackPowerMult : AttackPower;

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => FamilyMember.Scheme.Archetype.CritChance;

    private void OnPlayerLifeStateChanged(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        if (newState == DamageTaker_Legacy.LifeState.Alive) { CancelAttack(); }
    }

    /// <summary>
    /// A blow begun in one state must not land in the next.
    /// </summary>
    private void OnStateChanged(FamilyMemberState.Id prevState, FamilyMemberState.Id nextState) => CancelDelayedHit();

    /// <summary>Another body strikes from now on.</summary>
    private void OnStageChanged(FamilyManager_Legacy.FamilyMemberData data)
    {
        // The event reports any member's stage, so the data has to be compared first.
        if (data == FamilyMember.SaveData && data.schemeId == FamilyMemberScheme_Legacy.Id.ChildEndStage) { CancelAttack(); }
    }

    private void OnHitOccured(object? sender, HitEventArgs hit)
    {
        float vampirism = NPCManager_Legacy.Required.playerPackVampirism;
        // Vampirism is a percentage: at 10, a hit of 50 restores 5.
        if (vampirism > 0) { FamilyMember.DamageTaker.Heal(hit.damage * vampirism / 100); }
    }
}
