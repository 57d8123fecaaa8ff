using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>All the rocks and burrows of the forest.</summary>
internal static class Crags
{
    public static readonly Texture Picture = GroundPictures.Crag();

    public static IReadOnlyList<(Vector3 Place, Mesh Mesh)> Carve(HeightField ground)
    {
        Crag[] crags = [.. Burrows.Crags(ground)];
        var meshes = new (Vector3, Mesh)[crags.Length];
        ParallelWork.For(0, crags.Length, i =>
        {
            var mesh = crags[i].Carve(ground, 0.62f);
            MeshCollider.Prepare(mesh);
            MeshSimplifier.Prepare(mesh, hasPicture: false, shade: 0.05f, 0.03f, 0.06f, 0.12f);
            meshes[i] = (crags[i].Foot, mesh);
        });
        return meshes;
    }

    public static void Build(Transform place, IReadOnlyList<(Vector3 Place, Mesh Mesh)> rocks)
    {
        var stone = new Material { Texture = Picture, IsTextureProjected = true, IsCutAway = true, TextureScale = new Vector2(0.4f) };
        foreach (var (foot, mesh) in rocks)
        {
            var rock = new SceneObject("Rock", place) { Layer = Layers.Obstacle, Tag = Tags.Stone };
            rock.Transform.Position = foot;
            rock.Add(new MeshRenderer { Mesh = mesh, Material = stone, HasShadow = false });
            rock.Add(new MeshCollider { Mesh = mesh });
        }
    }
}
