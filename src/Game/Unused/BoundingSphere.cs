namespace Tovik;

public readonly record struct BoundingSphere(Vector3 sphereCenter, float sphereRadius)
{
    /// <param name="origin">Where the ray begins.</param>
    /// <param name="direction">Of length 1.</param>
    /// <param name="distance">How far the ray goes until it enters: 0 from inside.</param>
    public bool IntersectRay(Vector3 origin, Vector3 direction, out float distance)
    {
        var way = origin - sphereCenter;
        float[] passes = MathUtils.SolveQuadraticEquation(1, 2 * Vector3.Dot(way, direction), way.LengthSquared() - (sphereRadius * sphereRadius));
        bool isMet = passes.Length > 0 && passes[0] >= 0;
        distance = isMet ? Math.Max(passes[^1], 0) : 0;
        return isMet;
    }
}
