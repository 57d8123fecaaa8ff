using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Stands over the thorns that are nearest to the wolf, and says from which level on they let it in.</summary>
internal sealed class ThornLabel : Component
{
    /// <summary>Metres above the ground, over the highest canes.</summary>
    private const float Height = 2.6f;

    /// <summary>Metres from the thorns within which one asks about them.</summary>
    private const float Reach = 9;

    private static readonly Vector3 beyondTheScreen = new(-1e5f, 0, 0);

    /// <summary>The parts of the screen between which nothing else is written.</summary>
    private static readonly Rect free = new(0.34f, 0.24f, 0.32f, 0.32f);

    /// <summary>The place among the thorns that is nearest to another place.</summary>
    public required Func<Vector3, Vector3> FindThorns { get; init; }

    /// <summary>Below the screen of the game, so that it hides no control.</summary>
    public static CanvasGroup Add(SceneObject block, Func<Vector3, Vector3> findThorns)
    {
        var canvas = new SceneObject("Thorn label", block.Transform.Parent);
        canvas.Add(new Canvas { DrawingOrder = -1 });
        var sign = canvas.AddImage("Sign", Theme.GlassDisc, size: 76);
        sign.SceneObject.AddImage("Lock", Icons.Lock, size: 50);
        var text = sign.SceneObject.AddTerm("Thorns/Locked", 30, Theme.OverWater);
        text.SceneObject.Add<TextParameters>();
        text.SceneObject.Add<SignFreeArea>();
        text.SceneObject.Get<Label>().Font = Fonts.Bold;
        text.SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, -52), new Vector2(600, 44));
        var group = sign.SceneObject.Add(new CanvasGroup { BlocksPointers = false });
        sign.SceneObject.Add(new ThornLabel { FindThorns = findThorns });
        return group;
    }

    protected override void OnLateUpdate()
    {
        if (CameraUtils.MainCamera is not { } camera || PlayerSpawner_Legacy.Player.OrNull() is not { } wolf) { return; }
        var thorns = FindThorns(wolf.Transform.Position);
        var place = camera.WorldToScreen(thorns + new Vector3(0, Height, 0));
        var screen = new Vector2(Screen.Width, Screen.Height);
        var seen = new Vector2(place.X, place.Y);
        // While time stands still something else is to be seen, and behind the eye it would be upside down.
        bool isAskedFor = (thorns - wolf.Transform.Position).IsShorter(Reach) && !OlderPanels.IsPlayerFighting && Time.Delta > 0;
        bool isSeen = isAskedFor && place.Z > 0 && seen == Vector2.Clamp(seen, Vector2.Zero, screen);
        Transform.Position = isSeen ? new Vector3(Vector2.Clamp(seen, free.Min * screen, free.Max * screen), 0) : beyondTheScreen;
    }
}
