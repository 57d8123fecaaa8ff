/*
 * Checks three effects on scene objects: hovering above a place, flight after a moving target, and
 * fading close to the camera. The first two are driven by direct calls of Update with chosen
 * seconds, so heights and times can be worked out by hand. Fading needs a camera in the scene and
 * one frame that runs.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class ItemMotionTests : WorldTest
{
    /// <summary>
    /// A cycle of 4 s leads from 1 up to 5 and back. At fixed speed that is 2 per second: 3 s give
    /// 5 - 2 = 3, and 8.5 s are two cycles and 0.5 s. The sinusoidal one starts slowly: 3 - 2 *
    /// cos(45°) = 1.586.
    /// </summary>
    [Theory]
    [InlineData(Hovering.Type.FixedSpeed, 0.5f, 2)]
    [InlineData(Hovering.Type.Sinusoidal, 0.5f, 1.586f)]
    [InlineData(Hovering.Type.Sinusoidal, 2, 5)]
    [InlineData(Hovering.Type.FixedSpeed, 3, 3)]
    [InlineData(Hovering.Type.FixedSpeed, 8.5f, 2)]
    public void A_thing_bobs_above_its_place_and_returns(Hovering.Type type, float seconds, float height)
    {
        var thing = new SceneObject("Thing") { Transform = { Position = new Vector3(3, 10, 3) } }.Add(new Hovering { type = type, cycleTime = 4, minimum = 1, maximum = 5 });
        thing.Enabled = false;
        thing.Update(seconds);
        Assert.Equal(height, thing.CurHoveringHeight, 0.01f);
        Assert.Equal(10 + height, thing.Transform.Position.Y, 0.01f);
        thing.SetToStartPosition();
        Assert.Equal(11, thing.Transform.Position.Y, 0.001f);
    }

    [Fact]
    public void Whoever_flees_is_reached_in_the_end_and_the_thing_never_grows()
    {
        var thing = new SceneObject("Thing");
        thing.Transform.LocalScale = new Vector3(2);
        var flight = new PickingBehaviour();
        flight.Setup(new PickingBehaviour.SetupArgs { Item = thing, EndScale = 0.5f, StartMoveSpeed = 5, Acceleration = 4, CompleteDistance = 1 });
        var target = new Vector3(5, 0, 0);
        int arrivals = 0;
        // A failed arrival would add 100, so the final 1 proves a single successful one.
        flight.Start(() => target, success => arrivals += success ? 1 : 100);
        float time = 0, scale = 2;
        while (flight.IsStarted)
        {
            target.X += 10 * 0.02f;
            flight.Update(0.02f);
            // Checked only in flight, because the arrival sets the scale back to 2.
            if (flight.IsStarted) { Assert.InRange(thing.Transform.LocalScale.X, 0.5f, scale); }
            scale = thing.Transform.LocalScale.X;
            Assert.InRange(time += 0.02f, 0, 5);
        }
        Assert.Equal((1, target, new Vector3(2)), (arrivals, thing.Transform.Position, thing.Transform.LocalScale));
        flight.Complete(false);
        Assert.Equal(1, arrivals);
    }

    [Theory]
    [InlineData(5, 0.2f)]
    [InlineData(15, 0.6f)]
    [InlineData(90, 1)]
    public void A_thing_fades_before_a_near_camera(float distance, float alpha)
    {
        new SceneObject("Camera").Add<Camera>();
        var curtain = new SceneObject("Curtain") { Transform = { Position = new Vector3(0, 0, distance) } };
        var material = new Material { Color = Color.Hex(0x336699) };
        var renderer = curtain.AddChild("Cloth").Add(new MeshRenderer { Material = material });
        curtain.Add(new Fading { minAlpha = 0.2f });
        Frames(1);
        Assert.Equal(material.Color.WithAlpha(alpha), renderer.Material.Color);
        // The material that was handed in stays opaque, although the renderer shows a faded
        // colour.
        Assert.Equal(1, material.Color.A);
    }
}
