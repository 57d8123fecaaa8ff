/*
 * Makes a Stand for each shape of tree: Make paints bark and leaves, hands them with the measures
 * of growth to BroadTrees or Spruces, and joins the Tree that comes back to the woods it likes and
 * the room it needs. Several shapes share a material, so a change to one can show on more than one
 * tree.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The trees of the forest, from those that were there first to those that found room between them.</summary>
internal static class TreeList
{
    public const string YoungSpruce = "Young spruce";

    /// <summary>
    /// Paints and builds everything anew at each call, so keep the result.
    /// </summary>
    public static IReadOnlyList<Stand> Make()
    {
        var furrowed = new Material { Texture = BarkPictures.Furrowed() };
        var smooth = new Material { Texture = BarkPictures.Birch() };
        // Longer leaves start nearer the middle: with 0.19 the outermost foot is 0.5 - 0.19 * 0.78
        // = 0.35 away from it. Of the 85, the first 39 point roughly outwards.
        var oak = Foliage(LeafPictures.Broad(LeafPainter.Lobed, 85, 0.19f, 0.1f, 1));
        var beech = Foliage(LeafPictures.Broad(LeafPainter.Pointed, 90, 0.17f, 0.085f, 2));
        var birch = Foliage(LeafPictures.Broad(LeafPainter.Pointed, 70, 0.13f, 0.09f, 3));
        var spruce = Foliage(LeafPictures.Bough(4));
        var pine = Foliage(LeafPictures.Needles(5));
        var (brown, moss) = (Color.Hex(0x8A745E), Color.Hex(0x7C9440));

        // Room falls from 5.2 to 1.2 down the list; a new shape belongs where its own fits. In
        // Spruces the height also sets the floors: 17 gives a gap of 0.2 + 17 * 0.034 = 0.778 and
        // (int)(15.3 / 0.778) = 19 floors, while the young one has 11. A renamed tree loses its
        // sprite in MapTrees.Find.
        return
        [
            new(BroadTrees.Make("Old oak", new(14, 3.6f, 6.5f, 0.75f, 8, 1.7f, brown, moss, Color.Hex(0x4C7436), Color.Hex(0x97AE48)) { Mossiness = 0.55f, Buttress = 0.8f, Gnarl = 1 }, furrowed, oak),
                new(0.06f, 1, 0, 0, 0.02f, 0.03f), 11, 5.2f, 0.85f, 1.3f),
            new(BroadTrees.Make("Beech", new(16, 6.5f, 4.2f, 0.36f, 7, 1.5f, Color.Hex(0xA39C90), Color.Hex(0x8A9C50), Color.Hex(0x35603A), Color.Hex(0x93B34A)) { Seed = 4, Bend = 0.3f }, furrowed, beech),
                new(0.01f, 0.8f, 0.12f, 0.05f, 0.05f, 0), 6, 2.8f, 0.7f, 1.15f),
            new(BroadTrees.Make("Pine", new(19, 11, 3.4f, 0.34f, 6, 1.5f, Color.Hex(0xB07A54), Color.Hex(0x8A7A50), Color.Hex(0x2C4A3C), Color.Hex(0x6E8E4C)) { Seed = 12, Bend = 0.35f, Mossiness = 0, Buttress = 0.3f }, furrowed, pine),
                new(0.02f, 0.02f, 0.04f, 1, 0.15f, 0.03f), 6, 2.6f, 0.7f, 1.2f),
            new(Spruces.Make("Spruce", new(17, 1.7f, 3.4f, 0.3f, Color.Hex(0x7A6656), moss, Color.Hex(0x3A664A), Color.Hex(0x76A05C)), furrowed, spruce),
                new(0.01f, 0.04f, 0.02f, 0.3f, 1, 0.05f), 5.2f, 2.4f, 0.65f, 1.2f),
            new(BroadTrees.Make("Birch", new(11, 4f, 2.5f, 0.17f, 6, 1.1f, Color.Hex(0xF2EEE2), Color.Hex(0xB8C09A), Color.Hex(0x5C7E38), Color.Hex(0xB9BF58)) { Seed = 7, Mossiness = 0, Bend = 0.4f }, smooth, birch),
                new(0.05f, 0.08f, 1, 0.08f, 0.03f, 0.2f), 4.3f, 1.9f, 0.75f, 1.3f),
            new(Spruces.Make(YoungSpruce, new(4.2f, 0.25f, 1.5f, 0.07f, Color.Hex(0x7A6656), moss, Color.Hex(0x6A9C54), Color.Hex(0xB4D470)) { Seed = 5 }, furrowed, spruce),
                new(0.04f, 0.05f, 0.05f, 0.3f, 0.5f, 0.03f), 4.6f, 1.5f, 0.4f, 1.2f),
            // Its stem is to be seen from afar, but hardly to be in anybody's way.
            new(BroadTrees.Make("Sapling", new(3.6f, 1.1f, 1.2f, 0.08f, 4, 0.8f, Color.Hex(0xE2DCCC), moss, Color.Hex(0x45692E), Color.Hex(0x93AB4A)) { Seed = 3, Mossiness = 0, Buttress = 0.7f, Bend = 0.12f }, smooth, beech) with { TrunkRadius = 0.045f },
                new(0.06f, 0.4f, 0.25f, 0.05f, 0.03f, 0.1f), 4.2f, 1.2f, 0.6f, 1.3f),
        ];
    }

    /// <summary>
    /// A spruce's boughs are single sheets, so both sides must show. The colour is left alone here,
    /// since the corners of the mesh carry it.
    /// </summary>
    private static Material Foliage(Texture leaves) => new() { Texture = leaves, Blend = Blend.Cutout, Cutoff = 0.4f, IsTwoSided = true, IsFoliage = true, Sway = 0.004f };
}
