/*
 * Lays children out along one axis, which the derived class chooses through IsColumn. Measure
 * first finds what the children leave along that axis, or the size of one unit of stretch; WidthOf
 * and HeightOf then turn this into sizes, and Arrange walks from child to child. A child's width
 * comes before its height, because the height can depend on it. PreferredHeight uses the same
 * helpers, so it reckons with the widths that Arrange will give.
 */
namespace Shoalkin.Engine.Interface;

/// <summary>Children one after another, from the top down or from left to right.</summary>
public abstract class LineLayout : LayoutGroup
{
    private protected LineLayout() { }

    /// <summary>Makes every child as wide as a column, or as high as a row, unless its layout element tells a size.</summary>
    public bool FillsAcross { get; set; } = true;

    private protected abstract bool IsColumn { get; }

    internal override float PreferredWidth
    {
        get
        {
            // Starts one Spacing short, as each child adds one but the last needs none. Without
            // children the sum stays at -Spacing, hence the Max with 0 below.
            var (sum, largest) = (-Spacing, 0f);
            foreach (var child in Transform.ChildList)
            {
                if (InLayout(child) is not { } rectangle) { continue; }
                float width = rectangle.PreferredWidth;
                (sum, largest) = (sum + width + Spacing, MathF.Max(largest, width));
            }
            return Padding.Size.X + (IsColumn ? largest : MathF.Max(0, sum));
        }
    }

    internal override float PreferredHeight(float width)
    {
        float room = width - Padding.Size.X;
        // Only a row needs the share here, since it decides how wide stretched children get and so
        // how high they are. The height of 0 is not read for a row.
        float share = IsColumn ? 0 : Measure(room, 0).Share;
        var (sum, largest) = (-Spacing, 0f);
        foreach (var child in Transform.ChildList)
        {
            if (InLayout(child) is not { } rectangle) { continue; }
            float height = rectangle.PreferredHeight(WidthOf(rectangle, room, share));
            (sum, largest) = (sum + height + Spacing, MathF.Max(largest, height));
        }
        return Padding.Size.Y + (IsColumn ? MathF.Max(0, sum) : largest);
    }

    internal override void Arrange()
    {
        var room = Rectangle.Rect.Without(Padding);
        var (free, share) = Measure(room.Width, room.Height);
        // Alignment only matters along the line while nothing stretches, because Measure otherwise
        // returns 0 as free. If the children need too much, free is negative and they run over the
        // edge.
        float x = IsColumn ? room.X : room.X + (free * Alignment.X);
        float y = IsColumn ? room.Top - (free * (1 - Alignment.Y)) : room.Top;

        foreach (var child in Transform.ChildList)
        {
            if (InLayout(child) is not { } rectangle) { continue; }
            float width = WidthOf(rectangle, room.Width, share);
            float height = HeightOf(rectangle, width, room.Height, share);
            if (IsColumn)
            {
                rectangle.Cover(new Rect(room.X + ((room.Width - width) * Alignment.X), y - height, width, height));
                y -= height + Spacing;
            }
            else
            {
                rectangle.Cover(new Rect(x, room.Y + ((room.Height - height) * Alignment.Y), width, height));
                x += width + Spacing;
            }
        }
    }

    /// <summary>The room that the children leave, or else what each unit of stretch gets of it.</summary>
    private (float Free, float Share) Measure(float width, float height)
    {
        // Each child takes a Spacing off, one more than there are gaps, so one is added first.
        // Sizes are taken with a share of 0, which leaves stretched children only their fixed
        // part. In a column 300 high with Spacing 10, a child of 100 and two with stretch 1 and 3
        // leave 310 - 110 - 10 - 10 = 180; the share is 45, and the two get 45 and 135.
        float free = (IsColumn ? height : width) + Spacing;
        float shares = 0;
        foreach (var child in Transform.ChildList)
        {
            if (InLayout(child) is not { } rectangle) { continue; }
            shares += rectangle.ActiveElement?.Stretch ?? 0;
            float childWidth = WidthOf(rectangle, width, 0);
            free -= Spacing + (IsColumn ? HeightOf(rectangle, childWidth, height, 0) : childWidth);
        }
        return shares > 0 ? (0, MathF.Max(0, free) / shares) : (free, 0);
    }

    private float WidthOf(RectangleTransform child, float room, float share)
    {
        // Across the line a child never gets more than the room; along it, below, nothing limits
        // its size.
        if (IsColumn) { return FillsAcross && child.ActiveElement?.Width is null ? room : MathF.Min(room, child.PreferredWidth); }
        return child.ActiveElement is { Stretch: > 0 } element ? (element.Width ?? 0) + (share * element.Stretch) : child.PreferredWidth;
    }

    private float HeightOf(RectangleTransform child, float width, float room, float share)
    {
        if (!IsColumn) { return FillsAcross && child.ActiveElement?.Height is null ? room : MathF.Min(room, child.PreferredHeight(width)); }
        return child.ActiveElement is { Stretch: > 0 } element ? (element.Height ?? 0) + (share * element.Stretch) : child.PreferredHeight(width);
    }
}

/// <summary>Children below each other.</summary>
public sealed class VerticalLayout : LineLayout
{
    private protected override bool IsColumn => true;
}

/// <summary>Children beside each other.</summary>
public sealed class HorizontalLayout : LineLayout
{
    private protected override bool IsColumn => false;
}
