/// <summary>
/// Leads whoever runs against a tree, a chest or a small rock round it, also where two of them stand too close together to get
/// through, and over a fallen tree or up a waterfall. Whoever runs up to its prey by itself goes round steep banks, too.
/// </summary>
public sealed class Detour(Player_Legacy player)
{
    /// <summary>Seconds for which the player is held up before it goes aside.</summary>
    private const float patience = 0.12f;

    /// <summary>Seconds for which it does.</summary>
    private const float shortest = 0.3f;

    private const float longest = 0.9f;

    /// <summary>Seconds within which it is held up again and tries the other side, and farther.</summary>
    private const float memory = 1.5f;

    /// <summary>Degrees by which it leaves its way, and by how many more after each try on both sides: between two trunks it has to back out.</summary>
    private const float angle = 75, turnBack = 35, farthestBack = 150;

    /// <summary>How far it looks for the freer side, metres.</summary>
    private const float sight = 2;

    /// <summary>What is broader it does not go round, metres.</summary>
    private const float broadest = 4;

    /// <summary>Metres by which it gets over something without touching it.</summary>
    private const float leap = 1;

    /// <summary>A little more than half its breadth, or what holds it up on both sides would not be met, and how far its head reaches before that, metres.</summary>
    private const float girth = 0.5f, snout = 0.8f;

    /// <summary>Part of a step below which the body is held up.</summary>
    private const float leastProgress = 0.2f;

    /// <summary>Seconds for which it comes no nearer to its prey before it takes the way that others walk.</summary>
    private const float trust = 0.7f;

    /// <summary>Metres that count as nearer, and that it looks ahead on that way.</summary>
    private const float gain = 0.3f, outlook = 1.5f;

    private readonly NavPath path = new();
    private readonly CastHit[] touched = new CastHit[4];

    /// <summary>From its prey when it was nearest, metres, and for how long it has not been nearer.</summary>
    private float nearest, sinceNearest;

    /// <summary>The step that it makes where nothing small is in the way.</summary>
    private Vector3 planned;

    /// <summary>Where its last step led.</summary>
    private Vector3 reached;

    private float heldUp;
    private float sinceStart = float.MaxValue;
    private float side;
    private float duration = shortest;

    /// <summary>Since it was last held up by something else.</summary>
    private int tries;

    private LayerMask Solid => ~player.CharacterController.ExcludedLayers;

    private Vector3 Center => player.Movement.CharControllerCenter;

    /// <summary>The step to be made in place of another.</summary>
    public Vector3 Lead(Vector3 step)
    {
        sinceStart += Time.Delta;
        // The way that others walk leads past thin trunks as if they were not there.
        planned = IsOnOpenWay(out var bend) ? bend * step.Length() : step;
        return sinceStart < duration ? planned.Rotate(MathF.Min(angle + (tries / 2 * turnBack), farthestBack) * side, Vector3.UnitY) : planned;
    }

    /// <summary>To be called after each step.</summary>
    public void Watch()
    {
        // What pushes it back between two steps holds it up, too.
        var made = player.Transform.Position - reached;
        reached += made;
        if (sinceStart < duration) { return; }
        float progress = Vector3.Dot(planned, made), least = leastProgress * planned.LengthSquared();
        heldUp = progress < least ? heldUp + Time.Delta : 0;
        if (heldUp < patience) { return; }
        if (!IsAtSmallThing(planned))
        {
            // Up falling water, too, but not while that still carries it down.
            if (Cascade.At(reached) is null ? IsLow(planned) : progress > -least)
            {
                player.Movement.Jump();
                heldUp = 0;
            }
            return;
        }
        tries = sinceStart > memory ? 0 : tries + 1;
        (side, duration) = tries == 0
            ? (FindRoom(planned, 1) >= FindRoom(planned, -1) ? 1 : -1, shortest)
            : (-side, MathF.Min(duration * 2, longest));
        (heldUp, sinceStart) = (0, 0);
    }

    /// <summary>Straight on there is no getting to its prey, but there is another way.</summary>
    /// <param name="bend">The direction in which that leads.</param>
    private bool IsOnOpenWay(out Vector3 bend)
    {
        bend = default;
        if (player.InputHandler.attackCommand is not { Approach: not null, Prey: { } prey })
        {
            (nearest, sinceNearest) = (float.MaxValue, 0);
            return false;
        }
        var (place, goal) = (player.Transform.Position, prey.Transform.Position);
        float distance = ((goal - place) with { Y = 0 }).Length();
        if (distance < nearest - gain) { (nearest, sinceNearest) = (distance, 0); }
        sinceNearest += Time.Delta;
        if (sinceNearest < trust || !Navigation.FindPath(place, goal, NavAreas.All, path)) { return false; }
        bend = ((path.PointAt(outlook) - place) with { Y = 0 }).Normalized();
        return true;
    }

    /// <summary>Over a fallen tree it leaps, and along a rock it would run who knows where.</summary>
    private bool IsAtSmallThing(Vector3 step)
    {
        if (step == Vector3.Zero) { return false; }
        int count = Physics.CastSphere(Center, girth, step.Normalized(), snout, Solid, touched);
        foreach (var hit in touched.AsSpan(0, count))
        {
            var size = hit.Collider.WorldBounds.Size;
            if (MathF.Max(size.X, size.Z) < broadest) { return true; }
        }
        return false;
    }

    /// <summary>A leap leads over what is in the way, and that is no animal.</summary>
    private bool IsLow(Vector3 step) => Cast(Vector3.Zero, step.Normalized(), snout, out _) && !Cast(new Vector3(0, leap, 0), step.Normalized(), sight, out _);

    private float FindRoom(Vector3 step, int side) => Cast(Vector3.Zero, step.Rotate(angle * side, Vector3.UnitY).Normalized(), sight, out var hit) ? hit.Distance : sight;

    /// <param name="lift">From its middle to where it looks from.</param>
    private bool Cast(Vector3 lift, Vector3 direction, float length, out CastHit hit) =>
        Physics.CastSphere(Center + lift, player.Movement.CharControllerScaledRadius * 0.9f, direction, length, Solid, out hit);
}
