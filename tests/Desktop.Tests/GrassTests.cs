/*
 * Draws a black body behind white grass twice, and expects the grass to cover the middle of the
 * picture until the body presses it down. Without a picture to draw on, the test ends early.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Tests;

namespace Shoalkin.Desktop.Tests;

public class GrassTests : WorldTest
{
    [Fact]
    public void Whoever_lies_in_the_grass_is_not_hidden_by_it()
    {
        using var picture = SmallPicture.Open();
        if (picture is null) { return; }
        var camera = new SceneObject("eye").Add(new Camera());
        var body = new SceneObject("body") { Transform = { Position = new Vector3(0, 0, 4) } }.Add(new MeshRenderer { Mesh = Sheet(0, new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)) });
        // The blades stand 0.4 nearer than the body and reach from -0.5 to 0.5 in height, across
        // the middle.
        new SceneObject("grass").Add(new ScatterRenderer
        {
            Mesh = Sheet(255, new(-1, 0, 0), new(-1, 1, 0), new(1, 1, 0), new(1, 0, 0)),
            Material = new Material { IsFoliage = true, IsTwoSided = true },
            Places = [Matrix4x4.CreateTranslation(0, -0.5f, 3.6f)],
        });

        int standing = picture.Draw(camera).Middle;
        body.Pressure = 1;
        int pressed = picture.Draw(camera).Middle;

        // Bright means that grass is seen, black that the body is. The first check proves that the
        // grass was in the way at all.
        Assert.InRange(standing, 40, 255);
        Assert.InRange(pressed, 0, 2);
    }

    private static Mesh Sheet(byte tone, params Vector3[] corners) => new()
    {
        Vertices = corners,
        Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 4)],
        Colors = [.. Enumerable.Repeat(new FourBytes(tone, tone, tone, 255), 4)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };
}
