using Shoalkin.Engine.Animation;

/// <summary>The health of the older generation's player.</summary>
public sealed class PlayerDamageTaker_Legacy : DamageTaker_Legacy
{
    /// <summary>Armour has kept off a part of a hit.</summary>
    public static event EventHandler<DamageAbsorbedEventArgs>? DamageAbsorbed;

    public override float MaxHealth { get; set; } = 100;

    public override float CurHealthPart { get; set; } = 1;

    public override Animator? Animator => FindInChildren<Animator>();

    public override bool CanBeInjured => true;

    public override float InjureHealth => PlayerManager_Legacy.Instance.surrenderHealth / 100 * MaxHealth;

    protected override void OnTakerStart() { }

    protected override void OnTakerDestroy() { }

    protected override string? GetTakeDamageTrigger() => throw new NotImplementedException();

    protected override string? GetDieTrigger() => throw new NotImplementedException();

    protected override string? GetRespawnTrigger() => throw new NotImplementedException();

    public readonly record struct DamageAbsorbedEventArgs(float damageAbsorbed);
}
