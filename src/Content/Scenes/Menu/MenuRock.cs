/*
 * Shapes the menu's rock from a few simple stones. DistanceTo blends them into one distance field
 * and roughens it, Carve samples that field on a grid and draws a surface through it, and Finish
 * turns the result into a mesh with colour and light at each vertex. This happens once, in the
 * constructor. Afterwards AddTo shows the mesh, while Surface and GroundAt tell MenuGarden where
 * plants can stand.
 */
using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The few stones of the menu's corner, melted into one.</summary>
internal sealed class MenuRock
{
    private const float CellSize = 0.42f;

    /// <summary>The box that holds them.</summary>
    private static readonly Vector3 low = new(-17, -1.5f, -6);
    /// <summary>
    /// Carve samples nothing outside the box, so a stone that reaches further needs a larger one.
    /// </summary>
    private static readonly Vector3 high = new(18, 9.5f, 24);

    private static readonly Stone[] stones =
    [
        // To the left, where the menu is.
        new Boulder(new Vector3(-5.4f, 0.4f, 3), new Vector3(2.6f, 2, 2), 20),
        new Boulder(new Vector3(-8.6f, 1, 6.5f), new Vector3(3.4f, 4.2f, 3), -15, 8),
        new Boulder(new Vector3(-12.5f, 1, 11), new Vector3(4, 6.4f, 3.6f), 10, -6),
        // To the right, with a ledge over the way out.
        new Boulder(new Vector3(5.8f, 0.2f, 3.4f), new Vector3(2.2f, 1.5f, 1.8f), -25),
        new Boulder(new Vector3(9.6f, 1, 7), new Vector3(3.2f, 4.4f, 3), 25, -10),
        new Limb(new Vector4(10, 4.5f, 8.5f, 2), new Vector4(7.4f, 6.6f, 10.5f, 1.6f), new Vector4(4.4f, 7.2f, 12.4f, 1.1f)),
        new Boulder(new Vector3(13, 2, 13), new Vector3(3.6f, 6.4f, 4), 0, 10),
        // Far behind, in the blue.
        new Boulder(new Vector3(-1.5f, -0.6f, 15), new Vector3(3, 2.2f, 2.2f), 30),
        new Boulder(new Vector3(2.4f, -0.8f, 18), new Vector3(2.4f, 3, 2), -10),
    ];

    private readonly HeightField sand;
    private readonly Mesh mesh;
    private readonly Texture picture = new(512, 512, "Cliff", static () => Sandstone.Paint(512));

    public MenuRock(HeightField sand)
    {
        this.sand = sand;
        picture.Prepare();
        mesh = Carve();
    }

    /// <summary>Places of the surface in the corner's space, with the way out of the rock and the light there.</summary>
    public IEnumerable<(Vector3 Place, Vector3 Normal, float Light)> Surface
    {
        get
        {
            for (int i = 0; i < mesh.Vertices.Length; i++)
            {
                // The light is read back from the alpha that Finish stored it in.
                yield return (mesh.Vertices[i], mesh.Normals[i], ((Color)mesh.Colors[i]).A);
            }
        }
    }

    /// <summary>
    /// Takes x and z in the corner's space. The field counts from its own edge, hence the half size
    /// added, and AddGround hangs it 10 lower, hence the 10 taken off.
    /// </summary>
    public float GroundAt(float x, float z) => sand.HeightAt(x + (sand.Size.X / 2), z + (sand.Size.Y / 2)) - 10;

    public void AddTo(Transform corner) => corner.SceneObject.AddChild("Rock").Add(new MeshRenderer
    {
        Mesh = mesh,
        Material = new Material { Texture = picture, IsTextureProjected = true, TextureScale = new Vector2(0.15f), Color = Sandstone.Tint },
        HasShadow = false,
    });

    /// <summary>How far a place is from the surface of the rock, less than 0 inside.</summary>
    public static float DistanceTo(Vector3 place)
    {
        float distance = float.MaxValue;
        foreach (var stone in stones)
        {
            distance = Smooth.Min(distance, stone.DistanceTo(place), 1.1f);
        }
        // As long as both noises stay between 0 and 1, they shift the distance by at most 1.05 +
        // 0.35 = 1.4. Beyond 2 they could not turn inside into outside, so their cost is spared.
        // Stronger noise needs a larger limit.
        if (MathF.Abs(distance) > 2) { return distance; }
        float lumps = Noise.Rough(place * 0.42f) - 0.5f;
        // This noise changes about nine times faster upwards than sideways, which draws it out
        // into flat layers.
        float ledges = Noise.At(place * new Vector3(0.12f, 1.1f, 0.12f)) - 0.5f;
        return distance - (lumps * 2.1f) - (ledges * 0.7f);
    }

    private static Mesh Carve()
    {
        // 35, 11 and 30 metres make 83, 26 and 71 steps once the fractions are cut off.
        var size = (high - low) / CellSize;
        using var net = new SurfaceNet((int)size.X, (int)size.Y, (int)size.Z);
        // Each z writes only its own slice of the net, so the threads need no lock.
        Parallel.For(0, net.SizeZ, z =>
        {
            for (int y = 0; y < net.SizeY; y++)
            {
                for (int x = 0; x < net.SizeX; x++)
                {
                    net[x, y, z] = DistanceTo(low + (new Vector3(x, y, z) * CellSize));
                }
            }
        });
        net.Stretch();
        // The net is disposed on return, so Finish has to copy out all that the mesh keeps.
        return Finish(net);
    }

    private static Mesh Finish(SurfaceNet net)
    {
        var (vertices, normals, colors) = (new Vector3[net.Vertices.Count], new Vector3[net.Vertices.Count], new FourBytes[net.Vertices.Count]);
        Parallel.For(0, vertices.Length, i =>
        {
            vertices[i] = low + (net.Vertices[i] * CellSize);
            normals[i] = net.Normals[i];
            float light = LightAt(vertices[i], normals[i]);
            // The alpha is set after the multiplication, so that it holds the bare light, which
            // Surface relies on.
            colors[i] = (RockColors.At(vertices[i], normals[i]) * light).WithAlpha(light);
        });
        int[] triangles = new int[net.Quads.Count * 6];
        for (int i = 0; i < net.Quads.Count; i++)
        {
            var (a, b, c, d) = net.Quads[i];
            ((ReadOnlySpan<int>)[a, b, c, a, c, d]).CopyTo(triangles.AsSpan(i * 6));
        }
        return new Mesh { Name = "Rock", Vertices = vertices, Normals = normals, Colors = colors, Triangles = triangles };
    }

    /// <summary>The less rock there is around and above a place, the more light.</summary>
    private static float LightAt(Vector3 place, Vector3 normal)
    {
        float open = 0;
        // Looks out three times, with way at 0.8, 1.6 and 3.2, each worth a third. If one is clear
        // and two end in rock, the light is 0.3 + 0.7 / 3 = 0.53, just above the 0.5 that
        // MenuGarden asks for.
        for (float way = 0.8f; way < 4; way *= 2)
        {
            open += Math.Clamp(DistanceTo(place + ((normal + new Vector3(0, 0.7f, -0.2f)) * way)) / way, 0, 1) / 3;
        }
        return 0.3f + (0.7f * open);
    }
}
