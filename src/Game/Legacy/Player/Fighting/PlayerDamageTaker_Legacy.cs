using Shoalkin.Engine.Animation;

/// <summary>The health of the older generation's player.</summary>
public sealed class PlayerDamageTaker_Legacy : DamageTaker_Legacy, IInitializable
{
    public List<string> takeDamageTriggers = ["TakeDamage"];
    public List<string> dieTriggers = ["Die"];
    public List<string> respawnTriggers = ["Respawn"];

    /// <summary>For a player that lies beaten already.</summary>
    public string lameDieTrigger = "LameDie";

    public string swimDieTrigger = "SwimDie";

    /// <summary>Armour has kept off a part of a hit.</summary>
    public static event EventHandler<DamageAbsorbedEventArgs>? DamageAbsorbed;

    /// <summary>A prayer has kept the player from being beaten.</summary>
    public static event EventHandler? PrayActivated;

    public override float MaxHealth { get; set; } = 100;

    public override float CurHealthPart { get; set; } = 1;

    public override Animator? Animator => FindInChildren<Animator>();

    public override bool CanBeInjured => true;

    public override float InjureHealth => PlayerManager_Legacy.Instance.surrenderHealth / 100 * MaxHealth;

    /// <summary>Nobody hunts the player here.</summary>
    public bool IsInSafeZone { get; private set; }

    public bool CanRegenerateHealth => throw new NotImplementedException();

    public bool IsRegeneratingHealth => CanRegenerateHealth && CurHealth < MaxHealth;

    public bool CanPray => throw new NotImplementedException();

    public void Initialize() { }

    protected override void OnTakerStart() { }

    protected override void OnTakerDestroy() { }

    protected override string? GetTakeDamageTrigger() => throw new NotImplementedException();

    protected override string? GetDieTrigger() => throw new NotImplementedException();

    protected override string? GetRespawnTrigger() => throw new NotImplementedException();

    public readonly record struct DamageAbsorbedEventArgs(float damageAbsorbed);
}
