/*
 * Weaves the separate arrays of a mesh into single vertices and hands them to the copy. A mesh
 * whose vertex numbers fit into sixteen bits keeps its triangle list; a larger one is unrolled
 * into a vertex for each triangle corner. The two scratch arrays stay from one mesh to the next
 * and may be longer than needed, so the spans cut from them carry the true lengths.
 */
namespace Shoalkin.Desktop.Drawing;

/// <summary>Brings meshes into the shape that the card reads.</summary>
internal sealed class GpuMeshes : RenderCache<Mesh, GpuMesh>
{
    private Vertex[] corners = [];
    private ushort[] triangles = [];

    protected override int VersionOf(Mesh source) => source.Version;

    protected override bool IsReleased(Mesh source) => source.IsReleased;

    protected override void Upload(Mesh source, GpuMesh copy)
    {
        int vertexCount = source.Vertices.Length;
        int cornerCount = source.Triangles.Length;
        // Numbers run from 0 to 65535, so 65536 vertices still fit.
        if (vertexCount <= ushort.MaxValue + 1)
        {
            Grow(ref corners, vertexCount);
            Grow(ref triangles, cornerCount);
            for (int i = 0; i < vertexCount; i++)
            {
                corners[i] = VertexOf(source, i);
            }
            for (int i = 0; i < cornerCount; i++)
            {
                triangles[i] = (ushort)source.Triangles[i];
            }
            copy.Upload(corners.AsSpan(0, vertexCount), triangles.AsSpan(0, cornerCount), source.ChangesOften);
            return;
        }

        // Too many vertices for the card's short numbers: each triangle brings its own.
        Grow(ref corners, cornerCount);
        for (int i = 0; i < cornerCount; i++)
        {
            corners[i] = VertexOf(source, source.Triangles[i]);
        }
        // The empty list makes the copy draw without indices, three corners at a time.
        copy.Upload(corners.AsSpan(0, cornerCount), [], source.ChangesOften);
    }

    private static Vertex VertexOf(Mesh mesh, int index)
    {
        var vertex = new Vertex
        {
            Position = mesh.Vertices[index],
            Normal = mesh.Normals.Length > 0 ? mesh.Normals[index] : Vector3.UnitY,
            TextureCoordinate = mesh.TextureCoordinates.Length > 0 ? mesh.TextureCoordinates[index] : default,
            Color = mesh.Colors.Length > 0 ? mesh.Colors[index] : new FourBytes(255, 255, 255, 255),
            Weights = new FourBytes(255, 0, 0, 0),
        };
        // Without bone weights, the full weight of 255 stays on bone 0.
        if (mesh.BoneWeights.Length > 0)
        {
            var (bone0, bone1, bone2, bone3, weights) = mesh.BoneWeights[index];
            vertex.Bones = new FourBytes(bone0, bone1, bone2, bone3);
            vertex.Weights = weights;
        }
        return vertex;
    }

    private static void Grow<T>(ref T[] array, int length)
    {
        // Drops the old contents, as callers overwrite the part they use.
        if (array.Length < length) { array = new T[length]; }
    }
}
