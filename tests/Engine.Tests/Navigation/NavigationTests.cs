/*
 * Checks baking, path search and the movement of agents on a level ground of 60 by 60 metres. The
 * constructor lays that ground into geometry, a test adds its boxes and ledges, and Bake then
 * turns the whole into the mesh that the static Navigation answers from. Shapes added later count
 * from the next Bake on. Movement is judged by running frames and looking at positions, with
 * tolerances that leave room for the agents' own width.
 */
namespace Shoalkin.Engine.Tests;

public class NavigationTests : WorldTest
{
    /// <summary>
    /// The test framework creates a new instance for each test, so shapes do not pile up from one
    /// test to the next.
    /// </summary>
    private readonly NavGeometry geometry = new();

    /// <summary>
    /// 31 points 2 m apart span 60 m.
    /// </summary>
    public NavigationTests() => geometry.AddGround(new HeightField(31, 31, 2), default);

    private static NavAgent AddAgent(Vector3 position, NavAgent? agent = null)
    {
        var body = new SceneObject("agent");
        // The place is set before the agent is added, so that the agent begins there and not at
        // the origin.
        body.Transform.Position = position;
        return body.Add(agent ?? new NavAgent());
    }

    /// <summary>Puts a box on the level ground of 60 by 60 metres. It stands 3 metres high.</summary>
    private void AddBox(float x, float z, float width, float depth) =>
        geometry.AddSolid(Shapes.Box, Matrix4x4.CreateScale(width, 6, depth) * Matrix4x4.CreateTranslation(x, 0, z));

    private void Bake() => Navigation.Bake(geometry, new NavSettings());

    [Fact]
    public void The_nearest_point_lies_below_or_else_beside_the_obstacle()
    {
        AddBox(30, 30, 10, 10);
        Bake();
        Assert.True(Navigation.FindNearest(new Vector3(10, 3, 10), 5, out var hit));
        // The query hangs 3 m above the ground, so the distance is 3: a reach of 5 finds it, the
        // reach of 2 below does not.
        Assert.Equal(new NavHit(new Vector3(10, 0, 10), 3, 1), hit);
        Assert.False(Navigation.FindNearest(new Vector3(10, 3, 10), 2, out hit));
        Assert.False(hit.IsFound);

        // This point lies inside the box, which ends at x = 35. The answer is moved out through
        // the nearest side and keeps a margin for the agent's width, while z stays as it was.
        Assert.True(Navigation.FindNearest(new Vector3(33, 0, 30), 5, out hit));
        Assert.InRange(hit.Position.X, 35.4f, 36.1f);
        Assert.Equal(30, hit.Position.Z, 2);
    }

    [Fact]
    public void Ground_counts_unless_it_is_too_steep_or_has_no_room_above()
    {
        var hill = new HeightField(31, 31, 2);
        for (int row = 0; row < 31; row++)
        {
            // Rises 2.4 m for every 2 m, about 50 degrees, from x = 20 to the plateau of 12 m at x
            // = 30. The query at x = 25 therefore falls on the slope and the one at x = 45 on the
            // plateau.
            for (int column = 0; column < 31; column++) { hill[column, row] = Math.Clamp((column - 10) * 2.4f, 0, 12); }
        }
        // Removes the level ground from the constructor, which would otherwise lie beneath the
        // hill.
        geometry.Grounds.Clear();
        geometry.AddGround(hill, default);
        // One roof hangs low, the other high enough.
        geometry.AddSolid(Shapes.Box, Matrix4x4.CreateTranslation(0, 0.5f, 0) * Matrix4x4.CreateScale(6, 1, 6) * Matrix4x4.CreateTranslation(10, 1, 15));
        // Shifting the box up by half before scaling puts its underside at zero, so the last shift
        // is the headroom: 1 m under the first roof, 2 m under this one.
        geometry.AddSolid(Shapes.Box, Matrix4x4.CreateTranslation(0, 0.5f, 0) * Matrix4x4.CreateScale(6, 1, 6) * Matrix4x4.CreateTranslation(10, 2, 45));
        Bake();

        Assert.False(Navigation.FindNearest(new Vector3(25, 6, 30), 1, out _));
        Assert.True(Navigation.FindNearest(new Vector3(45, 12, 30), 1, out _));
        Assert.False(Navigation.FindNearest(new Vector3(10, 0, 15), 1, out _));
        Assert.True(Navigation.FindNearest(new Vector3(10, 0, 45), 1, out _));
    }

    [Fact]
    public void A_scene_is_baked_from_what_stands_still_in_it()
    {
        new SceneObject("ground").Add(new Terrain { Field = new HeightField(31, 31, 2) });
        // Returns the object so that a caller can still turn, scale or mark it. This has to happen
        // before Build, which reads the scene.
        SceneObject At(float x, float z, Collider collider)
        {
            var thing = new SceneObject(collider.GetType().Name);
            thing.Transform.Position = new Vector3(x, 0, z);
            thing.Add(collider);
            return thing;
        }
        At(10, 10, new SphereCollider { Radius = 6 });
        // The turn lays the 12 m side along x. So (34, 10) is blocked and (30, 14) is free;
        // without the turn it would be the other way round.
        At(30, 10, new BoxCollider { Size = new Vector3(2, 4, 12) }).Transform.EulerAngles = new Vector3(0, 90, 0);
        At(50, 10, new CapsuleCollider { Radius = 3, Height = 20 });
        // A negative scale mirrors the mesh and turns its triangles inside out. It has to block
        // the ground all the same.
        At(10, 30, new MeshCollider { Mesh = Shapes.Box }).Transform.LocalScale = new Vector3(-8);
        // Triggers do not block, and neither does the next collider, because its object carries an
        // agent and so does not stand still.
        At(30, 30, new SphereCollider { Radius = 5, IsTrigger = true });
        At(50, 30, new SphereCollider { Radius = 5 }).Add<NavAgent>();
        // Reaches from -1 to 1 in height, so its top lies within the 1.5 m that Area searches.
        At(10, 50, new BoxCollider { Size = new Vector3(16, 2, 8) }).Add(new NavModifier { Area = NavAreas.Water });
        // Layer 3 is the one that the surface's mask leaves out, so the ground here stays free.
        At(30, 50, new SphereCollider { Radius = 5 }).Layer = 3;
        new SceneObject("surface").Add(new NavSurface { Layers = ~LayerMask.Of(3) }).Build();

        // The search reaches 1.5 m, so "none" means that no mesh lies that near. Points are chosen
        // deep enough inside their obstacle for this.
        string Area(float x, float z) =>
            Navigation.FindNearest(new Vector3(x, 0, z), 1.5f, out var hit) ? hit.AreaMask == NavAreas.MaskOf("Water") ? "water" : "ground" : "none";
        Assert.Equal("none none none", $"{Area(10, 10)} {Area(6.5f, 10)} {Area(11, 13)}");
        Assert.Equal("none ground", $"{Area(34, 10)} {Area(30, 14)}");
        Assert.Equal("none", Area(50, 10));
        Assert.Equal("none", Area(10, 30));
        Assert.Equal("ground ground", $"{Area(30, 30)} {Area(50, 30)}");
        Assert.Equal("water ground", $"{Area(10, 50)} {Area(30, 50)}");
    }

    [Fact]
    public void A_path_leads_around_a_wall_and_to_its_foot_if_the_place_is_walled_in()
    {
        // Spans z from -1 to 45 and leaves a passage at the far end. The path takes two corners
        // just beyond 45, which makes four with start and goal.
        AddBox(30, 22, 2, 46);
        Bake();
        var path = new NavPath();
        Assert.True(Navigation.FindPath(new Vector3(20, 0, 10), new Vector3(40, 0, 10), NavAreas.All, path));
        Assert.Equal(PathStatus.Complete, path.Status);
        Assert.Equal(new Vector3(40, 0, 10), path.End);
        Assert.Equal(4, path.Corners.Length);
        Assert.All(path.Corners[1..3].ToArray(), corner => Assert.InRange(corner.Z, 45.4f, 46.2f));

        // Together the walls now cover z from -1 to 59. The metre that remains is too narrow at
        // the edge of the ground, so the path ends before the wall's face at x = 29.
        AddBox(30, 30, 2, 58);
        Bake();
        Assert.True(Navigation.FindPath(new Vector3(20, 0, 10), new Vector3(40, 0, 10), NavAreas.All, path));
        Assert.Equal(PathStatus.Partial, path.Status);
        Assert.InRange(path.End.X, 27.5f, 28.6f);
        // The goal lies far off the ground. The path object still holds the partial result and
        // must come back invalid and empty.
        Assert.False(Navigation.FindPath(new Vector3(20, 0, 10), new Vector3(400, 0, 10), NavAreas.All, path));
        Assert.Equal((PathStatus.Invalid, 0), (path.Status, path.Corners.Length));
    }

    [Fact]
    public void A_lake_is_an_area_of_its_own_that_masks_can_leave_out()
    {
        // The box is 1 m high around -0.4, so the water lies at 0.1, just above the ground, from x
        // = 20 to 40 and z = 0 to 40.
        geometry.AddSurface(Shapes.Box, Matrix4x4.CreateScale(20, 1, 40) * Matrix4x4.CreateTranslation(30, -0.4f, 20), NavAreas.Water);
        Bake();
        var middle = new Vector3(30, 0.1f, 20);
        Assert.True(Navigation.FindNearest(middle, 1, out var hit));
        Assert.Equal((0, NavAreas.MaskOf("Water")), (MathF.Round(hit.Distance, 3), hit.AreaMask));
        // The shore is 10 m away, out of reach for a search that may not use water.
        Assert.False(Navigation.FindNearest(middle, 1, out _, NavAreas.MaskOf("Walkable")));

        var path = new NavPath();
        Navigation.FindPath(new Vector3(10, 0, 10), new Vector3(50, 0, 10), NavAreas.All, path);
        // Straight through the water with all areas allowed; without water the next search has to
        // round the end at z = 40.
        Assert.Equal(2, path.Corners.Length);
        Navigation.FindPath(new Vector3(10, 0, 10), new Vector3(50, 0, 10), NavAreas.MaskOf("Walkable"), path);
        Assert.Equal((PathStatus.Complete, 4), (path.Status, path.Corners.Length));

        // Starts in the water, which its own mask forbids. It must find its way ashore and on to
        // the destination.
        var castaway = AddAgent(middle + new Vector3(4, 0, 0), new NavAgent { AreaMask = NavAreas.MaskOf("Walkable") });
        castaway.SetDestination(new Vector3(50, 0, 10));
        Frames(60 * 15);
        Assert.True(Vector3.Distance(new Vector3(50, 0, 10), castaway.Transform.Position) < 0.1f, $"{castaway.Transform.Position}");
    }

    [Fact]
    public void An_agent_goes_around_the_wall_and_comes_to_rest_at_its_destination()
    {
        AddBox(30, 22, 2, 46);
        Bake();
        var agent = AddAgent(new Vector3(20, 0, 10));
        agent.BaseOffset = 2;
        // The offset lifts the object at once, without a frame.
        Assert.Equal(2, agent.Transform.Position.Y);

        agent.SetDestination(new Vector3(40, 0, 10));
        // The search waits for a frame. Until then the remaining distance is infinite, so that
        // nobody takes the agent for arrived.
        Assert.Equal((true, float.PositiveInfinity), (agent.IsPathPending, agent.RemainingDistance));
        Frames(60);
        Assert.Equal((false, PathStatus.Complete), (agent.IsPathPending, agent.PathStatus));
        Assert.Equal(agent.Speed, agent.Velocity.Length(), 2);
        Frames(60 * 25);
        Assert.True(Vector3.Distance(new Vector3(40, 2, 10), agent.Transform.Position) < 0.1f, $"{agent.Transform.Position}");
        // Exact zeros: the agent comes to a full rest and does not creep on.
        Assert.Equal((Vector3.Zero, 0f), (agent.Velocity, agent.RemainingDistance));
    }

    [Fact]
    public void A_stopped_agent_comes_to_rest_and_keeps_its_path_until_it_may_go_on()
    {
        Bake();
        var agent = AddAgent(new Vector3(10, 0, 10), new NavAgent { Acceleration = 10, Speed = 5 });
        agent.SetDestination(new Vector3(50, 0, 10));
        Frames(60);

        agent.IsStopped = true;
        Frames(1);
        // One frame of 1/60 s at an acceleration of 10 takes about 0.167 off the speed of 5.
        Assert.Equal(5 - (10 / 60f), agent.Velocity.X, 3);
        Frames(60);
        Assert.Equal(Vector3.Zero, agent.Velocity);
        Assert.True(agent.HasPath);
        // A new destination must not set a stopped agent moving.
        agent.SetDestination(new Vector3(50, 0, 20));
        Frames(10);
        Assert.Equal(Vector3.Zero, agent.Velocity);

        agent.IsStopped = false;
        Frames(10);
        Assert.True(agent.Velocity.Length() > 1);
        // The game may take the reins at any time.
        agent.Velocity = new Vector3(0, 0, -4);
        Frames(1);
        // The agent goes on from the velocity it was given and can change it by no more than about
        // 0.167 in this frame.
        Assert.InRange(agent.Velocity.Z, -4, -3.8f);
    }

    [Fact]
    public void The_less_important_agent_makes_way()
    {
        Bake();
        Navigation.AvoidancePrediction = 0.4f;
        // The lower number is the more important one, so this agent should keep its line and the
        // one with 50 should step aside.
        var first = AddAgent(new Vector3(15, 0, 30), new NavAgent { AvoidancePriority = 48 });
        var second = AddAgent(new Vector3(45, 0, 30), new NavAgent { AvoidancePriority = 50 });
        first.SetDestination(new Vector3(45, 0, 30));
        second.SetDestination(new Vector3(15, 0, 30));
        var (aside, closest) = (Vector2.Zero, float.MaxValue);
        for (int i = 0; i < 60 * 8; i++)
        {
            Frames(1);
            var (one, other) = (first.Transform.Position, second.Transform.Position);
            // Collects the greatest deviation from the line z = 30, in X for the first agent and
            // in Y for the second.
            aside = Vector2.Max(aside, new Vector2(MathF.Abs(one.Z - 30), MathF.Abs(other.Z - 30)));
            closest = MathF.Min(closest, Vector3.Distance(one, other));
        }
        Assert.True(closest > 0.8f && aside.X < 0.3f && aside.Y > 0.5f, $"closest {closest}, aside {aside}");
    }

    [Fact]
    public void Two_at_one_place_part_without_a_velocity()
    {
        Bake();
        // With both on the same spot there is no direction from one to the other to push along,
        // yet they must part. The push moves them without showing up as velocity.
        var (one, other) = (AddAgent(new Vector3(30, 0, 30)), AddAgent(new Vector3(30, 0, 30)));
        Frames(120);
        Assert.True(Vector3.Distance(one.Transform.Position, other.Transform.Position) > 0.8f);
        Assert.Equal((Vector3.Zero, Vector3.Zero), (one.Velocity, other.Velocity));
    }

    [Fact]
    public void Agents_steer_around_an_obstacle_and_paths_lead_around_one_that_carves()
    {
        Bake();
        var rock = new SceneObject("rock");
        rock.Transform.Position = new Vector3(30, 0, 30);
        // Does not carve yet: the mesh stays whole, a path runs straight through, and keeping
        // clear is left to the agent's steering.
        var obstacle = rock.Add(new NavObstacle { Radius = 2 });
        var agent = AddAgent(new Vector3(15, 0, 30));
        agent.SetDestination(new Vector3(45, 0, 30));
        float closest = float.MaxValue;
        for (int i = 0; i < 60 * 12; i++)
        {
            Frames(1);
            closest = MathF.Min(closest, Vector3.Distance(agent.Transform.Position, rock.Transform.Position));
        }
        Assert.True(closest > 2 && agent.RemainingDistance == 0, $"closest {closest}, remaining {agent.RemainingDistance}");

        var path = new NavPath();
        var (from, to) = (new Vector3(15, 0, 30), new Vector3(45, 0, 30));
        int Corners()
        {
            // Changes to the obstacle reach the mesh with a frame, so the search has to come after
            // one.
            Frames(1);
            Navigation.FindPath(from, to, NavAreas.All, path);
            return path.Corners.Length;
        }
        Assert.Equal(2, Corners());
        obstacle.Carves = true;
        Assert.True(Corners() > 2);
        // At z = 40 the radius of 2 no longer touches the line z = 30. The box set next is 30
        // long, from z = 25 to 55, and blocks it again.
        rock.Transform.Position = new Vector3(30, 0, 40);
        Assert.Equal(2, Corners());
        (obstacle.Shape, obstacle.Size) = (NavObstacleShape.Box, new Vector3(1, 2, 30));
        Assert.True(Corners() > 2);
        // Cuts away the ground under the resting agent, which must be back on the remaining mesh
        // after a second.
        rock.Transform.Position = agent.Transform.Position;
        Frames(60);
        Assert.True(Navigation.FindNearest(agent.Transform.Position, 0.01f, out _));
        // A disabled obstacle gives its ground back.
        obstacle.Enabled = false;
        Assert.Equal(2, Corners());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_link_leads_onto_a_ledge(bool byItself)
    {
        // The top lies at a height of 3, from x = 35 to 55, too high to reach from the ground
        // without the link.
        geometry.AddSurface(Shapes.Box, Matrix4x4.CreateScale(20, 6, 20) * Matrix4x4.CreateTranslation(45, 0, 30), NavAreas.Walkable);
        Bake();
        var link = new SceneObject("link").Add(new NavLink { Start = new Vector3(32, 0, 30), End = new Vector3(37, 3, 30) });
        var agent = AddAgent(new Vector3(20, 0, 30), new NavAgent { BaseOffset = 1, CrossesLinks = byItself });
        var goal = new Vector3(50, 3, 30);
        // The link is not part of the walkable area, so with this mask the path ends before the
        // ledge.
        agent.AreaMask = NavAreas.MaskOf("Walkable");
        agent.SetDestination(goal);
        Frames(1);
        Assert.Equal(PathStatus.Partial, agent.PathStatus);
        agent.AreaMask = NavAreas.All;
        // Set again, so that the path is sought anew with the wider mask.
        agent.SetDestination(goal);

        for (int i = 0; i < 600 && !agent.IsOnLink; i++) { Frames(1); }
        // While on the link the agent counts as off the mesh.
        Assert.Equal((link, false), (agent.LinkData.Link, agent.IsOnMesh));
        Assert.True(Vector3.Distance(new Vector3(37, 3, 30), agent.LinkData.End) < 0.1f);
        if (!byItself)
        {
            // An agent that does not cross by itself waits at the link. The game moves it and then
            // calls CompleteLink, which lets it go on along its path.
            var before = agent.Transform.Position;
            Frames(30);
            Assert.Equal(before, agent.Transform.Position);
            agent.Warp(agent.LinkData.End);
            agent.CompleteLink();
        }
        Frames(600);
        // The offset of 1 holds the object above the goal.
        Assert.True(Vector3.Distance(goal + Vector3.UnitY, agent.Transform.Position) < 0.1f, $"{agent.Transform.Position}");
    }

    [Fact]
    public void A_link_costs_nothing_to_whoever_cannot_reach_its_goal_by_it()
    {
        // Rocks, so that a search of the whole ground would be long.
        for (int i = 0; i < 36; i++) { AddBox(5 + (i % 6 * 6), 5 + (i / 6 * 9), 2, 2); }
        // Two separate ledges, around z = 12 and z = 48. The link added later leads to the first,
        // while the costly search aims at the second.
        AddLedge(12);
        AddLedge(48);
        Bake();
        var path = new NavPath();
        var (start, near, far) = (new Vector3(2, 0, 2), new Vector3(50, 3, 12), new Vector3(50, 3, 48));
        // Effort keeps counting from search to search, so a single search is measured as a
        // difference.
        long before = Navigation.Finder.Effort;
        Assert.True(Navigation.FindPath(start, far, NavAreas.All, path));
        long effort = Navigation.Finder.Effort - before;
        Assert.Equal(PathStatus.Partial, path.Status);
        var end = path.Corners[^1];

        new SceneObject("link").Add(new NavLink { Start = new Vector3(40, 0, 12), End = new Vector3(44, 3, 12) });
        before = Navigation.Finder.Effort;
        Navigation.FindPath(start, far, NavAreas.All, path);
        // The link leads to a ledge from which the goal cannot be reached either, so it must add
        // no work and leave the end of the path where it was.
        Assert.Equal((PathStatus.Partial, effort), (path.Status, Navigation.Finder.Effort - before));
        Assert.Equal(end, path.Corners[^1]);
        // Shows that the link does work for a goal on its own ledge.
        Navigation.FindPath(start, near, NavAreas.All, path);
        Assert.Equal(PathStatus.Complete, path.Status);

        void AddLedge(float z) => geometry.AddSurface(Shapes.Box, Matrix4x4.CreateScale(16, 6, 14) * Matrix4x4.CreateTranslation(50, 0, z), NavAreas.Walkable);
    }

    [Fact]
    public void Nobody_is_pushed_where_it_would_not_go()
    {
        geometry.AddSurface(Shapes.Box, Matrix4x4.CreateScale(20, 1, 40) * Matrix4x4.CreateTranslation(30, -0.4f, 20), NavAreas.Water);
        Bake();
        // Stands 0.4 m from the water at x = 20. The more important agent on its landward side
        // pushes it towards the water, which its mask forbids, so it has to yield some other way.
        var shy = AddAgent(new Vector3(19.6f, 0, 20), new NavAgent { AreaMask = NavAreas.MaskOf("Walkable"), AvoidancePriority = 60 });
        AddAgent(new Vector3(19.4f, 0, 20), new NavAgent { AvoidancePriority = 10 });
        Frames(120);
        Assert.True(Navigation.FindNearest(shy.Transform.Position, 0.05f, out _, shy.AreaMask), $"in the water at {shy.Transform.Position}");
    }
}
