using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The ground of the forest and what stands on it.</summary>
internal static class Land
{
    private const float Side = 250;

    /// <summary>Builds all of it below an object that stands in the middle of the world.</summary>
    public static void Build(SceneObject forest)
    {
        var field = new HeightField(126, 126, Side / 125);
        for (int row = 0; row < field.Rows; row++)
        {
            for (int column = 0; column < field.Columns; column++)
            {
                var place = (new Vector2(column, row) * field.CellSize) - new Vector2(Side / 2);
                field[column, row] = 14 * MathF.Exp(-Vector2.DistanceSquared(place, new Vector2(20, 50)) / 900);
            }
        }
        var ground = new SceneObject("Ground", forest.Transform) { Layer = Layers.Ground, Tag = Tags.Ground };
        ground.Transform.Position = new Vector3(-Side / 2, 0, -Side / 2);
        ground.Add(new Terrain { Field = field, Layers = [new GroundLayer(GroundPictures.Turf(), 6, Color.Hex(0x9DB07A))] });

        var stone = new Material { Texture = GroundPictures.Stone(), IsTextureProjected = true, TextureScale = new Vector2(0.22f) };
        for (int i = 0; i < 5; i++)
        {
            var box = new SceneObject("Block", forest.Transform) { Layer = Layers.Obstacle };
            box.Transform.Position = new Vector3(-24 + (i * 9), (i + 1) * 0.5f, 14);
            box.Transform.LocalScale = new Vector3(4, i + 1, 4);
            box.Add(new BoxCollider());
            box.Add(new MeshRenderer { Mesh = Block(), Material = stone });
        }

        var bounds = new SceneObject("Bounds", forest.Transform);
        bounds.Transform.LocalScale = new Vector3(Side);
        bounds.Add<SpawnBounds>();
        forest.Add(new NavSurface { Layers = Layers.Solid }).SceneObject.Add<NavMeshBaker>().Bake();
    }

    private static Mesh Block()
    {
        var draft = new MeshDraft();
        foreach (var up in new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitZ })
        {
            var side = MathF.Abs(up.Y) > 0 ? Vector3.UnitX : Vector3.UnitY;
            var other = Vector3.Cross(up, side);
            draft.Sheet(1, 1, (down, across) =>
                new Corner((up + (side * ((down * 2) - 1)) + (other * ((across * 2) - 1))) / 2, up, new Vector2(down, across), Color.White, default));
        }
        return draft.Finish("Block");
    }
}
