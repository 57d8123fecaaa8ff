using Shoalkin.Engine.Interface;

/// <summary>A ring that turns about a button or a panel. About a button it waits until that can be used.</summary>
public sealed class RingGuide : GuideElement
{
    private CanvasGroup? buttonCanvasGroup;
    private bool wasUsable;

    public required Image Ring { get; init; }

    public required Rotator_XYZ Rotator { get; init; }

    /// <summary>The group is the greyed-out look of the button.</summary>
    private bool IsUsable => buttonCanvasGroup is not { Enabled: true };

    protected override bool CheckNeedToShow()
    {
        wasUsable = IsUsable;
        return wasUsable && base.CheckNeedToShow();
    }

    protected override void SetActive(bool state)
    {
        base.SetActive(state);
        Ring.Enabled = Rotator.Enabled = state;
    }

    protected override void OnStart()
    {
        buttonCanvasGroup = FindInParents<Button>(inactive: true)?.Find<CanvasGroup>();
        base.OnStart();
    }

    protected override void OnUpdate()
    {
        if (IsUsable != wasUsable) { UpdateState(); }
    }
}
