using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What grows in the menu's corner.</summary>
internal static class MenuGarden
{
    /// <param name="Share">How many of the surface's places it takes.</param>
    /// <param name="Facing">How much the surface may face up (1), aside (0) or down (-1).</param>
    private sealed record Growth(string Name, Mesh Mesh, Material Material, float Share, float Least, float Most, float Facing = 0.45f, float Lean = 0.5f);

    public static void Plant(Transform corner, MenuRock rock)
    {
        var random = new Random(4);
        var surface = new List<(Vector3 Place, Vector3 Normal, float Light)>();
        foreach (var spot in rock.Surface)
        {
            if (spot.Normal.Z < 0.5f && spot.Light > 0.5f && spot.Place.Y > rock.GroundAt(spot.Place.X, spot.Place.Z)) { surface.Add(spot); }
        }
        foreach (var growth in Growths())
        {
            var places = new List<Matrix4x4>();
            foreach (var (place, normal, _) in surface)
            {
                if (normal.Y < growth.Facing || random.NextSingle() > growth.Share) { continue; }
                var up = Vector3.Normalize(Vector3.Lerp(Vector3.UnitY, normal, growth.Lean));
                places.Add(Stand(place - (normal * 0.05f), up, random, growth));
            }
            Add(corner, growth, places);
        }
    }

    private static Growth[] Growths()
    {
        var stone = new Material { Gloss = 0.15f };
        var soft = new Material { IsTwoSided = true, Sway = 0.1f };
        var lace = new Material { Texture = GrowthPictures.Lace(), Blend = Blend.Cutout, IsTwoSided = true, Sway = 0.05f };
        return
        [
            new("Red staghorn", Corals.Staghorn(1, Color.Hex(0xA8324A), Color.Hex(0xFFB49A), 1), stone, 0.03f, 0.5f, 1.1f),
            new("Violet staghorn", Corals.Staghorn(1, Color.Hex(0x5A3AA8), Color.Hex(0xD8B8FF), 2), stone, 0.03f, 0.5f, 1),
            new("Golden staghorn", Corals.Staghorn(1, Color.Hex(0xB8741C), Color.Hex(0xFFE98A), 3), stone, 0.025f, 0.4f, 0.9f),
            new("Cabbage coral", Corals.Cabbage(1, Color.Hex(0x7A4A28), Color.Hex(0xFFC070)), new Material { IsTwoSided = true }, 0.02f, 0.5f, 1),
            new("Soft coral", Corals.Puffs(1, Color.Hex(0xFFD8D0), Color.Hex(0xF0507A)), soft, 0.03f, 0.4f, 0.9f, -0.3f, 0.8f),
            new("Sea fan", Corals.Fan(1, Color.Hex(0xC850A0)), lace, 0.012f, 0.9f, 1.8f, 0, 0.4f),
            new("Anemone", Anemones.Crown(1, Color.Hex(0x9A3A5A), Color.Hex(0x7A9A5A), Color.Hex(0xE8C8FF)), soft, 0.02f, 0.5f, 1),
            new("Tube sponge", Sponges.Tubes(1, Color.Hex(0x8A5A10), Color.Hex(0xFFD840), Color.Hex(0x5A3008)), stone, 0.012f, 0.5f, 1.1f),
        ];
    }

    private static Matrix4x4 Stand(Vector3 place, Vector3 up, Random random, Growth growth)
    {
        float size = growth.Least + ((growth.Most - growth.Least) * random.NextSingle());
        var lean = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, up) + new Vector3(0.0001f, 0, 0)), MathF.Acos(Math.Clamp(up.Y, -1, 1)));
        return Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateFromQuaternion(lean) * Matrix4x4.CreateTranslation(place);
    }

    private static void Add(Transform corner, Growth growth, List<Matrix4x4> places) => corner.SceneObject.AddChild(growth.Name).Add(new ScatterRenderer
    {
        Mesh = growth.Mesh,
        Material = growth.Material,
        Places = [.. places],
        HasShadow = false,
    });
}
