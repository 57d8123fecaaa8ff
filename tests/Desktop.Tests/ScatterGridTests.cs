using System.Linq;
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Tests;

public class ScatterGridTests
{
    [Fact]
    public void Crowns_before_the_player_are_soon_there_or_gone_and_never_half_seen()
    {
        var camera = new SceneObject("Eye").Add(new Camera { FieldOfView = 90, Subject = new Vector3(0, 0, 5) });
        var eye = new ViewFrustum(camera, aspect: 2, farthest: 50);
        var crown = new Mesh { Vertices = [new(-1, -1, -1), new(0, 1, 0), new(1, -1, 1)], Triangles = [0, 1, 2] };
        // From right before the player to well beside it.
        var places = Enumerable.Range(0, 30).Select(static i => Matrix4x4.CreateTranslation(i * 0.15f, 0, 3));
        using var grid = new ScatterGrid();
        grid.Build(new SceneObject("Crowns").Add(new ScatterRenderer { Mesh = crown, Material = new Material { IsFoliage = true }, Places = [.. places] }));

        Loop.Step(1 / 60f);
        Assert.NotEmpty(Look(out _));
        for (int i = 0; i < 30; i++)
        {
            Loop.Step(1 / 60f);
            Look(out _);
        }
        Assert.Empty(Look(out int solid));
        Assert.InRange(solid, 5, 25);

        List<(Placement Copy, float Opacity)> Look(out int solid)
        {
            List<Placement> visible = [];
            List<(Placement Copy, float Opacity)> faded = [];
            grid.AddVisible(eye, 0, 50, 50, visible, [], faded);
            solid = visible.Count;
            return faded;
        }
    }
}
