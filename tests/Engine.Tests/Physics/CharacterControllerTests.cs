/*
 * Moves a CharacterController against colliders and terrain and checks where it ends up. Fish,
 * Solid and Ground build the scene, and each Move acts at once, so the position can be read
 * straight after it. The distances expected follow from the sizes in Fish: radius 0.4 plus skin
 * 0.05 leaves its centre 0.45 from a wall. Random values come from one seeded sequence, so a
 * failure repeats.
 */
namespace Shoalkin.Engine.Tests;

public class CharacterControllerTests : WorldTest
{
    /// <summary>
    /// The runner makes a new instance for each test, so each begins the same sequence. One more or
    /// one fewer call to Any shifts all the values after it.
    /// </summary>
    private readonly Random random = new(5);

    private float Any(float low, float high) => low + (random.NextSingle() * (high - low));

    /// <summary>
    /// Half the height less the radius, 0.6 - 0.4, puts the centres of the capsule's round ends 0.2
    /// above and below its middle.
    /// </summary>
    private static CharacterController Fish(Vector3 place)
    {
        var fish = new SceneObject("fish");
        fish.Transform.Position = place;
        return fish.Add(new CharacterController { Radius = 0.4f, Height = 1.2f, SkinWidth = 0.05f });
    }

    private static Collider Solid(Vector3 place, Collider collider, Vector3 turn = default)
    {
        var holder = new SceneObject("rock");
        holder.Transform.SetPose(place, Angles.FromEuler(turn));
        return holder.Add(collider);
    }

    /// <summary>
    /// The height function gets coordinates from -40 to 40 relative to middle: 41 points, 2 apart,
    /// span 80, and the object is set back by 40 to centre them. Column 0 is thus x = -40 and
    /// column 20 is x = 0.
    /// </summary>
    private static Terrain Ground(Func<float, float, float> height, Vector3 middle = default)
    {
        var field = new HeightField(41, 41, 2);
        for (int row = 0; row < 41; row++)
        {
            for (int column = 0; column < 41; column++)
            {
                field[column, row] = height(column * 2 - 40, row * 2 - 40);
            }
        }
        var ground = new SceneObject("ground");
        ground.Transform.Position = middle - new Vector3(40, 0, 40);
        return ground.Add(new Terrain { Field = field });
    }

    [Fact]
    public void However_fast_it_goes_it_ends_up_in_nothing_solid()
    {
        // Far out, where positions are coarse.
        var middle = new Vector3(450, 0, -480);
        Ground((_, _) => Any(0, 5), middle);
        for (int i = 0; i < 60; i++)
        {
            var place = middle + new Vector3(Any(-20, 20), Any(2, 9), Any(-20, 20));
            var turn = new Vector3(Any(0, 90), Any(0, 90), Any(0, 90));
            // Fifteen of each kind. The boxes are only 0.1 thick, so a step of 2 could jump right
            // over one if only its end were tested.
            Solid(place, (i % 4) switch
            {
                0 => new BoxCollider { Size = new Vector3(Any(0.2f, 4), Any(0.2f, 4), 0.1f) },
                1 => new MeshCollider { Mesh = PhysicsQueryTests.Die(Any(1, 3)) },
                2 => new CapsuleCollider { Radius = Any(0.2f, 1), Height = Any(1, 5) },
                _ => new SphereCollider { Radius = Any(0.2f, 2) },
            }, turn);
        }
        var fish = Fish(middle + new Vector3(0, 20, 0));
        int bumps = 0;
        var way = -Vector3.UnitY;
        for (int i = 0; i < 5000; i++)
        {
            // Turns every ten moves. The last term pulls back towards the middle, with a strength
            // of 1 at a distance of 40, so that the fish does not wander off the ground.
            if (i % 10 == 0) { way = new Vector3(Any(-1, 1), Any(-1, 0.9f), Any(-1, 1)) + ((middle - fish.Transform.Position) / 40); }
            if (fish.Move(Vector3.Normalize(way) * 2) != CollisionFlags.None) { bumps++; }
            var place = fish.Transform.Position;
            // Tests the two round ends of the capsule at their full radius. The skin is not
            // counted, so it is what keeps them clear of a touch.
            Assert.False(Physics.AnyInSphere(place + new Vector3(0, 0.2f, 0), 0.4f, LayerMask.All), $"{i}: {place}");
            Assert.False(Physics.AnyInSphere(place - new Vector3(0, 0.2f, 0), 0.4f, LayerMask.All), $"{i}: {place}");
        }
        // Guards against an empty success: the fish has to hit things often, yet also move freely
        // at times instead of being stuck.
        Assert.InRange(bumps, 1000, 4900);
    }

    [Fact]
    public void It_slides_along_what_it_meets_and_rests_in_a_corner()
    {
        // The near faces of the two walls lie at z = 5 and x = 10, half a thickness before their
        // centres.
        Solid(new Vector3(0, 0, 5.5f), new BoxCollider { Size = new Vector3(100, 100, 1) });
        Solid(new Vector3(10.5f, 0, 0), new BoxCollider { Size = new Vector3(1, 100, 100) });
        var fish = Fish(Vector3.Zero);

        // The wall stops z at 5 - 0.45 = 4.55, while x gets its whole 6.
        Assert.Equal(CollisionFlags.Sides, fish.Move(new Vector3(6, 0, 6)));
        Assert.Equal(6, fish.Transform.Position.X, 1e-3f);
        Assert.Equal(4.55f, fish.Transform.Position.Z, 1e-3f);

        Frames(1);
        // Each move adds at least 0.25 along x, so twenty make 5 or more, enough for the 3.55 left
        // before the second wall.
        for (int i = 0; i < 20; i++)
        {
            fish.Move(new Vector3(Any(0.05f, 0.1f), 0, Any(0.05f, 0.1f)) * 5);
        }
        var corner = fish.Transform.Position;
        for (int i = 0; i < 100; i++)
        {
            fish.Move(new Vector3(Any(0.05f, 0.1f), 0, Any(0.05f, 0.1f)));
            Assert.True(Vector3.Distance(corner, fish.Transform.Position) < 1e-3f, $"{fish.Transform.Position}");
        }
        // Pressing into the corner must not make it stick: a move away from one wall is carried
        // out in full.
        fish.Move(new Vector3(-0.1f, 0, 0));
        Assert.Equal(corner.X - 0.1f, fish.Transform.Position.X, 1e-3f);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.5f, 0)]
    [InlineData(0, 0.3f)]
    public void Seams_of_the_ground_do_not_hold_it_up(float slopeX, float slopeZ)
    {
        var ground = Ground((x, z) => 20 + (x * slopeX) + (z * slopeZ));
        var fish = Fish(ground.WorldBounds.Center + new Vector3(-25, 0, -20));
        var way = new Vector3(0.1f, -0.02f, 0.083f);
        // Sinks until it stands on the ground. On the slope of 0.5 it starts 12.5 above, since 25
        // to the side of the middle the ground is that much lower.
        while (!fish.IsGrounded)
        {
            fish.Move(-0.1f * Vector3.UnitY);
        }
        // This move only settles the fish. The next one gives the step that the 400 after it must
        // repeat, over about 40 units and thus many seams, 2 apart.
        fish.Move(way);
        var before = fish.Transform.Position;
        fish.Move(way);
        var step = fish.Transform.Position - before;
        for (int i = 0; i < 400; i++)
        {
            before = fish.Transform.Position;
            fish.Move(way);
            Assert.True(Vector3.Distance(step, fish.Transform.Position - before) < 2e-3f, $"{i}: {fish.Transform.Position - before} for {step}");
        }
    }

    [Fact]
    public void Switched_off_it_stays_and_put_into_a_rock_it_comes_out()
    {
        var fish = Fish(Vector3.Zero);
        fish.Enabled = false;
        fish.Move(Vector3.UnitX);
        Assert.Equal(Vector3.Zero, fish.Transform.Position);

        var rock = Solid(new Vector3(50, 0, 0), new MeshCollider { Mesh = PhysicsQueryTests.Die(4) });
        // The rock's face is at x = 48, so the centre is 0.2 inside. The tiny move along z then
        // has to push it back to 48 - 0.45 = 47.55.
        fish.Transform.Position = new Vector3(48.2f, 0, 0);
        fish.Enabled = true;
        fish.Move(new Vector3(0, 0, 0.01f));
        Assert.Equal(48 - 0.45f, fish.Transform.Position.X, 2e-3f);
        Assert.False(rock.Touches(new RoundedBox(fish.Transform.Position, 0.4f)));
    }
}
