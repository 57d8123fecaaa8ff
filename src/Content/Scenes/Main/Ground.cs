using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The seabed of the main scene.</summary>
internal static class Ground
{
    public static Terrain Build(Transform place, HeightField field, IReadOnlyList<GroundLayer> layers, Texture cover, Texture tint)
    {
        var ground = new SceneObject("Seabed", place) { Layer = Layers.Ground, Tag = Tags.Ground };
        ground.Transform.Position = new Vector3(-ReefMap.Side / 2, 0, -ReefMap.Side / 2);
        return ground.Add(new Terrain { Field = field, Cover = cover, Tint = tint, Layers = layers });
    }

    public static IReadOnlyList<GroundLayer> PaintLayers() =>
    [
        new GroundLayer(GroundPictures.Sand(), 6, Color.Hex(0xFFF0E2)),
        new GroundLayer(GroundPictures.Stone(), 6, Color.Hex(0xB9A9A4)),
        new GroundLayer(GroundPictures.Rubble(), 6, Color.Hex(0xFFE0D0)),
        new GroundLayer(GroundPictures.Turf(), 6, Color.Hex(0xE8FAB0)),
    ];

    /// <summary>Sand lies where it is flat; stone shows on slopes, broken coral in the gardens, weed among the kelp.</summary>
    public static Texture PaintCover(HeightField field, RockMass rock)
    {
        var cover = new Texture(field.Columns, field.Rows);
        ParallelWork.For(0, field.Rows, row =>
        {
            for (int column = 0; column < field.Columns; column++)
            {
                var corner = new Vector2(column, row) * field.CellSize;
                var place = corner - new Vector2(ReefMap.Side / 2);
                var shares = ReefMap.SharesAt(place);
                float patches = Noise.Rough(new Vector3(place * 0.07f, 5));
                float stone = Smooth.Step(0.1f, 0.26f, 1 - field.NormalAt(corner.X, corner.Y).Y + ((patches - 0.5f) * 0.12f));
                // In the canyon slopes are of the rubble that fell off its walls, and as red.
                float fallen = stone * Math.Clamp(shares.Canyon * 2, 0, 1);
                stone -= fallen;
                float rubble = fallen + (Smooth.Step(0, 0.35f, CoralBeds.At(place).Depth) * (1 - (0.7f * shares.Deep)) * (1 - stone - fallen));
                // Between the weed lie clearings of sand, on which one sees the light dance.
                float clearing = Smooth.Step(0.52f, 0.62f, Noise.Rough(new Vector3(place * 0.22f, 15)));
                float turf = Smooth.Step(0.46f, 0.52f, 1 - patches) * shares.Kelp * (1 - stone) * (1 - clearing);
                // What sea grass has shed lies between its blades.
                turf += ReefMap.MeadowAt(place) * 0.75f * shares.Sand * (1 - stone - turf);
                rubble = MathF.Min(rubble, 1 - stone - turf);
                // The kelp drags stones along with it when it is torn off, and drops them with its roots.
                rubble += (1 - stone - turf - rubble) * 0.15f * shares.Kelp;
                var foot = new Vector3(place.X, field[column, row] + 0.3f, place.Y);
                // Around the foot of a rock lies what has crumbled off it.
                float toRock = rock.DistanceTo(foot);
                float nearRock = Smooth.Step(2, 0.3f, toRock);
                rubble += (1 - stone - turf - rubble) * nearRock * 0.7f;
                // What is covered less is darker: so the ground lies in the shade of the rocks.
                float left = rock.GroundLightAt(foot) * (1 - (0.35f * nearRock));
                // Within it one sees the ground only where the rock is cut away.
                left *= 0.25f + (0.75f * Smooth.Step(-2.2f, -0.8f, toRock));
                cover[column, row] = new Color((1 - stone - rubble - turf) * left, stone * left, rubble * left, turf * left);
            }
        });
        return cover;
    }

    /// <summary>In the canyon the sand is what the sea has ground its walls to.</summary>
    public static Texture PaintTint(HeightField field)
    {
        var tint = new Texture(field.Columns, field.Rows);
        ParallelWork.For(0, field.Rows, row =>
        {
            for (int column = 0; column < field.Columns; column++)
            {
                var place = (new Vector2(column, row) * field.CellSize) - new Vector2(ReefMap.Side / 2);
                tint[column, row] = TintAt(place);
            }
        });
        return tint;
    }

    /// <summary>Pools of light around all that glows.</summary>
    /// <param name="tint">See <see cref="PaintTint"/>.</param>
    public static void AddLight(Texture tint, IReadOnlyList<Plant> plants, Matrix4x4[][] copies)
    {
        foreach (var (i, plant) in plants.Index())
        {
            if (plant.Shine is not { } light) { continue; }
            foreach (var copy in copies[i])
            {
                var middle = (new Vector2(copy.M41, copy.M43) + new Vector2(ReefMap.Side / 2)) / GroundShape.CellSize;
                // No lantern is so small that its light falls between the corners of the ground.
                float reach = MathF.Max(3 * copy.M22 / GroundShape.CellSize, 1.5f);
                for (int row = (int)MathF.Ceiling(middle.Y - reach); row <= middle.Y + reach; row++)
                {
                    for (int column = (int)MathF.Ceiling(middle.X - reach); column <= middle.X + reach; column++)
                    {
                        float near = 1 - (Vector2.Distance(new Vector2(column, row), middle) / reach);
                        if (near > 0) { tint[column, row] = Color.Lerp(tint[column, row], light, near); }
                    }
                }
            }
        }
    }

    public static Color TintAt(Vector2 place)
    {
        var shares = ReefMap.SharesAt(place);
        float red = Smooth.Step(0.2f, 0.8f, shares.Canyon);
        var color = Color.Lerp(Color.White, Color.Hex(0x34508A), Smooth.Step(0.4f, 1, shares.Deep));
        if (red == 0) { return color; }
        return Color.Lerp(color, Color.Lerp(Color.Hex(0xFFDCBC), Color.Hex(0xFFAE88), Smooth.Step(0.35f, 0.65f, Noise.Rough(new Vector3(place * 0.05f, 8)))), red);
    }
}
