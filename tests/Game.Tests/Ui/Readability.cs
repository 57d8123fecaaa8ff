using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Looks over all that is on the screen for what a player could not read or press.</summary>
internal static class Readability
{
    /// <summary>Pixels by which things may touch: letters have some air around them.</summary>
    private const float Tolerance = 2;

    /// <summary>Pixels that a letter has with its usual room.</summary>
    private const float SmallestLetters = 8.6f;

    /// <summary>The smallest and the largest that the game is made for, in each language.</summary>
    public static TheoryData<string, int, int> Screens => new()
    {
        { "English", 640, 360 },
        { "Russian", 640, 360 },
        { "English", 1920, 1080 },
        { "Russian", 1920, 1080 },
    };

    /// <summary>One line for each text that is too small, cut off or outside the screen, or covered by another text or a button.</summary>
    public static List<string> FindFaults()
    {
        var faults = new List<string>();
        var seen = new List<(Component Part, Rect Place)>();
        foreach (var canvas in Canvas.Active) { Collect(canvas.Transform, new Rect(0, 0, Screen.Width, Screen.Height), seen, faults); }
        for (int i = 0; i < seen.Count; i++)
        {
            for (int j = i + 1; j < seen.Count; j++)
            {
                var ((one, here), (other, there)) = (seen[i], seen[j]);
                if (IsPartOf(one, other) || IsPartOf(other, one) || !Overlap(here, there)) { continue; }
                faults.Add($"{Describe(one)} and {Describe(other)} lie over each other");
            }
        }
        return faults;
    }

    /// <summary>One line for each name on the open map that is cut off, or lies on a mark or on another name.</summary>
    public static List<string> FindFaultsOnMap()
    {
        var map = MapWindow.Required;
        var view = map.MapScrollRect.Viewport.ScreenRect;
        var faults = new List<string>();
        var taken = new List<Rect>();
        foreach (var mark in map.MapImage.Transform.Children)
        {
            if (mark.Rectangle == map.Names) { continue; }
            // The player's own is turned.
            float size = mark.Rectangle!.Rect.Width * mark.Scale.Y;
            taken.Add(new Rect(mark.Position.X, mark.Position.Y, 0, 0).Grown(size / 2));
        }
        foreach (var name in map.Names!.SceneObject.FindAllInChildren<Label>())
        {
            if (name.SceneObject.Get<CanvasGroup>().Alpha < 0.05f) { continue; }
            var written = WrittenPlace(name);
            if (!Contains(view, written)) { faults.Add($"{name.Text} is cut off"); }
            if (taken.Exists(other => Overlap(written, other))) { faults.Add($"{name.Text} lies on something"); }
            taken.Add(written);
        }
        return taken.Count > 2 ? faults : ["too little to look at"];
    }

    private static void Collect(Transform part, Rect opening, List<(Component, Rect)> seen, List<string> faults)
    {
        var place = part.SceneObject;
        // Panels that follow something in the world may meet, as that may.
        if (!place.IsActiveSelf || place.Find<CanvasGroup>() is { Enabled: true, Alpha: < 0.05f } || place.Find<ExternalPanel>() is not null || place.Find<ExternalPanel_Legacy>() is not null) { return; }
        if (place.Find<ClipArea>() is { Enabled: true } && place.Find<Image>() is null) { opening = part.Rectangle!.ScreenRect; }

        if (place.Find<Label>() is { Enabled: true, Text.Length: > 0, Color.A: > 0.05f } label)
        {
            float letters = label.Layout.FontSize * label.Transform.Scale.Y;
            var room = label.Rectangle.Rect.Size;
            if (label.Text.Contains('{', StringComparison.Ordinal)) { faults.Add($"{Describe(label)} lacks a number or a name"); }
            if (letters < SmallestLetters) { faults.Add($"{Describe(label)} is too small: {letters:0.0} pixels"); }
            if (label.Layout.BreaksWords || (label.Wraps && label.Layout.Size.Y > room.Y + Tolerance)) { faults.Add($"{Describe(label)} does not fit"); }

            // The rest of a list can be scrolled to.
            var written = WrittenPlace(label);
            bool isScrolled = opening != new Rect(0, 0, Screen.Width, Screen.Height);
            if (!isScrolled || Contains(opening, written))
            {
                seen.Add((label, written));
                if (!Contains(opening, written)) { faults.Add($"{Describe(label)} leaves the screen"); }
            }
        }
        if (place.Find<Button>() is { Enabled: true } button && Contains(opening, button.Rectangle.ScreenRect)) { seen.Add((button, PressedPlace(button))); }
        foreach (var child in part.Children) { Collect(child, opening, seen, faults); }
    }

    /// <summary>What the letters cover, which may be more or less than the label's rectangle.</summary>
    public static Rect WrittenPlace(Label label)
    {
        var (room, size) = (label.Rectangle.Rect, label.Layout.Size);
        float left = room.X + ((room.Width - size.X) * (int)label.Alignment / 2);
        float top = room.Top - ((room.Height - size.Y) * (int)label.VerticalAlignment / 2);
        return label.Rectangle.ToScreen(new Rect(left, top - size.Y, size.X, size.Y));
    }

    /// <summary>Round buttons have no corners.</summary>
    private static Rect PressedPlace(Button button)
    {
        var place = button.Rectangle.ScreenRect;
        float corner = place.Width == place.Height ? place.Width * 0.15f : 0;
        return new Rect(place.X + corner, place.Y + corner, place.Width - (2 * corner), place.Height - (2 * corner));
    }

    private static bool Contains(Rect outer, Rect inner) =>
        inner.X >= outer.X - Tolerance && inner.Y >= outer.Y - Tolerance && inner.Right <= outer.Right + Tolerance && inner.Top <= outer.Top + Tolerance;

    private static bool Overlap(Rect one, Rect other) =>
        MathF.Min(one.Right, other.Right) - MathF.Max(one.X, other.X) > Tolerance && MathF.Min(one.Top, other.Top) - MathF.Max(one.Y, other.Y) > Tolerance;

    private static bool IsPartOf(Component part, Component whole)
    {
        for (var parent = part.Transform; parent is not null; parent = parent.Parent)
        {
            if (parent == whole.Transform) { return true; }
        }
        return false;
    }

    private static string Describe(Component part)
    {
        string path = part.Name;
        for (var parent = part.Transform.Parent; parent?.Parent is not null; parent = parent.Parent) { path = $"{parent.SceneObject.Name}/{path}"; }
        return part is Label label ? $"{path} \"{label.Text}\"" : path;
    }
}
