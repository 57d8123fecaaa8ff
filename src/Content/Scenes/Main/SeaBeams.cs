using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Sunlight that falls into dim places: through the roofs of the caves, and between the walls of the canyon.</summary>
internal static class SeaBeams
{
    /// <summary>Where they meet the canyon's floor, and how wide they are.</summary>
    private static readonly (Vector2 Place, float Width)[] canyon =
    [
        (new(122, -3), 5), (new(126, -6), 3), (new(131, -26), 5), (new(127, -32), 2.5f), (new(128, -58), 5), (new(138, -66), 3),
        (new(150, -6), 4), (new(166, 8), 6), (new(173, 4), 3), (new(174, 36), 5), (new(160, 58), 4), (new(192, -6), 5), (new(205, -40), 5), (new(184, -80), 5), (new(148, -78), 5),
    ];

    public static void Build(Transform place, HeightField ground)
    {
        var bright = new Material { Shading = Shading.Unlit, Blend = Blend.Add, IsTwoSided = true, Color = Color.Hex(0xC8F4FF, 0.16f) };
        // The sun shines through the hole in the roof onto the middle of the floor.
        var round = LightBeam.Make(5);
        foreach (var cave in Caves.Plans) { Add(cave.Place, 2.3f, cave.Size * 1.35f, round, bright); }

        var soft = new Material { Shading = Shading.Unlit, Blend = Blend.Add, IsTwoSided = true, Color = Color.Hex(0xD8F0FF, 0.13f) };
        var thin = LightBeam.Make(3);
        foreach (var (spot, width) in canyon) { Add(spot, width, 36, thin, soft); }

        void Add(Vector2 spot, float width, float length, Mesh beam, Material light)
        {
            var shaft = new SceneObject("Light beam", place);
            shaft.Transform.SetPose(ReefMap.OnGround(ground, spot), Waters.SunRotation);
            shaft.Transform.LocalScale = new Vector3(width, width, length);
            shaft.Add(new MeshRenderer { Mesh = beam, Material = light, HasShadow = false });
        }
    }
}
