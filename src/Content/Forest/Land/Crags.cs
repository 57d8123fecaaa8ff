using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>All the rocks and burrows of the forest.</summary>
internal static class Crags
{
    public static readonly Texture Picture = ReadyMade.Get("Crag", GroundPictures.Crag);

    /// <param name="Mesh">All of it, for those who bump into it.</param>
    /// <param name="Skin">What is seen of it from outside.</param>
    /// <param name="Lining">The walls and the roof of its hollow.</param>
    /// <param name="Roof">Metres from the floor of the hollow to its roof.</param>
    public sealed record Rock(Vector3 Place, Mesh Mesh, Mesh Skin, Mesh Lining, float Roof);

    public static IReadOnlyList<Rock> Carve(HeightField ground)
    {
        Crag[] crags = [.. Burrows.Crags(ground)];
        var rocks = new Rock[crags.Length];
        ParallelWork.For(0, crags.Length, i =>
        {
            var crag = crags[i];
            var mesh = crag.Carve(ground, 0.62f);
            MeshCollider.Prepare(mesh);
            var sides = mesh.Triangles.Chunk(3).ToLookup(triangle => Array.TrueForAll(triangle, corner => crag.IsWithin(crag.Foot + mesh.Vertices[corner])));
            rocks[i] = new Rock(crag.Foot, mesh, Part(false), Part(true), crag.Roof);

            Mesh Part(bool isWithin)
            {
                var part = MeshParts.Take(mesh, sides[isWithin].SelectMany(static triangle => triangle));
                MeshSimplifier.Prepare(part, hasPicture: false, shade: 0.05f, 0.03f, 0.06f, 0.12f);
                return part;
            }
        });
        return rocks;
    }

    public static void Build(Transform place, IReadOnlyList<Rock> rocks)
    {
        var stone = new Material { Texture = Picture, IsTextureProjected = true, IsCutAway = true, TextureScale = new Vector2(0.4f) };
        foreach (var (foot, mesh, skin, lining, roof) in rocks)
        {
            var rock = new SceneObject("Rock", place) { Layer = Layers.Obstacle, Tag = Tags.Stone };
            rock.Transform.Position = foot;
            rock.Add(new MeshRenderer { Mesh = skin, Material = stone, HasShadow = false });
            rock.Add(new MeshCollider { Mesh = mesh });
            // The picture of the wall begins on the floor.
            var earth = new Material(stone) { Texture = EarthWall.Picture, TextureScale = new Vector2(1 / roof), TextureOffset = new Vector2(0, -foot.Y / roof) };
            rock.AddChild("Lining").Add(new MeshRenderer { Mesh = lining, Material = earth, HasShadow = false });
        }
    }
}
