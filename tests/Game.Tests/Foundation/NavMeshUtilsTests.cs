/*
 * Checks the helpers for finding ground and steering agents on a baked mesh. The constructor bakes
 * the ground, and xUnit runs it before each case, so the mesh is there before AddAgent places an
 * agent at (10, 0, 10). Frames then lets the world move on between setting an agent up and reading
 * it.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class NavMeshUtilsTests : WorldTest
{
    public NavMeshUtilsTests()
    {
        var geometry = new NavGeometry();
        geometry.AddGround(new HeightField(31, 31, 2), default);
        Navigation.Bake(geometry, new NavSettings());
    }

    /// <summary>
    /// Five steps from 1 to 20 are 4.75 apart, so a height of 19.5 is reached by the last try. A
    /// single step tries the minimum of 1 and misses ground 3 away. An area mask of 0 admits no
    /// area, even with the point on the ground.
    /// </summary>
    [Theory]
    [InlineData(3, 1, 20, 5, -1, true)]
    // Tries 1, 5.75, 10.5 metres and so on.
    [InlineData(19.5f, 1, 20, 5, -1, true)]
    [InlineData(3, 1, 20, 1, -1, false)]
    [InlineData(30, 1, 20, 5, -1, false)]
    [InlineData(0, 1, 20, 5, 0, false)]
    public void The_search_for_ground_widens_step_by_step(float height, float min, float max, int steps, int areas, bool isFound)
    {
        Assert.Equal(isFound, NavMeshUtils.SamplePositionIterative(new Vector3(30, height, 30), out var hit, min, max, steps, areas));
        Assert.Equal(isFound, hit.IsFound);
    }

    [Fact]
    public void An_agent_has_arrived_when_there_is_nothing_left_to_go()
    {
        var agent = AddAgent(new NavAgent { BaseOffset = 2 });
        Assert.True(NavMeshAgentUtils.HasReachedDestination(agent));

        agent.Destination = new Vector3(20, 0, 10);
        Assert.False(NavMeshAgentUtils.HasReachedDestination(agent));
        Frames(30);
        Assert.False(NavMeshAgentUtils.HasReachedDestination(agent));
        // A stopped agent counts as arrived wherever it stands, so the flag is taken back before
        // the rest of the way is tested.
        agent.IsStopped = true;
        Assert.True(NavMeshAgentUtils.HasReachedDestination(agent));
        agent.IsStopped = false;

        Frames(600);
        Assert.Equal(20, agent.Transform.Position.X, 0.1f);
        Assert.True(NavMeshAgentUtils.HasReachedDestination(agent));
    }

    /// <summary>
    /// From a top speed of 4, slowing by 2 per second takes 4 * 4 / (2 * 2) = 4 metres. With 2
    /// metres left the speed is 4 * 2 / 4 = 2; farther off it rises by 1 * 0.1 to 3.6, and close by
    /// it does not fall below 0.1.
    /// </summary>
    [Theory]
    // It brakes over the last four metres.
    [InlineData(10, 3.6f)]
    [InlineData(2, 2)]
    [InlineData(0.01f, 0.1f)]
    public void The_speed_rises_evenly_and_falls_with_the_distance(float distance, float expected)
    {
        var agent = AddAgent(new NavAgent { Speed = 3.5f, StoppingDistance = 1 });
        Assert.False(NavMeshAgentUtils.CheckForCustomSpeedControl(agent));
        // The agent starts at 10 and stops 1 short, so the distance of the row is what remains to
        // go.
        agent.Destination = new Vector3(11 + distance, 0, 10);
        // Stopped, it keeps that distance while the frame passes.
        agent.IsStopped = true;
        Frames(1);

        NavMeshAgentUtils.UpdateSpeedCustom(agent, 4, 1, 2, 0.1f);
        Assert.Equal(expected, agent.Speed, 0.01f);
        Frames(1);
        // The mark left by UpdateSpeedCustom still holds one frame later and is gone after two, so
        // the update has to be repeated to keep control.
        Assert.True(NavMeshAgentUtils.CheckForCustomSpeedControl(agent));
        Frames(1);
        Assert.False(NavMeshAgentUtils.CheckForCustomSpeedControl(agent));
    }

    [Fact]
    public void A_steered_agent_turns_no_faster_than_it_may()
    {
        var agent = AddAgent(new NavAgent { AutoBraking = false });
        agent.Destination = new Vector3(40, 0, 10);
        Frames(1);
        var (velocity, speed) = (new Vector3(0, 0, 3), 3f);
        agent.Velocity = velocity;

        NavMeshAgentUtils.UpdateVelocity(agent, ref velocity, ref speed, 0.1f, 90, 0);
        // The goal lies 90 degrees to the side, and 90 degrees per second for 0.1 seconds allows
        // 9.
        Assert.Equal(9, Angles.HeadingOf(velocity), 0.01f);
        Assert.Equal(3.5f, speed, 0.01f);
        float uncut = speed;
        NavMeshAgentUtils.UpdateVelocity(agent, ref velocity, ref speed, 0.1f, 90, 50);
        Assert.True(speed < uncut, $"{speed}");
    }

    private static NavAgent AddAgent(NavAgent agent)
    {
        var body = new SceneObject("agent");
        // Placed before the agent is added, so the agent starts at this spot.
        body.Transform.Position = new Vector3(10, 0, 10);
        return body.Add(agent);
    }
}
