using Shoalkin.Engine.Interface;

/// <summary>Lights the screen up for a moment when the player's health has changed by much within one frame.</summary>
public abstract class ChangeHealthPanelBase : Component, IInitializableUI
{
    /// <summary>Percent of the whole health.</summary>
    public float damageThreshold = 1;

    /// <summary>Percent of the whole health.</summary>
    public float healThreshold = 1;

    public Color damageColor = new(1, 0, 0);

    public Color healColor = new(0, 1, 0);

    /// <summary>Seconds.</summary>
    public float animationTime = 1;

    /// <summary>At the beginning and at the end.</summary>
    public float minAlpha = 0.3f;

    public float maxAlpha = 0.7f;

    private Image panelImage = null!;
    private EffectType activeEffectType;
    private float normalizedTime = 1;
    private float healthPercentDelta;

    private enum EffectType
    {
        None = 0,
        Damage = 1,
        Heal = 2,
    }

    public virtual void OnInitializeUI()
    {
        panelImage = FindInChildren<Image>(inactive: true)!;
        panelImage.Enabled = false;
    }

    protected override void OnLateUpdate()
    {
        if (healthPercentDelta > healThreshold) { Play(EffectType.Heal); }
        else if (healthPercentDelta < -damageThreshold) { Play(EffectType.Damage); }
        healthPercentDelta = 0;

        normalizedTime = MathF.Min(normalizedTime + (Time.Delta / animationTime), 1);
        bool isOver = normalizedTime.NearlyEqual(1);
        if (isOver) { activeEffectType = EffectType.None; }
        panelImage.Enabled = !isOver;
        float alpha = float.Lerp(minAlpha, maxAlpha, Math.Clamp(MathUtils.LerpByParabola(normalizedTime), 0, 1));
        panelImage.Color = (activeEffectType == EffectType.Heal ? healColor : damageColor).WithAlpha(alpha);
    }

    protected void Add(float percent) => healthPercentDelta += percent;

    /// <summary>A light of the same kind goes on as it is.</summary>
    private void Play(EffectType type)
    {
        if (activeEffectType == type) { return; }
        activeEffectType = type;
        normalizedTime = 0;
    }
}
