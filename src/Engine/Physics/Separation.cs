using System.Runtime.CompilerServices;

namespace Shoalkin.Engine;

/// <summary>
/// Measures the space between convex bodies, after Gilbert, Johnson and Keerthi (GJK): the differences of their points form
/// a convex body too, and its point nearest to the origin is the shortest way between them. It is approached by a
/// simplex of up to four of its corners.
/// </summary>
internal static class Separation
{
    private const int MaxSteps = 24;

    // Bodies nearer than this touch (squared length).
    private const float Touching = 1e-10f;

    /// <summary>
    /// The shortest way from one body to another, both without their radius, and the point at which it ends. It has no
    /// length when they overlap.
    /// </summary>
    public static Vector3 Between<T>(in RoundedBox body, in T other, out Vector3 onOther) where T : struct, IConvex
    {
        onOther = other.Nearest(body.Center);
        var way = onOther - body.Center;
        if (body.IsSphere) { return way; }

        var simplex = new Simplex();
        for (int step = 0; step < MaxSteps; step++)
        {
            float length = way.LengthSquared();
            if (length < Touching) { return Vector3.Zero; }

            var corner = other.Farthest(-way, body.Center);
            var difference = corner - body.Farthest(way, body.Center);
            bool isShortest = length - Vector3.Dot(way, difference) <= 1e-6f * length;
            if (simplex.Count > 0 && (isShortest || simplex.Contains(difference))) { break; }

            simplex.Add(difference, corner);
            if (!simplex.Shrink()) { return Vector3.Zero; }
            var shorter = simplex.Nearest;
            // Once rounding eats the progress there is no better answer.
            if (step > 0 && shorter.LengthSquared() >= length) { break; }
            way = shorter;
        }
        onOther = body.Center + simplex.NearestOnOther;
        return way;
    }

    [InlineArray(4)]
    private struct Corners
    {
        private Vector3 first;
    }

    private struct Simplex
    {
        private Corners differences;
        private Corners others;
        private Vector4 shares;

        public int Count;

        public readonly Vector3 Nearest => Mix(differences);

        public readonly Vector3 NearestOnOther => Mix(others);

        public void Add(Vector3 difference, Vector3 other)
        {
            differences[Count] = difference;
            others[Count] = other;
            Count++;
        }

        public readonly bool Contains(Vector3 difference)
        {
            for (int i = 0; i < Count; i++)
            {
                if (differences[i] == difference) { return true; }
            }
            return false;
        }

        /// <summary>Keeps only the corners that the nearest point lies between. False when the origin is enclosed.</summary>
        public bool Shrink()
        {
            switch (Count)
            {
                case 1: shares = Vector4.UnitX; break;
                case 2: shares = SharesOfEdge(); break;
                case 3: shares = new Vector4(Triangle.SharesNearest(differences[0], differences[1], differences[2], Vector3.Zero), 0); break;
                default:
                    if (!FindNearestFace()) { return false; }
                    break;
            }

            int kept = 0;
            for (int i = 0; i < Count; i++)
            {
                if (shares[i] == 0) { continue; }
                differences[kept] = differences[i];
                others[kept] = others[i];
                shares[kept] = shares[i];
                kept++;
            }
            Count = kept;
            return true;
        }

        private readonly Vector4 SharesOfEdge()
        {
            var edge = differences[1] - differences[0];
            float along = Math.Clamp(-Vector3.Dot(differences[0], edge) / edge.LengthSquared(), 0, 1);
            return new Vector4(1 - along, along, 0, 0);
        }

        private bool FindNearestFace()
        {
            float nearest = float.MaxValue;
            for (int opposite = 0; opposite < 4; opposite++)
            {
                int i = opposite == 0 ? 1 : 0, j = opposite <= 1 ? 2 : 1, k = opposite <= 2 ? 3 : 2;
                Vector3 a = differences[i], b = differences[j], c = differences[k];
                var normal = Vector3.Cross(b - a, c - a);
                float height = Vector3.Dot(normal, differences[opposite] - a);
                bool isFlat = height * height <= Touching * normal.LengthSquared();
                if (!isFlat && Vector3.Dot(normal, -a) * height > 0) { continue; }

                var faceShares = Triangle.SharesNearest(a, b, c, Vector3.Zero);
                float distance = ((a * faceShares.X) + (b * faceShares.Y) + (c * faceShares.Z)).LengthSquared();
                if (distance >= nearest) { continue; }
                nearest = distance;
                shares = Vector4.Zero;
                shares[i] = faceShares.X;
                shares[j] = faceShares.Y;
                shares[k] = faceShares.Z;
            }
            return nearest < float.MaxValue;
        }

        private readonly Vector3 Mix(in Corners corners)
        {
            var sum = Vector3.Zero;
            for (int i = 0; i < Count; i++)
            {
                sum += corners[i] * shares[i];
            }
            return sum;
        }
    }
}
