/*
 * Registers one scene per page, which builds the place and hangs a shoal before the camera with
 * time stopped. The page's number indexes the list from SmallLife.MakeShoals, so the two must keep
 * the same order.
 */
using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>Each kind of shoal where it lives, a few metres before the eye.</summary>
internal static class ShoalPage
{
    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        (string Name, string Place, int Kind)[] pages = [("garden", "garden", 0), ("garden-blue", "garden", 1), ("kelp", "kelp", 2), ("sand", "sand", 3), ("canyon", "canyon-mouth", 4), ("deep", "deep", 5)];
        foreach (var (name, place, kind) in pages) { scenes.Add($"shoal-{name}", _ => Build(place, kind)); }
    }

    private static void Build(string place, int number)
    {
        Screen.AntiAliasing = 1;
        PlaceViews.Build(place);
        var kind = SmallLife.MakeShoals()[number];
        var eye = Scenes.FindFirst<Camera>()!.Transform;
        // It passes from left to right, and time stands still.
        Time.Scale = 0;
        const float Reach = 6;
        float angle = (-eye.EulerAngles.Y - 90) * Angles.ToRadians;
        var middle = eye.ToWorld(new Vector3(0.3f, 0.1f, 4.6f));
        // Taking PlaceAt away from middle puts that point of the shoal's course at middle, 4.6
        // ahead of the eye. Start is the same angle times Reach, an arc length and not an angle.
        var shoal = new SceneObject("Shoal") { Transform = { Position = middle - Shoal.PlaceAt(angle, Reach) } };
        shoal.Add(new SkinnedMeshRenderer { Mesh = kind.Near, Material = kind.Material, HasShadow = false });
        shoal.Add(new Shoal { CloseMesh = kind.Close, FarMesh = kind.Far, Reach = Reach, Speed = 2, Start = angle * Reach });
    }
}
