/*
 * Draws rock that is marked as cut away into a SmallPicture and reads the green in the middle and
 * at the left edge. Since the picture is cleared to black, 0 means that one sees through the rock
 * and 30 or more that rock is painted there. The first test looks at rock from outside, the others
 * from within it, with InRock set to 1.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Tests;

namespace Shoalkin.Desktop.Tests;

public class RockBeforeEyeTests : WorldTest
{
    /// <summary>Rock, and the roots of a burrow.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_opens_before_whom_it_hides_and_keeps_its_colour_beside_that(bool isProjected)
    {
        using var picture = SmallPicture.Open();
        // Where no picture can be drawn the test ends here and counts as passed.
        if (picture is null) { return; }
        var stone = new Texture(4, 4, "rock", static () => [.. Enumerable.Repeat((byte)200, 4 * 4 * 4)]);
        new SceneObject("rock") { Transform = { Position = new Vector3(0, 0, 4) } }.Add(new MeshRenderer
        {
            Mesh = new Mesh { Vertices = [new(-9, -9, 0), new(-9, 9, 0), new(9, 9, 0), new(9, -9, 0)], Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 4)], Triangles = [0, 1, 2, 0, 2, 3] },
            Material = new Material { Texture = stone, IsTextureProjected = isProjected, IsCutAway = true },
        });
        var camera = new SceneObject("eye").Add(new Camera { Subject = new Vector3(0, 0, 8) });

        var whole = picture.Draw(camera);
        // The same scene is drawn again with only this changed, so any difference between the two
        // pictures comes from the cut.
        camera.CutAway = 6;
        var open = picture.Draw(camera);

        Assert.InRange(whole.Middle, 30, 255);
        Assert.Equal(0, open.Middle);
        Assert.InRange(open.Edge, whole.Edge - 2, whole.Edge + 2);
    }

    /// <summary>One looks out of a rock wherever its skin is, also where that runs on beside the eye and behind it.</summary>
    [Fact]
    public void From_within_one_looks_out_of_skin_that_reaches_behind_the_eye()
    {
        using var picture = SmallPicture.Open();
        if (picture is null) { return; }
        var stone = new Texture(4, 4, "rock", static () => [.. Enumerable.Repeat((byte)200, 4 * 4 * 4)]);
        // The skin is the plane z = 0.9x + 1. It lies 1 m before the eye, crosses z = 0 at x =
        // -1.1 and runs on behind the eye to the left, and its normal points away from the eye.
        var outwards = Vector3.Normalize(new Vector3(-0.9f, 0, 1));
        var skin = new SceneObject("rock").Add(new MeshRenderer
        {
            Mesh = new Mesh { Vertices = [new(-9, -9, -7.1f), new(-9, 9, -7.1f), new(9, 9, 9.1f), new(9, -9, 9.1f)], Normals = [.. Enumerable.Repeat(outwards, 4)], Colors = [.. Enumerable.Repeat(new FourBytes(255, 255, 255, 255), 4)], Triangles = [0, 2, 1, 0, 3, 2] },
            Material = new Material { Texture = stone, IsTextureProjected = true, IsCutAway = true },
        });
        var camera = new SceneObject("eye").Add(new Camera { Subject = new Vector3(0, 0, 8), Near = 0.02f, CutAway = 1, InRock = 1 });

        Assert.Equal(0, picture.Draw(camera).Edge);
        // Now the skin begins at x = 0, so the left edge of the picture looks past it. Without
        // skin there is no way out there, and rock is seen.
        skin.Transform.Position = new Vector3(9, 0, 9);
        Assert.InRange(picture.Draw(camera).Edge, 30, 255);
    }

    /// <summary>Through a gap between two rocks that both give way one would see into the second one, and through it.</summary>
    [Fact]
    public void From_within_a_second_rock_right_before_the_first_is_cut_off_as_well()
    {
        using var picture = SmallPicture.Open();
        if (picture is null) { return; }
        var stone = new Material { Texture = new Texture(4, 4, "rock", static () => [.. Enumerable.Repeat((byte)200, 4 * 4 * 4)]), IsTextureProjected = true, IsCutAway = true };
        AddSkin(0.5f, isWayOut: true);
        var camera = new SceneObject("eye").Add(new Camera { Subject = new Vector3(0, 0, 8), Near = 0.02f, CutAway = 2, InRock = 1 });
        Assert.Equal(0, picture.Draw(camera).Edge);

        AddSkin(1, isWayOut: false);
        // The second skin faces the eye 0.5 m behind the first. The cut opens it in the middle,
        // but at the edge it closes the view that was open before.
        var seen = picture.Draw(camera);
        Assert.Equal(0, seen.Middle);
        Assert.InRange(seen.Edge, 30, 255);

        // The way out has its normals and its winding turned away from the eye, the way into the
        // next rock has both turned towards it.
        void AddSkin(float distance, bool isWayOut) => new SceneObject("skin") { Transform = { Position = new Vector3(0, 0, distance) } }.Add(new MeshRenderer
        {
            Mesh = new Mesh
            {
                Vertices = [new(-9, -9, 0), new(-9, 9, 0), new(9, 9, 0), new(9, -9, 0)],
                Normals = [.. Enumerable.Repeat(isWayOut ? Vector3.UnitZ : -Vector3.UnitZ, 4)],
                Colors = [.. Enumerable.Repeat(new FourBytes(255, 255, 255, 255), 4)],
                Triangles = isWayOut ? [0, 2, 1, 0, 3, 2] : [0, 1, 2, 0, 2, 3],
            },
            Material = stone,
        });
    }
}
