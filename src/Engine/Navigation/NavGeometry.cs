namespace Shoalkin.Engine;

/// <summary>What a navigation mesh is made from: ground to go on and solid things in the way, all in the world's space.</summary>
public sealed class NavGeometry
{
    internal readonly List<(HeightField Field, Vector3 Origin)> Grounds = [];

    /// <summary>Triangles one after the other, three corners each, with the area of their upper side: <see cref="NavGrid.Closed"/> for solids.</summary>
    internal readonly List<(byte Area, Vector3[] Corners)> Shapes = [];

    public void AddGround(HeightField field, Vector3 origin) => Grounds.Add((field, origin));

    /// <summary>Adds a closed shape that agents go around, or under where there is room.</summary>
    public void AddSolid(Mesh shape, Matrix4x4 matrix) => Add(shape, matrix, NavGrid.Closed);

    /// <summary>Adds something whose upper side is ground of an area wherever no other ground is higher: a lake, a platform.</summary>
    public void AddSurface(Mesh shape, Matrix4x4 matrix, int area) => Add(shape, matrix, (byte)area);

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
}
