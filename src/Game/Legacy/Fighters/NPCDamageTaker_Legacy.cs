using Shoalkin.Engine.Animation;

/// <summary>The health of a creature of the older generation. Bosses and companions give up before they die.</summary>
public sealed class NPCDamageTaker_Legacy : DamageTaker_Legacy
{
    private const float lastBossSurrenderHealthPerc = 0.01f;

    /// <summary>So far below the percentage at which it gives up the health is held.</summary>
    private const float surrenderMargin = 0.0001f;

    /// <summary>A hit has brought a boss or a companion down to where it gives up.</summary>
    public static event EventHandler<SurrenderHealthReachedArgs>? SurrenderHealthReached;

    /// <summary>By what hits have to touch.</summary>
    public static Dictionary<Collider, DamageTaker_Legacy> TriggerToDamageTaker { get; } = [];

    public AnimatorTriggerSelector TakeDamageTriggers { get; init; } = new();

    public AnimatorTriggerSelector DieTriggers { get; init; } = new();

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public override float MaxHealth { get; set; } = 100;

    public override float CurHealthPart { get; set; } = 1;

    public override Animator? Animator => Npc.Animator;

    public override bool CanBeInjured => false;

    public override float InjureHealth => 0;

    /// <summary>A boss stays where it fell.</summary>
    public override float DeathTimeOffset => IsBoss ? float.MaxValue : Npc.EnemyScheme?.deathTimeOffset ?? base.DeathTimeOffset;

    /// <summary>How it died.</summary>
    public string? LastDieTrigger { get; private set; }

    public bool IsCompanion => Npc.Squad is { IsCompanion: true };

    public bool IsBoss => Npc.Squad is { IsBoss: true };

    public bool IsLastBoss => IsBoss && EnemySpawner_Legacy.Required.IsLastBossNumber;

    /// <summary>Percentage of its health at which it gives up.</summary>
    public float SurrenderHealthPerc
    {
        get
        {
            if (IsLastBoss) { return lastBossSurrenderHealthPerc; }
            bool isOverridden = IsCompanion
                && Npc.Squad!.AllyScheme is { } scheme
                && AllyManager.Required.companionSurrenderHealthOverrides.GetValueOrDefault(scheme) > 0;
            return isOverridden
                ? AllyManager.Required.companionSurrenderHealthOverrides[Npc.Squad!.AllyScheme!]
                : NPCManager_Legacy.Required.SurrenderHealth;
        }
    }

    public bool HasReachedSurrenderHealth => CanSurrender && CurHealthPerc <= SurrenderHealthPerc;

    public bool CanTakeDamage
    {
        get
        {
            if (IsLastBoss && Npc.Squad!.CurrentState is BossDeathState { IsReadyToDie: true }) { return true; }
            return !HasReachedSurrenderHealth
                && Npc.Squad?.CurrentStateId is not (SquadState_Legacy.Id.Disappear or SquadState_Legacy.Id.BossPrepareEscape);
        }
    }

    /// <summary>Percentage of a hit that its shield keeps off.</summary>
    public float Armor => Npc.AllyScheme is { } scheme && scheme == AllyManager.Required.companionWithShieldScheme
        ? AllyManager.Required.companionArmorByShield
        : 0;

    /// <summary>Percent of the maximum per second.</summary>
    public float HealthRegen
    {
        get
        {
            if (Npc.Squad is { IsInCombat: true }) { return CombatHealthRegen; }
            if (IsCompanion) { return NPCManager_Legacy.Required.playerFlockHealthRegen; }
            return IsBoss ? EnemyManager_Legacy.Required.bossHealthRegen : NPCManager_Legacy.Required.HealthRegen;
        }
    }

    public float CombatHealthRegen => IsCompanion ? NPCManager_Legacy.Required.playerFlockCombatHealthRegen : 0;

    /// <summary>Nobody heals in a skirmish, nor does the last boss on its way to die.</summary>
    public bool CanRegenerate => CurHealthPart < 1
        && Npc.Squad is not ({ IsInSkirmish: true } or { IsLastBoss: true, CurrentStateId: SquadState_Legacy.Id.BossDeath });

    private bool CanSurrender => IsCompanion || IsBoss;

    private static bool IsPlayerInjuredOrDying => PlayerSpawner_Legacy.Player.OrNull()?.DamageTaker is { IsBeaten: true };

    /// <summary>Takes its maximum from its kind; whoever grows is healed by as much.</summary>
    public void Configure()
    {
        float before = MaxHealth;
        MaxHealth = Npc.MaxHealth;
        if (MaxHealth > before) { Heal(CurHealth * ((MaxHealth / before) - 1)); }
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Delta != 0 && CanRegenerate) { Heal(HealthRegen / 100 * MaxHealth * Time.Delta); }
    }

    protected override void OnDisable()
    {
        if (!ApplicationQuittingChecker.IsQuitting) { Npc.DamageDealer?.CancelAttack(); }
    }

    protected override void OnTakerStart()
    {
        if (Npc.Trigger is { } trigger) { TriggerToDamageTaker.Add(trigger, this); }
        changeLifeStateEvent += OnChangeLifeState;
    }

    protected override void OnTakerDestroy()
    {
        if (Npc.Trigger is { } trigger) { TriggerToDamageTaker.Remove(trigger); }
        changeLifeStateEvent -= OnChangeLifeState;
    }

    /// <summary>Nobody flinches while it is stunned.</summary>
    protected override string? GetTakeDamageTrigger() => Npc.StunController is { IsStunned: true } ? null : TakeDamageTriggers.GetPriorityTrigger();

    protected override string? GetDieTrigger() => LastDieTrigger = DieTriggers.GetPriorityTrigger();

    protected override string? GetRespawnTrigger() => null;

    protected override float ApplyDamageAbsorption(DamageCause cause, float damage, DamageDealer_Legacy? attacker)
    {
        if (!CanTakeDamage || IsPlayerInjuredOrDying) { return 0; }
        damage *= 1 - Math.Clamp(Armor / 100, 0, 1);
        // Only spells take health in somebody's name.
        if (Npc.Rank is EnemyRank.MiniBoss or EnemyRank.Boss && cause == DamageCause.LoseHealth && attacker is not null) { damage *= EnemyManager_Legacy.Required.mightyReceivedMagicMult; }
        if (!CanSurrender || (IsLastBoss && HasReachedSurrenderHealth)) { return damage; }

        float floor = (SurrenderHealthPerc - surrenderMargin) / 100 * MaxHealth;
        float left = Math.Min(Math.Max(CurHealth - damage, floor), MaxHealth);
        if (left.NearlyEqual(floor)) { SurrenderHealthReached?.Invoke(this, new SurrenderHealthReachedArgs(Npc.Squad!, Npc)); }
        return Math.Abs(left - CurHealth);
    }

    private void OnChangeLifeState(DamageTaker_Legacy taker, LifeState newState) => Npc.DamageDealer.Fall();

    public readonly record struct SurrenderHealthReachedArgs(Squad_Legacy squad, NPC_Legacy npc);
}
