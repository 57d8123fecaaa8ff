/*
 * Builds a ScatterGrid from the copies of one ScatterRenderer and looks at what AddVisible puts
 * into its lists for a given eye. The tests cover what gives way between the eye and the player,
 * what shrinks where sight ends, what is hidden within rock, and which copies lie in a band of
 * distances. Giving way takes several frames, so those tests step the loop and ask again until the
 * result has settled. A grid remembers earlier looks, so their order matters.
 */
using System.Linq;
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Tests;

public class ScatterGridTests
{
    [Fact]
    public void Crowns_before_the_player_are_soon_there_or_gone_and_never_half_seen()
    {
        var camera = new SceneObject("Eye").Add(new Camera { FieldOfView = 90 });
        var crown = new Mesh { Vertices = [new(-1, -1, -1), new(0, 1, 0), new(1, -1, 1)], Triangles = [0, 1, 2] };
        // From right before the player to well beside it.
        var places = Enumerable.Range(0, 30).Select(static i => Matrix4x4.CreateTranslation(i * 0.15f, 0, 3));
        using var grid = new ScatterGrid();
        grid.Build(new SceneObject("Crowns").Add(new ScatterRenderer { Mesh = crown, Material = new Material { IsFoliage = true }, Places = [.. places] }));

        // The player stands at 1.5 m and the crowns at 3 m, so none is in the way. At that depth
        // the picture reaches 6 m to each side, which holds even the last crown at 4.35 m.
        Assert.Empty(Look(player: 1.5f, out int solid));
        Assert.Equal(30, solid);
        Assert.NotEmpty(Look(player: 5, out _));
        // Half a second is enough to finish the change: after it a crown is either solid or gone,
        // and none is left between.
        for (int i = 0; i < 30; i++) { Look(player: 5, out _); }
        Assert.Empty(Look(player: 5, out solid));
        Assert.InRange(solid, 5, 25);

        // Elsewhere, where the player has just woken, they do not go first.
        camera.Transform.Position = new Vector3(0, 0, -20);
        // The eye leaps 20 m back with the player again 1.5 m before it, so this look has nothing
        // to fade.
        Assert.Empty(Look(player: -18.5f, out _));
        camera.Transform.Position = Vector3.Zero;
        // After a leap the result is there in the first frame, with the same number of crowns that
        // the slow change arrived at.
        Assert.Empty(Look(player: 5, out int atOnce));
        Assert.Equal(solid, atOnce);

        List<(Placement Copy, float Opacity)> Look(float player, out int solid)
        {
            // A frame has to pass before each look, or the fading would have no time to go on.
            Loop.Step(1 / 60f);
            camera.Subject = new Vector3(0, 0, player);
            List<Placement> visible = [];
            List<(Placement Copy, float Opacity)> faded = [];
            grid.AddVisible(new ViewFrustum(camera, aspect: 2, farthest: 50), 0, 50, 50, visible, [], faded);
            solid = visible.Count;
            return faded;
        }
    }

    /// <summary>It would shrink into the trunk and come out of the bark again.</summary>
    [Fact]
    public void Grass_around_a_trunk_stays_around_it_where_sight_ends()
    {
        var eye = new ViewFrustum(new SceneObject("Eye").Add(new Camera()), aspect: 2, farthest: 50);
        var ring = new Mesh { Vertices = [new(-1, 0, 0), new(0, 1, 1), new(1, 0, 0)], Triangles = [0, 1, 2] };
        using var grid = new ScatterGrid();
        grid.Build(new SceneObject("Grass").Add(new ScatterRenderer { Mesh = ring, Material = new Material(), Places = [Matrix4x4.CreateTranslation(0, 0, 18)], IsAround = true }));
        List<Placement> visible = [];
        // The plant stands at 18 m where sight ends at 20 m, so it is already shrinking. With
        // IsAround only its height does: the foot stays 1 m from the trunk while the tip sinks
        // from 1 m to below 0.5 m.
        grid.AddVisible(eye, 0, 20, 20, visible, []);
        var (foot, tip) = (Assert.Single(visible).ToWorld(Vector3.UnitX), visible[0].ToWorld(Vector3.UnitY));
        Assert.Equal(new Vector3(1, 0, 18), foot);
        Assert.InRange(tip.Y, 0.1f, 0.5f);
    }

    /// <param name="height">Of the eye above the foot of the stem: it looks down from a slope.</param>
    /// <param name="before">Metres from the player to the stem.</param>
    /// <param name="aside">From the line of sight to the stem.</param>
    /// <param name="isSeen">As much as ever.</param>
    /// <param name="isHint">A little of it is left: something stands there.</param>
    [Theory]
    [InlineData(2, 0.3f, 0, false, true)]
    [InlineData(2, 4, 0.2f, false, false)]
    [InlineData(2, 4.2f, 1, false, false)]
    [InlineData(5, 0.3f, 0, false, true)]
    [InlineData(5, 3.5f, 0.3f, false, false)]
    [InlineData(5, 1.5f, 2, true, false)]
    [InlineData(5, -1, 0, true, false)]
    public void A_stem_before_the_player_fades_however_steeply_the_eye_looks_down(float height, float before, float aside, bool isSeen, bool isHint)
    {
        var camera = new SceneObject("Eye").Add(new Camera { Subject = new Vector3(0, 0.9f, 0) });
        // The eye is 5 m behind the player and looks at a point 0.9 m above the ground where the
        // player stands. A stem at -before is between the two, and one with a negative distance is
        // beyond the player.
        camera.Transform.SetPose(new Vector3(0, height, -5), Angles.Look(new Vector3(0, 0.9f - height, 5)));
        var stem = new Mesh { Vertices = [new(-0.3f, 0, 0), new(0, 14, 0.3f), new(0.3f, 0, -0.3f)], Triangles = [0, 1, 2] };
        using var grid = new ScatterGrid();
        grid.Build(new SceneObject("Stem").Add(new ScatterRenderer { Mesh = stem, Material = new Material(), Places = [Matrix4x4.CreateTranslation(aside, 0, -before)], StemRadius = 0.3f }));
        List<Placement> solid = [];
        List<(Placement Copy, float Opacity)> faded = [];
        for (int i = 0; i < 30; i++)
        {
            Loop.Step(1 / 60f);
            // Cleared in each round, so that only the last frame is judged, when the fading is
            // over.
            solid.Clear();
            faded.Clear();
            grid.AddVisible(new ViewFrustum(camera, aspect: 2, farthest: 50), 0, 50, 50, solid, [], faded);
        }
        // A stem that is gone altogether is in neither list, which is the case with false twice.
        Assert.Equal((isSeen, isHint), (solid.Count > 0, faded.Count > 0));
    }

    [Fact]
    public void The_stem_of_a_young_tree_is_seen_where_its_leaves_are_and_nowhere_else()
    {
        var camera = new SceneObject("Eye").Add(new Camera { FieldOfView = 90, Subject = new Vector3(0, 0.7f, 5.5f) });
        camera.Transform.SetPose(new Vector3(0, 2.2f, 0), Angles.FromEuler(14, 0));
        // Fifteen rows of twenty, 0.25 m apart from x = -2.5 and 0.4 m apart from z = 1.5 to 7.1,
        // so that they stand before and behind the player at 5.5 m.
        var places = Enumerable.Range(0, 300).Select(static i => Matrix4x4.CreateTranslation(((i % 20) - 10) * 0.25f, 0, 1.5f + (i / 20 * 0.4f))).ToArray();
        var crown = new Mesh { Vertices = [new(-1.4f, 1.3f, -1.7f), new(0, 3.8f, 0), new(2.1f, 1.3f, 1.4f)], Triangles = [0, 1, 2] };
        var stem = new Mesh { Vertices = [new(-0.1f, -0.3f, -0.1f), new(0, 3.4f, 0), new(0.1f, -0.3f, 0.1f)], Triangles = [0, 1, 2] };
        var leaves = new SceneObject("Leaves").Add(new ScatterRenderer { Mesh = crown, Material = new Material { IsFoliage = true }, Places = places });
        // Crown and stem differ in shape and would give way at different times if each were judged
        // alone. This ties the stems to the crowns at the same places.
        var stems = new SceneObject("Stems").Add(new ScatterRenderer { Mesh = stem, Material = new Material(), Places = places, GivesWayWith = leaves });
        using ScatterGrid crowns = new(), poles = new();
        crowns.Build(leaves);
        poles.Build(stems);
        Vector3[] green = [], bare = [];
        for (int i = 0; i < 30; i++)
        {
            Loop.Step(1 / 60f);
            (green, bare) = (Look(crowns), Look(poles));
        }
        // Some crowns must be gone and some left, or the next check would hold without saying
        // anything.
        Assert.InRange(green.Length, 20, 250);
        Assert.Empty(bare.Except(green));

        Vector3[] Look(ScatterGrid grid)
        {
            List<Placement> solid = [];
            List<(Placement Copy, float Opacity)> faded = [];
            grid.AddVisible(new ViewFrustum(camera, aspect: 2, farthest: 50), 0, 50, 50, solid, [], faded);
            // What is still fading counts as seen, so a stem may not outlast its crown even by a
            // faint picture.
            return [.. solid.Concat(faded.Select(static one => one.Copy)).Select(static copy => copy.Place)];
        }
    }

    /// <param name="inRock">How much the eye is within rock, which ends two metres before it.</param>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 1)]
    public void From_within_a_rock_only_plants_outside_it_are_seen(float inRock, int count)
    {
        var camera = new SceneObject("Eye").Add(new Camera { Subject = new Vector3(0, 0, 6), CutAway = 2, InRock = inRock });
        var fan = new Mesh { Vertices = [new(-0.1f, 0, 0), new(0, 0.2f, 0), new(0.1f, 0, 0)], Triangles = [0, 1, 2] };
        using var grid = new ScatterGrid();
        // The first fan is about 1.7 m from the eye and the second 4.7 m. With rock up to 2 m only
        // the second is outside it.
        grid.Build(new SceneObject("Fans").Add(new ScatterRenderer { Mesh = fan, Material = new Material(), Places = [Matrix4x4.CreateTranslation(0.9f, 0, 1.5f), Matrix4x4.CreateTranslation(2.5f, 0, 4)] }));
        List<Placement> solid = [];
        for (int i = 0; i < 30; i++)
        {
            Loop.Step(1 / 60f);
            solid.Clear();
            grid.AddVisible(new ViewFrustum(camera, aspect: 2, farthest: 50), 0, 50, 50, solid, [], []);
        }
        Assert.Equal(count, solid.Count);
    }

    [Fact]
    public void Whoever_crosses_the_map_always_sees_all_plants_in_reach_and_no_others()
    {
        const float Range = 40;
        var plant = new Mesh { Vertices = [new(-0.1f, 0, 0), new(0, 0.2f, 0), new(0.1f, 0, 0)], Triangles = [0, 1, 2] };
        Vector3[] places = [.. Enumerable.Range(0, 400).Select(static i => new Vector3(i % 4 * 9, 0, i))];
        using var grid = new ScatterGrid();
        grid.Build(new SceneObject("plants").Add(new ScatterRenderer { Mesh = plant, Material = new Material(), Places = Array.ConvertAll(places, Matrix4x4.CreateTranslation) }));
        var camera = new SceneObject("eye").Add(new Camera { FieldOfView = 90 });

        // Forth in small steps, and back in leaps.
        foreach (float north in Enumerable.Range(0, 360).Select(static step => step * 1f).Concat([200, 390, 3]))
        {
            camera.Transform.SetPose(new Vector3(13, 0, north), Angles.FromEuler(0, 0));
            // So wide a picture takes the sides out of the question: 1 m ahead it reaches 40 m to
            // each side, while the farthest row of plants is 14 m aside. What is nearer than that
            // metre is left out of the comparison below.
            var eye = new ViewFrustum(camera, aspect: 40, farthest: 500);
            var seen = new List<Placement>();
            grid.AddVisible(eye, 0, 10, float.MaxValue, seen, []);
            // The two bands meet at 10 m and share one list, so a plant that both took would
            // appear twice and one that neither took would be missing.
            grid.AddVisible(eye, 10, Range, float.MaxValue, seen, []);

            var expected = places.Where(place => place.Z > north + 1 && Vector3.Distance(place, eye.Position) < Range);
            Assert.Equal(expected, seen.Select(static copy => copy.Place).Where(place => place.Z > north + 1).OrderBy(static place => place.Z));
        }
    }

    /// <summary>Large pieces were missing from the reef's needles: they reach into the corner of a block of rock that has nothing else.</summary>
    [Fact]
    public void What_lies_beside_its_own_middle_is_seen_in_one_shape_from_any_distance()
    {
        // Its place is the origin, but all of its corners are 11 to 16 m north of it. The distance
        // to its place and that to its middle can therefore fall into different bands.
        var rock = new Mesh { Vertices = [new(-4, 0, 11), new(0, 12, 12), new(14, 0, 16)], Triangles = [0, 1, 2] };
        using var grid = new ScatterGrid();
        grid.Build(new SceneObject("Rock").Add(new ScatterRenderer { Mesh = rock, Material = new Material(), Places = [Matrix4x4.Identity] }));
        var camera = new SceneObject("Eye").Add(new Camera { FieldOfView = 90 });
        for (int distance = 0; distance < 90; distance++)
        {
            camera.Transform.Position = new Vector3(0, 2, -distance);
            var eye = new ViewFrustum(camera, aspect: 2, farthest: 500);
            List<Placement> seen = [];
            // The bands stand for the shapes used near, farther off and far away. A count of 0
            // would be a hole in the rock, and 2 would be two shapes at once.
            foreach (var (from, to) in new[] { (0, 27), (27, 50), (50, 500) }) { grid.AddVisible(eye, from, to, 500, seen, []); }
            Assert.True(seen.Count == 1, $"From {distance} m there are {seen.Count}.");
        }
    }
}
