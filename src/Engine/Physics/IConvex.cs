namespace Shoalkin.Engine;

/// <summary>A body without hollows, perhaps rounded off by a radius that its two answers leave out.</summary>
internal interface IConvex
{
    float Radius { get; }

    /// <summary>
    /// The way from a place to the point that lies furthest in a direction. Differences are taken first and sizes added
    /// then, because far from the origin positions are coarse.
    /// </summary>
    Vector3 Farthest(Vector3 direction, Vector3 from);

    /// <summary>The point nearest to another; that point itself when it is inside.</summary>
    Vector3 Nearest(Vector3 point);
}
