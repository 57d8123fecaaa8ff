/*
 * Builds one template for each kind of butterfly and a spawner that picks among them by weight.
 * The meshes are made once, when the kinds are set up, and every butterfly of a kind shares them;
 * the template's builder only hangs renderers for them under a new object. Butterfly is handed the
 * two wings, and NearEye shrinks body and wings near the camera.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The butterflies of the clearings: four kinds, told apart by their colours.</summary>
public static class Butterflies
{
    /// <summary>Metres from body to wing tip. Large, or nobody would see them.</summary>
    private const float Wing = 0.15f;

    /// <summary>
    /// Two-sided because a wing is a single flat sheet, seen from above and below, and because the
    /// left one is the right one mirrored, which turns its faces over.
    /// </summary>
    private static readonly Material material = new() { Name = "Butterfly", IsTwoSided = true, Glow = 0.45f };

    private static readonly Mesh body = MakeBody();

    internal static Template[] Kinds { get; } =
    [
        Make("Brimstone", Color.Hex(0xF4F06A), Color.Hex(0xFFE23A), Color.Hex(0xE8B820), Color.Hex(0xF08030)),
        Make("Peacock", Color.Hex(0x9C2A1A), Color.Hex(0xD8482A), Color.Hex(0x3A1810), Color.Hex(0x7FB8FF)),
        Make("Blue", Color.Hex(0x4A6AF0), Color.Hex(0x86B4FF), Color.Hex(0xF4F8FF), Color.Hex(0x2A3A9C)),
        Make("White", Color.Hex(0xFFFFF4), Color.Hex(0xFFFFFF), Color.Hex(0x4A4A4A), Color.Hex(0x4A4A4A)),
    ];

    /// <summary>Needs places for them in its scene.</summary>
    public static void AddSpawner()
    {
        var spawner = new SceneObject("Butterflies");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        spawner.Add(new ButterflySpawner
        {
            // Farther away they are less than a dot.
            processRangeDefault = 40,
            maximum = 30,
            templatePriorities = [new(Kinds[0], 30), new(Kinds[1], 20), new(Kinds[2], 20), new(Kinds[3], 30)],
            spawnSurfaceLayerMask = LayerMask.Of(Layers.Ground),
            spawnSurfaceTags = [Tags.Ground],
        });
    }

    private static Template Make(string name, Color root, Color middle, Color edge, Color spot)
    {
        var meshes = new[] { MakeWing(-1, root, middle, edge, spot), MakeWing(1, root, middle, edge, spot) };
        foreach (var wing in meshes) { MeshSimplifier.Prepare(wing, hasPicture: false, shade: 0.03f, 0.004f, 0.008f, 0.016f, 0.032f); }
        return new Template(name, butterfly =>
        {
            butterfly.AddChild("Body").Add(new MeshRenderer { Mesh = body, Material = material, HasShadow = false });
            // Select is lazy: the wing objects come into being only when the list for Butterfly is
            // filled, left before right. Going through it a second time would add another pair.
            var wings = meshes.Select(mesh => butterfly.AddChild("Wing").Add(new MeshRenderer { Mesh = mesh, Material = material, HasShadow = false }).Transform);
            butterfly.Add(new Butterfly { Wings = [.. wings] });
            // Scales the direct children of this object, so what should shrink near the eye has to
            // hang below it and not sit on it.
            butterfly.Add<NearEye>();
        });
    }

    private static Mesh MakeBody()
    {
        var sheets = new Sheets();
        sheets.AddTube(5, [new(0, 0, -0.07f, 0), new(0, 0, -0.03f, 0.009f), new(0, 0.004f, 0.03f, 0.012f), new(0, 0.004f, 0.055f, 0)], static (_, _) => Color.Hex(0x2A2018));
        return sheets.Finish("Butterfly");
    }

    /// <param name="side">-1 for the left one.</param>
    private static Mesh MakeWing(int side, Color root, Color middle, Color edge, Color spot)
    {
        var sheets = new Sheets();
        // A pointed wing in front and a round one behind.
        AddLobe(from: 78, to: -4, length: 1, spotAt: 0.36f);
        // Begins at 2 degrees where the front lobe ends at -4, so the two overlap and leave no
        // slit.
        AddLobe(from: 2, to: -80, length: 0.78f, spotAt: 0.55f);
        return sheets.Finish("Wing");

        void AddLobe(float from, float to, float length, float spotAt) => sheets.Add(12, 6, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(float.Lerp(from, to, u) * Angles.ToRadians);
            // The power moves the longest reach towards the leading edge: the sine peaks where u
            // is about 0.37, at the full 0.15 metres in front, and both edges of the lobe have
            // 0.62 of that.
            float reach = v * Wing * length * (0.62f + (0.38f * MathF.Sin(MathF.Pow(u, 0.7f) * MathF.PI)));
            return new Vector3(side * cos * reach, 0, sin * reach);
        }, (u, v) =>
        {
            // Six rows put v at sixths, so the spot falls on the row at 0.67 alone and the edge
            // colour on the outermost one; 5/6 is still below 0.84.
            if (v > 0.5f && v < 0.8f && MathF.Abs(u - spotAt) < 0.1f) { return spot; }
            return v > 0.84f ? edge : Color.Lerp(root, middle, v);
        });
    }
}
