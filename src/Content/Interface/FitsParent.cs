namespace Shoalkin.Content;

/// <summary>Draws a card smaller when the interface is set so large that the card would not fit the screen.</summary>
internal sealed class FitsParent : Component
{
    private const float Margin = 12;

    /// <summary>Set for a page that covers its parent: what it has to have room for, in units.</summary>
    public Vector2? PageSize { get; init; }

    protected override void OnEnable() => Fit();

    protected override void OnUpdate() => Fit();

    private void Fit()
    {
        var own = Transform.Rectangle!;
        var room = Transform.Parent!.Rectangle!.Rect.Size;
        var needed = PageSize ?? own.Rect.Size + new Vector2(2 * Margin);
        float scale = MathF.Min(1, MathF.Min(room.X / needed.X, room.Y / needed.Y));
        if (PageSize is not null && own.SizeDelta != room / scale) { own.SizeDelta = room / scale; }
        if (Transform.LocalScale.X != scale) { Transform.LocalScale = new Vector3(scale, scale, 1); }
    }
}
