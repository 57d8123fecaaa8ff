using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player sees while the sea is made: the curtain, and what the services are at.</summary>
internal static class LoadingScreen
{
    /// <param name="title">What is said meanwhile.</param>
    public static void Build(SceneObject canvas, string title = "LoadingWindow/Title")
    {
        Curtain.AddTo(canvas, title);
        var screen = canvas.AddRectangle("Loading window").SceneObject;
        // Nobody presses anything behind the curtain.
        var cover = screen.AddImage("Cover", null, Color.Clear);
        cover.Rectangle.Fill();
        cover.CatchesPointers = true;
        var status = screen.AddText("Status", Theme.SmallestText);
        status.Color = Theme.Mist;
        status.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 36), new Vector2(1200, 40));
        screen.Add(new LoadingWindow { PreloadStatusText = status });
    }
}
