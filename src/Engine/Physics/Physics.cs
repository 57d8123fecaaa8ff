namespace Shoalkin.Engine;

/// <summary>
/// What a ray or cast met: the collider, the point touched, the outward direction of its surface there and the distance
/// travelled. The empty hit has no collider.
/// </summary>
public readonly record struct CastHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// Questions about the colliders of the world, answered for their poses at this very moment. Triggers count only where
/// asked for. Of answers that do not fit into the caller's buffer the nearest are kept. Nothing here allocates.
/// </summary>
public static class Physics
{
    /// <summary>No world is longer. Endless casts end here.</summary>
    private const float Farthest = 10_000;

    private static readonly List<Collider> near = [];
    private static float owedTime;

    /// <summary>
    /// Runs as many physics steps as the scaled time since the last frame asks for, moves what was flung and tells triggers
    /// of their contacts.
    /// </summary>
    internal static void Advance()
    {
        owedTime += Time.Delta;
        while (owedTime >= Time.PhysicsStep && Time.PhysicsStep > 0)
        {
            owedTime -= Time.PhysicsStep;
            Lifecycle.PhysicsSteps.Run();
        }
        RigidBody.MoveAll(Time.Delta);
        TriggerContacts.Update();
    }

    /// <summary>
    /// The first collider on a ray. One that the ray starts inside is passed over, and surfaces are met from outside only.
    /// </summary>
    public static bool CastRay(Vector3 origin, Vector3 direction, float length, LayerMask mask, out CastHit hit, bool triggers = false)
    {
        hit = default;
        return CastRay(origin, direction, length, mask, new Span<CastHit>(ref hit), triggers) > 0;
    }

    /// <summary>Fills the buffer with the colliders on a ray, nearest first, and returns their number.</summary>
    public static int CastRay(Vector3 origin, Vector3 direction, float length, LayerMask mask, Span<CastHit> hits, bool triggers = false)
    {
        if (!TryStraighten(ref direction, ref length) || hits.IsEmpty) { return 0; }
        near.Clear();
        ColliderIndex.FindAlong(origin, direction, length, Vector3.Zero, triggers, near);
        int count = 0;
        foreach (var collider in near)
        {
            if (!mask.Contains(collider.SceneObject.Layer)) { continue; }
            if (!collider.TryMeetRay(origin, direction, length, out var impact)) { continue; }
            Keep(new CastHit(collider, impact.Point, impact.Normal, impact.Distance), hits, ref count, ref length);
        }
        return count;
    }

    /// <summary>
    /// The first collider that a moving sphere touches. One that it touches from the start is reported at distance 0
    /// with the point nearest to the sphere's centre.
    /// </summary>
    public static bool CastSphere(Vector3 center, float radius, Vector3 direction, float length, LayerMask mask, out CastHit hit, bool triggers = false)
    {
        hit = default;
        return CastSphere(center, radius, direction, length, mask, new Span<CastHit>(ref hit), triggers) > 0;
    }

    /// <summary>Fills the buffer with the colliders that a moving sphere touches, nearest first, and returns their number.</summary>
    public static int CastSphere(Vector3 center, float radius, Vector3 direction, float length, LayerMask mask, Span<CastHit> hits, bool triggers = false) =>
        Cast(new RoundedBox(center, radius), direction, length, mask, hits, triggers);

    /// <summary>The first collider that a moving box touches, as with a sphere.</summary>
    /// <param name="extents">Half of the box's size.</param>
    public static bool CastBox(Vector3 center, Vector3 extents, Quaternion rotation, Vector3 direction, float length, LayerMask mask, out CastHit hit, bool triggers = false)
    {
        hit = default;
        return CastBox(center, extents, rotation, direction, length, mask, new Span<CastHit>(ref hit), triggers) > 0;
    }

    /// <summary>Fills the buffer with the colliders that a moving box touches, nearest first, and returns their number.</summary>
    /// <param name="extents">Half of the box's size.</param>
    public static int CastBox(Vector3 center, Vector3 extents, Quaternion rotation, Vector3 direction, float length, LayerMask mask, Span<CastHit> hits, bool triggers = false) =>
        Cast(new RoundedBox(center, extents, rotation, 0), direction, length, mask, hits, triggers);

    /// <summary>Fills the buffer with the colliders that reach into a sphere and returns their number.</summary>
    public static int FindInSphere(Vector3 center, float radius, LayerMask mask, Span<Collider> found, bool triggers = false) =>
        Find(new RoundedBox(center, radius), mask, found, triggers);

    /// <summary>Whether any collider reaches into a sphere.</summary>
    public static bool AnyInSphere(Vector3 center, float radius, LayerMask mask, bool triggers = false) =>
        Any(new RoundedBox(center, radius), mask, triggers);

    /// <summary>Whether any collider reaches into a box.</summary>
    /// <param name="extents">Half of the box's size.</param>
    public static bool AnyInBox(Vector3 center, Vector3 extents, Quaternion rotation, LayerMask mask, bool triggers = false) =>
        Any(new RoundedBox(center, extents, rotation, 0), mask, triggers);

    private static int Cast(in RoundedBox body, Vector3 direction, float length, LayerMask mask, Span<CastHit> hits, bool triggers)
    {
        if (!TryStraighten(ref direction, ref length) || hits.IsEmpty) { return 0; }
        near.Clear();
        ColliderIndex.FindAlong(body.Center, direction, length, body.Extents, triggers, near);
        int count = 0;
        foreach (var collider in near)
        {
            if (!mask.Contains(collider.SceneObject.Layer)) { continue; }
            if (collider.Touches(body))
            {
                var point = collider.ClosestPoint(body.Center);
                var away = body.Center - point;
                var normal = away == Vector3.Zero ? -direction : Vector3.Normalize(away);
                Keep(new CastHit(collider, point, normal, 0), hits, ref count, ref length);
            }
            else if (collider.TryMeet(body, direction, length, out var impact))
            {
                Keep(new CastHit(collider, impact.Point, impact.Normal, impact.Distance), hits, ref count, ref length);
            }
        }
        return count;
    }

    private static int Find(in RoundedBox body, LayerMask mask, Span<Collider> found, bool triggers)
    {
        if (found.IsEmpty) { return 0; }
        near.Clear();
        ColliderIndex.Find(body.Center - body.Extents, body.Center + body.Extents, triggers, near);
        int count = 0;
        foreach (var collider in near)
        {
            if (!mask.Contains(collider.SceneObject.Layer) || !collider.Touches(body)) { continue; }
            if (count < found.Length) { found[count++] = collider; }
            else { ReplaceFarthest(found, collider, body.Center); }
        }
        return count;
    }

    private static bool Any(in RoundedBox body, LayerMask mask, bool triggers)
    {
        near.Clear();
        ColliderIndex.Find(body.Center - body.Extents, body.Center + body.Extents, triggers, near);
        foreach (var collider in near)
        {
            if (mask.Contains(collider.SceneObject.Layer) && collider.Touches(body)) { return true; }
        }
        return false;
    }

    private static bool TryStraighten(ref Vector3 direction, ref float length)
    {
        length = MathF.Min(length, Farthest);
        if (direction == Vector3.Zero) { return false; }
        direction = Vector3.Normalize(direction);
        return true;
    }

    /// <summary>Sorts a hit in. Once the buffer is full, only what is nearer than its last hit is of interest.</summary>
    private static void Keep(in CastHit hit, Span<CastHit> hits, ref int count, ref float length)
    {
        if (count < hits.Length) { count++; }
        else if (hit.Distance >= hits[^1].Distance) { return; }

        int place = count - 1;
        while (place > 0 && hits[place - 1].Distance > hit.Distance)
        {
            hits[place] = hits[place - 1];
            place--;
        }
        hits[place] = hit;
        if (count == hits.Length) { length = hits[^1].Distance; }
    }

    private static void ReplaceFarthest(Span<Collider> found, Collider candidate, Vector3 center)
    {
        int farthest = -1;
        float distance = Vector3.DistanceSquared(candidate.ClosestPoint(center), center);
        for (int i = 0; i < found.Length; i++)
        {
            float other = Vector3.DistanceSquared(found[i].ClosestPoint(center), center);
            if (other <= distance) { continue; }
            distance = other;
            farthest = i;
        }
        if (farthest >= 0) { found[farthest] = candidate; }
    }
}
