namespace Shoalkin.Engine.Interface;

/// <summary>
/// Fades, locks or opens to pointers everything from its object down. Switched off, it has no effect at all: a greyed-out
/// look is a group that is set up once and switched on while it is wanted.
/// </summary>
public sealed class CanvasGroup : CanvasComponent
{
    private float alpha = 1;

    public float Alpha
    {
        get => alpha;
        set => alpha = Math.Clamp(value, 0, 1);
    }

    /// <summary>Buttons and sliders below answer; otherwise everything below is drawn grey.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Pointers meet what is below; otherwise they reach what lies behind.</summary>
    public bool BlocksPointers { get; set; } = true;

    /// <summary>No group from here up keeps the object from answering.</summary>
    public static bool Allows(Transform transform)
    {
        for (var candidate = transform; candidate is not null; candidate = candidate.Parent)
        {
            if (candidate.Rectangle?.Group is { Enabled: true, Interactable: false }) { return false; }
        }
        return true;
    }

    private protected override void Join(RectangleTransform rectangle) => rectangle.Group = this;
}
