using System.Linq;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Tests;

namespace Shoalkin.Desktop.Tests;

public class FadingTests : WorldTest
{
    [Fact]
    public void What_fades_shows_what_is_behind_it_but_not_its_own_far_side()
    {
        using var picture = SmallPicture.Open();
        if (picture is null) { return; }
        var camera = new SceneObject("eye").Add(new Camera());
        // A bright sheet with a small black one before its middle, on a black ground.
        var thing = new SceneObject("thing") { Transform = { Position = new Vector3(0, 0, 4) } }.Add(new MeshRenderer
        {
            Mesh = new Mesh
            {
                Vertices = [new(-9, -9, 1), new(-9, 9, 1), new(9, 9, 1), new(9, -9, 1), new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)],
                Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 8)],
                Colors = [.. Enumerable.Repeat(new FourBytes(255, 255, 255, 255), 4), .. Enumerable.Repeat(new FourBytes(0, 0, 0, 255), 4)],
                Triangles = [0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7],
            },
        });

        int whole = picture.Draw(camera).Edge;
        thing.Opacity = 0.5f;
        var (middle, edge) = picture.Draw(camera);

        Assert.InRange(whole, 60, 255);
        Assert.InRange(edge, (whole / 2) - 2, (whole / 2) + 2);
        Assert.InRange(middle, 0, 2);
    }
}
