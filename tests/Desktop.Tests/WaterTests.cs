using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Tests;

namespace Shoalkin.Desktop.Tests;

public class WaterTests : WorldTest
{
    /// <summary>Whoever swims looks now at a corner of the water's few triangles, now at the middle of one.</summary>
    [Fact]
    public void Level_water_looks_the_same_wherever_one_looks_towards_the_sun()
    {
        using var picture = SmallPicture.Open();
        if (picture is null) { return; }
        FillPond();
        var camera = new SceneObject("eye").Add<Camera>();

        int LookAt(Vector3 place)
        {
            var thrownBack = ForestAir.SunDirection with { Y = -ForestAir.SunDirection.Y };
            camera.Transform.SetPose(place + (thrownBack * 4), Angles.Look(-thrownBack));
            return picture.Draw(camera).Middle;
        }

        int middle = LookAt(new Vector3(1, 0, 0));
        Assert.InRange(middle, 20, 200);
        Assert.InRange(LookAt(new Vector3(8.5f, 0, 8.5f)), middle - 4, middle + 4);
    }

    /// <summary>Bears in the brook ended where the water began, with a paw apart from them, and of foxes there was nothing but the sign over their meat.</summary>
    [Fact]
    public void The_dead_are_seen_in_the_water_as_the_living_are()
    {
        using var picture = SmallPicture.Open();
        if (picture is null) { return; }
        FillPond();
        var camera = new SceneObject("eye") { Transform = { Position = new Vector3(0, 2, 0), Rotation = Angles.FromEuler(90, 0) } }.Add<Camera>();
        int water = picture.Draw(camera).Middle;
        var wolf = new SceneObject("Wolf") { Transform = { Position = new Vector3(0, -ForestKinds.Stray.Height, 0) } };
        var body = Beast.AddTo(wolf, ForestKinds.Stray).Renderer;
        Loop.Step(1 / 60f);
        int living = picture.Draw(camera).Middle;
        wolf.SetActive(false);
        // On its side it is lower than it was on its feet.
        new SceneObject("Remains") { Transform = { Position = wolf.Transform.Position - new Vector3(0, 0.3f, 0) } }.Add(new MeshRenderer { Mesh = body.Bake(), Material = body.Material });

        Assert.InRange(living, 0, water - 12);
        Assert.InRange(picture.Draw(camera).Middle, living - 4, living + 4);
    }

    /// <summary>The forest's own water, over a bed that is the same everywhere.</summary>
    private static void FillPond()
    {
        ForestAir.Build(new SceneObject("Forest").Transform);
        Scenes.FindFirst<Atmosphere>()!.FogStart = 100;
        var plain = new Texture(4, 4, "plain", static () => [.. Enumerable.Repeat((byte)128, 4 * 4 * 4)]);
        var surface = new Mesh
        {
            Vertices = [new(-9, 0, -9), new(-9, 0, 9), new(9, 0, 9), new(9, 0, -9)],
            Normals = [.. Enumerable.Repeat(Vector3.UnitY, 4)],
            TextureCoordinates = new Vector2[4],
            Colors = [.. Enumerable.Repeat(new FourBytes(44, 78, 80, 235), 4)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        WaterSurfaces.Build(new SceneObject("Waters").Transform, [surface], [], plain, plain);
    }
}
