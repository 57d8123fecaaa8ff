using System.Globalization;
using Shoalkin.Engine.Interface;

/// <summary>The damage of a hit, or of several quick ones: a number that rises and fades.</summary>
public sealed class DamageText : Component
{
    private PlayerManager playerManager = null!;
    private UIManager uiManager = null!;
    private Action<DamageText>? unspawnCallback;
    private Tween? increaseAnimation;
    private Tween? moveAnimation;
    private Tween? fadeAnimation;
    private float damage;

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
        var rise = new Vector2(0, uiManager.DamageMoveSpeed * uiManager.DamageMoveTime);
        moveAnimation = Rectangle.MoveTo(Rectangle.AnchoredPosition + rise, uiManager.DamageMoveTime).Eased(uiManager.DamageMoveEase);
        fadeAnimation = CanvasGroup.FadeTo(0, uiManager.DamageFadeTime).Delayed(uiManager.DamageFadeDelay);
        Tween.After(uiManager.DamageLifetime, Unspawn).BoundTo(this);
    }

    public void IncreaseAmount(float delta)
    {
        damage = Math.Clamp(damage + delta, 1, int.MaxValue);
        increaseAnimation?.Kill();
        Text.Transform.LocalScale = new Vector3(ScaleOf(damage));
        increaseAnimation = Text.Transform.PunchScale(new Vector3(uiManager.DamageIncScale - 1), uiManager.DamageIncDuration);
        Text.Text = MathF.Ceiling(damage).ToString(CultureInfo.InvariantCulture);
    }

    public void Unspawn()
    {
        increaseAnimation?.Kill();
        moveAnimation?.Kill();
        fadeAnimation?.Kill();
        unspawnCallback?.Invoke(this);
    }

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
