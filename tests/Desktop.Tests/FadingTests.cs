/*
 * Draws small scenes and compares the brightness at the middle or edge of the picture before and
 * after one change. Each test opens a SmallPicture and ends without a verdict where none can be
 * opened. The shapes are flat sheets before the eye, black or bright, so that a number tells which
 * of them is seen.
 */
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

        // Drawn opaque first, as the measure for the faded picture.
        int whole = picture.Draw(camera).Edge;
        thing.Opacity = 0.5f;
        var (middle, edge) = picture.Draw(camera);

        Assert.InRange(whole, 60, 255);
        // Half of the sheet over a black ground: 200 becomes 98 to 102.
        Assert.InRange(edge, (whole / 2) - 2, (whole / 2) + 2);
        // If the bright sheet shone through the black one, a quarter of its brightness would be
        // left here, which is 15 even at the lowest value allowed above.
        Assert.InRange(middle, 0, 2);
    }

    /// <summary>Alone it was a pale patch with hard edges on the wall of a cave.</summary>
    [Fact]
    public void A_glow_lies_over_the_rock_around_a_lantern_and_makes_room_with_it()
    {
        using var picture = SmallPicture.Open();
        if (picture is null) { return; }
        var camera = new SceneObject("eye").Add(new Camera());
        // The rock stands 0.2 nearer than the glow and would cover it by depth alone. Being black,
        // it adds no light of its own to the middle.
        new SceneObject("rock") { Transform = { Position = new Vector3(0, 0, 2.8f) } }.Add(new MeshRenderer { Mesh = Sheet(-9, 9), Material = new Material { Color = Color.Black } });
        Matrix4x4[] places = [Matrix4x4.CreateTranslation(0, 0, 3)];
        // It ends at -0.2, left of and below the middle, so that what is measured there is the
        // glow and not the lantern.
        var lantern = new SceneObject("lantern").Add(new ScatterRenderer { Mesh = Sheet(-0.6f, -0.2f), Places = places, GivesWay = true });
        new SceneObject("glow").Add(new ScatterRenderer
        {
            Mesh = Sheet(-0.5f, 0.5f),
            Material = new Material { Shading = Shading.Unlit, Blend = Blend.Add, IsTwoSided = true },
            Places = places,
            FacesEye = true,
            GivesWay = true,
            GivesWayWith = lantern,
        });
        Loop.Step(1 / 60f);

        Assert.InRange(picture.Draw(camera).Middle, 60, 255);
        // The subject is now at 8 and the lantern at 3, between it and the eye. The glow has to go
        // along with the lantern, which leaves the black rock.
        camera.Subject = new Vector3(0, 0, 8);
        Assert.InRange(picture.Draw(camera).Middle, 0, 2);
    }

    private static Mesh Sheet(float from, float to) => new()
    {
        Vertices = [new(from, from, 0), new(from, to, 0), new(to, to, 0), new(to, from, 0)],
        Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 4)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };
}
