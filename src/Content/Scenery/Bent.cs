namespace Shoalkin.Content;

/// <summary>Bends what stands upright so that it can hold on to a wall: its foot grows out of the rock, the rest up to the light.</summary>
internal static class Bent
{
    /// <param name="radius">How far from the wall it has turned upright.</param>
    /// <returns>A mesh that stands out of the wall along z, with the light along y.</returns>
    public static Mesh Copy(Mesh mesh, float radius)
    {
        var vertices = new Vector3[mesh.Vertices.Length];
        var normals = new Vector3[vertices.Length];
        for (int i = 0; i < vertices.Length; i++)
        {
            var place = mesh.Vertices[i];
            float bent = Math.Clamp(place.Y / radius, 0, MathF.PI / 2);
            var (sin, cos) = MathF.SinCos(bent);
            float straight = place.Y - (bent * radius);
            vertices[i] = Turn(place with { Y = straight }) + new Vector3(0, radius * (1 - cos), radius * sin);
            normals[i] = Turn(mesh.Normals[i]);

            Vector3 Turn(Vector3 way) => new(way.X, (way.Y * sin) - (way.Z * cos), (way.Y * cos) + (way.Z * sin));
        }
        return new Mesh
        {
            Name = mesh.Name + " on a wall",
            Vertices = vertices,
            Normals = normals,
            TextureCoordinates = mesh.TextureCoordinates,
            Colors = mesh.Colors,
            Triangles = mesh.Triangles,
        };
    }
}
