/*
 * Spreads an opaque sheet of water over the canvas, with the title in the middle and a status line
 * near the lower edge, which the LoadingWindow added last is given as its text.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player sees while the sea is made.</summary>
internal static class LoadingScreen
{
    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Loading window").SceneObject;
        var water = screen.AddImage("Water", null, Theme.Deep);
        water.Rectangle.Fill();
        // The sheet takes the pointer itself, so a click does not reach what lies beneath it.
        water.CatchesPointers = true;
        screen.AddTitle("LoadingWindow/Title").Rectangle.PinTo(new Vector2(0.5f), Vector2.Zero, new Vector2(1200, 100));
        var status = screen.AddText("Status", 26);
        status.Color = Theme.Mist;
        status.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 40), new Vector2(1200, 40));
        screen.Add(new LoadingWindow { PreloadStatusText = status });
    }
}
