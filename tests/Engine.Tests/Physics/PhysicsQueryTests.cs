/*
 * Checks the queries of Physics, which are rays, swept shapes, overlaps and searches for the
 * nearest, against results found in another way. Hills, Die, Make and Ball build the colliders,
 * and the Any helpers draw places and directions from one seeded sequence. The large tests compare
 * thousands of casts with brute force over triangles or with overlap tests along the path; the
 * small ones use positions whose answers can be worked out by hand. Nearly all queries ask for
 * solid colliders only, unless triggers is set.
 */
using System.Linq;

namespace Shoalkin.Engine.Tests;

public class PhysicsQueryTests : WorldTest
{
    private static readonly LayerMask all = LayerMask.All;

    /// <summary>
    /// Belongs to the instance, which the runner makes anew for each test case, so every case
    /// repeats the same values as long as the order of the draws stays the same.
    /// </summary>
    private readonly Random random = new(7);

    private float Any(float low, float high) => low + (random.NextSingle() * (high - low));

    /// <summary>
    /// Draws from a cube, not a ball: a point may be up to √3 times reach away.
    /// </summary>
    private Vector3 AnyPoint(float reach) => new(Any(-reach, reach), Any(-reach, reach), Any(-reach, reach));

    /// <summary>
    /// The small offset keeps a drawn zero vector from turning into NaN when it is normalised.
    /// </summary>
    private Vector3 AnyDirection() => Vector3.Normalize(AnyPoint(1) + new Vector3(0, 1e-3f, 0));

    /// <summary>
    /// Makes a field of 33 by 33 points, 2 apart and so 64 wide, that begins at corner and rises
    /// from there by random heights below height.
    /// </summary>
    private Terrain Hills(Vector3 corner = default, float height = 6)
    {
        var field = new HeightField(33, 33, 2);
        foreach (ref float point in field.Heights.AsSpan())
        {
            point = Any(0, height);
        }
        var ground = new SceneObject("ground");
        ground.Transform.Position = corner;
        return ground.Add(new Terrain { Field = field });
    }

    /// <summary>A die of the given size, its faces outward.</summary>
    internal static Mesh Die(float size)
    {
        // The three lowest bits of the index choose the sides in x, y and z: corner 5, binary 101,
        // is (0.5, -0.5, 0.5) times size.
        var vertices = new Vector3[8];
        for (int i = 0; i < 8; i++)
        {
            vertices[i] = new Vector3((i & 1) - 0.5f, ((i >> 1) & 1) - 0.5f, ((i >> 2) & 1) - 0.5f) * size;
        }
        return new Mesh
        {
            Vertices = vertices,
            Triangles = [0, 2, 3, 0, 3, 1, 4, 5, 7, 4, 7, 6, 0, 4, 6, 0, 6, 2, 1, 3, 7, 1, 7, 5, 0, 1, 5, 0, 5, 4, 2, 6, 7, 2, 7, 3],
        };
    }

    /// <summary>
    /// Puts the collider far from the origin, turned and unevenly scaled, so that a query that
    /// leaves out part of the transform fails. Any kind without a case of its own, such as
    /// "terrain", gives hills instead. They begin 32 before x = 300 and z = -200, which puts their
    /// middle there, unturned and unscaled.
    /// </summary>
    private Collider Make(string kind)
    {
        var holder = new SceneObject(kind);
        holder.Transform.SetPose(new Vector3(300, 20, -200), Angles.FromEuler(20, 70, -35));
        holder.Transform.LocalScale = new Vector3(2, 1.5f, 0.8f);
        return kind switch
        {
            "sphere" => holder.Add(new SphereCollider { Radius = 1, Center = new Vector3(0.5f, 0, 0) }),
            "box" => holder.Add(new BoxCollider { Size = new Vector3(2, 3, 1) }),
            "capsule" => holder.Add(new CapsuleCollider { Radius = 0.6f, Height = 4 }),
            "mesh" => holder.Add(new MeshCollider { Mesh = Die(3) }),
            _ => Hills(new Vector3(300 - 32, 18, -200 - 32)),
        };
    }

    [Fact]
    public void No_ray_slips_through_the_ground()
    {
        // The ground lies between 5 and 11, while the rays start at 12 or higher and end at 4, so
        // each of them has to meet it.
        var ground = Hills(new Vector3(-32, 5, -32));
        var triangles = new List<Triangle>();
        ground.Field.FindTriangles(ground.Transform.Position, new Vector3(-1000), new Vector3(1000), triangles);

        for (int i = 0; i < 20_000; i++)
        {
            // Every other ray starts and ends on grid points, where the seams are.
            var start = new Vector3(Any(-31, 31), Any(12, 40), Any(-31, 31));
            var end = new Vector3(Any(-31, 31), 4, Any(-31, 31));
            if (i % 2 == 0) { (start, end) = (Snap(start), Snap(end)); }
            // Is not normalised, though the triangles below get a unit vector. The distances agree
            // only if CastRay measures in world units whatever the length of its direction.
            var way = end - start;

            Assert.True(Physics.CastRay(start, way, way.Length() + 1, all, out var hit), $"{start} to {end}");
            Assert.Equal(ground.HeightAt(hit.Point), hit.Point.Y, 2e-3f);
            float nearest = float.MaxValue;
            // Going through all the triangles is slow, so only 1 ray in 20 is compared with them.
            // Their numbers, 1, 21, 41 and so on, are odd, which makes them rays that were not
            // snapped.
            if (i % 20 != 1) { continue; }
            foreach (var triangle in triangles)
            {
                if (triangle.TryMeetRay(start, Vector3.Normalize(way), 1000, out float distance)) { nearest = MathF.Min(nearest, distance); }
            }
            Assert.Equal(nearest, hit.Distance, 2e-3f);
        }

        // Moves x and z to even numbers, which are grid points because the field starts at -32:
        // 7.3 becomes 8. Y is kept, so the ray still starts above the ground.
        static Vector3 Snap(Vector3 point) => new(MathF.Round(point.X / 2) * 2, point.Y, MathF.Round(point.Z / 2) * 2);
    }

    [Theory]
    [InlineData("sphere")]
    [InlineData("box")]
    [InlineData("capsule")]
    [InlineData("mesh")]
    [InlineData("terrain")]
    public void Whatever_is_cast_stops_where_it_first_touches(string kind)
    {
        var collider = Make(kind);
        var middle = collider.WorldBounds.Center;
        int met = 0;
        for (int i = 0; i < 3000; i++)
        {
            var start = middle + (AnyDirection() * 12);
            // The terrain is wide, and a start 12 away in any direction could lie beneath it. Its
            // relief reaches at most 3 from the middle, so 6 or more above that is clear.
            if (kind == "terrain") { start.Y = middle.Y + Any(6, 12); }
            // Aims near the middle, not at it, so that some casts miss. The length goes 3 beyond
            // the point aimed at.
            var way = middle + AnyPoint(2.5f) - start;
            float length = way.Length() + 3;
            var direction = Vector3.Normalize(way);
            // The number of the round chooses the shape: remainder 0 is a ray, 1 a box and 2 a
            // sphere. A ray is later tested as a sphere of radius 0.
            float radius = i % 3 == 0 ? 0 : Any(0.1f, 1);
            var extents = new Vector3(Any(0.1f, 1), Any(0.1f, 1), Any(0.1f, 1));
            var turn = Angles.FromEuler(AnyPoint(180));
            bool isBox = i % 3 == 1;

            bool isHit = i % 3 == 0
                ? Physics.CastRay(start, direction, length, all, out var hit)
                : isBox
                    ? Physics.CastBox(start, extents, turn, direction, length, all, out hit)
                    : Physics.CastSphere(start, radius, direction, length, all, out hit);

            // Puts the cast shape at a distance along its way and asks the overlap query instead
            // of the cast. The margin makes the shape larger or smaller to allow for rounding, and
            // a radius never goes below 0.
            bool Touches(float distance, float margin)
            {
                var place = start + (direction * distance);
                return isBox
                    ? Physics.AnyInBox(place, extents + new Vector3(margin), turn, all)
                    : Physics.AnyInSphere(place, MathF.Max(radius + margin, 0), all);
            }

            string place = $"{kind} {i}: {hit.Distance}";
            float reach = isHit ? hit.Distance : length;
            // Walks up to the hit in steps of 0.1 with the shape made slightly smaller. A touch
            // here means that the cast went past something. After a miss the whole length is
            // walked, so misses are checked as well.
            for (float distance = 0; distance < reach - 0.05f; distance += 0.1f)
            {
                Assert.False(Touches(distance, -2e-3f), $"{place}, touched before at {distance}");
            }
            if (!isHit) { continue; }
            met++;
            // At the hit the shape, made slightly larger, must touch. The point has to lie on the
            // collider and the normal has to face the cast.
            Assert.True(Touches(hit.Distance, 2e-3f), place);
            Assert.True(Vector3.Distance(hit.Point, collider.ClosestPoint(hit.Point)) < 2e-3f, place);
            Assert.Equal(1, hit.Normal.Length(), 1e-3f);
            Assert.True(Vector3.Dot(hit.Normal, direction) < 0, place);
        }
        // At least a third must hit, or the checks above would prove little.
        Assert.InRange(met, 1000, 3000);
    }

    private static SphereCollider Ball(Vector3 place, float radius = 1, int layer = 0, bool isTrigger = false)
    {
        var ball = new SceneObject("ball") { Layer = layer };
        ball.Transform.Position = place;
        return ball.Add(new SphereCollider { Radius = radius, IsTrigger = isTrigger });
    }

    [Fact]
    public void A_ray_passes_over_what_it_starts_inside_and_a_cast_reports_it_at_distance_0()
    {
        var near = Ball(Vector3.Zero);
        var far = Ball(new Vector3(0, 0, 5));
        // The ray starts inside the near ball, 0.5 above its centre, and so reports the far one.
        Assert.True(Physics.CastRay(new Vector3(0, 0.5f, 0), Vector3.UnitZ, 10, all, out var hit));
        Assert.Same(far, hit.Collider);

        // The centres are 1.5 apart and the radii add up to 2, so the two overlap from the start.
        // The point is then the top of the ball and the normal points up.
        Assert.True(Physics.CastSphere(new Vector3(0, 1.5f, 0), 1, Vector3.UnitZ, 10, all, out hit));
        Assert.Equal((near, new Vector3(0, 1, 0), Vector3.UnitY, 0f), (hit.Collider, hit.Point, hit.Normal, hit.Distance));

        // From below, the ground lets out what got under it.
        var ground = Hills(new Vector3(100, 0, 100));
        // Half a unit below the surface, at the middle of the hills. An upward ray meets nothing
        // there, yet overlaps and ClosestPoint treat the place as inside the ground.
        var under = new Vector3(132, ground.HeightAt(new Vector3(132, 0, 132)) - 0.5f, 132);
        Assert.False(Physics.CastRay(under, Vector3.UnitY, 50, all, out _));
        Assert.True(Physics.AnyInSphere(under, 0.1f, all));
        Assert.Equal(under, ground.ClosestPoint(under));
        Assert.True(Physics.CastSphere(under + new Vector3(0, 20, 0), 0.5f, -Vector3.UnitY, float.PositiveInfinity, all, out hit));
        Assert.InRange(hit.Distance, 10, 20);
    }

    [Fact]
    public void The_nearest_are_kept_of_those_that_the_mask_and_the_question_allow()
    {
        // Created from the farthest to the nearest, so that the order of creation cannot pass for
        // the order of distance. Ball i is at z = 3i on layer i % 3, and the even ones are
        // triggers: ball 4 is a trigger on layer 1.
        for (int i = 9; i > 0; i--)
        {
            Ball(new Vector3(0, 0, i * 3), layer: i % 3, isTrigger: i % 2 == 0).SceneObject.Name = $"{i}";
        }
        var hits = new CastHit[3];
        var found = new Collider[2];

        // The array has room for 3 and is used again by each call, so only the first count entries
        // belong to the current answer.
        string Hits(LayerMask mask, bool triggers)
        {
            int count = Physics.CastRay(Vector3.Zero, Vector3.UnitZ, 100, mask, hits, triggers);
            return string.Join(" ", hits.Take(count).Select(hit => hit.Collider.Name));
        }

        Assert.Equal("1 2 3", Hits(all, triggers: true));
        Assert.Equal("1 3 5", Hits(all, triggers: false));
        Assert.Equal("1 7", Hits(LayerMask.Of(1), triggers: false));
        Assert.Equal("1 2 4", Hits(LayerMask.Of(1, 2), triggers: true));

        // All nine balls are in reach but only two fit. From z = 13 the nearest are 4 at 12 and 5
        // at 15. The names are sorted because the test does not ask for an order.
        Assert.Equal(2, Physics.FindInSphere(new Vector3(0, 0, 13), 50, all, found, triggers: true));
        Assert.Equal(["4", "5"], found.Select(collider => collider.Name).Order());
        Assert.False(Physics.AnyInBox(new Vector3(0, 0, 12), new Vector3(0.5f), Quaternion.Identity, all));
        Assert.True(Physics.AnyInBox(new Vector3(0, 0, 12), new Vector3(0.5f), Quaternion.Identity, all, triggers: true));
    }

    [Fact]
    public void Colliders_follow_their_objects_and_their_sizes_at_once()
    {
        var parent = new SceneObject("parent");
        var ball = parent.AddChild("ball", new Vector3(10, 0, 0)).Add(new SphereCollider { Radius = 1 });

        // A tiny sphere on the x axis probes for the edge of the ball. No frame passes anywhere in
        // this test, so each change must show in the very next query.
        bool IsAt(float x) => Physics.AnyInSphere(new Vector3(x, 0, 0), 0.01f, all);

        Assert.True(IsAt(11) && !IsAt(11.1f));
        parent.Transform.Position += new Vector3(100, 0, 0);
        Assert.True(IsAt(111) && !IsAt(11));
        // A sphere stays round under an uneven scale and takes the largest factor, even along x:
        // 110 + 1 × 3 = 113. With radius 2 the edge is at 110 + 2 × 3 = 116.
        parent.Transform.LocalScale = new Vector3(1, 3, 1);
        Assert.True(IsAt(113) && !IsAt(113.1f));
        ball.Radius = 2;
        Assert.True(IsAt(116) && !IsAt(116.1f));
        parent.SetActive(false);
        Assert.False(IsAt(110));
        // Moves the parent while it is switched off. Once it is on again, the ball must be found
        // at its new place and not where it was last seen.
        parent.Transform.Position = default;
        parent.SetActive(true);
        Assert.True(IsAt(10) && !IsAt(110));
        ball.Enabled = false;
        Assert.False(IsAt(10));
    }
}
