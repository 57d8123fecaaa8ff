using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;

/// <summary>
/// The panel over a wild creature: a small one while it is near, and the full one with name and health while it is the
/// player's target.
/// </summary>
public abstract class CreaturePanelBase<TTarget> : ExternalPanelBase<TTarget>, IGuideIdContainer where TTarget : class
{
    /// <summary>From the full panel up to where the numbers of hits begin to fade, in units of the canvas.</summary>
    private const float numberHeight = 75;

    /// <summary>The maximum health of creatures with the narrowest and the widest full panel.</summary>
    public FloatRange healthRange = new(100, 300);

    /// <summary>What stands at either side of the full panel, in units of the canvas.</summary>
    public float signWidth;

    /// <summary>The widths of these panels, in units of the canvas.</summary>
    public FloatRange barWidthRange = new(296, 500);

    public event EventHandler? GuideStrIdsChanged;

    public required CreaturePanelForm FightInfo { get; init; }

    public required CreaturePanelForm ShortInfo { get; init; }

    public required LocalisedLabel NameTextLoc { get; init; }

    public required Image ShortArchetypeIcon { get; init; }

    /// <summary>What is left of a stun.</summary>
    public required Bar StunBar { get; init; }

    public List<SceneObject> StunIcons { get; init; } = [];

    /// <summary>The creature's kind.</summary>
    public List<string> GuideStrIds { get; } = [];

    protected override RectangleTransform SeenPart => (FightInfo.IsShown ? FightInfo : ShortInfo).Rectangle;

    protected override Rect Extent
    {
        get
        {
            if (!FightInfo.IsShown) { return base.Extent; }
            var bar = FightInfo.Rectangle.Rect;
            // The stun is told below the name.
            float below = StunBar.SceneObject.IsActiveSelf ? -StunBar.Transform.Rectangle!.AnchoredPosition.Y : 0;
            return new Rect(bar.X - signWidth, bar.Y - below, bar.Width + (2 * signWidth), bar.Height + below);
        }
    }

    protected override bool MovesAside => FightInfo.IsShown;

    protected override float RoomAbove => FightInfo.IsShown ? numberHeight : 0;

    protected abstract bool IsPlayersTarget { get; }

    protected abstract bool IsFighting { get; }

    /// <summary>Runs while the creature is stunned, and is none otherwise.</summary>
    protected abstract Timer? StunTimer { get; }

    protected override void OnLateUpdate()
    {
        if (TargetActiveState && FightInfo.IsShown != IsPlayersTarget) { ShowInfo(IsPlayersTarget); }
        base.OnLateUpdate();
        // The place of whoever is behind the camera would be in the empty sea ahead. Of who does not fight, only those in the picture matter.
        if (FightInfo.IsShown && TargetActiveState) { CurAlpha = CurViewAngle < Parameters.MaxBoundAngle && (IsFighting || CameraUtils.IsInPicture(TargetPosition)) ? 1 : 0; }
        if (ExternalTarget is null) { return; }
        var stun = StunTimer;
        StunBar.SceneObject.SetActive(stun is not null);
        if (stun is not null) { StunBar.SetValue(stun.TimeLeft, stun.Interval); }
    }

    protected void ShowInfo(bool isFighting)
    {
        FightInfo.Rectangle.SceneObject.SetActive(isFighting);
        ShortInfo.Rectangle.SceneObject.SetActive(!isFighting);
    }

    protected void ShowRank(int reinforceLevel, bool isMiniboss)
    {
        FightInfo.ShowRank(reinforceLevel, isMiniboss);
        ShortInfo.ShowRank(reinforceLevel, isMiniboss);
    }

    /// <summary>The healthier, the wider.</summary>
    protected void UpdateBarWidth(float maxHealth)
    {
        float part = healthRange.min == healthRange.max ? 0 : Math.Clamp((maxHealth - healthRange.min) / (healthRange.max - healthRange.min), 0, 1);
        var size = FightInfo.Rectangle.SizeDelta with { X = float.Lerp(barWidthRange.min, barWidthRange.max, part) };
        if (FightInfo.Rectangle.SizeDelta != size) { FightInfo.Rectangle.SizeDelta = size; }
    }

    protected void SetGuideIds(params ReadOnlySpan<string> ids)
    {
        GuideStrIds.Clear();
        GuideStrIds.AddRange(ids);
        GuideStrIdsChanged?.Invoke(this, EventArgs.Empty);
    }

    /// <param name="timer">Of the stun that has just begun.</param>
    protected void ShowNewStun(Timer timer)
    {
        ShowStun(true);
        StunBar.SetValueInstantly(timer.TimeLeft, timer.Interval);
    }

    protected void ShowStun(bool isStunned)
    {
        foreach (var icon in StunIcons)
        {
            icon.SetActive(isStunned);
        }
    }
}
