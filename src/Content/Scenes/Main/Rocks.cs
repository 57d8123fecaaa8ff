using System.Linq;
using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A piece of the reef's rock, its meshes around its middle.</summary>
internal sealed record RockBlock(Vector3 Place, Mesh Mesh, Mesh FarMesh);

/// <summary>Carves the reef's rock out of its <see cref="RockMass"/>, a block of the map at a time.</summary>
internal static class Rocks
{
    private const float CellSize = 1.2f;

    /// <summary>Cells along the side of a block.</summary>
    private const int BlockCells = 28;

    /// <summary>Cells along the side of a cube that is looked at as a whole before each of its corners is.</summary>
    private const int CubeCells = 4;

    /// <returns>The meshes, each in its block's own space.</returns>
    public static IReadOnlyList<RockBlock> Build(Transform place, RockMass rock, Material material)
    {
        const float Size = BlockCells * CellSize;
        int count = (int)MathF.Ceiling(ReefMap.Side / Size);
        var blocks = new RockBlock?[count * count];
        Parallel.For(0, blocks.Length, i =>
        {
            var corner = (new Vector2(i % count, i / count) - new Vector2(count / 2f)) * Size;
            blocks[i] = Carve(rock, corner, new Vector3(corner.X + (Size / 2), 0, corner.Y + (Size / 2)));
        });

        var carved = blocks.OfType<RockBlock>().ToList();
        foreach (var block in carved)
        {
            var part = new SceneObject("Rock", place) { Layer = Layers.Obstacle };
            part.Transform.Position = block.Place;
            part.Add(new ScatterRenderer
            {
                Mesh = block.Mesh,
                FarMesh = block.FarMesh,
                FarFrom = Size * 1.5f,
                VisibleRange = ReefMap.Side,
                Material = material,
                Places = [Matrix4x4.Identity],
                HasShadow = false,
            });
            part.Add(new MeshCollider { Mesh = block.Mesh });
        }
        return carved;
    }

    private static RockBlock? Carve(RockMass rock, Vector2 place, Vector3 middle)
    {
        var (lowest, highest) = rock.FindHeights(place, BlockCells * CellSize);
        middle.Y = (lowest + highest) / 2;
        // Blocks begin at whole cells, so that the meshes of neighbours meet.
        int floor = (int)(lowest / CellSize) - 3;
        var corner = new Vector3(place.X - CellSize, floor * CellSize, place.Y - CellSize);
        var net = new SurfaceNet(BlockCells + 2, (int)(highest / CellSize) + 5 - floor, BlockCells + 2);
        Measure(rock, net, corner);
        net.Stretch();
        return Finish(rock, net, corner, middle) is { } mesh ? new RockBlock(middle, mesh, Coarse.Copy(mesh, CellSize * 2.4f)) : null;
    }

    private static void Measure(RockMass rock, SurfaceNet net, Vector3 corner)
    {
        for (int z = 0; z < net.SizeZ; z += CubeCells)
        {
            for (int y = 0; y < net.SizeY; y += CubeCells)
            {
                for (int x = 0; x < net.SizeX; x += CubeCells)
                {
                    var middle = corner + ((new Vector3(x, y, z) + new Vector3((CubeCells - 1) / 2f)) * CellSize);
                    bool isPlain = rock.IsPlain(middle, CubeCells * CellSize / 2, out bool isSolid);
                    for (int i = 0; i < CubeCells * CubeCells * CubeCells; i++)
                    {
                        var (atX, atY, atZ) = (x + (i % CubeCells), y + (i / CubeCells % CubeCells), z + (i / (CubeCells * CubeCells)));
                        if (atX >= net.SizeX || atY >= net.SizeY || atZ >= net.SizeZ) { continue; }
                        net[atX, atY, atZ] = !isPlain ? rock.DistanceTo(corner + (new Vector3(atX, atY, atZ) * CellSize)) : isSolid ? -1 : 1;
                    }
                }
            }
        }
    }

    private static Mesh? Finish(RockMass rock, SurfaceNet net, Vector3 corner, Vector3 middle)
    {
        var places = new Vector3[net.Vertices.Count];
        bool[] isHidden = new bool[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = corner + (net.Vertices[i] * CellSize);
            isHidden[i] = places[i].Y < rock.GroundAt(places[i]) - 0.7f || ReefMap.DistanceFromMiddle(places[i]) > ReefMap.Reach + 24;
        }

        int[] numbers = new int[places.Length];
        var vertices = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<Color>();
        var triangles = new List<int>();
        foreach (var (a, b, c, d) in net.Quads)
        {
            if (isHidden[a] && isHidden[b] && isHidden[c] && isHidden[d]) { continue; }
            foreach (int vertex in (ReadOnlySpan<int>)[a, b, c, a, c, d])
            {
                if (numbers[vertex] == 0)
                {
                    vertices.Add(places[vertex] - middle);
                    normals.Add(net.Normals[vertex]);
                    colors.Add(RockColors.At(places[vertex], net.Normals[vertex]) * (0.22f + (0.78f * rock.LightAt(places[vertex] + (net.Normals[vertex] * 0.6f)))));
                    numbers[vertex] = vertices.Count;
                }
                triangles.Add(numbers[vertex] - 1);
            }
        }
        return triangles.Count == 0 ? null : new Mesh { Name = "Rock", Vertices = [.. vertices], Normals = [.. normals], Colors = [.. colors], Triangles = [.. triangles] };
    }
}
