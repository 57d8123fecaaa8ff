/*
 * Pins down what renderers work out from scene state: a material of their own, world bounds, a
 * baked pose, the level of detail and the length of a trail. The tests set properties and read the
 * results back; those for detail and trail also run frames, because these results come about as
 * the loop advances. Stick supplies the mesh for the bounds and the baking.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Tests;

public class RendererTests : WorldTest
{
    /// <summary>
    /// Vertex 0 hangs with full weight on bone 0 and vertex 1 on bone 1, so turning one bone moves
    /// one end. A call makes a new mesh, which a test may alter.
    /// </summary>
    private static Mesh Stick() => new()
    {
        Vertices = [Vector3.Zero, new Vector3(0, 2, 0)],
        Normals = [Vector3.UnitX, Vector3.UnitX],
        BoneWeights = [new BoneWeights(0, 0, 0, 0, Vector4.UnitX), new BoneWeights(1, 0, 0, 0, Vector4.UnitX)],
    };

    [Fact]
    public void A_renderers_own_material_leaves_the_shared_one_alone()
    {
        var skin = new Material { Color = Color.White };
        var first = new SceneObject("first").Add(new MeshRenderer { Material = skin });
        var second = new SceneObject("second").Add(new MeshRenderer { Material = skin });
        first.OwnMaterial.Color = Color.Black;
        first.OwnMaterial.Glow = 1;
        Assert.Equal((Color.Black, 1f), (first.Material.Color, first.Material.Glow));
        Assert.Equal((Color.White, 0f), (second.Material.Color, second.Material.Glow));
    }

    [Fact]
    public void World_bounds_follow_the_object_and_the_mesh()
    {
        var mesh = Stick();
        var renderer = new SceneObject("stick").Add(new MeshRenderer { Mesh = mesh });
        Assert.Equal(new Vector3(0, 1, 0), renderer.WorldBounds.Center);
        renderer.Transform.Position = new Vector3(3, 0, 0);
        Assert.Equal(new Vector3(3, 1, 0), renderer.WorldBounds.Center);
        mesh.Vertices[1] = new Vector3(0, 4, 0);
        // Writing into Vertices tells the mesh nothing, so Changed has to follow. The stick now
        // reaches from 0 to 4, which lifts the centre from 1 to 2.
        mesh.Changed();
        Assert.Equal(new Vector3(3, 2, 0), renderer.WorldBounds.Center);
    }

    [Fact]
    public void A_baked_mesh_keeps_the_pose_that_its_skeleton_has_left()
    {
        var renderer = new SceneObject("fish").Add(new SkinnedMeshRenderer { Mesh = Stick() });
        // Bone 1 turns a quarter about Z, which takes vertex (0, 2, 0) to (-2, 0, 0) and its
        // normal from X to Y.
        renderer.BoneMatrices = [Matrix4x4.Identity, Matrix4x4.CreateFromQuaternion(Angles.FromEuler(0, 0, 90))];
        var baked = renderer.Bake();
        renderer.BoneMatrices[1] = Matrix4x4.Identity;
        Assert.True(Vector3.Distance(new Vector3(-2, 0, 0), baked.Vertices[1]) < 1e-5f, $"{baked.Vertices[1]}");
        Assert.True(Vector3.Distance(Vector3.UnitY, baked.Normals[1]) < 1e-5f);
        Assert.Equal(new Vector3(0, 2, 0), renderer.Mesh!.Vertices[1]);
    }

    [Fact]
    public void Detail_follows_the_distance_unless_a_level_is_forced()
    {
        var camera = new SceneObject("eye").Add<Camera>();
        var body = new SceneObject("rock");
        var fine = body.Add<MeshRenderer>();
        var rough = body.Add<MeshRenderer>();
        var detail = body.Add(new LevelOfDetail { Levels = [new DetailLevel(10, fine), new DetailLevel(50, rough)] });

        string Shown(float distance)
        {
            // The rock stands at the origin, so the camera's Z is the distance. The frame is
            // needed because the level is chosen while the loop runs.
            camera.Transform.Position = new Vector3(0, 0, distance);
            Frames(1);
            return $"{detail.Level} {fine.Enabled} {rough.Enabled}";
        }

        Assert.Equal("0 True False", Shown(5));
        Assert.Equal("1 False True", Shown(20));
        // Beyond the last limit of 50 the level equals the number of levels, and both renderers
        // are off.
        Assert.Equal("2 False False", Shown(60));
        detail.Force(0);
        Assert.Equal("0 True False", Shown(60));
        detail.SwitchByDistance();
        Assert.Equal("2 False False", Shown(60));
    }

    [Fact]
    public void A_trail_reaches_back_as_far_as_its_time()
    {
        var trail = new SceneObject("trail").Add(new TrailRenderer { Time = 0.5f, MinVertexDistance = 0.5f });
        for (int i = 0; i < 60; i++)
        {
            trail.Transform.Position += new Vector3(0.2f, 0, 0);
            Frames(1, 0.02f);
        }
        float length = trail.WorldPoint(0).X - trail.WorldPoint(trail.PointCount - 1).X;
        // The trail moves 0.2 in 0.02 seconds, 10 a second, so half a second is worth 5 units. The
        // lower bound allows for an end that is one vertex distance short.
        Assert.InRange(length, 4.4f, 5.1f);
        trail.Clear();
        Assert.Equal(0, trail.PointCount);
    }
}
