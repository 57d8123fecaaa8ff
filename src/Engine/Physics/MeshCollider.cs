using System.Runtime.CompilerServices;

namespace Shoalkin.Engine;

/// <summary>The triangles of a mesh, for things that stand still, such as rocks. Many colliders can share one mesh cheaply.</summary>
public sealed class MeshCollider : SurfaceCollider
{
    private static readonly ConditionalWeakTable<Mesh, MeshTriangles> known = [];
    private static readonly List<int> near = [];

    private Mesh? mesh;
    private MeshTriangles? triangles;
    private Matrix4x4 toWorld;
    private Matrix4x4 toMesh;
    private bool isMirrored;

    /// <summary>Set it again after writing into the mesh.</summary>
    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            triangles = value is null ? null : TrianglesOf(value);
            Reshape();
        }
    }

    /// <summary>Sorts a mesh's triangles ahead of time, on any thread, so that its first collider need not.</summary>
    public static void Prepare(Mesh mesh) => TrianglesOf(mesh);

    internal override void Measure(out Vector3 min, out Vector3 max)
    {
        toWorld = Transform.Matrix;
        // An object without width, height or depth cannot be touched.
        if (!Matrix4x4.Invert(toWorld, out toMesh)) { toMesh = default; }
        isMirrored = toWorld.GetDeterminant() < 0;
        var bounds = (mesh?.Bounds ?? default).Transformed(toWorld);
        min = bounds.Min;
        max = bounds.Max;
    }

    internal override bool TryMeetRay(Vector3 origin, Vector3 direction, float length, out Impact impact)
    {
        impact = default;
        if (triangles is null || toMesh == default) { return false; }

        // In the mesh's own space the ray is as long in units of its direction as it is in the world.
        var start = Vector3.Transform(origin, toMesh);
        var pace = Vector3.TransformNormal(direction, toMesh);
        near.Clear();
        triangles.Tree.FindAlong(start, pace, length, Vector3.Zero, near);
        int first = -1;
        foreach (int group in near)
        {
            for (int index = group; index < triangles.EndOf(group); index++)
            {
                if (!triangles[index].TryMeetRay(start, pace, length, out float distance)) { continue; }
                length = distance;
                first = index;
            }
        }
        if (first < 0) { return false; }

        impact.Distance = length;
        impact.Point = origin + (direction * length);
        impact.Normal = Vector3.Normalize(Vector3.TransformNormal(triangles[first].Outwards, Matrix4x4.Transpose(toMesh)));
        return true;
    }

    private protected override void FindTriangles(Vector3 min, Vector3 max, List<Triangle> found)
    {
        if (triangles is null || toMesh == default) { return; }
        var box = Bounds.Between(min, max).Transformed(toMesh);
        near.Clear();
        triangles.Tree.Find(box.Min, box.Max, near);
        foreach (int group in near)
        {
            for (int index = group; index < triangles.EndOf(group); index++)
            {
                var triangle = triangles[index];
                if (!triangle.Reaches(box.Min, box.Max)) { continue; }
                var a = Vector3.Transform(triangle.A, toWorld);
                var b = Vector3.Transform(triangle.B, toWorld);
                var c = Vector3.Transform(triangle.C, toWorld);
                found.Add(isMirrored ? new Triangle(a, c, b) : new Triangle(a, b, c));
            }
        }
    }

    private protected override Vector3 PointNear(Vector3 point) =>
        triangles is { Count: > 0 } ? Vector3.Transform(triangles[0].A, toWorld) : Transform.Position;

    private static MeshTriangles TrianglesOf(Mesh mesh)
    {
        if (known.TryGetValue(mesh, out var triangles) && triangles.Version == mesh.Version) { return triangles; }
        triangles = new MeshTriangles(mesh);
        known.AddOrUpdate(mesh, triangles);
        return triangles;
    }

    private sealed class MeshTriangles
    {
        /// <summary>Neighbours that share a box: with one for each triangle the tree would be several times as large as the mesh.</summary>
        private const int GroupSize = 4;

        public readonly int Version;

        /// <summary>Holds the first triangle of each group.</summary>
        public readonly BoundsTree<int> Tree;

        private readonly Vector3[] places;
        private readonly int[] corners;

        /// <summary>Where the corners of each begin. Neighbours stand together.</summary>
        private readonly int[] all;

        public MeshTriangles(Mesh mesh)
        {
            Version = mesh.Version;
            (places, corners) = (mesh.Vertices, mesh.Triangles);
            var found = new List<int>(corners.Length / 3);
            for (int i = 0; i + 2 < corners.Length; i += 3)
            {
                // Triangles without an area have no outside; their neighbours cover them.
                if (At(i).Outwards != Vector3.Zero) { found.Add(i); }
            }
            all = found.ToArray();
            Array.Sort(Array.ConvertAll(all, first => PlaceOnCurve(At(first).Min, mesh.Bounds)), all);

            Tree = new BoundsTree<int>((all.Length + GroupSize - 1) / GroupSize);
            for (int group = 0; group < all.Length; group += GroupSize)
            {
                var (min, max) = (this[group].Min, this[group].Max);
                for (int i = group + 1; i < EndOf(group); i++)
                {
                    min = Vector3.Min(min, this[i].Min);
                    max = Vector3.Max(max, this[i].Max);
                }
                Tree.Add(min, max, group);
            }
        }

        public int Count => all.Length;

        public Triangle this[int index] => At(all[index]);

        public int EndOf(int group) => Math.Min(group + GroupSize, all.Length);

        private Triangle At(int first) => new(places[corners[first]], places[corners[first + 1]], places[corners[first + 2]]);

        /// <summary>How far along a curve a point lies that fills the bounds and stays near each place for long (a Morton code).</summary>
        private static uint PlaceOnCurve(Vector3 point, in Bounds bounds)
        {
            var share = (point - bounds.Min) / Vector3.Max(bounds.Size, new Vector3(1e-6f)) * 1023;
            return Spread((uint)share.X) | (Spread((uint)share.Y) << 1) | (Spread((uint)share.Z) << 2);
        }

        /// <summary>Puts two zeros between the lowest ten bits.</summary>
        private static uint Spread(uint bits)
        {
            bits = (bits | (bits << 16)) & 0x30000FF;
            bits = (bits | (bits << 8)) & 0x300F00F;
            bits = (bits | (bits << 4)) & 0x30C30C3;
            return (bits | (bits << 2)) & 0x9249249;
        }
    }
}
