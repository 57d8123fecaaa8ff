namespace Tovik;

/// <summary>Fans that open forward, such as what a creature overlooks.</summary>
public static class MeshUtils
{
    /// <summary>A flat fan, seen from above.</summary>
    /// <param name="angle">How far it opens, degrees.</param>
    /// <param name="radius">Metres.</param>
    /// <param name="arcPointsCount">Points along its edge, at least 2.</param>
    public static Mesh CreateSector(float angle, float radius, int arcPointsCount)
    {
        int steps = Math.Max(arcPointsCount, 2) - 1;
        var vertices = new List<Vector3> { Vector3.Zero };
        var triangles = new List<int>();
        for (int i = 0; i <= steps; i++)
        {
            vertices.Add(DirectionAt(angle, i, steps) * radius);
            if (i > 0) { triangles.AddRange([0, i, i + 1]); }
        }
        return new Mesh { Vertices = [.. vertices], Triangles = [.. triangles] };
    }

    /// <summary>A part of a fan between two radii that grows thicker with the distance. It is open below.</summary>
    /// <param name="angle">How far it opens, degrees.</param>
    /// <param name="startRadius">Metres.</param>
    /// <param name="endRadius">Above 0.</param>
    /// <param name="arcPointsCount">Points along each edge, at least 2.</param>
    /// <param name="largerArcThickness">Height above and below the middle at the outer edge; 0 makes a flat fan.</param>
    public static Mesh CreateSectorVolume(float angle, float startRadius, float endRadius, int arcPointsCount, float largerArcThickness = 0)
    {
        if (largerArcThickness.NearlyEqual(0)) { return CreateSector(angle, endRadius, arcPointsCount); }

        int steps = Math.Max(arcPointsCount, 2) - 1;
        var outerHeight = Vector3.UnitY * largerArcThickness;
        var innerHeight = outerHeight * (startRadius / endRadius);
        var vertices = new List<Vector3>();
        var triangles = new List<int> { 1, 0, 2, 1, 2, 3 };
        for (int i = 0; i <= steps; i++)
        {
            var direction = DirectionAt(angle, i, steps);
            var (inner, outer) = (direction * startRadius, direction * endRadius);
            vertices.AddRange([inner - innerHeight, inner + innerHeight, outer - outerHeight, outer + outerHeight]);
            if (i == 0) { continue; }

            int last = vertices.Count - 1;
            triangles.AddRange([last - 6, last - 4, last, last - 6, last, last - 2]);
            triangles.AddRange([last - 2, last - 3, last - 7, last - 2, last - 7, last - 6]);
            triangles.AddRange([last - 4, last - 5, last - 1, last - 4, last - 1, last]);
        }
        int end = vertices.Count - 1;
        triangles.AddRange([end, end - 1, end - 3, end, end - 3, end - 2]);
        return new Mesh { Vertices = [.. vertices], Triangles = [.. triangles] };
    }

    /// <summary>The same, with its thickness given as the angle in degrees that it fills from the middle.</summary>
    public static Mesh CreateSectorVolumeByAngle(float angle, float startRadius, float endRadius, int arcPointsCount, float thicknessAngle = 0) =>
        CreateSectorVolume(angle, startRadius, endRadius, arcPointsCount, MathF.Tan(thicknessAngle / 2 * Angles.ToRadians) * endRadius * 2);

    private static Vector3 DirectionAt(float angle, int step, int steps) =>
        VectorUtils.GetVectorFromAngle((angle * step / steps) - (angle / 2));
}
