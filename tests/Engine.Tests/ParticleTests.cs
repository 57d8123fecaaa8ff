/*
 * Checks how long particle systems live, which clock they follow, where their particles are and
 * what they allocate. Puff builds a system that emits one burst, so that a count is either 10 or
 * 0. The tests start it, let frames pass with the helpers of WorldTest and read its state
 * afterwards.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Tests;

public class ParticleTests : WorldTest
{
    /// <summary>
    /// With a rate of 0 only the burst emits, and the duration of 0.1 ends long before the lifetime
    /// of 1, so the particles decide when playing ends.
    /// </summary>
    private static ParticleSystem Puff(string name = "puff", Transform? parent = null) =>
        new SceneObject(name, parent).Add(new ParticleSystem { Rate = 0, Bursts = [new Burst(0, 10)], Loops = false, Duration = 0.1f, Lifetime = 1 });

    [Fact]
    public void A_system_plays_until_its_last_particle_has_died()
    {
        var puff = Puff();
        Assert.False(puff.IsPlaying);
        puff.Play();
        Frames(30);
        Assert.Equal((true, 10), (puff.IsPlaying, puff.Particles.Length));
        // Makes 62 frames in all, just past the lifetime.
        Frames(32);
        Assert.Equal((false, 0), (puff.IsPlaying, puff.Particles.Length));
        puff.Play();
        Frames(1);
        Assert.Equal(10, puff.Particles.Length);
    }

    [Fact]
    public void Stopping_lets_the_living_finish_unless_they_are_cleared_and_takes_the_systems_below_along()
    {
        var parent = Puff();
        var child = Puff("child", parent.Transform);
        parent.Play();
        Frames(1);

        // Only the child is read below, so both calls must have reached it through the parent.
        parent.Stop();
        Assert.Equal((true, 10), (child.IsPlaying, child.Particles.Length));
        parent.Stop(clear: true);
        Assert.Equal((false, 0), (child.IsPlaying, child.Particles.Length));
    }

    [Fact]
    public void The_pause_holds_all_but_the_systems_on_the_unscaled_clock()
    {
        var game = Puff();
        var menu = Puff();
        menu.UsesUnscaledTime = true;
        game.Play();
        menu.Play();
        Time.Scale = 0;
        // Long enough for a whole puff: the menu's ends, while the game's clock stands still and
        // keeps it playing.
        Frames(70);
        Assert.Equal((true, false), (game.IsPlaying, menu.IsPlaying));
    }

    [Fact]
    public void Advancing_settles_a_system_without_ending_it()
    {
        var plankton = new SceneObject("plankton").Add(new ParticleSystem { Rate = 20, Lifetime = 3, Duration = 1 });
        // Sixty seconds outlast many lifetimes, so the count settles at rate times lifetime, 20 ×
        // 3 = 60. Play must keep what Advance has built up.
        plankton.Advance(60);
        plankton.Play();
        Assert.InRange(plankton.Particles.Length, 58, 62);
        Assert.True(plankton.IsPlaying);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 100)]
    public void Particles_stay_in_the_world_or_move_with_their_object(bool isInWorld, float expected)
    {
        var puff = Puff();
        puff.IsInWorld = isInWorld;
        puff.Play();
        Frames(1);
        // No frame follows the move, so the bounds have to follow the object by themselves:
        // particles in the world stay near 0, the others go to 100.
        puff.Transform.Position = new Vector3(100, 0, 0);
        Assert.InRange(puff.WorldBounds.Center.X, expected - 1, expected + 1);
    }

    [Fact]
    public void A_steady_system_allocates_nothing()
    {
        var system = new SceneObject("bubbles").Add(new ParticleSystem { Rate = 200, Drift = 1, IsInWorld = true });
        var trail = new SceneObject("trail").Add<TrailRenderer>();
        system.Play();
        // Warms up first, so that buffers that grow and code that runs for the first time stay out
        // of the measurement.
        Frames(200);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 50; i++)
        {
            trail.Transform.Position += Vector3.UnitX;
            Loop.Step(1 / 60f);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
