/*
 * Drives the wolf with pressed keys over made-up ground and checks where it gets to: speed,
 * slopes, obstacles, leaps, falls and water. Each test calls Clearing.Start first, with a height
 * for every x and z where the ground is not flat and a fill that adds obstacles or water, and
 * keeps the wolf in the shared field that Place reads. Then keys are held while frames run, and
 * positions before and after are compared. The wolf runs towards growing z with W, and 60 frames
 * are one second, so a full run covers 6 m in that time.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>What a hand on the keyboard feels of the wolf, with the numbers that the forest has.</summary>
public class WolfWalkTests : WorldTest
{
    /// <summary>
    /// Set by each test from Clearing.Start; Place fails if it is read before that.
    /// </summary>
    private Player_Legacy wolf = null!;

    private Vector3 Place => wolf.Transform.Position;

    /// <summary>
    /// Metres of rise for each metre of z: about 0.7 at 35 degrees and 1.73 at 60. A negative angle
    /// gives ground that falls away ahead.
    /// </summary>
    private static float Slope(float degrees) => MathF.Tan(degrees * Angles.ToRadians);

    [Fact]
    public void It_is_quick_to_run_and_comes_softly_to_a_stop()
    {
        wolf = Clearing.Start();
        Keys.Press(KeyCode.W);
        // Half a second to gather speed, so that the distance measured next is that of a full run.
        Frames(30);
        var before = Place;
        Frames(60);
        Assert.Equal(6, Vector3.Distance(before, Place), 0.1f);
        Assert.Equal(0, Place.Y, 0.02f);
        Assert.True(wolf.Movement.IsGrounded);

        Keys.Release(KeyCode.W);
        before = Place;
        Frames(20);
        Assert.InRange(Vector3.Distance(before, Place), 0.3f, 1);
        before = Place;
        Frames(60);
        // Compared without tolerance: once it has come to rest, even the slightest creeping fails.
        Assert.Equal((before, 0f), (Place, wolf.Movement.CurSpeed));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(15)]
    [InlineData(-15)]
    [InlineData(35)]
    [InlineData(-35)]
    public void On_a_slope_it_stands_still_and_runs_as_quickly_as_on_the_flat(float degrees)
    {
        wolf = Clearing.Start((_, z) => z * Slope(degrees));
        Frames(30);
        var before = Place;
        Frames(300);
        Assert.Equal((before, true), (Place, wolf.Movement.IsGrounded));

        Keys.Press(KeyCode.W);
        Frames(30);
        before = Place;
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            Assert.True(wolf.Movement.IsGrounded);
            Assert.Equal(Place.Z * Slope(degrees), Place.Y, 0.15f);
        }
        // The distance is taken along the slope, not on the map. At 35 degrees 6 m of running are
        // about 4.9 m of z and 3.4 m of height.
        Assert.Equal(6, Vector3.Distance(before, Place), 0.15f);
        // The forward direction has length one, so the arcsine of its height is the tilt of the
        // body: 0.5 gives 30 degrees.
        Assert.Equal(degrees, MathF.Asin(wolf.GraphicGO.Transform.Forward.Y) * Angles.ToDegrees, 2f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_does_not_run_through_animals_and_its_friends_step_aside(bool isFriend)
    {
        // Both kinds are made inside the fill, while Start runs, and kept here because the animal
        // is added only afterwards.
        EnemyScheme boar = null!;
        AllyScheme deer = null!;
        wolf = Clearing.Start(fill: () =>
        {
            (boar, deer) = (OlderCreature.AddKind("Boar"), OlderCreature.AddAllyKind("Deer"));
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
            new SceneObject("Allies").Add<AllySpawner>();
        });
        var place = Place + new Vector3(0, 0, 4);
        var other = isFriend ? OlderCreature.AddAlly(deer, place) : OlderCreature.Add(boar, place);
        EnemySpawner_Legacy.Required.SpawnedNPCs.Add(other);
        float nearest = float.MaxValue;
        Keys.Press(KeyCode.W);
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            nearest = MathF.Min(nearest, Vector3.Distance(Place, other.Position));
        }
        // The lower bound keeps the bodies apart. The upper one proves that the wolf did come up
        // to the animal, which began 4 m ahead.
        Assert.InRange(nearest, 0.6f, 1.5f);
        // The friend must have moved more than half a metre by now, and the boar must not have.
        Assert.Equal(isFriend, Vector3.Distance(place, other.Position) > 0.5f);

        // Nobody is shut in by a throng.
        Frames(180);
        Assert.True(Place.Z > 6);
    }

    /// <param name="slope">Of the ground, degrees.</param>
    /// <param name="trunks">How far each is aside, metres.</param>
    [Theory]
    [InlineData(0, 0f)]
    [InlineData(0, 0.001f)]
    [InlineData(0, -0.5f, 0.5f)]
    [InlineData(0, -0.35f, 0.5f)]
    [InlineData(0, -1.5f, -0.5f, 0.5f, 1.5f, 2.5f)]
    // It almost fits between them.
    [InlineData(0, -0.71f, 0.71f)]
    [InlineData(30, -0.71f, 0.71f)]
    [InlineData(30, 0f)]
    public void It_gets_round_trees_that_it_runs_against(float slope, params float[] trunks)
    {
        wolf = Clearing.Start((_, z) => z * Slope(slope), () =>
        {
            foreach (float aside in trunks)
            {
                // The foot is raised with the ground: on a slope of 30 degrees it is at about 2.3
                // m. Trunks 0.71 m to either side leave a gap of 0.82 m, and those in the row of
                // five only 0.4 m. One right ahead gives no nearer side to turn to.
                var trunk = new SceneObject("Trunk") { Layer = Layers.Obstacle, Transform = { Position = new Vector3(aside, 4 * Slope(slope), 4) } };
                trunk.Add(new CapsuleCollider { Radius = 0.3f, Height = 5, Center = new Vector3(0, 2, 0) });
            }
        });
        Keys.Press(KeyCode.W);
        Frames(300);
        // Five seconds of free running would be about 30 m, so there is time to spare for finding
        // a way round.
        Assert.True(Place.Z > 6);
    }

    /// <param name="width">Of a stone right ahead, metres.</param>
    /// <param name="height">Metres.</param>
    [Theory]
    [InlineData(1.5f, 2)]
    [InlineData(7, 0.7f)]
    public void It_gets_round_a_narrow_stone_and_over_a_low_one(float width, float height)
    {
        wolf = Clearing.Start(fill: () =>
        {
            var stone = new SceneObject("Stone") { Layer = Layers.Obstacle, Tag = Tags.Stone, Transform = { Position = new Vector3(0, 0, 4) } };
            // Twice the height, because half of the box lies under the ground: the stone of 0.7 m
            // is 1.4 m tall in all and shows its upper half.
            stone.Add(new BoxCollider { Size = new Vector3(width, height * 2, 0.8f) });
        });
        Keys.Press(KeyCode.W);
        Frames(300);
        Assert.True(Place.Z > 6);
    }

    /// <summary>Its body is broad and its head reaches far before it.</summary>
    [Fact]
    public void Its_head_stays_out_of_walls()
    {
        const float Wall = 4;
        wolf = Clearing.Start(fill: static () => AddWall(Wall, yaw: 0));
        float farthest = 0;
        // Between the runs against the wall the wolf turns right and left along it, so its head
        // also swings round close to the stone.
        foreach (var key in new[] { KeyCode.W, KeyCode.D, KeyCode.W, KeyCode.A, KeyCode.W })
        {
            Keys.Press(key);
            for (int i = 0; i < 60; i++)
            {
                Frames(1);
                farthest = MathF.Max(farthest, wolf.PickSlot.Position.Z);
            }
            Keys.Release(key);
        }
        // The upper bound lets the slot reach 0.1 m past the wall's face. The lower one makes sure
        // that the wolf got there at all.
        Assert.InRange(farthest, Wall - 0.5f, Wall + 0.1f);
    }

    /// <param name="angle">Between its way and the wall, on either side, degrees.</param>
    [Theory]
    [InlineData(30)]
    [InlineData(-30)]
    [InlineData(60)]
    [InlineData(-60)]
    public void It_runs_on_along_a_wall_that_it_meets_at_an_angle(float angle)
    {
        // The yaw turns the wall's face, not its length: 90 - 30 = 60 leaves 30 degrees between
        // the wall and the way of the wolf. Negative angles mirror this to the other side.
        wolf = Clearing.Start(fill: () => AddWall(2, yaw: angle > 0 ? 90 - angle : -90 - angle));
        Keys.Press(KeyCode.W);
        Frames(60);
        var before = Place;
        Frames(60);
        // Only the part of the speed along the wall can remain. Of 6 m that is 5.2 m at 30 degrees
        // and 3 m at 60; the test asks for more than 4.3 m and 2.5 m.
        Assert.True(Vector3.Distance(before, Place) > 5 * MathF.Cos(angle * Angles.ToRadians), $"{Vector3.Distance(before, Place):0.0} m in a second");
    }

    [Fact]
    public void It_slides_down_what_is_too_steep_and_does_not_get_up_there()
    {
        wolf = Clearing.Start((_, z) => MathF.Max(z - 5, 0) * Slope(60));
        Keys.Press(KeyCode.W);
        Frames(120);
        // Both keys stay down for the next 240 frames, so leaping must not carry it up the slope
        // either.
        Keys.Press(KeyCode.Space);
        for (int i = 0; i < 240; i++)
        {
            Frames(1);
            Assert.InRange(Place.Y, -0.05f, 2.2f);
        }
        // Ten metres beyond the foot of the slope at z = 5, at just the height of the ground
        // there, about 17.3 m.
        wolf.Movement.Teleport(new Vector3(0, 10 * Slope(60), 15), Quaternion.Identity);
        Keys.Release(KeyCode.W);
        Frames(240);
        Assert.Equal(0, Place.Y, 0.02f);
    }

    [Fact]
    public void A_leap_takes_it_up_and_ahead_and_is_heard_of_twice()
    {
        wolf = Clearing.Start();
        int leaps = 0;
        PlayerMovement.LandedArgs? landing = null;
        PlayerMovement.jumpEvent += () => leaps++;
        PlayerMovement.Landed += (_, args) => landing = args;
        Keys.Press(KeyCode.W);
        Frames(60);
        var before = Place;
        // With no frames after the key, the loop below counts from the very start of the leap.
        Press(KeyCode.Space, 1, after: 0);
        float highest = 0;
        int frames = 0;
        // The limit ends the loop if no landing is ever reported; 120 frames then fail the range
        // below.
        while (landing is null && frames < 120)
        {
            Frames(1);
            frames++;
            highest = MathF.Max(highest, Place.Y);
        }
        Assert.Equal(1, leaps);
        Assert.InRange(highest, 1.2f, 1.6f);
        Assert.InRange(frames, 35, 50);
        // It keeps its running speed in the air: a leap of 42 frames has to carry it 4.2 m.
        Assert.Equal(6 * frames / 60f, Place.Z - before.Z, 0.3f);
        Assert.Equal((false, false), (landing!.Value.byTeleport, landing.Value.jumpHeightExceded));
        Assert.Equal(9, landing.Value.fallSpeed, 0.5f);
    }

    [Fact]
    public void It_falls_off_a_cliff_and_follows_the_ground_where_it_only_dips()
    {
        // A step down of 0.3 m at z = 6 and a cliff of 7.7 m at z = 12. The first check is made at
        // 11, between the two.
        wolf = Clearing.Start((_, z) => z > 12 ? -8 : z > 6 ? -0.3f : 0);
        var landings = new List<PlayerMovement.LandedArgs>();
        PlayerMovement.Landed += (_, args) => landings.Add(args);
        Keys.Press(KeyCode.W);
        while (Place.Z < 11) { Frames(1); }
        Assert.Empty(landings);
        Assert.True(wolf.Movement.IsGrounded);
        Frames(150);
        Assert.Equal(-8, Place.Y, 0.02f);
        // The speed of a free fall, the root of 2 * 28 * 7.7, is about 20.8 metres a second.
        // Single also proves that the dip was not reported as a landing.
        Assert.Equal(MathF.Sqrt(2 * 28 * 7.7f), Assert.Single(landings).fallSpeed, 1f);
        Assert.True(landings[0].jumpHeightExceded);
    }

    [Fact]
    public void Who_cannot_move_falls_all_the_same()
    {
        wolf = Clearing.Start();
        wolf.Movement.Teleport(new Vector3(0, 10, 0), Quaternion.Identity);
        wolf.DamageTaker.ChangeState(DamageTaker_Legacy.LifeState.Dying);
        Keys.Press(KeyCode.W);
        Frames(90);
        // Distance from the point right below: it has come down 10 m and the held key has not
        // moved it sideways.
        Assert.Equal(0, (Place - Vector3.Zero).Length(), 0.05f);
    }

    [Fact]
    public void Deep_water_carries_it_and_it_walks_out_again()
    {
        // The bed sinks by 0.4 m a metre from z = 3, is 4 m deep at z = 13 and rises again to
        // level ground at z = 23.
        wolf = Clearing.Start((_, z) => -MathF.Min(MathF.Max(z - 3, 0), MathF.Max(23 - z, 0)) * 0.4f,
            () => Clearing.AddPond(new Vector3(0, -0.2f, 13), new Vector3(40, 10, 24)));
        var swims = new List<bool>();
        // The state is read while the event is raised, so the list shows the order of the changes,
        // and one entry too many if it wavered at the shore.
        PlayerWaterFinder.SwimStateChanged += () => swims.Add(wolf.WaterFinder.IsSwimming);
        Keys.Press(KeyCode.W);
        while (Place.Z < 12) { Frames(1); }
        Assert.Equal(-0.2f - wolf.WaterFinder.SwimDepth, Place.Y, 0.02f);
        float before = Place.Z;
        Frames(60);
        Assert.Equal(PlayerManager_Legacy.Required.speedSwim, Place.Z - before, 0.1f);

        Keys.Release(KeyCode.W);
        Frames(60);
        var place = Place;
        Frames(60);
        Assert.Equal(place, Place);
        Keys.Press(KeyCode.W);
        while (Place.Z < 26) { Frames(1); }
        Assert.Equal([true, false], swims);
        Assert.Equal((true, 0), (wolf.Movement.IsGrounded, MathF.Round(Place.Y, 1)));
    }

    [Fact]
    public void A_leap_into_deep_water_hides_it_for_a_moment_only()
    {
        wolf = Clearing.Start((_, z) => z > 8 ? -4 : 0.3f, () => Clearing.AddPond(new Vector3(0, 0, 18), new Vector3(40, 10, 20)));
        Keys.Press(KeyCode.W);
        while (Place.Z < 6) { Frames(1); }
        Press(KeyCode.Space, 1, after: 0);
        int hidden = 0;
        for (int i = 0; i < 150; i++)
        {
            Frames(1);
            // Deeper than twice its swimming depth counts as hidden. At most 15 of the 150 frames,
            // a quarter of a second, may be.
            if (Place.Y < -2 * wolf.WaterFinder.SwimDepth) { hidden++; }
        }
        Assert.InRange(hidden, 0, 15);
        Assert.Equal(-wolf.WaterFinder.SwimDepth, Place.Y, 0.02f);
    }

    /// <summary>
    /// The near face lies the given distance from the origin in the direction of the yaw, since the
    /// centre is 1 m further and the box 2 m thick. At 40 m wide it is not to be walked round.
    /// </summary>
    private static void AddWall(float away, float yaw)
    {
        var rotation = Angles.FromEuler(0, yaw);
        var wall = new SceneObject("Wall") { Layer = Layers.Obstacle };
        wall.Transform.SetPose(Vector3.Transform(new Vector3(0, 0, away + 1), rotation), rotation);
        wall.Add(new BoxCollider { Size = new Vector3(40, 6, 2) });
    }
}
