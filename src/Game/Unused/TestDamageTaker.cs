/*
 * A target whose maximum health is 100 unless set otherwise and which reports that it cannot be
 * injured. It names no triggers for damage, death or respawn, and each update writes its health to
 * a label if there is one.
 */
using Shoalkin.Engine.Animation;

/// <summary>Something to strike at while trying out attacks.</summary>
public sealed class TestDamageTaker : DamageTaker_Legacy
{
    public DG_WorldGUIText? text;

    public override float MaxHealth { get; set; } = 100;

    public override float CurHealthPart { get; set; } = 1;

    public override Animator? Animator => FindInChildren<Animator>();

    public override bool CanBeInjured => false;

    public override float InjureHealth => 0;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Reads, for instance, 75/100 HP; a missing, disabled or editor-only label is left alone.
        if (text is { Enabled: true, onlyInEditor: false }) { text.text = $"{CurHealth}/{MaxHealth} HP"; }
    }

    protected override void OnTakerStart() { }

    protected override void OnTakerDestroy() { }

    protected override string? GetTakeDamageTrigger() => null;

    protected override string? GetDieTrigger() => null;

    protected override string? GetRespawnTrigger() => null;
}
