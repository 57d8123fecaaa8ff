using Shoalkin.Engine.Animation;

/// <summary>The health of the older generation's player. No hit kills it: it is beaten, and dies if it gets no second chance.</summary>
public sealed class PlayerDamageTaker_Legacy : DamageTaker_Legacy, IInitializable
{
    public List<string> takeDamageTriggers = ["TakeDamage"];
    public List<string> dieTriggers = ["Die"];
    public List<string> respawnTriggers = ["Respawn"];

    /// <summary>For a player that lies beaten already.</summary>
    public string lameDieTrigger = "LameDie";

    public string swimDieTrigger = "SwimDie";

    /// <summary>Colliders on these layers keep whoever is in them safe.</summary>
    public LayerMask safeZoneLayers;

    private Player_Legacy? player;
    private Timer lossFeedbackTimer = new(0, Timer.StartState.Expired);
    private float curHealthPart = 1;

    /// <summary>The blow that lands just now is answered.</summary>
    private bool isPraying;

    /// <summary>Armour has kept off a part of a hit.</summary>
    public static event EventHandler<DamageAbsorbedEventArgs>? DamageAbsorbed;

    /// <summary>A prayer has kept the player from being beaten.</summary>
    public static event EventHandler? PrayActivated;

    public override float MaxHealth
    {
        get => Tuning.healthMaximum;
        set { }
    }

    public override float CurHealthPart
    {
        get => curHealthPart;
        set
        {
            curHealthPart = value;
            Tuning.HealthCurrent = value * MaxHealth;
        }
    }

    public override Animator? Animator => player.OrNull()?.Animator;

    public override bool CanBeInjured => true;

    public override float InjureHealth => Tuning.surrenderHealth / 100 * MaxHealth;

    public override float RespawnHealth => Tuning.RespawnHealth / 100 * MaxHealth;

    /// <summary>Nobody hunts the player here.</summary>
    public bool IsInSafeZone { get; private set; }

    /// <summary>It lies on the ground, whether or not it may get up again.</summary>
    public bool IsBeaten => IsInjured || !IsAlive;

    public bool CanRegenerateHealth => !IsBeaten && (!IsInCombat || Tuning.combatHealthRegen > 0);

    public bool CanPray =>
        SpellManager.Instance is { } spells && (int)spells.pray > 0 && player.OrNull()?.SpellController?.NatureSpirits is { SpellData.levelCurrent: > 0 };

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    private bool IsInCombat => player.OrNull()?.DamageDealer is { IsInCombat: true };

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        // Nobody comes into the world hurt.
        CurHealthPart = 1;
        PlayerMovement.teleportEvent += UpdateSafeZone;
        PlayerSecondBreath.SecondBreathFailed += OnSecondBreathFailed;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        Injured += OnInjured;
    }

    protected override void OnTakerStart() => lossFeedbackTimer = new Timer(Tuning.lossFeedbackTimer, Timer.StartState.Expired);

    protected override void OnTakerDestroy()
    {
        PlayerMovement.teleportEvent -= UpdateSafeZone;
        PlayerSecondBreath.SecondBreathFailed -= OnSecondBreathFailed;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (player is null || !IsAlive) { return; }
        if (CanRegenerateHealth) { Heal((IsInCombat ? Tuning.combatHealthRegen : Tuning.healthRegen) / 100 * MaxHealth * Time.Delta); }
        // The maximum may have fallen.
        if (CurHealth > MaxHealth) { TakeDamage(DamageCause.LoseHealth, DamageTypes.None, CurHealth - MaxHealth, null); }
        if (!IsInjured || lossFeedbackTimer.Expired) { return; }
        lossFeedbackTimer.Tick(Time.Delta);
        if (lossFeedbackTimer.Expired) { player.SecondBreath.AttemptSecondBreath(); }
    }

    protected override void OnPhysicsStep() => UpdateSafeZone();

    protected override string? GetTakeDamageTrigger() => player!.StunController.IsStunned ? null : AnyOf(takeDamageTriggers);

    protected override string? GetDieTrigger() =>
        player!.WaterFinder.IsSwimming ? swimDieTrigger
        : IsInjured && lameDieTrigger.Length > 0 ? lameDieTrigger
        : AnyOf(dieTriggers);

    protected override string? GetRespawnTrigger() => AnyOf(respawnTriggers);

    protected override float ApplyDamageAbsorption(DamageCause cause, float damage, DamageDealer_Legacy? attacker)
    {
        float armor = Tuning.armor * (attacker is NPCDamageDealer_Legacy { Npc.Rank: EnemyRank.MiniBoss or EnemyRank.Boss } ? EnemyManager_Legacy.Required.mightyArmorMult : 1);
        float taken = damage * (1 - Math.Clamp(armor / 100, 0, 1));
        if (taken < damage) { DamageAbsorbed?.Invoke(this, new DamageAbsorbedEventArgs(damage - taken)); }

        float left = CurHealth - taken;
        if (CanPray && SpellManager.Required.prayHealthThreshold / 100 * MaxHealth is var saved && left < saved)
        {
            isPraying = true;
            return Math.Max(CurHealth - saved, 0);
        }
        float lastHealth = InjureHealth + 1;
        return Tuning.deadpool && left < lastHealth ? CurHealth - lastHealth : taken;
    }

    protected override void OnTakeDamage(DamageCause cause, float damage, DamageDealer_Legacy? attacker, float healthDelta)
    {
        if (cause == DamageCause.AttackedByOther && IsInCombat && Tuning.DropItemInCombat) { player!.PutDown(); }
        if (!isPraying) { return; }
        // The blow takes nothing of what the prayer heals, and whoever was healthy has room for it.
        isPraying = false;
        PrayActivated?.Invoke(this, EventArgs.Empty);
    }

    private static string? AnyOf(List<string> triggers) => triggers.Count == 0 ? null : triggers.Random();

    private void UpdateSafeZone()
    {
        if (player is null) { return; }
        IsInSafeZone = !safeZoneLayers.IsEmpty
            && Physics.AnyInSphere(Transform.Position, player.Movement.CharControllerScaledRadius, safeZoneLayers, triggers: true);
    }

    private void OnInjured(DamageTaker_Legacy taker) => lossFeedbackTimer.Restart(Tuning.lossFeedbackTimer);

    private void OnSecondBreathFailed(object? sender, EventArgs args) => Die(Tuning.deathAnimation);

    /// <summary>The wounds of a game from the cloud are not those of this body.</summary>
    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => CurHealthPart = curHealthPart;

    public readonly record struct DamageAbsorbedEventArgs(float damageAbsorbed);
}
