namespace Shoalkin.Engine.Tests;

public class NavigationTests : WorldTest
{
    /// <summary>Level ground of 60 by 60 metres, with boxes on it that stand 3 metres high.</summary>
    private static void Bake(params (float X, float Z, float Width, float Depth)[] boxes)
    {
        var geometry = new NavGeometry();
        geometry.AddGround(new HeightField(31, 31, 2), default);
        foreach (var (x, z, width, depth) in boxes)
        {
            geometry.AddSolid(Shapes.Box, Matrix4x4.CreateScale(width, 6, depth) * Matrix4x4.CreateTranslation(x, 0, z));
        }
        Navigation.Bake(geometry, new NavSettings());
    }

    private static NavAgent Agent(Vector3 position)
    {
        var body = new SceneObject("agent");
        body.Transform.Position = position;
        return body.Add(new NavAgent());
    }

    [Fact]
    public void The_nearest_point_lies_below_or_else_beside_the_obstacle()
    {
        Bake((30, 30, 10, 10));
        Assert.True(Navigation.FindNearest(new Vector3(10, 3, 10), 5, out var hit));
        Assert.Equal((new Vector3(10, 0, 10), 3f, 1), (hit.Position, hit.Distance, hit.AreaMask));
        Assert.False(Navigation.FindNearest(new Vector3(10, 3, 10), 2, out hit));
        Assert.False(hit.IsFound);

        Assert.True(Navigation.FindNearest(new Vector3(33, 0, 30), 5, out hit));
        Assert.InRange(hit.Position.X, 35.4f, 36.1f);
        Assert.Equal(30, hit.Position.Z, 2);
        Assert.False(Navigation.FindNearest(new Vector3(33, 0, 30), 5, out _, NavAreas.MaskOf("Water")));
    }

    [Fact]
    public void A_path_leads_around_a_wall_and_ends_at_its_foot_if_the_place_is_walled_in()
    {
        Bake((30, 22, 2, 46));
        var path = new NavPath();
        Assert.True(Navigation.FindPath(new Vector3(20, 0, 10), new Vector3(40, 0, 10), NavAreas.All, path));
        Assert.Equal(PathStatus.Complete, path.Status);
        Assert.Equal(new Vector3(40, 0, 10), path.End);
        Assert.Equal(4, path.Corners.Length);
        Assert.All(path.Corners[1..3].ToArray(), corner => Assert.InRange(corner.Z, 45.4f, 46.2f));

        Bake((30, 30, 2, 58));
        Assert.True(Navigation.FindPath(new Vector3(20, 0, 10), new Vector3(40, 0, 10), NavAreas.All, path));
        Assert.Equal(PathStatus.Partial, path.Status);
        Assert.InRange(path.End.X, 27.5f, 28.6f);
        Assert.False(Navigation.FindPath(new Vector3(20, 0, 10), new Vector3(400, 0, 10), NavAreas.All, path));
        Assert.Equal((PathStatus.Invalid, 0), (path.Status, path.Corners.Length));
    }

    [Fact]
    public void An_agent_goes_around_the_wall_and_comes_to_rest_at_its_destination()
    {
        Bake((30, 22, 2, 46));
        var agent = Agent(new Vector3(20, 0, 10));
        agent.BaseOffset = 2;
        agent.SetDestination(new Vector3(40, 0, 10));
        Assert.True(agent.IsPathPending);
        Frames(60);
        Assert.Equal(PathStatus.Complete, agent.PathStatus);
        Assert.Equal(agent.Speed, agent.Velocity.Length(), 2);
        Frames(60 * 25);
        Assert.True(Vector3.Distance(new Vector3(40, 2, 10), agent.Transform.Position) < 0.1f, $"{agent.Transform.Position}");
        Assert.Equal((Vector3.Zero, 0f), (agent.Velocity, agent.RemainingDistance));
    }
}
