namespace Shoalkin.Engine;

/// <summary>What a navigation mesh is made from: ground to go on and solid things in the way, all in the world's space.</summary>
public sealed class NavGeometry
{
    private const int BallSides = 12;
    private const int BallRings = 8;

    internal readonly List<(HeightField Field, Vector3 Origin)> Grounds = [];

    /// <summary>Triangles one after the other, three corners each, with the area of their upper side, or of the ground that they hang above.</summary>
    internal readonly List<(byte Area, bool IsAbove, Vector3[] Corners)> Surfaces = [];

    /// <summary>What gives the triangles of each, on any thread.</summary>
    internal readonly List<Func<Vector3[]>> Solids = [];

    public void AddGround(HeightField field, Vector3 origin) => Grounds.Add((field, origin));

    /// <summary>Adds a closed shape that agents go around, or under where there is room.</summary>
    public void AddSolid(Mesh shape, Matrix4x4 matrix) => Solids.Add(() => Place(shape, matrix));

    public void AddSolid(Collider collider)
    {
        if (SkinOf(collider) is { } skin) { Solids.Add(skin); }
    }

    /// <summary>Adds something whose upper side is ground of an area wherever no other ground is higher: a lake, a platform.</summary>
    public void AddSurface(Mesh shape, Matrix4x4 matrix, int area) => Surfaces.Add(((byte)area, false, Place(shape, matrix)));

    public void AddSurface(Collider collider, int area, bool isAbove)
    {
        if (SkinOf(collider) is { } skin) { Surfaces.Add(((byte)area, isAbove, skin())); }
    }

    private static Func<Vector3[]>? SkinOf(Collider collider)
    {
        if (collider is MeshCollider { Mesh: { } mesh })
        {
            var matrix = collider.Transform.Matrix;
            return () => Place(mesh, matrix);
        }
        if (collider is not VolumeCollider volume) { return null; }
        volume.Measure(out _, out _);
        var body = volume.Body;
        return () => Skin(body);
    }

    private static Vector3[] Place(Mesh shape, Matrix4x4 matrix)
    {
        var corners = new Vector3[shape.Triangles.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = Vector3.Transform(shape.Vertices[shape.Triangles[i]], matrix);
        }
        // A mirrored shape has its triangles the wrong way round.
        if (matrix.GetDeterminant() < 0) { Array.Reverse(corners); }
        return corners;
    }

    /// <summary>Blows up a ball inside the body until it fills it: each of its points goes as far as it can in its direction.</summary>
    private static Vector3[] Skin(RoundedBox body)
    {
        var corners = new Vector3[BallSides * BallRings * 6];
        int count = 0;
        for (int ring = 0; ring < BallRings; ring++)
        {
            for (int side = 0; side < BallSides; side++)
            {
                var (upper, upperNext) = (Reach(body, ring, side), Reach(body, ring, side + 1));
                var (lower, lowerNext) = (Reach(body, ring + 1, side), Reach(body, ring + 1, side + 1));
                (corners[count++], corners[count++], corners[count++]) = (upper, lower, lowerNext);
                (corners[count++], corners[count++], corners[count++]) = (upper, lowerNext, upperNext);
            }
        }
        return corners;
    }

    private static Vector3 Reach(in RoundedBox body, int ring, int side)
    {
        var (down, around) = (MathF.PI * ring / BallRings, MathF.Tau * (side % BallSides) / BallSides);
        var direction = new Vector3(MathF.Sin(down) * MathF.Sin(around), MathF.Cos(down), MathF.Sin(down) * MathF.Cos(around));
        return body.Farthest(direction, Vector3.Zero) + (direction * body.Radius);
    }
}
