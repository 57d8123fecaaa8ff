/*
 * Checks how DistantTrees chooses and turns the flat pictures that stand for trees, and that it
 * leaves out hidden ones. A test makes an eye with Look, hands over trees with Grow and reads back
 * with Seen what is left for each view. The test framework makes a new instance for each case, so
 * the woods begin empty and are disposed of after it.
 */
using System.Linq;
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Tests;

public sealed class DistantTreesTests : IDisposable
{
    private readonly DistantTrees woods = new();

    public void Dispose() => woods.Dispose();

    /// <summary>
    /// The longer offset decides, whatever its sign: from (12, 40) the eye looks mostly along z and
    /// gets view 0, from (40, 12) mostly along x and gets view 1.
    /// </summary>
    [Theory]
    [InlineData(0, -40, 0)]
    [InlineData(12, 40, 0)]
    [InlineData(40, 12, 1)]
    [InlineData(-40, -12, 1)]
    public void A_tree_shows_the_eye_a_picture_of_the_side_that_it_sees(float east, float north, int expected)
    {
        var eye = Look(from: new Vector3(east, 1, north), to: Vector3.Zero);

        Grow(eye, Vector3.Zero);

        var view = woods.Views[expected];
        var tree = Assert.Single(Seen(view));
        // The pictures were taken with x, and then with z, to the right. What was there is still there, whether it is now seen from before or from behind.
        var side = Vector3.Normalize(tree.ToWorld(Vector3.UnitX));
        // For an eye at (12, 40) the side at a right angle to its sight has 40 / 41.8 = 0.96 of x.
        // A mirrored picture would give a negative number.
        Assert.True(Vector3.Dot(side, expected == 0 ? Vector3.UnitX : Vector3.UnitZ) > 0.9f, $"to {side}");
        Assert.Equal(0, Vector3.Dot(side, eye.Position with { Y = 0 }), 3);
    }

    [Fact]
    public void Only_trees_that_show_between_the_others_are_drawn()
    {
        var eye = Look(from: new Vector3(0, 1, -40), to: Vector3.Zero);

        // The sheets are 8 wide. Seen from 40 away, the near one covers 7 to each side at a
        // distance of 70, where the second reaches from -3.5 to 4.5 and the third begins at 26.
        var (near, behindIt, besideIt) = (Vector3.Zero, new Vector3(0.5f, 0, 30), new Vector3(30, 0, 30));
        Grow(eye, near, behindIt, besideIt);

        Assert.Equal([near, besideIt], from view in woods.Views from tree in Seen(view) select tree.Place);
    }

    private void Grow(in ViewFrustum eye, params Vector3[] places)
    {
        var sheet = new Mesh
        {
            Vertices = [new(-4, 0, 0), new(-4, 10, 0), new(4, 10, 0), new(4, 0, 0)],
            TextureCoordinates = [new(0, 1), new(0, 0), new(1, 0), new(1, 1)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        var views = new[] { sheet, new Mesh { Vertices = sheet.Vertices, TextureCoordinates = sheet.TextureCoordinates, Triangles = sheet.Triangles } };
        var opaque = Texture.Paint(8, 8, static (_, _) => Color.White);
        var kind = new SceneObject("trees").Add(new ScatterRenderer { Mesh = sheet, Views = views, Material = new Material { Texture = opaque }, Places = Array.ConvertAll(places, Matrix4x4.CreateTranslation), VisibleFrom = 20 });
        // Thinning comes after adding, as it works on the trees that were handed over.
        woods.Add(kind, eye);
        woods.Thin(eye);
    }

    private List<Placement> Seen(Impostor view)
    {
        var seen = new List<Placement>();
        woods.Take(view, seen, []);
        return seen;
    }

    /// <summary>
    /// The gaze is level, since the target is raised to the height of the eye: only the heading
    /// counts.
    /// </summary>
    private static ViewFrustum Look(Vector3 from, Vector3 to)
    {
        var camera = new SceneObject("eye").Add(new Camera());
        camera.Transform.SetPose(from, Angles.Look(to with { Y = from.Y } - from));
        return new ViewFrustum(camera, aspect: 2, farthest: 500);
    }
}
