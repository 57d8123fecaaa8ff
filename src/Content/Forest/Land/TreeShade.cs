/*
 * Keeps a square map of the ground, 256 cells a side, of how much sun the tree crowns take and how
 * high they begin. The constructor moves each crown along the sun's slant to where its shade
 * falls, and Add lays it into the two arrays, which stay as they are from then on. At reads one
 * cell of them; Paint packs both into a texture together with the lushness of the ground.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The shade of the trees as the sun throws it, seen from above.</summary>
internal sealed class TreeShade
{
    private const int Size = 256;

    private readonly float[] shares = new float[Size * Size];
    private readonly float[] tops = new float[Size * Size];

    public TreeShade(IReadOnlyList<Stand> stands, Matrix4x4[][] copies, Vector3 sunDirection)
    {
        // Metres aside for each metre of height, so the direction must point down, with Y below
        // zero. At (0.6, -0.8, 0) a crown 8 m up darkens the ground 6 m away.
        var slant = new Vector2(sunDirection.X, sunDirection.Z) / -sunDirection.Y;
        for (int i = 0; i < stands.Count; i++)
        {
            var tree = stands[i].Tree;
            foreach (var copy in copies[i])
            {
                float size = new Vector3(copy.M11, copy.M12, copy.M13).Length();
                float foot = tree.CrownFoot * size, reach = tree.CrownReach * size;
                var place = copy.Translation;
                Add(new Vector2(place.X, place.Z) + (slant * (foot + (reach * 0.6f))), reach, place.Y + foot);
            }
        }
    }

    /// <summary>The share of the sun that does not get through to the ground, 0..1.</summary>
    public float At(Vector2 place)
    {
        // Up to 0.999 only, since 0.999 × 256 is 255.7 and so still cell 255. Places beyond the
        // map get its edge.
        var at = Vector2.Clamp((place / ForestMap.Side) + new Vector2(0.5f), Vector2.Zero, new Vector2(0.999f)) * Size;
        return shares[((int)at.Y * Size) + (int)at.X];
    }

    public Texture Paint()
    {
        var texture = new Texture(Size, Size, "Shade") { Repeats = false, HasMipMaps = false };
        for (int i = 0; i < shares.Length; i++)
        {
            // Crowns have gaps, and the sun lies in patches on the floor of the deepest wood, though not in burrows.
            var place = (new Vector2(i % Size, i / Size) * (ForestMap.Side / Size)) - new Vector2(ForestMap.Side / 2);
            // The gaps are in the picture alone: At gives the share without them.
            float gap = Smooth.Step(0.52f, 0.66f, Noise.Rough(new Vector3(place * 0.14f, 33)));
            if (gap > 0) { gap *= Smooth.Step(1, 4, Burrows.DistanceTo(place)); }
            texture[i % Size, i / Size] = new Color(shares[i] * (1 - (0.65f * gap)), tops[i] / 64, MathF.Min(ForestGround.LushnessAt(place) + (0.15f * shares[i]), 1), 0);
        }
        return texture;
    }

    private void Add(Vector2 middle, float reach, float top)
    {
        var at = ((middle / ForestMap.Side) + new Vector2(0.5f)) * Size;
        reach *= Size / ForestMap.Side;
        for (int row = Math.Max(0, (int)(at.Y - reach)); row <= Math.Min(Size - 1, at.Y + reach); row++)
        {
            for (int column = Math.Max(0, (int)(at.X - reach)); column <= Math.Min(Size - 1, at.X + reach); column++)
            {
                float far = Vector2.Distance(new Vector2(column + 0.5f, row + 0.5f), at) / reach;
                float share = 0.9f * Smooth.Step(1.05f, 0.55f, far);
                int pixel = (row * Size) + column;
                // What two crowns let through is multiplied, so the order of the trees does not
                // matter: two of 0.9 give 1 - (0.1 × 0.1) = 0.99.
                shares[pixel] = 1 - ((1 - shares[pixel]) * (1 - share));
                if (share > 0.05f) { tops[pixel] = MathF.Max(tops[pixel], top); }
            }
        }
    }
}
