/*
 * Grows a bubble around a target and makes it flash and shake at each hit that the target takes.
 * OnPlay subscribes to the damage of the target, and Leave undoes this when stopping starts and on
 * destruction. OnPlayingUpdate moves the scale towards full size or, while stopping, towards zero.
 * On the player the bubble depends on the spell being enabled and is sized by its data; on others
 * it stays until stopped, at its own size.
 */
using Shoalkin.Engine.Graphics;

/// <summary>A bubble that flashes and shakes when whoever stands in it is hit.</summary>
public sealed class ShieldVFXA : VFXSimpleAction
{
    private const float shakeTime = 0.1f;

    private static readonly Vector3 shakeStrength = new(0.05f, 0.05f, 0);

    private ShieldSpell spell = null!;
    private ShieldData data = null!;
    private RandomSoundPlayerVFXA? soundPlayer;
    private DamageTaker_Legacy? damageTaker;
    private Vector3 startScale;
    private Color defaultHighlightColor;
    private Tween? blink;

    public required ParticleSystem HighlightParticles { get; init; }

    /// <summary>
    /// There is no data before the first OnPlay, which gives 0.
    /// </summary>
    protected override float StopDuration => data?.effectTime ?? 0;

    protected override bool TargetActiveState => IsOnPlayer ? spell.IsEnabled : !IsStopping;

    private bool IsOnPlayer => Target == PlayerSpawner_Legacy.Player!.VfxTarget;

    private Color HighlightColor
    {
        get => HighlightParticles.Material.Color;
        set => HighlightParticles.Material.Color = value;
    }

    protected override void OnInitialize(VFXEffect parentEffect)
    {
        defaultHighlightColor = HighlightColor;
        startScale = Transform.LocalScale;
        Transform.LocalScale = Vector3.Zero;
        soundPlayer = SceneObject.FindInChildren<RandomSoundPlayerVFXA>(inactive: true);
    }

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        SceneObject.SetActive(true);
        spell = PlayerSpawner_Legacy.Player!.SpellController.Shield!;
        data = spell.ShieldData;
        HighlightColor = defaultHighlightColor;
        // Must come before damageTaker is replaced: a second OnPlay without a stop would otherwise
        // leave the handler on the former target, or put it twice on the same one.
        Leave();
        damageTaker = target?.Find<DamageTaker_Legacy>();
        if (damageTaker is not null) { damageTaker.DamageTaken += OnDamageTaken; }
    }

    protected override void OnPlayingUpdate()
    {
        var full = startScale * (IsOnPlayer ? data.Scale : 1);
        // Measured by the player's size for everybody: with a Scale of 2 and an effectTime of 1
        // second, the player's bubble is full after 1 second, one on others after half of that.
        float step = (startScale * data.Scale).Length() * Time.Delta / data.effectTime;
        Transform.LocalScale = MathUtils.MoveTowards(Transform.LocalScale, IsStopping ? Vector3.Zero : full, step);
    }

    protected override void OnStartStopping(VFXEffect effect) => Leave();

    protected override void OnFinishStopping()
    {
        blink?.Complete();
        SceneObject.SetActive(false);
    }

    protected override void OnDestroy() => Leave();

    private void Leave()
    {
        if (damageTaker is not null) { damageTaker.DamageTaken -= OnDamageTaken; }
        damageTaker = null;
    }

    private void Blink()
    {
        blink?.Complete();
        // Quick hits overlap, so each flash begins from the default colour and not from what the
        // last one left.
        HighlightColor = defaultHighlightColor;
        blink = Tween.Run(data.blinkTime, progress =>
        {
            // Clamped to keep the alpha between its default and blinkAlpha: from 0.2 to 0.8, a
            // flash of 0.5 gives 0.5.
            float flash = Math.Clamp(MathUtils.LerpByParabola(progress), 0, 1);
            HighlightColor = defaultHighlightColor.WithAlpha(float.Lerp(defaultHighlightColor.A, data.blinkAlpha, flash));
        }).BoundTo(this);
        Transform.ShakePosition(shakeStrength, shakeTime);
    }

    private void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args)
    {
        Blink();
        soundPlayer?.Play(Sender, Target, ParentEffect);
    }
}
