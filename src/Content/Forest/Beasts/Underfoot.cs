/*
 * Tells how far the bodies lying at a place rise above it, taking the highest where several
 * overlap. Enabled components enter a shared list, which each question walks through. A body's
 * mesh is boiled down once to a grid of heights in its own space, and answers are blended from the
 * four samples around the place.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What is left of an animal, as others feel it under their feet: it stops nobody, so they step on it.</summary>
public sealed class Underfoot : Component
{
    private const int Cells = 16;

    private static readonly List<Underfoot> all = [];

    private readonly float[] heights = new float[Cells * Cells];
    private Mesh? measured;
    private Bounds room;

    /// <summary>What lies there.</summary>
    public required MeshRenderer Body { get; init; }

    /// <summary>How far whatever lies at a place rises above it, in metres.</summary>
    public static float HeightAbove(Vector3 place)
    {
        float height = 0;
        foreach (var one in all) { height = MathF.Max(height, one.TopAt(place)); }
        return height;
    }

    protected override void OnEnable() => all.Add(this);

    protected override void OnDisable() => all.Remove(this);

    private float TopAt(Vector3 place)
    {
        if (Body.Mesh is not { } mesh) { return 0; }
        // Measured at the first question, and again only when the body shows another mesh.
        if (measured != mesh) { Measure(mesh); }
        var body = Body.Transform;
        var way = place - body.Position;
        // The full diagonal of the bounds, a cheap test that spares far places the rest.
        float reach = room.Size.Length() * body.Scale.Y;
        if (way.LengthSquared() > reach * reach) { return 0; }

        var spot = (body.ToLocal(place) - room.Min) / room.Size * (Cells - 1);
        // At 14.9 the cell is 14 and its neighbour 15, the last; from 15 on, the neighbour would
        // be outside the grid.
        if (spot.X is < 0 or >= Cells - 1 || spot.Z is < 0 or >= Cells - 1) { return 0; }
        int corner = ((int)spot.Z * Cells) + (int)spot.X;
        var (right, on) = (spot.X % 1, spot.Z % 1);
        float near = float.Lerp(heights[corner], heights[corner + 1], right), far = float.Lerp(heights[corner + Cells], heights[corner + Cells + 1], right);
        return MathF.Max((float.Lerp(near, far, on) - body.ToLocal(place).Y) * body.Scale.Y, 0);
    }

    private void Measure(Mesh mesh)
    {
        measured = mesh;
        room = mesh.Bounds;
        Array.Clear(heights);
        foreach (var vertex in mesh.Vertices)
        {
            var spot = (vertex - room.Min) / room.Size * (Cells - 1);
            int cell = ((int)(spot.Z + 0.5f) * Cells) + (int)(spot.X + 0.5f);
            // Samples that no vertex rounds to stay 0, level with the mesh's origin.
            heights[cell] = MathF.Max(heights[cell], vertex.Y);
        }
    }
}
