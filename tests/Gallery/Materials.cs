/*
 * Builds a scene that shows one ball mesh in eight materials, together with two point lamps, a
 * wavy line and a circling comet. Build makes the shared mesh and the checked texture first, since
 * the materials and renderers refer to them. After that only the Orbit component moves anything:
 * it carries the comet, whose trail draws the path.
 */
using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>Balls in every kind of material, lamps, a trail and a line: whatever a renderer can be told.</summary>
internal static class Materials
{
    public static void Build(Scene scene)
    {
        var checks = Texture.Paint(64, 64, (x, y) =>
        {
            // Eight columns by four rows of checks, told apart by whether column plus row is even.
            // Wrapped around a ball, each check spans 45 degrees both ways.
            bool isHole = ((int)(x * 8) + (int)(y * 4)) % 2 == 0;
            return new Color(1, 0.8f, 0.5f, isHole ? 0.2f : 1);
        });
        // A unit ball: u goes once around and v climbs from the lower pole to the upper one. At v
        // = 0 the ring is 0 and y is -1, at v = 0.5 the ring is 1 and y is 0.
        var ball = new Sheets();
        ball.Add(32, 16, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            var (ring, height) = MathF.SinCos(v * MathF.PI);
            return new Vector3(cos * ring, -height, sin * ring);
        }, (_, _) => Color.White);
        var mesh = ball.Finish("ball");
        Material[] materials =
        [
            new() { Color = Color.Hex(0xE06040) },
            new() { Color = Color.Hex(0xE06040), Gloss = 1 },
            new() { Color = Color.Hex(0x40C0E0), Glow = 1 },
            new() { Texture = checks, TextureScale = new Vector2(2, 1) },
            new() { Texture = checks, Blend = Blend.Cutout, IsTwoSided = true },
            new() { Texture = checks, Blend = Blend.Fade },
            new() { Color = new Color(0.2f, 0.4f, 0.5f, 0.4f), Blend = Blend.Transparent, Gloss = 1 },
            new() { Color = Color.Hex(0x8050FF, 0.8f), Blend = Blend.Add, Shading = Shading.Unlit },
        ];
        for (int i = 0; i < materials.Length; i++)
        {
            // Two rows of four around the middle: ball 0 stands at (-3.9, 1.3), ball 5 at (-1.3,
            // -1.3). A ninth material would land on the fifth ball.
            var place = new Vector3(((i % 4) - 1.5f) * 2.6f, i < 4 ? 1.3f : -1.3f, 0);
            new SceneObject($"Ball {i}") { Transform = { Position = place } }.Add(new MeshRenderer { Mesh = mesh, Material = materials[i] });
        }

        new SceneObject("Warm lamp") { Transform = { Position = new Vector3(-3.9f, 0, -1.5f) } }.Add(new Light { Kind = LightKind.Point, Color = Color.Hex(0xFFB060), Intensity = 3, Range = 4 });
        new SceneObject("Green lamp") { Transform = { Position = new Vector3(4, 2.6f, -1) } }.Add(new Light { Kind = LightKind.Point, Color = Color.Hex(0x60FF80), Intensity = 3, Range = 3 });

        var band = new Material { Shading = Shading.Unlit, Blend = Blend.Fade };
        var line = new SceneObject("Line").Add(new LineRenderer { Material = band, StartWidth = 0.05f, EndWidth = 0.4f, EndColor = Color.Hex(0xFF4080), PositionCount = 30 });
        for (int i = 0; i < 30; i++)
        {
            line.SetPosition(i, new Vector3((i * 0.35f) - 5, -3.1f + (MathF.Sin(i * 0.6f) * 0.25f), -0.5f));
        }
        new SceneObject("Comet").Add(new TrailRenderer { Material = band, Time = 1, StartWidth = 0.3f, EndWidth = 0, EndColor = Color.Hex(0x40A0FF, 0) }).SceneObject.Add<Orbit>();

        new SceneObject("Camera") { Transform = { Position = new Vector3(0, 0, -8) } }.Add<Camera>();
    }

    /// <summary>
    /// Runs an ellipse in about 2.1 seconds (a full turn divided by 3). Height and depth share one
    /// sine, so the path is tilted: its top lies behind the balls' plane and its bottom before it.
    /// </summary>
    private sealed class Orbit : Component
    {
        protected override void OnUpdate() =>
            Transform.Position = new Vector3(MathF.Cos(Time.Now * 3) * 5.6f, MathF.Sin(Time.Now * 3) * 3, MathF.Sin(Time.Now * 3));
    }
}
