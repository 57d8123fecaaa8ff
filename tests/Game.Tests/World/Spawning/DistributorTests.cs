/*
 * Hands out points from crowded, sparse and lopsided sets and checks that the choice spreads them,
 * keeps away from what is in use and comes to an end when nothing is left. Four distributors are
 * tried, and the last test looks at the owner and release time of a spawn point itself. The choice
 * is partly random, so the tests count per quarter of the map, draw many times or narrow the
 * choice with a predicate until one answer remains.
 */
using System.Linq;
using Tovik.Spawn;

namespace Shoalkin.Game.Tests;

public class DistributorTests : WorldTest
{
    private static readonly Bounds map = new(Vector3.Zero, new Vector3(100));

    /// <summary>However crowded the points stand, what is handed out spreads over the quarters, and their quarters.</summary>
    [Fact]
    public void Points_in_use_spread_evenly_over_the_map()
    {
        // All but a few stand in one corner.
        var points = Points(400, () => new Vector3(Dice.Float(-50, -1), 0, Dice.Float(-50, -1)))
            .Concat(Points(30, () => new Vector3(Dice.Float(-50, 50), 0, Dice.Float(-50, 50)))).ToList();
        // Each thin quarter gets at least 20 points, because 16 must be found in it. Coordinates
        // up to 60 lie beyond the 50 that the points above keep to.
        points.AddRange(Points(20, () => new Vector3(Dice.Float(1, 60), 0, Dice.Float(1, 60))));
        points.AddRange(Points(20, () => new Vector3(Dice.Float(-60, -1), 0, Dice.Float(1, 60))));
        points.AddRange(Points(20, () => new Vector3(Dice.Float(1, 60), 0, Dice.Float(-60, -1))));
        var distributor = new GridPointDistributor<Point>(points, 64, map);

        var used = Enumerable.Range(0, 64).Select(_ => distributor.GetPoint()!).ToList();
        Assert.Equal(64, used.Distinct().Count());
        Assert.All(used.GroupBy(Quarter), quarter => Assert.Equal(16, quarter.Count()));

        // A quarter that is given up is filled again first.
        var freed = used.Where(point => Quarter(point) == (true, false)).ToList();
        Assert.All(freed, point => Assert.True(distributor.FreePoint(point)));
        // A second release is refused, so the quarter cannot be counted emptier than it is.
        Assert.False(distributor.FreePoint(freed[0]));
        Assert.All(Enumerable.Range(0, 16), _ => Assert.Equal((true, false), Quarter(distributor.GetPoint()!)));
    }

    [Fact]
    public void A_point_that_suits_is_found_wherever_it_is()
    {
        var points = Points(200, () => new Vector3(Dice.Float(-50, 50), 0, Dice.Float(-50, 50)));
        var distributor = new GridPointDistributor<Point>(points, 20, map);
        foreach (var wanted in points)
        {
            // The 20 given above does not cap the draws: all 200 points go out one by one, even
            // where the wanted one stands in a cell that is already well used.
            Assert.Same(wanted, distributor.GetPoint(point => point == wanted));
        }
        Assert.Null(distributor.GetPoint());
        distributor.FreePoint(points[7]);
        // A refused point is not used up: the one free point is still there for the next call.
        Assert.Null(distributor.GetPoint(static _ => false));
        Assert.Same(points[7], distributor.GetPoint());
    }

    /// <summary>The south-west has as many points as the other quarters, but all at one place.</summary>
    [Fact]
    public void A_part_of_the_map_that_is_found_empty_is_asked_less()
    {
        var points = Points(400, () => new Vector3(Dice.Float(-50, 50), 0, Dice.Float(-50, 50)));
        points.RemoveAll(point => Quarter(point) == (false, false));
        points.AddRange(Points(100, () => new Vector3(-40, 0, -40)));
        Assert.Equal(4, CountInSouthWest(new(points, 16, map)));
        var careful = new GridPointDistributor<Point>(points, 16, map, useFakeOccupancy: true);
        // Three of the south-west's own four quarters hold no points. Looking there in vain counts
        // as if a point were in use, so the south-west gets one or two of the 16 draws instead of
        // its even share of four.
        Assert.InRange(CountInSouthWest(careful), 1, 2);
        // Nothing is out of reach for that.
        Assert.All(Enumerable.Range(16, points.Count - 16), _ => Assert.NotNull(careful.GetPoint()));

        static int CountInSouthWest(GridPointDistributor<Point> distributor) =>
            Enumerable.Range(0, 16).Count(_ => Quarter(distributor.GetPoint()!) == (false, false));
    }

    [Fact]
    public void The_first_distributor_fills_the_emptiest_cell_or_leaves_it_to_chance()
    {
        var points = Points(200, () => new Vector3(Dice.Float(-50, -1), 0, Dice.Float(-50, -1)));
        Point[] few = [new(new Vector3(10, 0, 10)), new(new Vector3(10, 0, -10)), new(new Vector3(-10, 0, 10))];
        points.AddRange(few);
        var distributor = new GridPointDistributor_Old<Point>(points, 8, map);
        // The three lone points are the only ones in their quarters, so four draws in four
        // quarters must take them all; that is why none of them is left for the next call.
        Assert.Equal(4, distributor.GetPoints(4, 0).Select(point => Quarter(point!)).Distinct().Count());
        Assert.Null(distributor.GetPoint(0, few.Contains));
        distributor.FreePoint(few[1]);
        Assert.Equal([few[1]], distributor.GetPoints(3, 0, few.Contains));

        // Chance does not ask what is in use.
        Assert.Equal(300, distributor.GetPoints(300, 1.1f).Count(point => point is not null));
        // 203 points less the four in use leaves 199: the 300 random draws marked nothing as used,
        // and the sequence ends early when no point is left.
        Assert.Equal(199, distributor.GetPoints(300, 0).Count());
    }

    [Fact]
    public void Relative_points_keep_away_from_those_in_use()
    {
        Point[] line = [new(0), new(45), new(90)];
        var distributor = new RelativePointDistributor<Point>(line, neighborRadius: 90);
        var first = distributor.GetPoint(0, point => point == line[0]);
        Assert.Same(line[0], first);
        Assert.Same(line[2], distributor.GetPoint(0));

        // Back to nothing: all three have the same chance again.
        distributor.FreePoint(line[0]);
        distributor.FreePoint(line[2]);
        // The second release must not take weight off the neighbours again, or the three would no
        // longer be equal.
        distributor.FreePoint(line[2]);
        var seen = new HashSet<Point>();
        for (int i = 0; i < 60; i++)
        {
            var point = distributor.GetPoint(0)!;
            seen.Add(point);
            distributor.FreePoint(point);
        }
        // With equal chances, missing one of three points in 60 draws happens less than once in a
        // billion runs.
        Assert.Equal(3, seen.Count);

        // What chance took weighs on nobody.
        distributor.GetPoint(1, point => point == line[0]);
        distributor.GetPoint(0, point => point == line[1]);
        // The chance draw added no weight to the neighbours, so this release must take none away,
        // otherwise they would count as emptier than they are.
        distributor.FreePoint(line[0]);
        distributor.FreePoint(line[1]);
        distributor.GetPoint(0, point => point == line[0]);
        Assert.Same(line[2], distributor.GetPoint(0));
        // Chance does pass over used points here: the one at 45 is the last one free, and after it
        // comes null.
        Assert.Same(line[1], distributor.GetPoint(1));
        Assert.Null(distributor.GetPoint(1));
        distributor.FreeAllPoints();
        Assert.NotNull(distributor.GetPoint(0));
    }

    [Fact]
    public void Drawn_points_are_rested_and_away_from_players_and_from_busy_ones()
    {
        RelativeSpawnDistributor.EventHandler? changed = null, freed = null;
        // Twenty metres apart; each looks at both others.
        DrawnPoint[] line = [new(0), new(20), new(40)];
        var distributor = new RelativeSpawnDistributor { startRandomWeight = 0 };
        distributor.Setup(line, ref changed, ref freed);
        Assert.Equal(line.ToHashSet<object?>(), Draw(60).ToHashSet());
        // The distances to the player are 25, 5 and 15, so the first point wins each time. Seen
        // from 5, as in the next check, they are 5, 15 and 35, and the last one wins.
        Assert.Equal([line[0]], Draw(20, new Vector3(25, 0, 0)).Distinct());
        Assert.Equal([line[2]], Draw(20, new Vector3(5, 0, 0), new Vector3(5, 0, 0)).Distinct());
        Assert.Null(distributor.SelectSpawnPoint(static _ => false, []));

        // 20 and 40 metres from the busy one: four times as likely.
        (line[0].IsBusy, distributor.timeWeight) = (true, 0);
        // The test's points raise no event themselves, so the distributor is told here, through
        // the event that Setup hooked it to, that line[0] has become busy.
        changed!(line[0]);
        // The weight grows with the square of the distance, (40 / 20)² = 4, so the far point
        // should get 4/5 of the draws, about 800.
        Assert.InRange(Draw(1000).Count(point => point == line[2]), 750, 850);
        (line[1].FreeTime, distributor.timeWeight, distributor.occupancyWeight) = (9, 1, 0);
        Assert.All(Draw(50), point => Assert.Same(line[1], point));

        List<object?> taken = [];
        foreach (var point in distributor.SelectSpawnPoints(3, null, [])) { taken.Add(point); }
        // A point is not given twice within one call and the busy line[0] is not given at all, so
        // the third place is null.
        Assert.Equal([line[1], line[2], null], taken);

        IEnumerable<object?> Draw(int count, params Vector3[] players) =>
            Enumerable.Range(0, count).Select(_ => distributor.SelectSpawnPoint(null, players)).ToList();
    }

    [Fact]
    public void A_spawn_point_has_one_owner_and_a_place_in_the_list()
    {
        var errors = new List<string>();
        Log.Written += entry => { if (entry.Level == LogLevel.Error) { errors.Add(entry.Message); } };
        var points = Enumerable.Range(0, 3).Select(_ => new SceneObject("Point").Add<FoodSpawnPoint>()).ToList();
        Frames(60);

        var food = new FoodModel();
        points[0].Free();
        Assert.Equal(0, points[0].FreeTime);
        points[0].SetOwner(food);
        points[0].SetOwner(new FoodModel());
        Assert.Same(food, points[0].Owner);
        Assert.Single(errors);
        points[0].Free();
        Assert.Equal(1, points[0].FreeTime, 2);
        Frames(60);
        points[0].Free();
        // Still 1, a second later: FreeTime is set when an owned point is released and does not
        // grow, and a release without an owner leaves it as it is.
        Assert.Equal(1, points[0].FreeTime, 2);

        points[1].SetOwner(food);
        points[1].SceneObject.DestroyNow();
        Assert.Equal([points[0], points[2]], FoodSpawnPoint.Instances);
        Assert.Equal(2, errors.Count);
    }

    private static List<Point> Points(int count, Func<Vector3> place) => [.. Enumerable.Range(0, count).Select(_ => new Point(place()))];

    private static (bool East, bool North) Quarter(Point point) => (point.Position.X >= 0, point.Position.Z >= 0);

    private sealed class DrawnPoint(float x) : RelativeSpawnDistributor.ISpawnPoint
    {
        public bool IsBusy { get; set; }

        public float FreeTime { get; set; }

        public Vector3 GetPosition() => new(x, 0, 0);
    }

    /// <summary>
    /// Has no equality of its own, so Distinct and == compare references and tell points apart even
    /// if a hundred stand on one spot.
    /// </summary>
    private sealed class Point(Vector3 position) : IDistributablePoint
    {
        public Point(float x) : this(new Vector3(x, 0, 0)) { }

        public Vector3 Position => position;
    }
}
