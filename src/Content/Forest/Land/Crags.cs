using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>All the rocks and burrows of the forest.</summary>
internal static class Crags
{
    public static IReadOnlyList<(Vector3 Place, Mesh Mesh)> Carve(HeightField ground)
    {
        Crag[] crags = [.. Burrows.Crags(ground)];
        var meshes = new (Vector3, Mesh)[crags.Length];
        Toil.For(0, crags.Length, i =>
        {
            var mesh = crags[i].Carve(ground, 0.62f);
            MeshCollider.Prepare(mesh);
            meshes[i] = (crags[i].Foot, mesh);
        });
        return meshes;
    }

    public static void Build(Transform place, IReadOnlyList<(Vector3 Place, Mesh Mesh)> rocks)
    {
        var stone = new Material { Texture = GroundPictures.Stone(), IsTextureProjected = true, TextureScale = new Vector2(0.4f) };
        foreach (var (foot, mesh) in rocks)
        {
            var rock = new SceneObject("Rock", place) { Layer = Layers.Obstacle, Tag = Tags.Stone };
            rock.Transform.Position = foot;
            rock.Add(new ScatterRenderer
            {
                Mesh = mesh,
                FarMesh = Coarse.Copy(mesh, foot, width: 1.3f, side: float.MaxValue, seam: 0),
                FarFrom = 40,
                VisibleRange = ForestMap.Side,
                Material = stone,
                Places = [Matrix4x4.Identity],
                HasShadow = false,
            });
            rock.Add(new MeshCollider { Mesh = mesh });
        }
    }
}
