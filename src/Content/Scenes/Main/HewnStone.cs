using System.Linq;

namespace Shoalkin.Content;

/// <summary>A piece of the colonnade at the rim.</summary>
/// <param name="Shape">Pieces that look alike share it.</param>
/// <param name="Room">See <see cref="RockBlock.Room"/>.</param>
internal sealed record HewnStone(HewnStone.Looks Shape, Vector3 Place, Quaternion Rotation, float Room)
{
    /// <param name="Middle">For single drums and blocks the same as <paramref name="Near"/>.</param>
    /// <param name="Body">What one bumps into. It has no flutes: whoever swam on against one was caught in it.</param>
    public sealed record Looks(Mesh Near, Mesh Middle, Mesh Far, Mesh Body);

    public Matrix4x4 Matrix => Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Place);

    /// <summary>The same as a piece of rock, for those who plant corals on it.</summary>
    public RockBlock ToRock()
    {
        var mesh = new Mesh
        {
            Name = Shape.Middle.Name,
            Vertices = [.. Shape.Middle.Vertices.Select(place => Vector3.Transform(place, Rotation))],
            Colors = Shape.Middle.Colors,
            Triangles = Shape.Middle.Triangles,
        };
        return new RockBlock(Place, mesh, mesh) { Room = Room };
    }
}
