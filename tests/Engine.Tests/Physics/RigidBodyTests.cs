/*
 * Checks how RigidBody carries a collider through physics steps: landing, stopping, ignored layers
 * and the rate of the steps. Fling builds a body with a Coin beside it, which counts the touches
 * that last and the steps taken. The bodies get no gravity from the engine here, so a test that
 * needs it changes the velocity before each frame.
 */
namespace Shoalkin.Engine.Tests;

public class RigidBodyTests : WorldTest
{
    private sealed class Coin : Component, ICollisionListener
    {
        /// <summary>
        /// Goes up when a touch starts and down when it stops, so it is the number of touches at
        /// this moment and not a total.
        /// </summary>
        public int Contacts;
        public int Steps;

        public void OnCollisionStart(Collider other) => Contacts++;

        public void OnCollisionStop(Collider other) => Contacts--;

        protected override void OnPhysicsStep() => Steps++;
    }

    private static RigidBody Fling(Vector3 place, Vector3 velocity)
    {
        var coin = new SceneObject("coin");
        coin.Transform.Position = place;
        coin.Add<Coin>();
        coin.Add(new BoxCollider { Size = new Vector3(0.4f, 0.4f, 0.1f) });
        return coin.Add(new RigidBody { Velocity = velocity });
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.1f)]
    public void A_flung_coin_lands_on_a_slope_and_comes_to_rest(float frame)
    {
        var field = new HeightField(21, 21, 2);
        for (int i = 0; i < field.Heights.Length; i++)
        {
            // The ground rises 1.2 for every 2 units, a slope of 0.6. At the middle it is 12 high,
            // so the coin starts 2 above it.
            field.Heights[i] = i % 21 * 1.2f;
        }
        var ground = new SceneObject("ground").Add(new Terrain { Field = field });
        var body = Fling(new Vector3(20, 14, 20), new Vector3(1.5f, 4.4f, 2));
        var coin = body.Find<Coin>()!;

        float time = 0;
        // Waits until the coin both touches and is slow, as it may also be slow in the air. The
        // time limit turns a coin that never rests into a failure instead of an endless loop.
        while (coin.Contacts == 0 || body.Velocity.Length() >= 1)
        {
            body.Velocity -= new Vector3(0, 9.8f * frame, 0);
            Frames(1, frame);
            time += frame;
            Assert.True(time < 3, $"{body.Transform.Position} {body.Velocity}");
        }
        var place = body.Transform.Position;
        // An unturned box on this slope has its centre 0.2 + 0.6 × 0.2 = 0.32 above the ground
        // below it.
        Assert.InRange(place.Y - ground.HeightAt(place), 0.2f, 0.4f);

        // A kinematic body ignores its velocity and gives up its contacts, though it has not
        // moved.
        body.IsKinematic = true;
        body.Velocity = -Vector3.UnitY;
        Frames(3, frame);
        Assert.Equal((place, 0), (body.Transform.Position, coin.Contacts));
    }

    [Fact]
    public void Flung_things_pass_each_other_and_excluded_layers()
    {
        var one = Fling(new Vector3(-5, 0, 0), new Vector3(10, 0, 0));
        var other = Fling(new Vector3(5, 0, 0), new Vector3(-10, 0, 0));
        var wall = new SceneObject("wall") { Layer = 4 };
        wall.Add(new BoxCollider { Size = new Vector3(0.1f, 50, 50) });
        one.Find<BoxCollider>()!.ExcludedLayers = LayerMask.Of(4);

        // In one second the first travels 10, through the other and the excluded wall. The second
        // stops where half the wall and half the coin meet, 0.05 + 0.2 = 0.25.
        Frames(10, 0.1f);
        Assert.Equal(5, one.Transform.Position.X, 1e-3f);
        Assert.Equal(0.25f, other.Transform.Position.X, 0.02f);
        Assert.Equal(Vector3.Zero, other.Velocity);
        Assert.Equal((0, 1), (one.Find<Coin>()!.Contacts, other.Find<Coin>()!.Contacts));

        other.Find<BoxCollider>()!.Enabled = false;
        Frames(1);
        Assert.Equal(0, other.Find<Coin>()!.Contacts);
    }

    [Fact]
    public void Physics_steps_keep_the_pace_of_scaled_time()
    {
        var coin = new SceneObject("coin").Add<Coin>();
        Frames(60, 1 / 60f);
        // One second gives about 50 steps. The range allows for rounding and for time carried over
        // between frames.
        Assert.InRange(coin.Steps, 49, 50);
        coin.Steps = 0;
        Frames(2, 0.1f);
        Assert.InRange(coin.Steps, 10, 11);
        Time.Scale = 0;
        Frames(10, 0.1f);
        Assert.InRange(coin.Steps, 10, 11);
    }
}
