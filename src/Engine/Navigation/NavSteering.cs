namespace Shoalkin.Engine;

/// <summary>
/// Picks the velocity that is nearest to the wished one and runs into nobody within a time. Each neighbour forbids the
/// velocities on one side of a line; two bodies that meet share the change they need between them.
/// </summary>
internal static class NavSteering
{
    private const float KeepRight = 0.1f;

    /// <summary>A border in the space of velocities. Those to the left of its direction are allowed.</summary>
    internal readonly record struct Limit(Vector2 Point, Vector2 Direction)
    {
        /// <summary>How far beyond the border a velocity lies; below 0 it is allowed.</summary>
        public float Excess(Vector2 velocity) => Cross(Direction, Point - velocity);
    }

    /// <param name="radius">At this distance the two touch.</param>
    /// <param name="share">The part of the change that falls to the body itself.</param>
    /// <param name="time">Seconds to look ahead.</param>
    public static Limit Against(in NavBody body, in NavBody other, float radius, float share, float time)
    {
        // Seen a little to the left of where it is: two that meet head on both pass on the right.
        var away = other.Position - body.Position;
        away += new Vector2(-away.Y, away.X) * KeepRight;
        var approach = body.Velocity - other.Velocity;
        float distance = away.LengthSquared();

        if (distance <= radius * radius)
        {
            // They touch already: no nearer. What parts them is the push.
            var outwards = distance == 0 ? Vector2.UnitX : -away / MathF.Sqrt(distance);
            float missing = -Vector2.Dot(approach, outwards);
            return new Limit(body.Velocity + (outwards * (missing * share)), new Vector2(outwards.Y, -outwards.X));
        }

        // Velocities that lead to a collision form a cone with a round tip. The shortest way out of it is sought.
        var fromTip = approach - (away / time);
        float alongTip = Vector2.Dot(fromTip, away);
        if (alongTip < 0 && alongTip * alongTip > radius * radius * fromTip.LengthSquared())
        {
            float length = fromTip.Length();
            var outwards = fromTip / length;
            var change = outwards * ((radius / time) - length);
            return new Limit(body.Velocity + (change * share), new Vector2(outwards.Y, -outwards.X));
        }

        float leg = MathF.Sqrt(distance - (radius * radius));
        var direction = Cross(away, fromTip) > 0
            ? new Vector2((away.X * leg) - (away.Y * radius), (away.X * radius) + (away.Y * leg)) / distance
            : -new Vector2((away.X * leg) + (away.Y * radius), (away.Y * leg) - (away.X * radius)) / distance;
        var aside = (direction * Vector2.Dot(approach, direction)) - approach;
        return new Limit(body.Velocity + (aside * share), direction);
    }

    /// <summary>The allowed velocity nearest to the wished one; where there is none, the one that breaks the limits least.</summary>
    public static Vector2 Choose(ReadOnlySpan<Limit> limits, Vector2 wish, float fastest)
    {
        int failed = Choose(limits, wish, fastest, out var chosen);
        return failed == limits.Length ? chosen : Compromise(limits, failed, fastest, chosen);
    }

    /// <returns>The first limit that cannot be kept together with those before it, or their number if all can.</returns>
    private static int Choose(ReadOnlySpan<Limit> limits, Vector2 wish, float fastest, out Vector2 chosen)
    {
        chosen = wish.Length() > fastest ? Vector2.Normalize(wish) * fastest : wish;
        for (int i = 0; i < limits.Length; i++)
        {
            if (limits[i].Excess(chosen) > 0 && !TryAlong(limits, i, wish, fastest, ref chosen)) { return i; }
        }
        return limits.Length;
    }

    private static Vector2 Compromise(ReadOnlySpan<Limit> limits, int first, float fastest, Vector2 chosen)
    {
        Span<Limit> balanced = stackalloc Limit[limits.Length];
        float worst = 0;
        for (int i = first; i < limits.Length; i++)
        {
            if (limits[i].Excess(chosen) <= worst) { continue; }

            // On these borders this limit is broken just as much as one before it.
            var (point, direction) = limits[i];
            int count = 0;
            foreach (ref readonly var other in limits[..i])
            {
                float slant = Cross(direction, other.Direction);
                if (MathF.Abs(slant) > 1e-5f)
                {
                    var meeting = point + (direction * (Cross(other.Direction, point - other.Point) / slant));
                    balanced[count++] = new Limit(meeting, Vector2.Normalize(other.Direction - direction));
                }
                else if (Vector2.Dot(direction, other.Direction) < 0)
                {
                    balanced[count++] = new Limit((point + other.Point) / 2, Vector2.Normalize(other.Direction - direction));
                }
            }
            var farInside = new Vector2(-direction.Y, direction.X) * (fastest * 1000);
            if (Choose(balanced[..count], farInside, fastest, out var better) == count) { chosen = better; }
            worst = limits[i].Excess(chosen);
        }
        return chosen;
    }

    /// <summary>Finds the best velocity on one limit's border that the limits before it allow.</summary>
    private static bool TryAlong(ReadOnlySpan<Limit> limits, int index, Vector2 wish, float fastest, ref Vector2 chosen)
    {
        var (point, direction) = limits[index];
        float middle = -Vector2.Dot(point, direction);
        float room = (middle * middle) + (fastest * fastest) - point.LengthSquared();
        if (room < 0) { return false; }

        float reach = MathF.Sqrt(room);
        var (low, high) = (middle - reach, middle + reach);
        foreach (ref readonly var other in limits[..index])
        {
            float slant = Cross(direction, other.Direction);
            float offset = Cross(other.Direction, point - other.Point);
            if (MathF.Abs(slant) < 1e-5f)
            {
                if (offset < 0) { return false; }
                continue;
            }
            float meeting = offset / slant;
            if (slant > 0) { high = MathF.Min(high, meeting); }
            else { low = MathF.Max(low, meeting); }
            if (low > high) { return false; }
        }
        chosen = point + (direction * Math.Clamp(Vector2.Dot(direction, wish - point), low, high));
        return true;
    }

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
