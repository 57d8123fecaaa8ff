using Shoalkin.Engine.Interface;

/// <summary>The damage of a hit, or of several quick ones: a number that rises and fades.</summary>
public sealed class DamageText : Component
{
    private PlayerManager playerManager = null!;
    private UIManager uiManager = null!;
    private Action<DamageText>? unspawnCallback;
    private float damage;

    // Made once: in a fight numbers come and go all the time.
    private Tween[]? flight;
    private Tween? swelling;
    private Vector2 start;
    private float size;

    public required Label Text { get; init; }

    public required CanvasGroup CanvasGroup { get; init; }

    /// <summary>What numbers of each kind look like. For a hit of several kinds the first entry counts that has any of them.</summary>
    public required List<DamageTypeStyle> DamageTypeStyles { get; init; }

    /// <summary>The kinds of the hit that raised the number.</summary>
    public DamageType DamageTypes { get; private set; }

    /// <summary>Game time of its appearance.</summary>
    public float SpawnTime { get; private set; }

    private RectangleTransform Rectangle => Transform.Rectangle!;

    public void Construct(PlayerManager playerManager, UIManager uiManager)
    {
        this.playerManager = playerManager;
        this.uiManager = uiManager;
    }

    /// <summary>Begins where the number stands now.</summary>
    public void Spawn(float damage, DamageType damageTypes, Action<DamageText> unspawnCallback)
    {
        this.damage = damage;
        this.unspawnCallback = unspawnCallback;
        DamageTypes = damageTypes;
        SpawnTime = Time.Now;
        Text.Style = StyleOf(damageTypes);
        IncreaseAmount(0);

        CanvasGroup.Alpha = 1;
        Transform.LocalScale = Vector3.One;
        start = Rectangle.AnchoredPosition;
        if (flight is null) { flight = MakeFlight(); }
        else { Array.ForEach(flight, static part => part.Restart()); }
    }

    public void IncreaseAmount(float delta)
    {
        damage = Math.Clamp(damage + delta, 1, int.MaxValue);
        Text.Text = NumberTexts.Of(MathF.Ceiling(damage));
        size = ScaleOf(damage);
        Swell(0);
        if (swelling is null) { swelling = Tween.Run(uiManager.DamageIncDuration, Swell).Eased(Ease.Linear).BoundTo(this); }
        else { swelling.Restart(); }
    }

    public void Unspawn()
    {
        swelling?.Kill();
        Array.ForEach(flight!, static part => part.Kill());
        unspawnCallback?.Invoke(this);
    }

    private Tween[] MakeFlight()
    {
        var rise = new Vector2(0, uiManager.DamageMoveSpeed * uiManager.DamageMoveTime);
        return
        [
            Tween.Run(uiManager.DamageMoveTime, progress => Rectangle.AnchoredPosition = start + (rise * progress)).Eased(uiManager.DamageMoveEase).BoundTo(this),
            Tween.Run(uiManager.DamageFadeTime, progress => CanvasGroup.Alpha = 1 - progress).Delayed(uiManager.DamageFadeDelay).BoundTo(this),
            Tween.After(uiManager.DamageLifetime, Unspawn).BoundTo(this),
        ];
    }

    private void Swell(float progress) =>
        Text.Transform.LocalScale = new Vector3(size + ((uiManager.DamageIncScale - 1) * TransformTweens.Punch(progress)));

    private TextStyle StyleOf(DamageType damageTypes)
    {
        foreach (var (types, style) in DamageTypeStyles)
        {
            if ((types & damageTypes) != 0) { return style; }
        }
        return TextStyle.Plain;
    }

    /// <summary>A hit is great or small compared with what the player deals.</summary>
    private float ScaleOf(float amount)
    {
        var (parts, scales) = (uiManager.DamageScalePartRange, uiManager.DamageScaleValueRange);
        float power = playerManager.combatConfig.attackPower;
        float smallest = power * parts.min;
        float range = (power * parts.max) - smallest;
        return float.Lerp(scales.min, scales.max, range == 0 ? 0 : Math.Clamp((amount - smallest) / range, 0, 1));
    }

    public readonly record struct DamageTypeStyle(DamageType damageTypes, TextStyle style);
}
