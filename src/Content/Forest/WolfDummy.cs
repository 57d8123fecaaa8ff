/*
 * Puts ten blocks into one MeshDraft and hangs the finished mesh below the given object, with the
 * snout towards +Z. Colour is stored in the corners, so one plain material serves fur, snout and
 * ears.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A wolf of a few blocks, until there is a living one.</summary>
internal static class WolfDummy
{
    public static void Build(SceneObject graphic)
    {
        var draft = new MeshDraft();
        var fur = Color.Hex(0x8A8078);
        Block(new Vector3(0, 0.72f, -0.05f), new Vector3(0.36f, 0.4f, 1.1f), fur);
        Block(new Vector3(0, 0.98f, 0.62f), new Vector3(0.26f, 0.28f, 0.36f), fur);
        Block(new Vector3(0, 0.92f, 0.88f), new Vector3(0.13f, 0.13f, 0.26f), Color.Hex(0x4A423E));
        Block(new Vector3(0, 0.76f, -0.78f), new Vector3(0.1f, 0.1f, 0.5f), fur);
        foreach (float side in new[] { -1f, 1f })
        {
            Block(new Vector3(0.09f * side, 1.17f, 0.55f), new Vector3(0.08f, 0.14f, 0.05f), Color.Hex(0x4A423E));
            // Legs are 0.54 high with their middle at 0.27, so the feet stand at height 0.
            Block(new Vector3(0.13f * side, 0.27f, 0.36f), new Vector3(0.1f, 0.54f, 0.12f), fur);
            Block(new Vector3(0.13f * side, 0.27f, -0.44f), new Vector3(0.1f, 0.54f, 0.12f), fur);
        }
        graphic.AddChild("Blocks").Add(new MeshRenderer { Mesh = draft.Finish("Wolf of blocks"), Material = new Material() });

        void Block(Vector3 middle, Vector3 size, Color color)
        {
            foreach (var up in new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY, -Vector3.UnitZ })
            {
                // Must not be parallel to up, or the cross product is zero and the face collapses.
                var side = MathF.Abs(up.Y) > 0 ? Vector3.UnitX : Vector3.UnitY;
                var other = Vector3.Cross(up, side);
                // For up = X, down 0 and across 1 give (1, -1, 1); times half the size, that is
                // one corner of the block.
                draft.Sheet(1, 1, (down, across) =>
                    new Corner(middle + (size * (up + (side * ((down * 2) - 1)) + (other * ((across * 2) - 1))) / 2), up, Vector2.Zero, color, default));
            }
        }
    }
}
