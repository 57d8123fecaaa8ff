namespace Shoalkin.Engine;

/// <summary>
/// Takes a body through the world so that it slides along whatever stands in its way. Things that a
/// <see cref="RigidBody"/> flings about are not in anybody's way.
/// </summary>
internal static class Slide
{
    private const int MaxWalls = 6;
    private const int MaxPushes = 4;

    /// <summary>A body may sink in this far by rounding before it is pushed out.</summary>
    private const float Slack = 1e-3f;

    /// <summary>
    /// A body stops this far from a wall. Resting any nearer, it would take the seams of a flat surface for edges and
    /// stumble over them.
    /// </summary>
    private const float Rest = 5 * Sweep.Touching;

    private static readonly List<Collider> near = [];
    private static readonly Vector3[] walls = new Vector3[MaxWalls];

    /// <summary>Moves the body and returns the outward directions of what it ran into. They hold until the next call.</summary>
    /// <param name="owner">Colliders on this object and below it belong to the body.</param>
    public static ReadOnlySpan<Vector3> Move(ref RoundedBox body, Vector3 way, Transform owner, LayerMask excluded)
    {
        PushOut(ref body, owner, excluded);

        int count = 0;
        var course = way;
        float left = 1;
        while (left > 0 && course != Vector3.Zero)
        {
            float length = course.Length() * left;
            var direction = Vector3.Normalize(course);
            if (!TryMeet(body, direction, length, owner, excluded, out var impact))
            {
                body.Center += direction * length;
                break;
            }
            float approach = -Vector3.Dot(direction, impact.Normal);
            float gone = MathF.Max(impact.Distance - (Rest / approach), 0);
            body.Center += direction * gone;
            left *= 1 - (gone / length);
            walls[count++] = impact.Normal;
            if (count == MaxWalls) { break; }
            course = Deflect(way, walls.AsSpan(0, count));
        }
        return walls.AsSpan(0, count);
    }

    /// <summary>Adds the solid colliders that a body touches to the caller's list.</summary>
    public static void FindTouched(in RoundedBox body, Transform owner, LayerMask excluded, List<Collider> touched)
    {
        Gather(body, Vector3.Zero);
        foreach (var collider in near)
        {
            if (IsInTheWay(collider, owner, excluded) && collider.Touches(body)) { touched.Add(collider); }
        }
    }

    private static void PushOut(ref RoundedBox body, Transform owner, LayerMask excluded)
    {
        for (int i = 0; i < MaxPushes; i++)
        {
            bool isFree = true;
            Gather(body, Vector3.Zero);
            foreach (var collider in near)
            {
                if (!IsInTheWay(collider, owner, excluded)) { continue; }
                var push = collider.PushOut(body);
                if (push.LengthSquared() <= Slack * Slack) { continue; }
                body.Center += push;
                isFree = false;
            }
            if (isFree) { return; }
        }
    }

    private static bool TryMeet(in RoundedBox body, Vector3 direction, float length, Transform owner, LayerMask excluded, out Impact first)
    {
        first = default;
        bool isMet = false;
        Gather(body, direction * length);
        foreach (var collider in near)
        {
            if (!IsInTheWay(collider, owner, excluded) || !collider.TryMeet(body, direction, length, out var impact)) { continue; }
            first = impact;
            length = impact.Distance;
            isMet = true;
        }
        return isMet;
    }

    private static void Gather(in RoundedBox body, Vector3 way)
    {
        near.Clear();
        var middle = body.Center + (way / 2);
        var extents = body.Extents + (Vector3.Abs(way) / 2);
        ColliderIndex.Find(middle - extents, middle + extents, withTriggers: false, near);
    }

    private static bool IsInTheWay(Collider collider, Transform owner, LayerMask excluded) =>
        !collider.IsFlung
        && !excluded.Contains(collider.SceneObject.Layer)
        && !collider.ExcludedLayers.Contains(owner.SceneObject.Layer)
        && !collider.Transform.IsWithin(owner);

    /// <summary>What is left of a way that must not lead into any wall: along one, along the edge between two, or nothing.</summary>
    private static Vector3 Deflect(Vector3 way, ReadOnlySpan<Vector3> walls)
    {
        foreach (var wall in walls)
        {
            var along = way - (wall * MathF.Min(Vector3.Dot(way, wall), 0));
            if (IsOpen(along, walls)) { return along; }
        }
        for (int i = 1; i < walls.Length; i++)
        {
            for (int j = 0; j < i; j++)
            {
                var edge = Vector3.Cross(walls[i], walls[j]);
                float size = edge.LengthSquared();
                if (size < 1e-6f) { continue; }
                var along = edge * (Vector3.Dot(way, edge) / size);
                if (IsOpen(along, walls)) { return along; }
            }
        }
        return Vector3.Zero;
    }

    private static bool IsOpen(Vector3 way, ReadOnlySpan<Vector3> walls)
    {
        float tolerance = -1e-4f * way.Length();
        foreach (var wall in walls)
        {
            if (Vector3.Dot(way, wall) < tolerance) { return false; }
        }
        return true;
    }
}
