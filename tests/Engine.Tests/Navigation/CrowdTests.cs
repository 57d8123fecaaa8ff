/*
 * Puts navigation under load on hilly ground with 300 rocks. One test lets 200 agents wander for
 * 600 simulated seconds and fails as soon as one leaves the mesh or stays in place; the other
 * measures the memory that steady steps allocate. Both bake HillsWithRocks first, since AnyPlace
 * picks its points from the baked mesh.
 */
namespace Shoalkin.Engine.Tests;

public class CrowdTests : WorldTest
{
    private const float Side = 200;
    private const float FrameTime = 0.1f;

    /// <summary>
    /// The fixed seed gives the same rocks, places and speeds in each run, as long as the order of
    /// the draws is kept.
    /// </summary>
    private readonly Random random = new(7);

    [Fact]
    public void Hundreds_wander_among_rocks_for_ten_minutes_and_none_gets_off_the_mesh_or_stuck()
    {
        Navigation.AvoidancePrediction = 0.4f;
        Navigation.Bake(HillsWithRocks(), new NavSettings());
        var agents = new List<NavAgent>();
        for (int i = 0; i < 200; i++)
        {
            var body = new SceneObject($"wanderer {i}");
            body.Transform.Position = AnyPlace();
            // Priorities 48, 49 and 50 take turns, so agents meet both equals and others.
            agents.Add(body.Add(new NavAgent { Speed = 3 + (random.NextSingle() * 5), StoppingDistance = 1, AvoidancePriority = 48 + (i % 3) }));
        }

        var seenAt = new Vector3[agents.Count];
        var seen = new float[agents.Count];
        int arrivals = 0;
        for (float time = 0; time < 600; time += FrameTime)
        {
            for (int i = 0; i < agents.Count; i++)
            {
                var agent = agents[i];
                if (agent.RemainingDistance < agent.StoppingDistance)
                {
                    // An agent that has no path yet also gets a destination here, but does not
                    // count as an arrival.
                    arrivals += agent.HasPath ? 1 : 0;
                    agent.SetDestination(AnyPlace());
                }
            }
            Frames(1, FrameTime);
            for (int i = 0; i < agents.Count; i++)
            {
                var place = agents[i].Transform.Position;
                if (!Navigation.FindNearest(place, 0.01f, out _)) { Assert.Fail($"{agents[i]} left the mesh at {place} after {time} s."); }
                // The mark moves along once the agent is more than 1 m away from it. Trembling on
                // the spot therefore does not reset the 15 seconds.
                if (Vector3.Distance(place, seenAt[i]) > 1) { (seenAt[i], seen[i]) = (place, time); }
                if (time - seen[i] > 15) { Assert.Fail($"{agents[i]} is stuck at {place} after {time} s."); }
            }
        }
        // Asks for more than 3000 arrivals, an average of 15 per agent.
        Assert.True(arrivals > 200 * 15, $"Only {arrivals} arrivals.");
    }

    [Fact]
    public void A_steady_frame_leaves_no_garbage()
    {
        Navigation.Bake(HillsWithRocks(), new NavSettings());
        var agents = new NavAgent[50];
        var ends = new (Vector3 One, Vector3 Other)[agents.Length];
        for (int i = 0; i < agents.Length; i++)
        {
            var body = new SceneObject("commuter");
            ends[i] = (AnyPlace(), AnyPlace());
            body.Transform.Position = ends[i].One;
            agents[i] = body.Add(new NavAgent());
        }
        long Garbage(int frames)
        {
            // Counts this thread's allocations, and steps navigation directly so that the rest of
            // the frame stays out of the sum.
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int frame = 0; frame < frames; frame++)
            {
                for (int i = 0; i < agents.Length; i++)
                {
                    // Agent i turns round in frames i, i + 100 and so on, so at most one search
                    // starts per frame. Agent 3 leaves for Other in frame 3 and for One in frame
                    // 103.
                    if (frame % 100 == i) { agents[i].SetDestination(frame % 200 < 100 ? ends[i].Other : ends[i].One); }
                }
                Navigation.Step(FrameTime);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // The first rounds make the lists as long as they have to be.
        Garbage(1000);
        // 200 frames hold one full journey there and back for each agent.
        Assert.Equal(0, Garbage(200));
    }

    private Vector3 AnyPlace()
    {
        NavHit hit;
        // Repeats until a point hits the mesh, so it would not end without a baked one. The reach
        // of 30 covers the hills, whose heights stay within 7 of zero.
        while (!Navigation.FindNearest(new Vector3(random.NextSingle() * Side, 0, random.NextSingle() * Side), 30, out hit)) { }
        return hit.Position;
    }

    private NavGeometry HillsWithRocks()
    {
        // 101 points make 100 cells of 2 m, which is the side of 200.
        var hills = new HeightField(101, 101, Side / 100);
        for (int row = 0; row < hills.Rows; row++)
        {
            for (int column = 0; column < hills.Columns; column++)
            {
                hills[column, row] = (6 * MathF.Sin(column * 0.1f) * MathF.Cos(row * 0.08f)) + MathF.Sin((column * 0.7f) + row);
            }
        }
        var geometry = new NavGeometry();
        geometry.AddGround(hills, default);
        for (int i = 0; i < 300; i++)
        {
            var place = new Vector3(random.NextSingle() * Side, 0, random.NextSingle() * Side);
            place.Y = hills.HeightAt(place.X, place.Z);
            var size = new Vector3(1 + (random.NextSingle() * 5), 3, 1 + (random.NextSingle() * 5));
            // Scale, turn and shift apply in this order. Any other would skew the box or swing it
            // away from its place.
            geometry.AddSolid(Shapes.Box, Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(random.NextSingle() * 6) * Matrix4x4.CreateTranslation(place));
        }
        return geometry;
    }
}
