/*
 * Works out how hard the player hits and keeps track of whether it is fighting. Models and
 * settings arrive through Construct, which must run before OnStart subscribes to two of the
 * models' events; OnDestroy ends both subscriptions. CalculateDamage raises a blow for surprise or
 * turns it into an instant kill, and LimitDamage caps it against creatures not yet outgrown. The
 * combat flag lives in the player's combat model: it is worked out anew from the spawned squads in
 * OnFrame and after a hit, while a change of life state clears it directly.
 */
using Shoalkin.Engine.Animation;

/// <summary>The player's attacks, and whether it is in a fight.</summary>
public sealed class PlayerDamageDealer : DamageDealer
{
    private PlayerCombatModel playerCombatModel = null!;
    private PlayerMovementModel playerMovementModel = null!;
    private PlayerCombatConfig playerCombatConfig = null!;
    private PlayerProgressModel playerProgressModel = null!;
    private NpcManager npcManager = null!;
    private NpcSystemModel npcSystemModel = null!;
    private DualStickControlManager dualStickControlManager = null!;
    private Player player = null!;

    public required AnimatorTriggerSelector AttackTriggerSelector { get; init; }

    public override DamageDealerModel DamageDealerModel => playerCombatModel.damageDealer;

    public override DamageTakerModel DamageTakerModel => playerCombatModel.damageTaker;

    public override float AttackPower => DamageDealerModel.attackPower;

    public override float AttackSpeed => playerCombatConfig.attackSpeed;

    public override Animator Animator => player.EngineAnimator;

    public override float CritDamageMod => playerCombatConfig.critDamage;

    public override bool IsAttackTimerPaused => IsStunned;

    public bool IsStunned => playerCombatModel.stun.IsStunned;

    public float StealthDamageMod => playerCombatConfig.stealthDamageMod;

    public float Vampirism => playerCombatConfig.vampirism;

    /// <summary>There is a target that the player would strike without being told to.</summary>
    public bool CanAutoAttack
    {
        get
        {
            // A target without a known angle does not count as ahead, so it is struck only while
            // the player stands still. With a sector of 30, a target at 20 is struck on the move
            // too, one at exactly 30 only at rest.
            if (!dualStickControlManager.autoAttack || !CanAttack || playerCombatModel.AttackTarget is not { } target) { return false; }
            bool isAhead = playerCombatModel.targetToAngle.TryGetValue(target, out float angle) && angle < dualStickControlManager.StartAttackSectorAngle;
            return isAhead || playerMovementModel.CurSpeed.NearlyEqual(0);
        }
    }

    public void Construct(
        PlayerCombatModel playerCombatModel,
        PlayerMovementModel playerMovementModel,
        PlayerCombatConfig playerCombatConfig,
        PlayerProgressModel playerProgressModel,
        NpcManager npcManager,
        NpcSystemModel npcSystemModel,
        DualStickControlManager dualStickControlManager)
    {
        this.playerCombatModel = playerCombatModel;
        this.playerMovementModel = playerMovementModel;
        this.playerCombatConfig = playerCombatConfig;
        this.playerProgressModel = playerProgressModel;
        this.npcManager = npcManager;
        this.npcSystemModel = npcSystemModel;
        this.dualStickControlManager = dualStickControlManager;
    }

    protected override void OnStart()
    {
        // Animator reads this field, so it is filled before the base class starts.
        player = SceneObject.Get<Player>();
        base.OnStart();
        playerCombatModel.damageTaker.LifeStateChanged += OnLifeStateChanged;
        DamageDealerModel.HitInflicted += OnHitInflicted;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        playerCombatModel.damageTaker.LifeStateChanged -= OnLifeStateChanged;
        DamageDealerModel.HitInflicted -= OnHitInflicted;
    }

    protected override void OnFrame() => UpdateInCombatState();

    protected override string? GetAttackTrigger() => AttackTriggerSelector.GetPriorityTrigger();

    protected override float CalculateCritChancePercent(DamageTakerModel target) => playerCombatConfig.critChance;

    protected override float CalculateDamage(DamageTakerModel target, ref DamageType damageTypeFlags)
    {
        float damage = AttackPower;
        bool isUnseen = IsInStealth(target);
        if (isUnseen) { damageTypeFlags |= DamageType.Stealth; }
        // The bonus is given once even if the target is both unseen and exposed, but only an
        // unseen one earns the Stealth flag. A power of 20 with a modifier of 50 gives 30.
        if (isUnseen || target == playerCombatModel.exposed) { damage *= 1 + (StealthDamageMod / 100); }
        if (!playerCombatModel.isInstantKillReady) { return damage; }
        // Spent as soon as the damage is worked out, so the next blow is an ordinary one again.
        playerCombatModel.isInstantKillReady = false;
        damageTypeFlags |= DamageType.InstantKill;
        // One more than full health replaces the sum above, whatever health the target has left.
        return target.MaxHealth + 1;
    }

    /// <summary>Later neither surprise nor luck decides a fight with an equal. Whom the player has outgrown may die at once.</summary>
    protected override float LimitDamage(float damage, DamageTakerModel target, DamageType damageTypeFlags)
    {
        var wild = npcManager.npcCombatConfig;
        // An instant kill has to pass uncapped, or it would no longer kill.
        if (playerProgressModel.level < wild.largestWoundLevel || (damageTypeFlags & DamageType.InstantKill) != 0) { return damage; }
        if (!npcSystemModel.DamageTakerToNpcModel.TryGetValue(target, out var npc) || npc.scheme.IsOutgrown) { return damage; }
        float share = npc.scheme.rank == NpcRank.MiniBoss ? wild.largestWoundOfChampion : wild.largestWound;
        // The cap never falls below plain attack power, so it cuts bonuses and not the basic blow.
        // With 200 health, a share of 25 and a power of 30, a blow of 80 becomes 50; with a power
        // of 60 it becomes 60.
        return MathF.Min(damage, MathF.Max(AttackPower, target.MaxHealth * share / 100));
    }

    /// <summary>The target's squad has not noticed the player.</summary>
    private bool IsInStealth(DamageTakerModel target) =>
        npcSystemModel.DamageTakerToNpcModel.TryGetValue(target, out var npc)
        && npcSystemModel.NpcToSquad.TryGetValue(npc, out var squad)
        && !squad.HasNoticedPlayer;

    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        // Dying goes through more than one state; the first change clears the flag, so the later
        // ones report nothing.
        if (!playerCombatModel.IsInCombat) { return; }
        playerCombatModel.IsInCombat = false;
        playerCombatModel.NotifyIsInCombatStateChanged(PlayerCombatModel.ChangeCombatStateCause.Died);
    }

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        // Healing follows the damage actually done: 40 at a Vampirism of 25 gives back 10.
        if (Vampirism > 0) { player.DamageTaker.Heal(args.actualDamage * Vampirism / 100); }
        UpdateInCombatState();
    }

    private void UpdateInCombatState()
    {
        // The dead are left out, or squads still in combat would put the player back into the
        // fight that its death has just ended.
        if (!playerCombatModel.damageTaker.IsAlive) { return; }
        bool isFighting = false, hasBeaten = false;
        foreach (var squad in npcSystemModel.SpawnedSquads)
        {
            // A squad that is dead but still marked as in combat is what tells a victory from an
            // escape. While another enemy squad lives, the fight simply goes on.
            if (!squad.IsInCombat || !npcSystemModel.IsEnemy(squad)) { continue; }
            if (squad.IsAlive) { isFighting = true; }
            else { hasBeaten = true; }
        }

        bool wasFighting = playerCombatModel.IsInCombat;
        // Listeners hear only of a change, however often this runs. The flag is set before they
        // are told, so they already read the new value.
        if (isFighting == wasFighting) { return; }
        playerCombatModel.IsInCombat = isFighting;
        playerCombatModel.NotifyIsInCombatStateChanged(
            isFighting ? PlayerCombatModel.ChangeCombatStateCause.EnteredFight
            : hasBeaten ? PlayerCombatModel.ChangeCombatStateCause.WonFight
            : PlayerCombatModel.ChangeCombatStateCause.EscapedFight);
    }
}
