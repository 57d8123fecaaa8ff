using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The water of the forest: the boxes that tell who is in it.</summary>
internal static class LandWater
{
    /// <summary>Metres along the sides of the pond's boxes, small enough not to reach far under its banks.</summary>
    private const float Strip = 4;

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
            var middle = (from + to) / 2;
            way += length;
            if (ForestMap.DistanceFromMiddle(middle) > ForestMap.Reach + 6 || LandShape.PondAt(middle) < 0.9f) { continue; }
            // The lower level of the two ends, or the water would stand in the air.
            float yaw = MathF.Atan2(to.X - from.X, to.Y - from.Y) * Angles.ToDegrees;
            AddBox(place, "Brook", new Vector3(middle.X, part.LevelAt(way), middle.Y), Angles.FromEuler(0, yaw), (Brook.HalfWidth * 2) + 0.6f, length + 0.4f, isSwamp: false);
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
