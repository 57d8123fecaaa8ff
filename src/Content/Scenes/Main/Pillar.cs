using System.Linq;

namespace Shoalkin.Content;

/// <summary>One of the columns at the rim, or a piece of it.</summary>
/// <param name="Width">In metres; its mesh is one metre wide.</param>
internal sealed record Pillar(Mesh Mesh, Mesh FarMesh, Vector3 Foot, Quaternion Rotation, float Width)
{
    public Matrix4x4 Matrix => Matrix4x4.CreateScale(Width) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Foot);

    /// <summary>The same as a piece of rock, for those who plant corals on it.</summary>
    public RockBlock ToRock()
    {
        var turn = Matrix4x4.CreateScale(Width) * Matrix4x4.CreateFromQuaternion(Rotation);
        var mesh = new Mesh
        {
            Name = Mesh.Name,
            Vertices = [.. Mesh.Vertices.Select(place => Vector3.Transform(place, turn))],
            Colors = Mesh.Colors,
            Triangles = Mesh.Triangles,
        };
        return new RockBlock(Foot, mesh, mesh);
    }
}
