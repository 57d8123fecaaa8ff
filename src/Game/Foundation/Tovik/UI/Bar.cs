using System.Globalization;
using Shoalkin.Engine.Interface;

namespace Tovik.UI;

/// <summary>
/// Shows a value as a filled strip that eases towards each new value: a loss leaves a trail that shrinks, a gain is
/// previewed before it fills up. Below a threshold the bar pulses.
/// </summary>
public sealed class Bar : Component
{
    public ValueDisplay valueDisplay = ValueDisplay.Value;

    /// <summary>The number is rounded up to a multiple of this.</summary>
    public float rounding = 1;

    public UpdateType updateType = UpdateType.Default;

    /// <summary>Seconds before a gain begins to fill up, if the bar previews it.</summary>
    public float increaseDelay = 0.5f;

    /// <summary>Seconds of one pulse.</summary>
    public float blinkTime = 1;

    public Color blinkColor = new(1, 0, 0);

    /// <summary>All bars pulse together.</summary>
    public bool synchronizeBlink = true;

    /// <summary>Pulses are never cut short.</summary>
    public bool blinkPeriods = true;

    public Image? valueIcon;
    public Label? valueText;

    /// <summary>Its colour pulses.</summary>
    public Image? blinkImage;

    private Image? decreaseFill;
    private Image? increaseFill;
    private bool isInitialized;
    private float changeStartTime;
    private bool delayEnabled = true;
    private float prevTextTargetValue;
    private float prevTextMaxValue;
    private Color startBlinkColor;
    private bool isBlinkInitialized;
    private float normalizedBlinkTime;

    /// <summary>The number that the text shows.</summary>
    public enum ValueDisplay
    {
        None = 0,
        Value = 1,
        ValueAndIcon = 2,
        Percent = 3,
        Ratio = 4,
    }

    public enum UpdateType
    {
        /// <summary>Stands still while a window pauses the game.</summary>
        Default = 0,

        UnscaledTime = 1,
    }

    /// <summary>Shares of the whole bar per second.</summary>
    public float IncreaseSpeed { get; set; } = 1;

    /// <summary>Factor of the speed by the seconds since the change began; unset for an even speed.</summary>
    public Curve? IncreaseCurve { get; set; }

    /// <summary>Shares of the whole bar per second.</summary>
    public float DecreaseSpeed { get; set; } = 1;

    /// <summary>Factor of the speed by the seconds since the change began; unset for an even speed.</summary>
    public Curve? DecreaseCurve { get; set; }

    /// <summary>The bar pulses below this percentage.</summary>
    public float BlinkThresholdPerc { get; set; } = 5;

    public required Image MainMask { get; init; }

    /// <summary>Filled from the far end. The image right below it shows a gain to come.</summary>
    public Image? IncreaseMask { get; init; }

    /// <summary>Filled from the far end. The image right below it shows what was just lost.</summary>
    public Image? DecreaseMask { get; init; }

    /// <summary>What the bar shows at this moment of its movement.</summary>
    public float CurValue { get; private set; } = 100;

    public float TargetValue { get; private set; } = 100;

    public float MaxValue { get; private set; } = 100;

    public float PotentialValue { get; private set; } = 100;

    public bool IsPotentialValueActive { get; private set; }

    public bool CurBlinkState { get; private set; }

    public float CurValuePart => PartOf(CurValue);

    public float CurValuePerc => CurValuePart * 100;

    public float TargetValuePart => PartOf(TargetValue);

    public float TargetValuePerc => TargetValuePart * 100;

    private bool HasSmoothIncrease => IncreaseMask is { SceneObject.IsActiveSelf: true };

    private bool HasSmoothDecrease => DecreaseMask is { SceneObject.IsActiveSelf: true };

    private float Now => updateType == UpdateType.Default ? Time.Now : Time.UnscaledNow;

    private float FrameTime => updateType == UpdateType.Default ? Time.Delta : Time.UnscaledDelta;

    public void SetValueInstantly(float value, float maxValue)
    {
        Initialize();
        TargetValue = CurValue = value;
        MaxValue = maxValue;
        MainMask.FillAmount = TargetValuePart;
        Show(decreaseFill, DecreaseMask, TargetValuePart, TargetValuePart);
        Show(increaseFill, IncreaseMask, TargetValuePart, TargetValuePart);
        UpdateTextAndIcon();
    }

    /// <param name="withoutDelay">A gain begins to fill up at once.</param>
    public void SetValue(float value, float maxValue, bool withoutDelay = false)
    {
        Initialize();
        delayEnabled = !withoutDelay;

        // With a new maximum the strip stays as long as it is and moves on from there.
        float part = CurValuePart;
        TargetValue = value;
        MaxValue = maxValue;
        CurValue = part * maxValue;
        if ((value < CurValue && !HasSmoothDecrease) || (value > CurValue && !HasSmoothIncrease))
        {
            SetValueInstantly(value, maxValue);
            return;
        }
        if (!TargetValue.NearlyEqual(CurValue) && changeStartTime.NearlyEqual(0)) { changeStartTime = Now; }
        UpdateTextAndIcon();
    }

    /// <summary>Shows what the value could become, for as long as nobody takes it back.</summary>
    public void SetPotentialValue(float potentialValue)
    {
        Initialize();
        PotentialValue = potentialValue;
        IsPotentialValueActive = true;
        UpdateFills();
        UpdateTextAndIcon();
    }

    public void RemovePotentialValue()
    {
        Initialize();
        if (!IsPotentialValueActive) { return; }
        IsPotentialValueActive = false;
        UpdateFills();
    }

    public float RoundValue(float value)
    {
        float rest = value % rounding;
        return value - rest + (rest > 0 ? rounding : 0);
    }

    protected override void OnStart() => Initialize();

    protected override void OnUpdate()
    {
        Initialize();
        Blink();
        if (CurValue.NearlyEqual(TargetValue)) { return; }
        Move();
        UpdateFills();
        UpdateTextAndIcon();
    }

    private void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        MainMask.Enabled = true;
        MainMask.FillAmount = CurValuePart;
        UpdateTextAndIcon();
        decreaseFill = FindFill(DecreaseMask);
        Show(decreaseFill, DecreaseMask, CurValuePart, CurValuePart);
        increaseFill = FindFill(IncreaseMask);
        Show(increaseFill, IncreaseMask, CurValuePart, CurValuePart);
        if (blinkImage is not null)
        {
            startBlinkColor = blinkImage.Color;
            isBlinkInitialized = true;
        }
    }

    private static Image? FindFill(Image? mask)
    {
        if (mask is null) { return null; }
        foreach (var child in mask.Transform.Children)
        {
            if (child.SceneObject.Find<Image>() is not { } fill) { continue; }
            fill.Enabled = true;
            return fill;
        }
        return null;
    }

    private void Move()
    {
        float step = ChangeSpeed() * FrameTime;
        float way = TargetValuePart - CurValuePart;
        float part = MathF.Abs(way) <= step ? TargetValuePart : CurValuePart + MathF.CopySign(step, way);
        CurValue = MaxValue * part;
        if (CurValue.NearlyEqual(MaxValue)) { CurValue = MaxValue; }
        if (CurValue.NearlyEqual(TargetValue)) { changeStartTime = 0; }
    }

    private float ChangeSpeed()
    {
        float passed = Now - changeStartTime;
        if (CurValue > TargetValue) { return DecreaseSpeed * Factor(DecreaseCurve, passed); }
        if (IncreaseMask is not null && increaseDelay > 0 && delayEnabled)
        {
            if (passed < increaseDelay) { return 0; }
            passed -= increaseDelay;
        }
        return IncreaseSpeed * Factor(IncreaseCurve, passed);
    }

    private static float Factor(Curve? curve, float passed) => curve?.At(Math.Clamp(passed, 0, 1)) ?? 1;

    private void UpdateFills()
    {
        bool isFalling = TargetValue < CurValue;
        MainMask.FillAmount = Math.Min(CurValuePart, TargetValuePart);
        Hide(DecreaseMask);
        Hide(IncreaseMask);
        if (isFalling) { Show(decreaseFill, DecreaseMask, CurValuePart, TargetValuePart); }
        else { Show(increaseFill, IncreaseMask, TargetValuePart, CurValuePart); }

        if (!IsPotentialValueActive) { return; }
        bool isGain = PotentialValue > TargetValue;
        // Where the bar moves the other way, the preview travels along with the strip.
        float end = isFalling != isGain ? PartOf(PotentialValue) : CurValuePart + PartOf(PotentialValue - TargetValue);
        if (isGain) { Show(increaseFill, IncreaseMask, end, CurValuePart); }
        else { Show(decreaseFill, DecreaseMask, CurValuePart, end); }
    }

    /// <summary>Lets an underlay be seen between two places on the bar.</summary>
    private static void Show(Image? fill, Image? mask, float upTo, float from)
    {
        if (fill is not null) { fill.FillAmount = upTo; }
        if (mask is not null) { mask.FillAmount = 1 - from; }
    }

    private static void Hide(Image? mask)
    {
        if (mask is not null) { mask.FillAmount = 0; }
    }

    private void UpdateTextAndIcon()
    {
        float shown = RoundValue(valueDisplay == ValueDisplay.Percent ? TargetValuePerc : TargetValue);
        bool isRatio = valueDisplay == ValueDisplay.Ratio;
        if (valueText is not null)
        {
            bool isNew = shown != prevTextTargetValue || valueText.Text.Length == 0 || (isRatio && MaxValue != prevTextMaxValue);
            if (isNew && valueDisplay != ValueDisplay.None) { valueText.Text = Format(shown); }
            valueText.SceneObject.SetActive(valueDisplay != ValueDisplay.None);
        }
        valueIcon?.SceneObject.SetActive(valueDisplay == ValueDisplay.ValueAndIcon);
        prevTextTargetValue = shown;
        if (isRatio) { prevTextMaxValue = MaxValue; }
    }

    private string Format(float shown) => valueDisplay switch
    {
        ValueDisplay.Percent => NumberTexts.Percent(shown),
        ValueDisplay.Ratio => string.Create(CultureInfo.InvariantCulture, $"{shown}/{MaxValue}"),
        _ => NumberTexts.Of(shown),
    };

    private void Blink()
    {
        if (!isBlinkInitialized || blinkTime.NearlyEqual(0)) { return; }
        if (AdvanceBlinkPeriod() || !blinkPeriods) { CurBlinkState = CurValuePerc < BlinkThresholdPerc; }

        float pulse = normalizedBlinkTime < 0.5f ? 2 * normalizedBlinkTime : 2 * (1 - normalizedBlinkTime);
        blinkImage!.Color = CurBlinkState ? Color.Lerp(startBlinkColor, blinkColor, Math.Clamp(pulse, 0, 1)) : startBlinkColor;
    }

    /// <returns>True when a period ended.</returns>
    private bool AdvanceBlinkPeriod()
    {
        float previous = normalizedBlinkTime;
        if (synchronizeBlink)
        {
            normalizedBlinkTime = Now % blinkTime / blinkTime;
            return normalizedBlinkTime < previous;
        }
        normalizedBlinkTime += FrameTime / blinkTime;
        if (normalizedBlinkTime <= 1) { return false; }
        normalizedBlinkTime -= 1;
        return true;
    }

    private float PartOf(float value) => MaxValue == 0 ? 1 : value / MaxValue;
}
