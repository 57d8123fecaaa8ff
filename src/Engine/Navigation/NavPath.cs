namespace Shoalkin.Engine;

public enum PathStatus
{
    /// <summary>Leads to the place asked for.</summary>
    Complete,

    /// <summary>Ends at the reachable place that is nearest to the one asked for.</summary>
    Partial,

    /// <summary>Leads nowhere.</summary>
    Invalid,
}

/// <summary>A way over the navigation mesh, to be filled again and again.</summary>
public sealed class NavPath
{
    private Vector3[] corners = new Vector3[16];
    private NavLink?[] links = new NavLink?[16];
    private int count;

    public PathStatus Status { get; internal set; } = PathStatus.Invalid;

    /// <summary>The beginning, the places where the way turns, and the end; none for an invalid path.</summary>
    public ReadOnlySpan<Vector3> Corners => corners.AsSpan(0, count);

    /// <summary>The last corner, or the world's origin for an invalid path.</summary>
    public Vector3 End => count == 0 ? default : corners[count - 1];

    /// <summary>Metres from the beginning to the end.</summary>
    public float Length
    {
        get
        {
            float length = 0;
            for (int i = 1; i < count; i++) { length += Vector3.Distance(corners[i - 1], corners[i]); }
            return length;
        }
    }

    /// <summary>The place so many metres along the way, or its end.</summary>
    public Vector3 PointAt(float distance)
    {
        for (int i = 1; i < count; i++)
        {
            float leg = Vector3.Distance(corners[i - 1], corners[i]);
            if (leg > distance) { return Vector3.Lerp(corners[i - 1], corners[i], distance / leg); }
            distance -= leg;
        }
        return End;
    }

    public void Clear()
    {
        Status = PathStatus.Invalid;
        count = 0;
    }

    /// <summary>The link by which the way goes on from a corner to the next.</summary>
    internal NavLink? LinkAfter(int corner) => links[corner];

    internal void Add(Vector3 corner, NavLink? link = null)
    {
        if (count == corners.Length)
        {
            Array.Resize(ref corners, count * 2);
            Array.Resize(ref links, count * 2);
        }
        corners[count] = corner;
        links[count++] = link;
    }

    internal void Copy(NavPath other)
    {
        if (other == this) { return; }
        Clear();
        for (int i = 0; i < other.count; i++)
        {
            Add(other.corners[i], other.links[i]);
        }
        Status = other.Status;
    }
}
