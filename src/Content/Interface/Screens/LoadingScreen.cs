namespace Shoalkin.Content;

/// <summary>What the player sees while the world is made: the curtain, and what the services are at.</summary>
internal static class LoadingScreen
{
    public static void Build(SceneObject canvas) => Build(canvas, "LoadingWindow/Title", Opening.Reef);

    /// <param name="canvas">Gets the window.</param>
    /// <param name="title">What is said meanwhile.</param>
    /// <param name="opening">Of the game that begins.</param>
    public static void Build(SceneObject canvas, string title, Opening opening)
    {
        Curtain.AddTo(canvas, title, opening);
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
