using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A piece of the reef's rock, its meshes around its middle.</summary>
internal sealed record RockBlock(Vector3 Place, Mesh Mesh, Mesh FarMesh)
{
    /// <summary>With round edges, for whoever is near.</summary>
    public Mesh? CloseMesh { get; init; }

    /// <summary>Nothing that grows on it is larger than this, or one would see no more of it.</summary>
    public float Room { get; init; } = float.MaxValue;

    /// <summary>For each triangle the area of all up to it, in square metres.</summary>
    public float[] SumAreas()
    {
        float[] areas = new float[Mesh.Triangles.Length / 3];
        float all = 0;
        for (int i = 0; i < areas.Length; i++)
        {
            var corner = Mesh.Vertices[Mesh.Triangles[i * 3]];
            all += Vector3.Cross(Mesh.Vertices[Mesh.Triangles[(i * 3) + 1]] - corner, Mesh.Vertices[Mesh.Triangles[(i * 3) + 2]] - corner).Length() / 2;
            areas[i] = all;
        }
        return areas;
    }
}

/// <summary>Carves the reef's rock out of its <see cref="RockMass"/>, a block of the map at a time.</summary>
internal static class Rocks
{
    private const float CellSize = 1.2f;

    /// <summary>Cells along the side of a block.</summary>
    private const int BlockCells = 28;

    /// <summary>Cells along the side of a cube that is looked at as a whole before each of its corners is.</summary>
    private const int CubeCells = 4;

    /// <summary>The cosine between the normals at both ends of an edge from which one sees that it is straight.</summary>
    private const float Bent = 0.87f;

    /// <summary>Metres along the side of a block.</summary>
    public const float Size = BlockCells * CellSize;

    public static IReadOnlyList<RockBlock> Carve(RockMass rock)
    {
        int count = (int)MathF.Ceiling(ReefMap.Side / Size);
        var carved = new (Vector3 Middle, Mesh? Mesh)[count * count];
        ParallelWork.For(0, carved.Length, i =>
        {
            carved[i] = Carve(rock, new Vector3((i % count) - ((count - 1) / 2f), 0, (i / count) - ((count - 1) / 2f)) * Size);
        });

        (Vector3 Middle, Mesh Mesh)[] solid = [.. carved.Where(static block => block.Mesh is not null).Select(static block => (block.Middle, block.Mesh!))];
        HoveringRock.Remove(solid, CellSize, IsShared, rock.GroundAt);
        solid = Array.FindAll(solid, static block => block.Mesh.Triangles.Length > 0);
        var blocks = new RockBlock[solid.Length];
        ParallelWork.For(0, blocks.Length, i => blocks[i] = Complete(rock, solid[i].Middle, solid[i].Mesh));
        return blocks;
    }

    public static void Build(Transform place, IReadOnlyList<RockBlock> blocks, Material material)
    {
        foreach (var block in blocks)
        {
            var part = new SceneObject("Rock", place) { Layer = Layers.Obstacle };
            part.Transform.Position = block.Place;
            part.Add(new ScatterRenderer
            {
                Mesh = block.Mesh,
                CloseMesh = block.CloseMesh,
                CloseTo = Size * 0.8f,
                FarMesh = block.FarMesh,
                FarFrom = Size * 1.5f,
                VisibleRange = ReefMap.Side,
                Material = material,
                Places = [Matrix4x4.Identity],
                HasShadow = false,
            });
            part.Add(new MeshCollider { Mesh = block.Mesh });
        }
    }

    private static (Vector3 Middle, Mesh? Mesh) Carve(RockMass rock, Vector3 middle)
    {
        const float Reach = BlockCells * CellSize / 2;
        var ground = rock.Survey(middle, Reach + 1);
        float top = MathF.Max(ground.Inwards > 0 ? Strata.Top : ground.Crest, rock.FindTop(middle, Reach));
        // Blocks begin at whole cells, so that the meshes of neighbours meet.
        int floor = (int)(ground.Ground / CellSize) - 3;
        var corner = new Vector3(middle.X - Reach - CellSize, floor * CellSize, middle.Z - Reach - CellSize);
        using var net = new SurfaceNet(BlockCells + 2, (int)(top / CellSize) + 5 - floor, BlockCells + 2);
        // One more all around, or blocks would not be as smooth where they meet.
        using var rough = new SurfaceNet(net.SizeX + 2, net.SizeY + 2, net.SizeZ + 2);
        var roughCorner = corner - new Vector3(CellSize);
        Measure(rock, rough, roughCorner);
        new LooseRock(rough, FindGrounds(rock, rough, roughCorner)).Clear();
        Smoothen(rough, net, corner);
        ClearThorns(net);
        net.Stretch();

        middle.Y = (ground.Ground + ground.Crest) / 2;
        return (middle, Finish(rock, net, corner, middle));
    }

    private static RockBlock Complete(RockMass rock, Vector3 middle, Mesh mesh)
    {
        MeshCollider.Prepare(mesh);
        return new RockBlock(middle, mesh, Coarse.Copy(mesh, middle, BlockCells * CellSize / 12, BlockCells * CellSize, CellSize)) { CloseMesh = RoundOff(rock, mesh, middle) };
    }

    /// <summary>The canyon's walls are broken, and keep their edges, and so do those around the reef, where nobody stays. So does the line at which a neighbouring block goes on.</summary>
    private static Mesh? RoundOff(RockMass rock, Mesh mesh, Vector3 middle)
    {
        if (ReefMap.DistanceFromMiddle(middle) > ReefMap.Reach - (Size / 2)) { return null; }
        bool isCanyon = ReefMap.SharesAt(new Vector2(middle.X, middle.Z)).Canyon > 0.5f;
        var copy = Finer.Copy(mesh, (a, b) => Vector3.Dot(mesh.Normals[a], mesh.Normals[b]) < Bent
            && !(IsShared(mesh.Vertices[a]) && IsShared(mesh.Vertices[b]))
            && !IsWall(mesh.Vertices[a]) && !IsWall(mesh.Vertices[b]));
        return copy.Triangles.Length > mesh.Triangles.Length ? copy : null;

        bool IsWall(Vector3 place) => isCanyon && rock.ColumnAt(middle + place).Inwards > 0;
    }

    /// <summary>A neighbouring block has such corners, too.</summary>
    private static bool IsShared(Vector3 corner) => IsOnSeam(corner.X) || IsOnSeam(corner.Z);

    private static bool IsOnSeam(float along) => along is < -Size / 2 or > (Size / 2) - CellSize;

    private static void Measure(RockMass rock, SurfaceNet net, Vector3 corner)
    {
        const float Reach = CubeCells * CellSize / 2;
        var columns = new RockMass.Column[CubeCells * CubeCells];
        for (int z = 0; z < net.SizeZ; z += CubeCells)
        {
            for (int x = 0; x < net.SizeX; x += CubeCells)
            {
                var stand = corner + ((new Vector3(x, 0, z) + new Vector3((CubeCells - 1) / 2f, (CubeCells - 1) / 2f, (CubeCells - 1) / 2f)) * CellSize);
                var below = rock.Survey(stand, Reach + 1);
                for (int i = 0; i < columns.Length; i++)
                {
                    columns[i] = rock.ColumnAt(corner + (new Vector3(x + (i % CubeCells), 0, z + (i / CubeCells)) * CellSize));
                }
                for (int y = 0; y < net.SizeY; y += CubeCells)
                {
                    bool isPlain = rock.IsPlain(stand + new Vector3(0, y * CellSize, 0), Reach, below, out bool isSolid);
                    for (int i = 0; i < columns.Length * CubeCells; i++)
                    {
                        var (atX, atY, atZ) = (x + (i % CubeCells), y + (i / columns.Length), z + (i / CubeCells % CubeCells));
                        if (atX >= net.SizeX || atY >= net.SizeY || atZ >= net.SizeZ) { continue; }
                        net[atX, atY, atZ] = isPlain ? (isSolid ? -1 : 1) : rock.DistanceTo(corner + (new Vector3(atX, atY, atZ) * CellSize), columns[i % columns.Length]);
                    }
                }
            }
        }
    }

    /// <summary>Takes the edges off that are narrower than a cell: they would be horns and straight steps. The canyon's ledges stay.</summary>
    private static void Smoothen(SurfaceNet rough, SurfaceNet net, Vector3 corner)
    {
        // By so many metres a boulder would become slimmer.
        const float Loss = 0.25f;
        for (int z = 0; z < net.SizeZ; z++)
        {
            for (int x = 0; x < net.SizeX; x++)
            {
                float share = 1 - ReefMap.SharesAt(new Vector2(corner.X + (x * CellSize), corner.Z + (z * CellSize))).Canyon;
                for (int y = 0; y < net.SizeY; y++)
                {
                    float around = rough[x, y + 1, z + 1] + rough[x + 2, y + 1, z + 1] + rough[x + 1, y, z + 1] + rough[x + 1, y + 2, z + 1] + rough[x + 1, y + 1, z] + rough[x + 1, y + 1, z + 2];
                    net[x, y, z] = float.Lerp(rough[x + 1, y + 1, z + 1], (around / 6) - Loss, share);
                }
            }
        }
    }

    /// <summary>A sample that touches the rock with an edge alone would be a splinter. Those that the neighbouring block has too stay as they are.</summary>
    internal static void ClearThorns(SurfaceNet net)
    {
        for (int z = 2; z < net.SizeZ - 2; z++)
        {
            for (int y = 1; y < net.SizeY - 1; y++)
            {
                for (int x = 2; x < net.SizeX - 2; x++)
                {
                    bool isAlone = net[x, y, z] < 0 && net[x - 1, y, z] >= 0 && net[x + 1, y, z] >= 0 && net[x, y - 1, z] >= 0 && net[x, y + 1, z] >= 0
                        && net[x, y, z - 1] >= 0 && net[x, y, z + 1] >= 0;
                    if (isAlone) { net[x, y, z] *= -1; }
                }
            }
        }
    }

    private static int[] FindGrounds(RockMass rock, SurfaceNet net, Vector3 corner)
    {
        int[] grounds = new int[net.SizeX * net.SizeZ];
        for (int i = 0; i < grounds.Length; i++)
        {
            var place = corner + (new Vector3(i % net.SizeX, 0, i / net.SizeX) * CellSize);
            grounds[i] = Math.Clamp((int)MathF.Ceiling((rock.GroundAt(place) - corner.Y) / CellSize), 0, net.SizeY);
        }
        return grounds;
    }

    private static Mesh? Finish(RockMass rock, SurfaceNet net, Vector3 corner, Vector3 middle)
    {
        var places = new Vector3[net.Vertices.Count];
        bool[] isHidden = new bool[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = corner + (net.Vertices[i] * CellSize);
            isHidden[i] = places[i].Y < rock.GroundAt(places[i]) - 0.7f || places[i].Y > ReefMap.SurfaceHeight + 0.8f || ReefMap.DistanceFromMiddle(places[i]) > ReefMap.Reach + 24;
        }

        int[] numbers = new int[places.Length];
        var vertices = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<FourBytes>();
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
                    // Behind the crest of the walls around the reef nobody sees any shadow.
                    float light = ReefMap.DistanceFromMiddle(places[vertex]) > ReefMap.Reach + 15 ? 1 : rock.LightAt(places[vertex] + (net.Normals[vertex] * 0.6f));
                    // Opacity means nothing to solid rock: here it keeps the light for what grows on it.
                    // The eye gets used to the dark of a cave, so that its walls are seen; the canyon's ledges need their shadows.
                    float dark = 0.36f + (0.16f * ReefMap.SharesAt(new Vector2(places[vertex].X, places[vertex].Z)).Canyon);
                    var color = RockColors.At(places[vertex], net.Normals[vertex]);
                    // Rubble clings to its foot, so that no hard line parts the two; in caves it is dark. Pale as the sand, it would look like glass.
                    float rubble = light * Smooth.Step(1.3f, 0, places[vertex].Y - rock.GroundAt(places[vertex]));
                    if (rubble > 0) { color = Color.Lerp(color, Ground.TintAt(new Vector2(places[vertex].X, places[vertex].Z)) * Color.Hex(0xB09A88), rubble * 0.75f); }
                    colors.Add((color * (1 - (dark * (1 - light)))).WithAlpha(light));
                    numbers[vertex] = vertices.Count;
                }
                triangles.Add(numbers[vertex] - 1);
            }
        }
        return triangles.Count == 0 ? null : new Mesh { Name = "Rock", Vertices = [.. vertices], Normals = [.. normals], Colors = Soften(vertices, colors, triangles), Triangles = [.. triangles] };
    }

    /// <summary>A single dark corner would be seen as a diamond on the rock. Those that the neighbouring block has too stay as they are.</summary>
    private static FourBytes[] Soften(List<Vector3> vertices, List<FourBytes> colors, List<int> triangles)
    {
        const float Seam = (Size / 2) - (CellSize * 1.5f);
        var around = new Vector4[colors.Count];
        for (int i = 0; i < triangles.Count; i++)
        {
            int corner = i - (i % 3);
            around[triangles[i]] += ColorOf(corner + ((i + 1) % 3)) + ColorOf(corner + ((i + 2) % 3));
        }
        var soft = new FourBytes[colors.Count];
        for (int i = 0; i < soft.Length; i++)
        {
            Vector4 own = colors[i], mean = around[i] / around[i].W;
            bool isOnSeam = MathF.Max(MathF.Abs(vertices[i].X), MathF.Abs(vertices[i].Z)) > Seam;
            soft[i] = isOnSeam ? colors[i] : Vector4.Lerp(own, mean, 0.65f) with { W = own.W };
        }
        return soft;

        Vector4 ColorOf(int corner) => (Vector4)colors[triangles[corner]] with { W = 1 };
    }
}
