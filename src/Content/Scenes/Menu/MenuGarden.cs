/*
 * Plants the menu's rock with corals, sponges and anemones. The constructor does the slow part: it
 * narrows the rock's surface down to spots that are seen and lit, lets each growth take a random
 * few of them, and builds up to two meshes for it, fine for near places and coarse for far ones.
 * AddTo then only hangs the finished renderers under the corner. Positions are in the corner's
 * space throughout, like the rock's.
 */
using Shoalkin.Engine.Graphics;
using Tovik;

namespace Shoalkin.Content;

/// <summary>What grows in the menu's corner.</summary>
internal sealed class MenuGarden
{
    /// <summary>Beyond this distance from the camera nobody sees a plant's details.</summary>
    private const float Far = 9;

    /// <param name="Grow">Makes its mesh by the fineness that is wanted.</param>
    /// <param name="Share">Of the surface's places it takes so many.</param>
    /// <param name="Facing">The surface must face up by this much: 1 is level, 0 a wall, -1 a ceiling.</param>
    /// <param name="Lean">0 stands upright, 1 straight out of the surface.</param>
    private sealed record Growth(string Name, Func<float, Mesh> Grow, Material Material, float Share, float Least, float Most, float Facing = 0.45f, float Lean = 0.5f);

    /// <summary>
    /// Holds at most two entries for a growth, both under its name: the near plants and the far
    /// ones.
    /// </summary>
    private readonly List<(string Name, ScatterRenderer Plants)> plants = [];

    public MenuGarden(MenuRock rock)
    {
        // The seed is fixed, so the same rock gives the same garden. Growths draw from it in turn,
        // so a change to one can move the plants of those after it.
        var random = new Random(4);
        var spots = FindSpots(rock);
        foreach (var growth in Growths())
        {
            var (near, far) = (new List<Matrix4x4>(), new List<Matrix4x4>());
            foreach (var (place, normal) in spots)
            {
                // A spot that faces wrongly draws no number. One that fits is taken by chance: a
                // Share of 0.026 takes about 26 of 1000. Spots stay in the list, so two growths
                // may take the same one.
                if (normal.Y < growth.Facing || random.NextSingle() > growth.Share) { continue; }
                (place.Z < Far ? near : far).Add(Stand(place, normal, random, growth));
            }
            Add(growth, fineness: 1, near);
            Add(growth, fineness: 0, far);
        }
    }

    public void AddTo(Transform corner)
    {
        foreach (var (name, renderer) in plants)
        {
            corner.SceneObject.AddChild(name).Add(renderer);
        }
    }

    /// <summary>Where there is light and the camera looks.</summary>
    private static List<(Vector3 Place, Vector3 Normal)> FindSpots(MenuRock rock)
    {
        var spots = new List<(Vector3, Vector3)>();
        foreach (var (place, normal, light) in rock.Surface)
        {
            // The view widens with Z: at 10 it reaches 13.5 to either side and 7.7 up. Surfaces
            // that turn their back to the camera are left out.
            bool isSeen = normal.Z < 0.35f && MathF.Abs(place.X) < 4 + (place.Z * 0.95f) && place.Y < 3.5f + (place.Z * 0.42f);
            if (isSeen && light > 0.5f && place.Y > rock.GroundAt(place.X, place.Z)) { spots.Add((place, normal)); }
        }
        return spots;
    }

    /// <summary>
    /// Facing and Lean must suit each other: with a Lean of 0.5, the normal of a level ceiling
    /// would cancel the upright direction in Stand and leave nothing to normalize. The soft corals,
    /// which may face down a little, lean by 0.8.
    /// </summary>
    private static Growth[] Growths()
    {
        var stone = new Material { Gloss = 0.15f };
        var soft = new Material { Sway = 0.1f, Glow = 0.2f, Gloss = 0.2f };
        var polyps = new Material { Texture = GrowthPictures.Polyps(), TextureScale = new Vector2(2, 1), Sway = 0.1f };
        var lace = new Material { Texture = GrowthPictures.Lace(), Blend = Blend.Cutout, IsTwoSided = true, Sway = 0.05f };
        return
        [
            new("Red staghorn", static f => Corals.Staghorn(f, Color.Hex(0xA8324A), Color.Hex(0xFFB49A), 1), stone, 0.026f, 0.5f, 1.1f),
            new("Violet staghorn", static f => Corals.Staghorn(f, Color.Hex(0x5A3AA8), Color.Hex(0xD8B8FF), 2), stone, 0.022f, 0.5f, 1),
            new("Golden staghorn", static f => Corals.Staghorn(f, Color.Hex(0xB8741C), Color.Hex(0xFFE98A), 3), stone, 0.024f, 0.4f, 0.9f),
            new("Cabbage coral", static f => Corals.Cabbage(f, Color.Hex(0x7A4A28), Color.Hex(0xFFC070)), stone, 0.02f, 0.5f, 1),
            new("Soft coral", static f => Corals.Puffs(f, Color.Hex(0xF0507A)), polyps, 0.022f, 0.4f, 0.9f, -0.3f, 0.8f),
            new("Turquoise soft coral", static f => Corals.Puffs(f, Color.Hex(0x30C8C0)), polyps, 0.012f, 0.4f, 0.8f, -0.2f, 0.8f),
            new("Sea fan", static f => Corals.Fan(f, Color.Hex(0xC850A0)), lace, 0.01f, 0.9f, 1.7f, 0, 0.4f),
            new("Anemone", static f => Anemones.Crown(f, Color.Hex(0x9A3A5A), Color.Hex(0x7A9A5A), Color.Hex(0xE8C8FF)), soft, 0.012f, 0.5f, 0.9f),
            new("Tube sponge", static f => Sponges.Tubes(f, Color.Hex(0x8A5A10), Color.Hex(0xFFD840), Color.Hex(0x5A3008)), stone, 0.012f, 0.5f, 1.1f),
        ];
    }

    private static Matrix4x4 Stand(Vector3 place, Vector3 normal, Random random, Growth growth)
    {
        float size = growth.Least + ((growth.Most - growth.Least) * random.NextSingle());
        var up = Vector3.Normalize(Vector3.Lerp(Vector3.UnitY, normal, growth.Lean));
        // The leftmost matrix acts first: the plant is sized, turned about its own stem, tilted,
        // and only then moved. It sinks 0.05 into the rock so that its foot does not hover.
        return Matrix4x4.CreateScale(size)
            * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau)
            * Matrix4x4.CreateFromQuaternion(QuaternionUtils.GetRotation(Vector3.UnitY, up, 180))
            * Matrix4x4.CreateTranslation(place - (normal * 0.05f));
    }

    private void Add(Growth growth, float fineness, List<Matrix4x4> places)
    {
        // Without places no mesh is made, as Grow is called only below.
        if (places.Count == 0) { return; }
        plants.Add((growth.Name, new ScatterRenderer { Mesh = growth.Grow(fineness), Material = growth.Material, Places = [.. places], HasShadow = false }));
    }
}
