using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The water of the forest: the boxes that tell who is in it.</summary>
internal static class LandWater
{
    /// <summary>Metres along the sides of the pond's boxes, small enough not to reach far under its banks.</summary>
    private const float Strip = 4;

    /// <summary>Metres along the boxes over a fall.</summary>
    private const float Stair = 0.5f;

    /// <summary>Metres by which the water may fall along one long box: a cub would swim so far below what one sees of it.</summary>
    private const float Fall = 0.05f;

    /// <summary>So many metres each box begins before the last one ends: there are bends.</summary>
    private const float Overlap = 0.4f;

    public static void Build(Transform place, HeightField ground)
    {
        AddPond(place, ground);
        foreach (var part in Brook.Parts) { AddBrook(place, part); }
        AddBox(place, "Swamp", new Vector3(ForestMap.Swamp.X, Brook.SwampLevel, ForestMap.Swamp.Y), Quaternion.Identity, 68, 68, isSwamp: true);
    }

    private static void AddPond(Transform place, HeightField ground)
    {
        for (float z = -22; z < 22; z += Strip)
        {
            float west = float.MaxValue, east = float.MinValue;
            for (float x = -30; x <= 30; x += 0.5f)
            {
                if (ForestMap.HeightAt(ground, ForestMap.Pond + new Vector2(x, z + (Strip / 2))) < Brook.PondLevel && LandShape.PondAt(ForestMap.Pond + new Vector2(x, z)) < 1.2f)
                {
                    (west, east) = (MathF.Min(west, x), MathF.Max(east, x));
                }
            }
            if (east - west < 2) { continue; }
            var middle = new Vector3(ForestMap.Pond.X + ((west + east) / 2), Brook.PondLevel, ForestMap.Pond.Y + z + (Strip / 2));
            AddBox(place, "Pond", middle, Quaternion.Identity, east - west, Strip, isSwamp: false);
        }
    }

    private static void AddBrook(Transform place, Brook.Part part)
    {
        float way = 0;
        for (int i = 1; i < part.Points.Length; i++)
        {
            var (from, to) = (part.Points[i - 1], part.Points[i]);
            float length = Vector2.Distance(from, to);
            float yaw = MathF.Atan2(to.X - from.X, to.Y - from.Y) * Angles.ToDegrees;
            // Boxes are level: a long one as low as the foot of a fall would leave the brook dry above it.
            int stairs = part.LevelAt(way) - part.LevelAt(way + length) > Fall ? (int)MathF.Ceiling(length / Stair) : 1;
            for (int stair = 0; stair < stairs; stair++)
            {
                // Upstream, where it is covered: lower down it would stand in the air.
                var middle = Vector2.Lerp(from, to, (stair + 0.5f - (Overlap / 2 / length * stairs)) / stairs);
                way += length / stairs;
                if (ForestMap.DistanceFromMiddle(middle) > ForestMap.Reach + 6 || LandShape.PondAt(middle) < 0.9f) { continue; }
                // The lower level of the two ends, or the water would stand in the air.
                AddBox(place, "Brook", new Vector3(middle.X, part.LevelAt(way), middle.Y), Angles.FromEuler(0, yaw), (Brook.HalfWidth * 2) + 0.6f, (length / stairs) + Overlap, isSwamp: false);
            }
        }
    }

    private static void AddBox(Transform place, string name, Vector3 middle, Quaternion rotation, float width, float length, bool isSwamp)
    {
        const float Depth = 4;
        var water = new SceneObject(name, place) { Layer = Layers.Water };
        water.Transform.SetPose(middle, rotation);
        water.Add(new BoxCollider { Size = new Vector3(width, Depth, length), Center = new Vector3(0, -Depth / 2, 0), IsTrigger = true });
        water.Add(new Water { IsSwamp = isSwamp });
    }
}
