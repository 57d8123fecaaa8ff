/*
 * Draws a box for one frame by building a real scene object and destroying it a frame later. To
 * keep a box in view, DrawCube has to be called every frame.
 */
using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Tovik;

/// <summary>Shapes that show developers what their code has in mind.</summary>
public static class GizmosUtils
{
    /// <summary>
    /// A cube of side 1 around the origin, so the scale given to DrawCube is the box's full size.
    /// In an index, 1 stands for +X, 2 for +Z and 4 for +Y: corner 5 is +X, +Y, -Z. Both index
    /// lists depend on this order.
    /// </summary>
    private static readonly Vector3[] corners =
    [
        new(-0.5f, -0.5f, -0.5f), new(0.5f, -0.5f, -0.5f), new(-0.5f, -0.5f, 0.5f), new(0.5f, -0.5f, 0.5f),
        new(-0.5f, 0.5f, -0.5f), new(0.5f, 0.5f, -0.5f), new(-0.5f, 0.5f, 0.5f), new(0.5f, 0.5f, 0.5f),
    ];

    /// <summary>One line from corner to corner along every edge.</summary>
    private static readonly int[] edges = [0, 1, 3, 2, 0, 4, 5, 7, 6, 4, 5, 1, 3, 7, 6, 2];

    private static readonly Mesh box = new()
    {
        Vertices = corners,
        Triangles = [0, 4, 5, 0, 5, 1, 3, 7, 6, 3, 6, 2, 2, 6, 4, 2, 4, 0, 1, 5, 7, 1, 7, 3, 4, 6, 7, 4, 7, 5, 2, 0, 1, 2, 1, 3],
    };

    /// <summary>Shows a box in this frame's picture.</summary>
    public static void DrawCube(Vector3 position, Quaternion rotation, Vector3 scale, Color color, bool isWire = false)
    {
        var cube = new SceneObject("Gizmo");
        cube.Transform.SetPose(position, rotation);
        cube.Transform.LocalScale = scale;
        Renderer shape = isWire ? cube.Add(Edges()) : cube.Add(new MeshRenderer { Mesh = box });
        shape.Material = new Material { Shading = Shading.Unlit, Blend = Blend.Fade, Color = color };
        shape.HasShadow = false;
        RemoveInNextFrame(cube).Forget();
    }

    private static LineRenderer Edges()
    {
        // Local points let the line follow the object's pose and scale.
        var line = new LineRenderer { IsLocal = true, PositionCount = edges.Length, StartWidth = 0.03f, EndWidth = 0.03f };
        for (int i = 0; i < edges.Length; i++)
        {
            line.SetPosition(i, corners[edges[i]]);
        }
        return line;
    }

    private static async Task RemoveInNextFrame(SceneObject shape)
    {
        // Without this wait the shape would be gone before it was drawn.
        await Wait.Frame();
        shape.Destroy();
    }
}
