/*
 * Hands a spawner the template of a small sign, a picture with a count beside it, and places that
 * spawner a little above the middle of the screen.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the wolf finds pops up over its head.</summary>
internal static class FindSigns
{
    private static readonly Template sign = new("Find", static root =>
    {
        // Lets presses through to whatever lies below.
        var group = root.Add(new CanvasGroup { BlocksPointers = false });
        group.Rectangle.PinTo(new Vector2(0.5f), Vector2.Zero, new Vector2(100));
        // The coin is only what the sign starts with; ResourcePickPanel gets the image and the
        // count and can set both.
        var icon = root.AddImage("What", ForestIcons.Coin);
        icon.Rectangle.PinTo(new Vector2(0.5f), new Vector2(-24, 0), new Vector2(46));
        var count = root.AddText("Count", 34, style: Theme.OverWater);
        (count.Font, count.Wraps) = (Fonts.Bold, false);
        count.Rectangle.PinTo(new Vector2(0.5f), new Vector2(26, 0), new Vector2(60, 44));
        root.Add(new ResourcePickPanel { Icon = icon, Text = count, CanvasGroup = group });
    });

    public static void AddTo(SceneObject screen) =>
        screen.AddRectangle("Finds").PinTo(new Vector2(0.5f), new Vector2(0, 120), new Vector2(500, 100)).SceneObject.Add(new ResourcePickPanelSpawner { PanelTemplate = sign });
}
