using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What is seen of the forest's water: clear along the shores, dark where it is deep, and white where it falls.</summary>
internal static class WaterSurfaces
{
    /// <summary>Metres that a picture of ripples covers.</summary>
    private const float Ripple = 5;

    /// <summary>Metres along the sides of the pieces that are drawn or left out.</summary>
    private const float Piece = 14;

    /// <summary>Metres by which the brook's water goes on behind its last point, under the shore.</summary>
    private const float End = 3;

    /// <summary>Metres by which the brook's water reaches under its banks: they end it, along no straight line.</summary>
    private const float Bank = 1;

    private const string RunningWater = "Running water";
    private const string SwampWater = "Swamp water";

    /// <summary>Metres along the brook that the picture covers: its waves are shorter.</summary>
    private const float BrookRipple = 3;

    /// <summary>How the ripples of still water wander, in pictures a second.</summary>
    private static readonly Vector2 breeze = new(0.021f, 0.034f);

    private static readonly Color clear = Color.Hex(0x7FA8A0);
    private static readonly Color deep = Color.Hex(0x2C4E50);
    private static readonly Color brookClear = Color.Hex(0xB0D4C4);
    private static readonly Color brookDeep = Color.Hex(0x4CA4AC);
    private static readonly Color murky = Color.Hex(0x6E7A3C);
    private static readonly Color peat = Color.Hex(0x38401E);
    private static readonly Color mud = Color.Hex(0x6C5E40);

    /// <summary>It is so soft that it never flickers, and without smaller copies each pixel costs less.</summary>
    private static readonly Texture mistPicture = new(128, 128, "Mist", PaintMist) { HasMipMaps = false };

    /// <summary>The pond, the swamp and the brook in pieces.</summary>
    public static IReadOnlyList<Mesh> Shape(HeightField ground)
    {
        Mesh[] waters =
        [
            Sheet(ground, ForestMap.Pond, 32, Brook.PondLevel, static at => 1 - BrookAt(at), clear, deep, 1.2f, "Pond"),
            Sheet(ground, ForestMap.Swamp, Brook.SwampReach, Brook.SwampLevel, static at => 1 - InletAt(at), murky, peat, 0.3f, SwampWater, step: 0.5f, unevenness: 0.16f),
            .. Brook.Parts.Select(part => Run(ground, part)),
        ];
        return [.. Waterfall.All.SelectMany(static fall => (Mesh[])[fall.Shape(), fall.ShapeFoam()]), .. waters.SelectMany(static mesh => MeshParts.Cut(MeshSimplifier.Copy(mesh, hasPicture: true, shade: 1, error: mesh.Name == RunningWater ? 0.05f : 0.03f), Piece))];
    }

    public static void Build(Transform place, IReadOnlyList<Mesh> surfaces, IReadOnlyList<Mesh> foam, Texture mirror, Texture bed)
    {
        var water = new Material
        {
            Name = "Fresh water",
            Blend = Blend.Fade,
            // Before all else that is see-through: who wades is drawn once more over it.
            Queue = 2999,
            // It has no gloss: that is worked out at the corners, and from some places all the water between two of them was white.
            Texture = PaintRipples(HeightAt, 1.8f),
            Mirror = mirror,
            MirrorShore = new Vector3(ForestMap.Pond, WaterMirror.ToTrees),
            Bed = bed,
        };
        // Pieces that cover each other must not change places as the eye moves.
        var running = new Material(water) { Queue = water.Queue - 1, Texture = PaintRipples(BrookHeightAt, 1.9f), Mirror = WaterMirror.PaintGap(), MirrorShore = Material.Default.MirrorShore };
        // Its light patches reach out farther: on mud of one colour the shore ran along the edges of the triangles.
        var swamp = new Material(water) { Bed = Texture.Paint(128, 128, static (x, y) => mud * (0.4f + (1.2f * GroundPictures.Hills(x, y, 5)))) };
        foreach (var mesh in surfaces)
        {
            new SceneObject("Water surface", place).Add(new MeshRenderer { Mesh = mesh, Material = mesh.Name switch { RunningWater => running, SwampWater => swamp, Waterfall.Threads => Waterfall.Water, Waterfall.Foam => Waterfall.CarriedFoam, _ => water }, HasShadow = false });
        }
        new SceneObject("Ripples", place).Add(new TextureDrift(breeze, water)).SceneObject.Add(new TextureDrift(breeze, swamp)).SceneObject.Add(new TextureDrift(new Vector2(0, 0.16f), running));
        new SceneObject("Rings", place).Add(new WaterRings());
        foreach (var fall in Waterfall.All)
        {
            fall.AddFroth(place);
            if (fall.IsWithinBorder) { fall.AddPull(place); }
        }
        Waterfall.AddMotion(place);
        var spray = new Material(BrookFoam.Material) { Name = BrookFoam.Spray, Texture = mistPicture };
        new SceneObject("Rising spray", place).Add(new TextureDrift(new Vector2(0.02f, 0.3f), spray));
        foreach (var mesh in foam) { new SceneObject("Brook foam", place).Add(new MeshRenderer { Mesh = mesh, Material = mesh.Name == BrookFoam.Spray ? spray : BrookFoam.Material, HasShadow = false }); }
        AddMist(place);
    }

    /// <summary>Which way the water slopes, and how much light comes from its crests.</summary>
    private static Texture PaintRipples(Func<float, float, float> heightAt, float steepness)
    {
        const int Size = 512, Near = 2;
        float[] heights = new float[Size * Size];
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++) { heights[(row * Size) + column] = heightAt((column + 0.5f) / Size, (row + 0.5f) / Size); }
        });
        var texture = new Texture(Size, Size, "Ripples") { FadesMipMaps = false };
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++)
            {
                float height = heights[(row * Size) + column];
                var slope = new Vector2(heights[(row * Size) + ((column + Near) % Size)] - height, heights[((row + Near) % Size * Size) + column] - height) * steepness;
                texture[column, row] = new Color(0.5f + slope.X, 0.5f + slope.Y, 0.78f + (0.46f * height));
            }
        });
        return texture;
    }

    /// <summary>With thin bright lines among the waves, as the sun draws them on shallow water that runs.</summary>
    private static float BrookHeightAt(float x, float y)
    {
        float line = 1 - MathF.Abs((GroundPictures.Hills(y, x, 11) * 2) - 1);
        return (HeightAt(x, y) * 0.8f) - 0.08f + (0.21f * MathF.Pow(line, 7));
    }

    /// <summary>Waves with small sharp ones on them.</summary>
    private static float HeightAt(float x, float y)
    {
        float Crests(float hills) => 1 - MathF.Abs((hills * 2) - 1);
        float large = Crests(GroundPictures.Hills(x, y, 7)), small = Crests(GroundPictures.Hills(y, x, 23));
        return (0.6f * large * large) + (0.4f * small * small * small);
    }

    /// <summary>It lies over the swamp in thin layers, through which whoever walks there is seen.</summary>
    private static void AddMist(Transform place)
    {
        var mist = new Material
        {
            Name = "Mist",
            Blend = Blend.Fade,
            Shading = Shading.Unlit,
            IsTwoSided = true,
            Texture = mistPicture,
        };
        for (int layer = 0; layer < 3; layer++)
        {
            var draft = new MeshDraft();
            float height = Brook.SwampLevel + 0.4f + (layer * 0.45f);
            int number = layer;
            draft.Sheet(8, 16, (far, turn) =>
            {
                var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
                var at = ForestMap.Swamp + (new Vector2(sin, cos) * (far * 37));
                return new Corner(new Vector3(at.X, height, at.Y), Vector3.UnitY, (at / (23 + (number * 9))) + new Vector2(number * 0.4f), Color.Hex(0xDCE6DC).WithAlpha(0.1f * Smooth.Step(1, 0.55f, far)), default);
            });
            new SceneObject("Mist", place).Add(new MeshRenderer { Mesh = MeshSimplifier.Copy(draft.Finish("Mist"), hasPicture: true, shade: 1, error: 0.01f), Material = mist, HasShadow = false });
        }
        var swamp = new SceneObject("Swamp fog", place) { Transform = { Position = new Vector3(ForestMap.Swamp.X, Brook.SwampLevel, ForestMap.Swamp.Y) } };
        swamp.Add(new TextureDrift(breeze, mist));
        SphereCollider Zone(string name, float radius) => swamp.AddChild(name).Add(new SphereCollider { Radius = radius, IsTrigger = true });
        swamp.Add(new SwampFog { StartDistance = 2, EndDistance = 75, FogZoneCollider = Zone("Edge", 42), ThickestFogZoneCollider = Zone("Middle", 14) });
    }

    private static byte[] PaintMist() =>
        Texture.Paint(128, 128, static (x, y) => Color.White.WithAlpha(Smooth.Step(0.25f, 0.85f, (GroundPictures.Hills(x, y, 4) * 0.65f) + (GroundPictures.Hills(y, x, 9) * 0.35f)))).Pixels;

    /// <summary>
    /// How much of the water at a mouth of the pond is the brook's, 0..1, and the rest is the pond's. Both are level there. One
    /// becomes the other over some metres: where both were seen whole, a bright band lay across the water.
    /// </summary>
    private static float BrookAt(Vector2 place) => Smooth.Step(0.95f, 1.14f, LandShape.PondAt(place));

    /// <summary>How much of the water is the brook's, 0..1. The swamp's would be a dark patch in its deep bed.</summary>
    private static float InletAt(Vector2 place) => Smooth.Step(Brook.HalfWidth + Bank + 1, Brook.HalfWidth + Bank, Brook.Nearest(place).Distance);

    /// <summary>Level water over all ground around a place that lies lower.</summary>
    /// <param name="unevenness">Metres of depth within which it ends here sooner and there later. The swamp's ground has straight edges and a right angle.</param>
    private static Mesh Sheet(HeightField ground, Vector2 middle, int reach, float level, Func<Vector2, float> shareAt, Color shallow, Color dark, float clearness, string name, float step = 1, float unevenness = 0)
    {
        var draft = new MeshDraft();
        int side = (int)(reach * 2 / step) + 1;
        int[] corners = new int[side * side];
        bool[] isWet = new bool[corners.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            var at = middle + (new Vector2(i % side, i / side) * step) - new Vector2(reach);
            float depth = level - ForestMap.HeightAt(ground, at) - (unevenness * (Noise.Rough(new Vector3(at * 0.3f, 61)) - 0.3f));
            float share = shareAt(at);
            isWet[i] = depth > 0 && share > 0;
            if (depth < 0) { at = ShoreBelow(ground, at, -depth, 0.9f * step); }
            corners[i] = Corner(draft, at, at / Ripple, level, Vector3.UnitY, depth, 0, share, shallow, dark, clearness);
        }
        for (int i = 0; i < corners.Length - side; i++)
        {
            if (i % side == side - 1 || !(isWet[i] || isWet[i + 1] || isWet[i + side] || isWet[i + side + 1])) { continue; }
            draft.Quad(corners[i], corners[i + 1], corners[i + side + 1], corners[i + side]);
        }
        return draft.Finish(name);
    }

    /// <summary>Where the water ends downhill from a corner on land. Along the corners themselves its edge ran in steps.</summary>
    private static Vector2 ShoreBelow(HeightField ground, Vector2 corner, float height, float farthest)
    {
        var normal = ForestMap.NormalAt(ground, corner);
        var downhill = new Vector2(normal.X, normal.Z) / normal.Y;
        float steepness = MathF.Max(downhill.Length(), 0.01f);
        // The next corner may be in the water.
        return corner + (downhill / steepness * MathF.Min(height / steepness, farthest));
    }

    /// <summary>A band of water that follows the brook from pool to pool.</summary>
    private static Mesh Run(HeightField ground, Brook.Part part)
    {
        // A fall takes more of them than a current.
        var (across, step) = part.IsSteep ? (10, 0.45f) : (8, 0.6f);
        var draft = new MeshDraft();
        int first = 0, rows = 0;
        float way = 0;
        var (drawn, above) = (0f, (Way: 0f, Level: part.LevelAt(0)));
        for (int i = 1; i < part.Points.Length; i++)
        {
            var (from, to) = (part.Points[i - 1], part.Points[i]);
            float length = Vector2.Distance(from, to);
            var along = (to - from) / length;
            // At a bend the bands of both sides meet in its middle.
            var next = i + 1 < part.Points.Length ? Vector2.Normalize(part.Points[i + 1] - to) : along;
            var before = i > 1 ? Vector2.Normalize(from - part.Points[i - 2]) : along;
            for (float far = 0; far < (i + 1 < part.Points.Length ? length : length + End); far += step)
            {
                var middle = from + (along * far);
                if (ForestMap.DistanceFromMiddle(middle) > ForestMap.WaterReach || LandShape.PondAt(middle) < 0.95f)
                {
                    Close();
                    continue;
                }
                var heading = Vector2.Normalize(Vector2.Lerp(before + along, along + next, far / length));
                var aside = new Vector2(heading.Y, -heading.X);
                float level = part.LevelAt(way + far);
                // They run downstream. Where it falls they are drawn out into strands, and run faster by as much.
                float run = way + far - above.Way;
                if (run > 0) { drawn += run * run / (run + (4 * (above.Level - level))); }
                above = (way + far, level);
                for (int column = 0; column <= across; column++)
                {
                    float side = (column / (across / 2f)) - 1;
                    var at = middle + (aside * side * (Brook.HalfWidth + Bank));
                    var (own, height) = part.SpillAt(way + far, side);
                    var ripples = new Vector2(side * 1.5f, drawn / -BrookRipple);
                    // It parts into a few broad strands, with clear water between them.
                    float foam = part.FoamAt(own) * (0.82f + (0.18f * MathF.Sin((side * 8) + own)));
                    // A fall ends in single strands and a current in a film, neither of them along a line.
                    float inside = Smooth.Step(1, 0.85f - (0.3f * foam), MathF.Abs(side));
                    float share = BrookAt(at) * (1 - (0.6f * part.ThinnessAt(own))) * (1 - part.AirborneAt(way + far)) * inside;
                    float fall = !part.IsSteep ? 0 : (part.SpillAt(way + far - step, side).Height - part.SpillAt(way + far + step, side).Height) / (step * 2);
                    var facing = Vector3.Normalize(new Vector3(heading.X * fall, 1, heading.Y * fall));
                    int corner = Corner(draft, at, ripples, height, facing, height - ForestMap.HeightAt(ground, at), foam, share, brookClear, brookDeep, 1.8f);
                    if (rows == 0 && column == 0) { first = corner; }
                }
                rows++;
            }
            way += length;
        }
        Close();
        return draft.Finish(RunningWater);

        void Close()
        {
            if (rows > 1) { draft.Sheet(first, rows, across + 1); }
            rows = 0;
        }
    }

    /// <param name="share">How much of it shows where it meets other water.</param>
    /// <param name="clearness">Metres of depth below which the ground cannot be seen.</param>
    private static int Corner(MeshDraft draft, Vector2 at, Vector2 ripples, float level, Vector3 facing, float depth, float foam, float share, Color shallow, Color dark, float clearness)
    {
        float darkness = Smooth.Step(-0.08f * clearness, clearness, depth);
        float white = foam * 0.72f;
        var color = Color.Lerp(Color.Lerp(shallow, dark, darkness), Color.Hex(0xC4DADC), white);
        // On a flat shore it ends so softly that nobody sees the edges of the triangles.
        float opacity = MathF.Max(0.2f + (0.72f * darkness), foam * 0.88f) * Smooth.Step(0, 0.16f, depth + foam) * share;
        return draft.Add(new Vector3(at.X, level, at.Y), facing, ripples, color.WithAlpha(opacity), default);
    }
}
