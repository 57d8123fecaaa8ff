namespace Shoalkin.Engine;

/// <summary>A piece of a surface. Its corners go round clockwise seen from outside.</summary>
internal readonly struct Triangle(Vector3 a, Vector3 b, Vector3 c) : IConvex
{
    public readonly Vector3 A = a, B = b, C = c;

    public float Radius => 0;

    public Vector3 Min => Vector3.Min(A, Vector3.Min(B, C));

    public Vector3 Max => Vector3.Max(A, Vector3.Max(B, C));

    /// <summary>Points outside; as long as the triangle's area is twice.</summary>
    public Vector3 Outwards => Vector3.Cross(B - A, C - A);

    /// <summary>Its own box meets another one.</summary>
    public bool Reaches(Vector3 min, Vector3 max) => Vector3.LessThanOrEqualAll(Min, max) && Vector3.LessThanOrEqualAll(min, Max);

    public Vector3 Farthest(Vector3 direction, Vector3 from) => Farthest(direction) - from;

    private Vector3 Farthest(Vector3 direction)
    {
        float alongA = Vector3.Dot(A, direction), alongB = Vector3.Dot(B, direction), alongC = Vector3.Dot(C, direction);
        if (alongA >= alongB) { return alongA >= alongC ? A : C; }
        return alongB >= alongC ? B : C;
    }

    public Vector3 Nearest(Vector3 point)
    {
        var shares = SharesNearest(A, B, C, point);
        return (A * shares.X) + (B * shares.Y) + (C * shares.Z);
    }

    /// <summary>Where a ray comes through from outside, in units of its direction.</summary>
    public bool TryMeetRay(Vector3 origin, Vector3 direction, float length, out float distance)
    {
        // A little more than the triangle, so that no ray slips through between two.
        const float Seam = 1e-5f;

        var ab = B - A;
        var ac = C - A;
        var across = Vector3.Cross(direction, ac);
        float facing = Vector3.Dot(ab, across);
        distance = 0;
        if (facing <= 0) { return false; }

        var fromA = origin - A;
        float shareB = Vector3.Dot(fromA, across) / facing;
        if (shareB < -Seam) { return false; }
        var aside = Vector3.Cross(fromA, ab);
        float shareC = Vector3.Dot(direction, aside) / facing;
        if (shareC < -Seam || shareB + shareC > 1 + Seam) { return false; }

        distance = Vector3.Dot(ac, aside) / facing;
        return distance >= 0 && distance <= length;
    }

    /// <summary>How much of each corner makes the point of a triangle that is nearest to another point.</summary>
    public static Vector3 SharesNearest(Vector3 a, Vector3 b, Vector3 c, Vector3 point)
    {
        var ab = b - a;
        var ac = c - a;

        // Each corner and each edge owns the space in front of it; what is left belongs to the face.
        var fromA = point - a;
        float abA = Vector3.Dot(ab, fromA), acA = Vector3.Dot(ac, fromA);
        if (abA <= 0 && acA <= 0) { return Vector3.UnitX; }

        var fromB = point - b;
        float abB = Vector3.Dot(ab, fromB), acB = Vector3.Dot(ac, fromB);
        if (abB >= 0 && acB <= abB) { return Vector3.UnitY; }

        var fromC = point - c;
        float abC = Vector3.Dot(ab, fromC), acC = Vector3.Dot(ac, fromC);
        if (acC >= 0 && abC <= acC) { return Vector3.UnitZ; }

        float shareC = (abA * acB) - (abB * acA);
        if (shareC <= 0 && abA >= 0 && abB <= 0)
        {
            float along = abA / (abA - abB);
            return new Vector3(1 - along, along, 0);
        }
        float shareB = (abC * acA) - (abA * acC);
        if (shareB <= 0 && acA >= 0 && acC <= 0)
        {
            float along = acA / (acA - acC);
            return new Vector3(1 - along, 0, along);
        }
        float shareA = (abB * acC) - (abC * acB);
        if (shareA <= 0)
        {
            float along = (acB - abB) / (acB - abB + abC - acC);
            return new Vector3(0, 1 - along, along);
        }
        return new Vector3(shareA, shareB, shareC) / (shareA + shareB + shareC);
    }
}
