namespace Tovik;

/// <summary>An upright cylinder.</summary>
public readonly record struct BoundingCylinder(Vector3 center, float radius, float height)
{
    public Vector3 WorldToLocal(Vector3 position) => position - center;

    /// <summary>Where a ray comes through the side. Top and bottom are open.</summary>
    /// <param name="origin">Where the ray begins.</param>
    /// <param name="direction">Of length 1.</param>
    /// <param name="distance">How far the ray goes until then.</param>
    public bool IntersectRay(Vector3 origin, Vector3 direction, out float distance)
    {
        var local = WorldToLocal(origin);
        var (way, step) = (new Vector2(local.X, local.Z), new Vector2(direction.X, direction.Z));
        distance = 0;
        if (step == Vector2.Zero) { return false; }

        float[] passes = MathUtils.SolveQuadraticEquation(
            step.LengthSquared(), 2 * Vector2.Dot(way, step), way.LengthSquared() - (radius * radius));
        for (int i = passes.Length - 1; i >= 0; i--)
        {
            if (passes[i] < 0 || Math.Abs(local.Y + (direction.Y * passes[i])) > height / 2) { continue; }
            distance = passes[i];
            return true;
        }
        return false;
    }
}
