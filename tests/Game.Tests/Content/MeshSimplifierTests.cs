/*
 * Checks that MeshSimplifier.Copy drops triangles without harming what is seen. Each test builds a
 * mesh with MeshDraft, copies it with the same permitted error and looks at the copy: its number
 * of triangles, its bounds, its height under the old corners, or its number of vertices.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class MeshSimplifierTests
{
    private const float Error = 0.03f;

    [Fact]
    public void An_even_sheet_needs_few_corners_besides_its_own()
    {
        var sheet = Sheet(20, (x, z) => 0, Vector2.One);
        var copy = MeshSimplifier.Copy(sheet, hasPicture: true, shade: 1, Error);
        // Triangles holds three indices for each triangle, so this allows 2 to 10 triangles.
        Assert.InRange(copy.Triangles.Length, 6, 30);
        Assert.Equal((sheet.Bounds.Min, sheet.Bounds.Max), (Bounds.Around(copy.Vertices).Min, Bounds.Around(copy.Vertices).Max));
    }

    [Fact]
    public void A_hill_keeps_its_shape_with_a_fraction_of_its_triangles()
    {
        var hill = Sheet(30, static (x, z) => MathF.Sin(x * 3) * MathF.Cos(z * 2), Vector2.Zero);
        var copy = MeshSimplifier.Copy(hill, hasPicture: false, shade: 0, Error);
        Assert.InRange(copy.Triangles.Length, 60, hill.Triangles.Length / 4);
        // A corner that no triangle of the copy covers gets NaN, which .NET orders below 0, so a
        // hole or a shrunken border fails here too.
        Assert.All(hill.Vertices, corner => Assert.InRange(MathF.Abs(HeightAt(copy, corner) - corner.Y), 0, Error * 3));
    }

    [Fact]
    public void Lips_that_lie_on_each_other_can_still_part()
    {
        var draft = new MeshDraft();
        for (byte bone = 0; bone < 2; bone++)
        {
            int Add(float x, float z) => draft.Add(new Vector3(x, 0, z), Vector3.UnitY, default, Color.White, new BoneWeights(bone, 0, 0, 0, Vector4.UnitX));
            // Both triangles have the edge from (0, 0) to (1, 0) but hang on different bones.
            // Welding it would leave 4 vertices, and the lips could no longer move apart.
            draft.Triangle(Add(0, 0), Add(1, 0), Add(0.5f, bone == 0 ? 1 : -1));
        }
        Assert.Equal(6, MeshSimplifier.Copy(draft.Finish("Mouth"), hasPicture: false, shade: 1, Error).Vertices.Length);
    }

    /// <summary>Two metres wide; its colour and its picture change evenly.</summary>
    private static Mesh Sheet(int side, Func<float, float, float> heightAt, Vector2 picture)
    {
        var draft = new MeshDraft();
        draft.Sheet(side, side, (down, across) =>
        {
            var (x, z) = ((across * 2) - 1, (down * 2) - 1);
            return new Corner(new Vector3(x, heightAt(x, z), z), Vector3.UnitY, new Vector2(across, down) * picture, Color.Lerp(Color.White, Color.Black, across), default);
        });
        return draft.Finish("Sheet");
    }

    /// <summary>
    /// Height of the first triangle that covers the place seen from above, or NaN if none does.
    /// </summary>
    private static float HeightAt(Mesh mesh, Vector3 place)
    {
        foreach (int[] triangle in mesh.Triangles.Chunk(3))
        {
            var (a, b, c) = (mesh.Vertices[triangle[0]], mesh.Vertices[triangle[1]], mesh.Vertices[triangle[2]]);
            // The shares of b and c in the place, as ratios of areas. An upright triangle has no
            // area from above; the division then gives infinity or NaN, and the test below turns
            // it down.
            float all = Across(b - a, c - a), second = Across(place - a, c - a) / all, third = Across(b - a, place - a) / all;
            // The small tolerance keeps places on a shared edge from falling between both
            // triangles.
            if (second >= -1e-3f && third >= -1e-3f && second + third <= 1.001f) { return a.Y + ((b.Y - a.Y) * second) + ((c.Y - a.Y) * third); }
        }
        return float.NaN;
    }

    /// <summary>
    /// Twice the signed area seen from above; the sign cancels out in the ratios.
    /// </summary>
    private static float Across(Vector3 a, Vector3 b) => (a.X * b.Z) - (a.Z * b.X);
}
