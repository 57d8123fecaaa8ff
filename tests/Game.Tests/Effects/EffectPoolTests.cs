/*
 * Checks how VFXSpawner hands out, limits, prepares and takes back effects. Spawn gives an effect
 * without starting it, so the Play helper does both; Unspawn and Stop bring it back for reuse.
 * Effects applied through a VFXTarget may hang on a wearer meanwhile and must return when it is
 * switched off, or be forgotten when it is destroyed.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class EffectPoolTests : WorldTest
{
    private readonly VFXSpawner pool;

    public EffectPoolTests()
    {
        pool = new SceneObject("Pool").Add<VFXSpawner>();
    }

    [Fact]
    public void The_oldest_makes_room_and_the_last_that_came_back_goes_first()
    {
        var template = Template(poolLimit: 3);
        var effects = Enumerable.Range(0, 3).Select(_ => Play(template)).ToList();
        effects.Add(Play(template));
        // The fourth is an object of its own: the first has stopped instead of being handed on
        // while in use.
        Assert.Equal([false, true, true, true], effects.Select(static effect => effect.IsPlaying));

        pool.Unspawn(effects[1]);
        effects[2].Stop();
        // The effects returned in the order 0, 1, 2 and are handed out as a stack, last in, first
        // out.
        Assert.Equal([effects[2], effects[1], effects[0]], Enumerable.Range(0, 3).Select(_ => pool.Spawn(template)));
    }

    [Fact]
    public void Effects_made_beforehand_are_all_that_is_needed()
    {
        var template = Template();
        var other = new SceneObject("Other pool").Add(new VFXSpawner { prewarmPool = [new VFXSpawner.PrewarmInfo(template, 2)] });
        // A pool that is gone before its first frame must not prepare anything or take the place
        // of the real one.
        other.SceneObject.Destroy();
        // Set after the pool was added, so the preparing has to wait for the first frame.
        pool.prewarmPool = [new VFXSpawner.PrewarmInfo(template, 2)];
        Frames(1);
        Assert.Equal(2, pool.Transform.Children.Count);
        Play(template);
        Play(template);
        // Both plays were served from the two prepared effects, so no child was added.
        Assert.Equal(2, pool.Transform.Children.Count);
    }

    [Fact]
    public void One_that_still_waits_to_be_ended_can_serve_again_at_once()
    {
        var template = new Template("Slow", static root =>
        {
            root.Add<VFXEffect>();
            root.AddChild("Action").Add(new SlowAction(1));
        });
        var first = new SceneObject("First").Add<VFXTarget>();
        var second = new SceneObject("Second").Add<VFXTarget>();
        var effect = first.Apply(template)!;
        // The slow action holds up the ending, so the effect is still winding down when the second
        // target asks for one.
        pool.Unspawn(effect);
        Assert.Same(effect, second.Apply(template));
        // Half a second later the ending of the first use must not have stopped the second.
        Frames(30);
        Assert.True(effect.IsPlaying);
        Assert.Same(effect, Assert.Single(pool.SceneObject.FindAllInChildren<VFXEffect>(inactive: true)));
    }

    [Fact]
    public void One_that_is_worn_comes_back_when_its_wearer_goes_and_is_forgotten_when_it_dies_with_it()
    {
        var template = Template(new VFXEffect { changeLocationByTarget = true });
        var wearer = new SceneObject("Wearer").Add<VFXTarget>();
        var effect = wearer.Apply(template)!;
        // Hanging on the wearer is what puts the effect at risk when the wearer goes.
        Assert.True(effect.Transform.IsWithin(wearer.Transform));
        wearer.SceneObject.SetActive(false);
        Frames(1);
        // It must leave the wearer, or it would stay hidden along with it and be lost to other
        // bodies.
        Assert.Same(pool.Transform, effect.Transform.Parent);
        Assert.False(effect.IsPlaying || effect.SceneObject.IsActiveSelf);

        wearer.SceneObject.SetActive(true);
        Assert.Same(effect, wearer.Apply(template));
        wearer.SceneObject.Destroy();
        Frames(2);
        // The effect was destroyed as a child of its wearer, so the pool must make another instead
        // of handing out a dead one.
        Assert.NotSame(effect, Play(template));
    }

    [Fact]
    public void Effects_that_come_and_go_cost_no_memory()
    {
        var template = Template(new VFXEffect { changeLocationByTarget = true, changeScale = true, scaleType = ScaleType.Volume });
        var wearers = Enumerable.Range(0, 4).Select(static _ => new SceneObject("Wearer").Add<VFXTarget>()).ToArray();
        // The first pass fills the pool, grows the lists and compiles the methods, so that the
        // second measures the running state alone.
        for (int i = 0; i < 300; i++) { Round(i); }
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 300; i++) { Round(i); }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Round(int frame)
        {
            // One effect every ten frames, to the four wearers in turn: frame 70 goes to 7 % 4 =
            // 3. Bursts last about half a second, or 30 frames, so a few overlap while earlier
            // ones return for reuse.
            if (frame % 10 == 0) { wearers[frame / 10 % 4].Apply(template, wearers[0]); }
            Frames(1);
        }
    }

    private static Template Template(VFXEffect? settings = null, int poolLimit = 50) => new("Spark", root =>
    {
        // Each object gets a component of its own; settings only lends three values, and other
        // fields set on it are ignored.
        root.Add(new VFXEffect
        {
            poolLimit = poolLimit,
            changeLocationByTarget = settings?.changeLocationByTarget ?? false,
            changeScale = settings?.changeScale ?? false,
            scaleType = settings?.scaleType ?? default,
        });
        root.AddChild("Sparks").Add(new ParticleSystem { Rate = 0, Bursts = [new Burst(0, 5)], Loops = false, Duration = 0.1f, Lifetime = 0.4f });
    });

    private VFXEffect Play(Template template)
    {
        var effect = pool.Spawn(template);
        // Without target or sender the effect stays under the pool.
        effect.Play(null, null, null);
        return effect;
    }
}
