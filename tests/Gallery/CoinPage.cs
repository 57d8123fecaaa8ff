/*
 * Builds the view called "sand" and sets seven coins into it, from 1.7 to 48 before its camera.
 */
using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>Coins in the reef, from right before the eyes to as far as they are shown.</summary>
internal static class CoinPage
{
    public static void Build(Scene scene)
    {
        PlaceViews.Build("sand");
        var ground = Scenes.FindFirst<Terrain>()!;
        var camera = Scenes.FindFirst<Camera>()!.Transform;
        foreach (var (distance, aside) in (ReadOnlySpan<(float, float)>)[(1.7f, -0.75f), (4, 0), (9, 2), (16, -3), (25, 5), (35, -7), (48, 4)])
        {
            // Only the camera's yaw counts, so its looking up or down does not lift or sink the
            // coins.
            var place = camera.Position + Vector3.Transform(new Vector3(aside, 0, distance), Angles.FromEuler(0, camera.EulerAngles.Y));
            // The two nearest float at the camera's height, the others 1.4 above the ground.
            var coin = Coins.Coin.Create(position: distance < 5 ? place : place with { Y = ground.HeightAt(place) + 1.4f });
            coin.FindInChildren<LevelOfDetail>()!.SceneObject.Add(new Rotator_XYZ { YRotation = true, ZRotation = false, YAngularSpeed = 120 });
        }
    }
}
