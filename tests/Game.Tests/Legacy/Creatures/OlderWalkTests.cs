/*
 * Builds a small field with one wolf of the older kind and checks how it moves: over a link across
 * a ditch, up slopes, through water, and while it stands about. The tests with a wolf call Start
 * first, directly or through SendOverDitch; it lays the ground, builds the navigation and sets the
 * shared wolf field. They then let frames pass, 60 to the second, and compare positions, states
 * and animator values with worked-out numbers. The route test needs no wolf and asks a RouteSolver
 * directly.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>How creatures of the older generation get about, and what is seen of it.</summary>
public class OlderWalkTests : WorldTest
{
    private NPC_Legacy wolf = null!;

    private void Start(Vector3 place, Action? fill = null)
    {
        // The callback gives this its value, and OlderCreature.Add needs it below, so the kind has
        // to be registered by the time Field.Start returns.
        EnemyScheme kind = null!;
        Field.Start(50, () =>
        {
            kind = OlderCreature.AddKind("Wolf");
            // Runs before the navigation is built, so that ground, links and water added by a test
            // are already there for it.
            fill?.Invoke();
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        });
        OlderCreature.AddSpawner();
        OlderCreature.AddPlayer(new Vector3(20, 0, 20));
        wolf = OlderCreature.Add(kind, place);
        Frames(1);
    }

    /// <summary>It lies between two meadows.</summary>
    private void SendOverDitch(float farHeight)
    {
        Start(new Vector3(0, 0, -6), () =>
        {
            // The ditch is 4 wide and 3 deep. The link begins and ends 1 away from its edges, at Z
            // -3 and 3.
            AddGround(place => MathF.Abs(place.Z) < 2 ? -3 : place.Z > 0 ? farHeight : 0);
            new SceneObject("Link").Add(new NavLink { Start = new Vector3(0, 0, -3), End = new Vector3(0, farHeight, 3) });
        });
        // The same 10 stands in the flight time that the jump test works out.
        PlayerManager_Legacy.Required.gravity = 10;
        wolf.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        Send(new Vector3(0, farHeight, 10), 3);
    }

    private void Send(Vector3 place, float speed)
    {
        wolf.NavMeshAgent_Legacy.Speed = speed;
        wolf.NavMeshAgent_Legacy.SetDestination(place);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void It_turns_to_the_far_side_of_a_gap_and_jumps_a_little_higher_than_that(float farHeight)
    {
        SendOverDitch(farHeight);
        float highest = 0;
        int turning = 0, flying = 0;
        for (int i = 0; i < 1200 && Vector3.Distance(wolf.Position, new Vector3(0, farHeight, 10)) > 0.2f; i++)
        {
            Frames(1);
            highest = Math.Max(highest, wolf.Position.Y);
            // Jumping is asked first, so turning counts just those frames on the link in which the
            // wolf is still or again on its feet.
            if (wolf.StateController.IsJumping) { flying++; }
            else if (wolf.StateController.IsTraversingNavLink) { turning++; }
            if (wolf.StateController.IsTraversingNavLink) { Assert.False(wolf.IsSetPathAndWarpAllowed); }
        }
        Assert.InRange(Vector3.Distance(wolf.Position, new Vector3(0, farHeight, 10)), 0, 0.2f);
        Assert.Equal(farHeight + 0.2f, highest, 0.03f);
        // Time up to the top plus time down the last 0.2, each as the root of 2h/g. For a level
        // far side that is 0.2 + 0.2 = 0.4 seconds or 24 frames; for one 1 higher, 0.49 + 0.2 =
        // 0.69 seconds or about 41.
        float time = MathF.Sqrt(2 * (farHeight + 0.2f) / 10) + MathF.Sqrt(2 * 0.2f / 10);
        Assert.Equal(time * 60, flying, 3f);
        Assert.InRange(turning, 1, 60);
    }

    [Fact]
    public void Whoever_dies_in_a_leap_comes_down()
    {
        SendOverDitch(farHeight: 0);
        // Set while the wolf is still walking up to the link. The leap now peaks at 1.2, so 1.1 is
        // reached shortly before the top and the wolf dies high in the air.
        NPCManager_Legacy.Required.jumpExtraHeight = 1.2f;
        while (wolf.Position.Y < 1.1f) { Frames(1); }
        wolf.DamageTaker.Die(withAnimation: true);
        while (wolf.DamageTaker.CurLifeState != DamageTaker_Legacy.LifeState.Dead) { Frames(1); }
        Assert.Equal(0, wolf.GraphicGO.Transform.Position.Y, 0.05f);
    }

    /// <summary>
    /// The ground rises towards positive Z. Heading 0 looks uphill, 180 downhill and 90 along the
    /// slope, where the body stays level. A slope of 40 shows the limit of 30.
    /// </summary>
    [Theory]
    [InlineData(20, 0, 20)]
    [InlineData(20, 180, -20)]
    [InlineData(20, 90, 0)]
    [InlineData(40, 0, 30)]
    public void Its_body_leans_with_the_ground_as_far_as_it_can(float slope, float heading, float leaning)
    {
        Start(Vector3.Zero, () => AddGround(place => place.Z * MathF.Tan(slope * Angles.ToRadians)));
        wolf.Transform.Rotation = Angles.FromEuler(0, heading);
        Frames(120);
        var body = wolf.GraphicGO.Transform;
        // Forward has length one, so its Y is the sine of the pitch: 0.342 gives 20 degrees.
        Assert.Equal(leaning, MathF.Asin(body.Forward.Y) * Angles.ToDegrees, 0.5f);
        Assert.Equal(0, body.Right.Y, 0.01f);
        Assert.Equal(0, body.Position.Y, 0.02f);
    }

    [Theory]
    [InlineData(0.3f, false, 0.3f)]
    [InlineData(1.2f, true, 0.51f)]
    public void It_wades_and_swims(float depth, bool swims, float bodyDepth)
    {
        Start(Vector3.Zero, () =>
        {
            // The ground beyond Z -5 is a dry shore at height 0. The pond's box reaches from -10
            // to 0, so its surface is level with the shore and the depth there is 0.
            AddGround(place => place.Z < -5 ? 0 : -depth);
            var pond = new SceneObject("Pond") { Layer = Layers.Water };
            pond.Add(new BoxCollider { Size = new Vector3(100, 10, 10), Center = new Vector3(0, -5, 0), IsTrigger = true });
            pond.Add<Water>();
            Effects.AddPool();
            Scenes.FindFirst<VFXManager_Legacy>()!.SwimVfxTemplate = new Template("Ripples", static root =>
            {
                root.Add(new VFXEffect { loop = true });
                root.AddChild("Waves").Add(new SlowAction(1));
            });
        });
        Frames(120);
        Assert.Equal((true, swims, 0), (wolf.WaterFinder.IsInWater, wolf.WaterFinder.IsSwimming, wolf.WaterFinder.WaterSurfaceY));
        // At a depth of 0.3 the wolf stands on the bottom; at 1.2 it floats with its body 0.51
        // below the surface.
        Assert.Equal(-bodyDepth, wolf.GraphicGO.Transform.Position.Y, 0.02f);
        Assert.Equal(swims, wolf.Animator!.GetBool("IsSwimming"));

        var ripples = Scenes.FindAll<VFXEffect>().Find(static effect => effect.Name == "Ripples")!;
        Assert.Equal((true, false), (ripples.IsPlaying, ripples.IsStopping));

        wolf.NavMeshAgent_Legacy.Warp(new Vector3(0, 0, -10));
        Frames(30);
        // Half a second after leaving the water the ripples may be fading or already over; both
        // will do.
        Assert.True(ripples.IsStopping || !ripples.IsPlaying);
        Assert.Equal((false, false, 0), (wolf.WaterFinder.IsInWater, wolf.WaterFinder.IsSwimming, wolf.WaterFinder.Depth));
    }

    [Fact]
    public void Standing_about_it_finds_something_to_do_unless_it_listens()
    {
        Start(Vector3.Zero);
        var patrol = new SquadPatrolState_Legacy();
        // Sixty seconds outlast the twenty that are watched.
        patrol.ChangePatrolAreaTimer.Restart(60);
        wolf.Squad!.ChangeState(patrol, SquadState_Legacy.DefaultStateEnterArgs.Empty);
        var seen = new HashSet<int>();
        for (int i = 0; i < 60 * 20; i++)
        {
            Frames(1);
            seen.Add(wolf.Animator!.GetInt("IdleType"));
        }
        Assert.Equal([0, 1], seen.Order());
        // Standing, the speed is 0, but the animation speed stays at its minimum instead of
        // falling to 0 with it.
        Assert.Equal((0, wolf.AnimatorController.MinForwardSpeed), (wolf.Animator!.GetFloat("Speed"), wolf.Animator.GetFloat("MoveAnimationSpeed")));

        Send(new Vector3(0, 0, 10), 1);
        Frames(30);
        Assert.Equal((0, 1), (wolf.Animator.GetInt("IdleType"), MathF.Round(wolf.Animator.GetFloat("Speed"), 2)));
    }

    /// <summary>Seconds since the start, and where somebody is then who goes to and fro over ten metres.</summary>
    [Theory]
    [InlineData(0, 2, 2)]
    [InlineData(0, 4, 6)]
    [InlineData(0, 6, 10)]
    [InlineData(0, 8, 6)]
    [InlineData(3, 4, 6)]
    [InlineData(3, 6, 9.5f)]
    [InlineData(3, 9, 10)]
    [InlineData(3, 12, 8)]
    [InlineData(3, 23, 4)]
    public void A_route_is_walked_by_the_clock(float wait, double time, float place)
    {
        var (start, end) = (AddPoint(0), AddPoint(10));
        // Top speed 2, acceleration 1: the first 2 seconds cover 2 metres. Without a wait the
        // walker turns at full speed, reaching 10 at second 6. With a wait of 3 it slows down,
        // arrives at second 7, leaves at 10 and is at 8 by second 12. It is back at 0 by 17 and
        // leaves again at 20, hence 4 at second 23.
        var (position, _) = new RouteSolver([start, end], 2, 1).Solve(time);
        Assert.Equal(place, position.Z, 0.01f);

        NPCWaypoint AddPoint(float z) =>
            new SceneObject("Point") { Transform = { Position = new Vector3(0, 0, z) } }.Add(new NPCWaypoint { WaitTime = wait });
    }

    /// <summary>Takes the place of the flat ground.</summary>
    private static void AddGround(Func<Vector3, float> heightAt)
    {
        // The flat terrain must be gone before Start builds the navigation in the same callback.
        Scenes.FindFirst<Terrain>()!.SceneObject.DestroyNow();
        var corner = new Vector3(-25, 0, -25);
        // 101 points half a metre apart span 50 metres, from -25 to 25.
        var field = new HeightField(101, 101, 0.5f);
        for (int i = 0; i < field.Heights.Length; i++)
        {
            // Heights lie row by row: the remainder gives X, the quotient Z. Index 205 is column 3
            // of row 2, at X -23.5 and Z -24.
            field.Heights[i] = heightAt(corner + (new Vector3(i % field.Columns, 0, i / field.Columns) * 0.5f));
        }
        new SceneObject("Hills") { Layer = Layers.Ground, Transform = { Position = corner } }.Add(new Terrain { Field = field });
    }
}
