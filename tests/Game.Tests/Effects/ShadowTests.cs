/*
 * Checks the shadow that an effect lays below a swimming creature: its size, strength and tilt,
 * and how its mesh follows the ground. Throw builds the ground, a creature with skin and owner,
 * and an effect that starts by itself, then runs two frames and returns the renderer of the spot.
 * The ground passes through the origin, so the creature's y is its height above it. Stones and
 * walls have to be in the scene before Throw is called, as the spot is already laid when it
 * returns.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class ShadowTests : WorldTest
{
    private static readonly Mesh body = new() { Vertices = [new Vector3(-0.5f, -0.5f, -2), new Vector3(0.5f, 0.5f, 2)] };

    private readonly Transform camera;

    public ShadowTests()
    {
        // About 5.1 from the origin, near enough for the spot to have its full strength.
        camera = new SceneObject("Camera") { Transform = { Position = new Vector3(0, 1, -5) } }.Add<Camera>().Transform;
    }

    /// <summary>
    /// At a height of 2.5 the spot is smaller and half as strong, at 6 it is switched off. A slope
    /// changes neither, but the spot tilts with it up to 45 degrees, so on 60 it stays at 45.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1.5f, 0.22f)]
    [InlineData(2.5f, 0, 0.9f, 0.11f)]
    [InlineData(6, 0, 0, 0)]
    [InlineData(0, 30, 1.5f, 0.22f)]
    [InlineData(0, 60, 1.5f, 0.22f)]
    public void It_tells_how_high_somebody_swims(float height, float slope, float size, float alpha)
    {
        var spot = Throw(height, slope);
        Assert.Equal(size > 0, spot.Enabled);
        if (size == 0) { return; }
        // The body is one metre wide and four long.
        Assert.Equal((size * 2, alpha), (MathF.Round(spot.Transform.Scale.X, 3), MathF.Round(spot.Material.Color.A, 3)));
        Assert.Equal(0, spot.Transform.Position.Y, 2);
        Assert.Equal(Math.Min(slope, 45), Angles.Between(Vector3.UnitY, spot.Transform.Up), 1);
    }

    [Fact]
    public void It_lies_over_a_stone_and_the_ground_beside_it()
    {
        // The stone reaches from x = 0 to 3 with its top at 0.5, so one half of the spot lies on
        // it and the other on the ground.
        new SceneObject("Stone") { Layer = Layers.Ground, Transform = { Position = new Vector3(1.5f, 0.25f, 0) } }.Add(new BoxCollider { Size = new Vector3(3, 0.5f, 3) });
        var spot = Throw(1, 0);
        // Corners near the middle line are left out, as they may lie on either level.
        float HeightAt(float side) => spot.Mesh!.Vertices.Where(corner => corner.X * side > 0.1f).Average(corner => spot.Transform.ToWorld(corner).Y);
        Assert.InRange(HeightAt(-1), 0, 0.1f);
        Assert.InRange(HeightAt(1), 0.5f, 0.6f);
    }

    /// <summary>Between the two it was a dark sail that stood out of the rock.</summary>
    [Fact]
    public void It_does_not_hang_from_a_wall_to_the_ground()
    {
        // The wall begins at x = 0.5 and is 1.5 high, so the creature at 2 swims above its top.
        // The corners must still stay at the level of the ground.
        new SceneObject("Wall") { Layer = Layers.Ground, Transform = { Position = new Vector3(2.5f, 0.75f, 0) } }.Add(new BoxCollider { Size = new Vector3(4, 1.5f, 9) });
        var spot = Throw(2, 0);
        Assert.All(spot.Mesh!.Vertices, corner => Assert.InRange(spot.Transform.ToWorld(corner).Y, 0, 0.1f));
    }

    [Theory]
    [InlineData(12, 0.22f)]
    [InlineData(13.875f, 0.11f)]
    [InlineData(15.1f, 0)]
    public void It_fades_out_far_from_the_camera(float distance, float alpha)
    {
        var spot = Throw(0, 0);
        // The camera is put level with the spot, so the distance is exact: full strength at 12,
        // half at 13.875, none at 15.1.
        camera.Position = new Vector3(0, 0, -distance);
        Frames(1);
        Assert.Equal(alpha, spot.Enabled ? MathF.Round(spot.Material.Color.A, 3) : 0);
    }

    private static MeshRenderer Throw(float height, float slope)
    {
        // The box is so thin that its top is as good as y = 0. It turns about the origin, which
        // keeps the ground at the same height below the creature on any slope.
        var ground = new SceneObject("Ground") { Layer = Layers.Ground, Transform = { Rotation = Angles.FromEuler(slope, 0) } };
        ground.Add(new BoxCollider { Size = new Vector3(50, 0.001f, 50) });
        var creature = new SceneObject("Creature") { Transform = { Position = new Vector3(0, height, 0), LocalScale = new Vector3(0.5f) } };
        MeshRenderer spot;
        using (Lifecycle.Build())
        {
            var renderer = creature.AddChild("Skin").Add(new SkinnedMeshRenderer { Mesh = body });
            // This undoes the creature's scale of 0.5, so the measures of body hold in the world.
            renderer.Transform.LocalScale = new Vector3(2);
            creature.Add(new Owner(renderer));
            creature.Add<VFXTarget>();
            var effect = creature.AddChild("Shadow_VFX");
            effect.Add(new VFXEffect { autoPlay = true });
            var action = effect.AddChild("Spot");
            action.Add(new ShadowVFXA { groundLayerMask = Layers.Solid });
            spot = action.AddChild("Mesh").Add(new MeshRenderer());
        }
        Frames(2);
        return spot;
    }

    private sealed class Owner(SkinnedMeshRenderer renderer) : Component, IShadowOwner
    {
        public SkinnedMeshRenderer Renderer => renderer;

        public Vector3 Forward => Transform.Forward;
    }
}
