using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The trees of the forest.</summary>
internal static class TreeList
{
    public static IReadOnlyList<Tree> Make()
    {
        var furrowed = new Material { Texture = BarkPictures.Furrowed() };
        var birch = new Material { Texture = BarkPictures.Birch() };
        var oakLeaves = Foliage(LeafPictures.Broad(LeafPainter.Lobed, 85, 0.19f, 0.1f, 1));
        var beechLeaves = Foliage(LeafPictures.Broad(LeafPainter.Pointed, 90, 0.17f, 0.085f, 2));
        var birchLeaves = Foliage(LeafPictures.Broad(LeafPainter.Pointed, 70, 0.13f, 0.09f, 3));
        return
        [
            BroadTrees.Make("Old oak", new(14, 3.6f, 6.5f, 0.75f, 8, 1.7f, Color.Hex(0x8A745E), Color.Hex(0x7C9440), Color.Hex(0x35542E), Color.Hex(0x8FA646)) { Mossiness = 0.55f, Buttress = 0.8f, Bend = 0.5f }, furrowed, oakLeaves),
            BroadTrees.Make("Beech", new(16, 6.5f, 4.2f, 0.36f, 7, 1.5f, Color.Hex(0xA39C90), Color.Hex(0x8A9C50), Color.Hex(0x35603A), Color.Hex(0x93B34A)) { Seed = 4, Bend = 0.3f }, birch, beechLeaves),
            BroadTrees.Make("Birch", new(11, 4f, 2.5f, 0.17f, 6, 1.1f, Color.Hex(0xF2EEE2), Color.Hex(0xB8C09A), Color.Hex(0x5C7E38), Color.Hex(0xB9BF58)) { Seed = 7, Mossiness = 0, Bend = 0.4f }, birch, birchLeaves),
        ];
    }

    private static Material Foliage(Texture leaves) => new() { Texture = leaves, Blend = Blend.Cutout, Cutoff = 0.4f, IsTwoSided = true, IsFoliage = true, Sway = 0.004f };
}
