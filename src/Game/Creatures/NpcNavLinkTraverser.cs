/*
 * Carries a creature across a navigation link by hand when its agent does not cross links itself.
 * Each update compares the agent's link state with the running task, and starts or cancels the
 * traverse accordingly. The task builds a curve from the creature's position to the landing point,
 * moves along it once a frame, then gives position and velocity back to the agent. Cancelling
 * skips that handover, so the agent's link stays uncompleted.
 */
using System.Threading;
using System.Threading.Tasks;

/// <summary>Takes a creature over the gaps between two pieces of the mesh: in a soft bow that begins where it looks.</summary>
public sealed class NpcNavLinkTraverser : Component
{
    private readonly CancelableTask traverseTask = new();
    private NavAgent navAgent = null!;

    public bool IsTraversing => traverseTask.IsRunning;

    public Vector3 TraverseVelocity { get; private set; }

    public void StartTraverse() => traverseTask.Start(Traverse);

    /// <summary>The creature stays where it is, on the link.</summary>
    public void CancelTraverse() => traverseTask.Cancel();

    /// <summary>Hands the creature back to its agent.</summary>
    public void FinishTraverse(Vector3 endPos, Vector3 velocity)
    {
        Transform.Position = endPos;
        navAgent.Warp(endPos);
        navAgent.CompleteLink();
        navAgent.Velocity = velocity;
    }

    protected override void OnCreate() => navAgent = SceneObject.Get<NavAgent>();

    protected override void OnUpdate()
    {
        bool isOnLink = navAgent.IsActiveAndEnabled && navAgent.IsOnLink;
        if (IsTraversing && !isOnLink) { CancelTraverse(); }
        else if (!IsTraversing && isOnLink && !navAgent.CrossesLinks) { StartTraverse(); }
    }

    protected override void OnDisable() => CancelTraverse();

    private async Task Traverse(CancellationToken cancellation)
    {
        var link = navAgent.LinkData;
        var end = NavMeshUtils.SamplePositionIterative(link.End, out var landing) ? landing.Position : link.End;
        // The agent's base offset grows with the creature's scale: 0.5 at scale 2 lifts the end by
        // 1.
        end.Y += navAgent.BaseOffset * Transform.Scale.Y;
        var bow = MakeBow(link.Start, end);
        var way = new MathUtils.CurveLengthTable(bow);

        float speed = navAgent.Velocity.Length();
        // Only after its speed was read above, or the crossing would begin from a standstill.
        navAgent.Velocity = Vector3.Zero;
        for (float covered = 0; ;)
        {
            float change = navAgent.Acceleration * Time.Delta;
            // Nears the agent's speed by at most one frame's acceleration: from 2 towards 5 with a
            // change of 0.16 gives 2.16.
            speed += Math.Clamp(navAgent.Speed - speed, -change, change);
            covered += speed * Time.Delta;
            MoveAlong(bow, way.GetTAtLength(covered), speed);
            // Tested after the move, so a link of no length ends within the first pass, without
            // waiting for a frame.
            if (covered >= way.TotalLength) { break; }
            await Wait.Frame(cancellation);
        }
        FinishTraverse(end, (TraverseVelocity with { Y = 0 }).Normalized() * speed);
    }

    /// <summary>Seen from above a bow through the near end of the link; the height changes slowly at both ends.</summary>
    private Func<float, Vector3> MakeBow(Vector3 linkStart, Vector3 end)
    {
        var start = Transform.Position;
        var (p0, p2, p3) = (start with { Y = 0 }, linkStart with { Y = 0 }, end with { Y = 0 });
        var p1 = p0 + Transform.Forward;
        var level = new MathUtils.CurveLengthTable(t => MathUtils.LerpByCubicBezier(p0, p1, p2, p3, t));
        return t =>
        {
            // Equal steps of t cover equal ground, while the height follows t alone.
            float evenT = level.GetTAtLength(t * level.TotalLength);
            float height = start.Y + ((end.Y - start.Y) * Tovik.Easing.EaseInOutQuart(t));
            return MathUtils.LerpByCubicBezier(p0, p1, p2, p3, evenT) with { Y = height };
        };
    }

    private void MoveAlong(Func<float, Vector3> bow, float t, float speed)
    {
        // The samples stop at the curve's ends: t = 0 compares 0 with 0.01, t = 1 compares 0.99
        // with 1.
        var direction = (bow(MathF.Min(t + 0.01f, 1)) - bow(MathF.Max(t - 0.01f, 0))).Normalized();
        TraverseVelocity = direction * speed;
        var heading = direction with { Y = 0 };
        Transform.SetPose(bow(t), heading == Vector3.Zero ? Transform.Rotation : Angles.Look(heading));
    }
}
