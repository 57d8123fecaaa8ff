namespace Shoalkin.Engine;

/// <summary>What a navigation mesh is made from: ground to go on and solid things in the way, all in the world's space.</summary>
public sealed class NavGeometry
{
    private const int BallSides = 12;
    private const int BallRings = 8;

    internal readonly List<(HeightField Field, Vector3 Origin)> Grounds = [];

    /// <summary>Triangles one after the other, three corners each, with the area of their upper side: <see cref="NavGrid.Closed"/> for solids.</summary>
    internal readonly List<(byte Area, Vector3[] Corners)> Shapes = [];

    public void AddGround(HeightField field, Vector3 origin) => Grounds.Add((field, origin));

    /// <summary>Adds a closed shape that agents go around, or under where there is room.</summary>
    public void AddSolid(Mesh shape, Matrix4x4 matrix) => Add(shape, matrix, NavGrid.Closed);

    public void AddSolid(Collider collider) => Add(collider, NavGrid.Closed);

    /// <summary>Adds something whose upper side is ground of an area wherever no other ground is higher: a lake, a platform.</summary>
    public void AddSurface(Mesh shape, Matrix4x4 matrix, int area) => Add(shape, matrix, (byte)area);

    public void AddSurface(Collider collider, int area) => Add(collider, (byte)area);

    private void Add(Collider collider, byte area)
    {
        if (collider is MeshCollider { Mesh: { } mesh }) { Add(mesh, collider.Transform.Matrix, area); }
        else if (collider is VolumeCollider volume)
        {
            volume.Measure(out _, out _);
            Shapes.Add((area, Skin(volume.Body)));
        }
    }

    private void Add(Mesh shape, Matrix4x4 matrix, byte area)
    {
        var corners = new Vector3[shape.Triangles.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = Vector3.Transform(shape.Vertices[shape.Triangles[i]], matrix);
        }
        // A mirrored shape has its triangles the wrong way round.
        if (matrix.GetDeterminant() < 0) { Array.Reverse(corners); }
        Shapes.Add((area, corners));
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
