using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Stands over the thorns where the eye meets them, and says from which level on they let the wolf in.</summary>
internal sealed class ThornLabel : Component
{
    /// <summary>Metres above the ground, over the highest canes.</summary>
    private const float height = 2.6f;

    private static readonly Vector3 beyondTheScreen = new(-1e5f, 0, 0);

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
        text.SceneObject.Get<Label>().Font = Fonts.Bold;
        text.SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, -52), new Vector2(600, 44));
        var group = sign.SceneObject.Add(new CanvasGroup { BlocksPointers = false });
        sign.SceneObject.Add(new ThornLabel { FindThorns = findThorns });
        return group;
    }

    protected override void OnLateUpdate()
    {
        if (CameraUtils.MainCamera is not { } camera) { return; }
        var place = camera.WorldToScreen(FindThorns(camera.Transform.Position) + new Vector3(0, height, 0));
        // Behind the eye it would be seen upside down.
        Transform.Position = place.Z > 0 ? place with { Z = 0 } : beyondTheScreen;
    }
}
