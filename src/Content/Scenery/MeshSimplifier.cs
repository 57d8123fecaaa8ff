using System.Linq;
using System.Threading;

namespace Shoalkin.Content;

/// <summary>
/// Makes a simpler copy of a mesh for a lower level of detail, by collapsing edges: its corners go into neighbours one by one, the least missed first, as long as nobody
/// would miss them. What is flat and evenly coloured needs few.
/// </summary>
internal sealed class MeshSimplifier
{
    /// <summary>Until the first picture is there, all processors are needed for it.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    /// <summary>Corners of a large animal.</summary>
    private const int Many = 4000;

    /// <summary>What the last mesh was measured in. A hundred come one after the other, and each would leave megabytes behind.</summary>
    private static double[]? spareRoom;

    /// <summary>Meshes whose turn is yet to come.</summary>
    private static int waiting;

    private readonly Mesh mesh;
    private readonly int[] triangles;

    /// <summary>Where the triangles around each corner begin. Some of them may be gone.</summary>
    private readonly List<int>[] around;

    private readonly bool[] isGone;

    private readonly double[] quadrics;

    /// <summary>How often a corner has got another's triangles; what was known of it before counts no more.</summary>
    private readonly int[] changes;

    private readonly PriorityQueue<(int From, int To, int Change), double> queue = new();
    private readonly double most;

    private MeshSimplifier(Mesh mesh, float error, float shade)
    {
        (this.mesh, triangles, most) = (mesh, mesh.Triangles, error * error);
        int count = mesh.Vertices.Length;
        isGone = new bool[count];
        changes = new int[count];
        around = [.. mesh.Vertices.Select(static _ => new List<int>(8))];
        for (int i = 0; i < triangles.Length; i++) { around[triangles[i]].Add(i - (i % 3)); }

        float pictureSize = PictureSize();
        var middle = mesh.Bounds.Center;
        quadrics = TakeRoom(count * ErrorQuadric.Length);
        for (int i = 0; i < count; i++) { QuadricOf(i).Place(mesh.Vertices[i] - middle, mesh.Normals[i] * shade, mesh.Colors[i], shade, PictureAt(mesh, i) * pictureSize); }
        for (int i = 0; i < triangles.Length; i += 3) { Measure(triangles[i], triangles[i + 1], triangles[i + 2]); }
    }

    /// <summary>Gives a mesh simpler shapes for the distance, as soon as there is time.</summary>
    /// <param name="errors">Of each shape, the least first.</param>
    /// <inheritdoc cref="Copy"/>
    public static void Prepare(Mesh mesh, bool hasPicture, float shade, params float[] errors)
    {
        Interlocked.Increment(ref waiting);
        if (ReadyMade.IsKeeping) { Simplify(); }
        else { BackgroundThreads.RunAfter(patience, Simplify); }

        void Simplify()
        {
            foreach (float error in errors)
            {
                var copy = Copy(mesh, hasPicture, shade, error);
                copy.Simpler = mesh.Simpler;
                mesh = mesh.Simpler = copy;
            }
            if (Interlocked.Decrement(ref waiting) == 0) { spareRoom = null; }
            GarbageCollection.SweepNowAndThen();
        }
    }

    /// <param name="hasPicture">Something is painted on it, which has to stay in its place.</param>
    /// <param name="shade">As many metres counts a change from black to white, or one by a right angle in how the light falls.</param>
    /// <param name="error">Metres by which the surface may move.</param>
    public static Mesh Copy(Mesh mesh, bool hasPicture, float shade, float error)
    {
        var copy = new MeshSimplifier(Weld(mesh, hasPicture), error, shade).Work();
        (copy.Error, copy.Bounds) = (error, mesh.Bounds);
        return copy;
    }

    /// <summary>Makes one of corners that differ in nothing, or each sheet would keep its border.</summary>
    private static Mesh Weld(Mesh mesh, bool hasPicture)
    {
        var firsts = new HashSet<int>(new SameCorners(mesh, hasPicture));
        int[] corners = [.. mesh.Triangles.Select(corner =>
        {
            if (firsts.TryGetValue(corner, out int first)) { return first; }
            firsts.Add(corner);
            return corner;
        })];
        var welded = MeshParts.Take(mesh, corners.Chunk(3).Where(static triangle => triangle[0] != triangle[1] && triangle[1] != triangle[2] && triangle[2] != triangle[0]).SelectMany(static triangle => triangle));
        if (!hasPicture) { welded.TextureCoordinates = []; }
        return welded;
    }

    private static Vector2 PictureAt(Mesh mesh, int corner) => mesh.TextureCoordinates.Length > 0 ? mesh.TextureCoordinates[corner] : default;

    private static double[] TakeRoom(int length)
    {
        double[]? room = Interlocked.Exchange(ref spareRoom, null);
        if (room is null || room.Length < length) { return new double[Math.Max(length, Many * ErrorQuadric.Length)]; }
        Array.Clear(room, 0, length);
        return room;
    }

    private ErrorQuadric QuadricOf(int corner) => new(quadrics.AsSpan(corner * ErrorQuadric.Length, ErrorQuadric.Length));

    /// <summary>As many metres as the whole picture would cover count for a way across it. Nobody sees it slide as soon as an outline move.</summary>
    private float PictureSize()
    {
        double surface = 0, picture = 0;
        for (int i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            surface += Facing(a, b, c).Length();
            var (right, up) = (PictureAt(mesh, b) - PictureAt(mesh, a), PictureAt(mesh, c) - PictureAt(mesh, a));
            picture += MathF.Abs((right.X * up.Y) - (right.Y * up.X));
        }
        return picture > 0 ? (float)Math.Sqrt(surface / picture) * 0.3f : 0;
    }

    private Vector3 Facing(int a, int b, int c) => Vector3.Cross(mesh.Vertices[b] - mesh.Vertices[a], mesh.Vertices[c] - mesh.Vertices[a]);

    private void Measure(int a, int b, int c)
    {
        double area = Facing(a, b, c).Length() / 2;
        ErrorQuadric.AddPlane(QuadricOf(a), QuadricOf(b), QuadricOf(c), area);
        AddBorder(a, b);
        AddBorder(b, c);
        AddBorder(c, a);

        void AddBorder(int from, int to)
        {
            if (around[from].Count(triangle => Has(triangle, to)) == 1) { ErrorQuadric.AddLine(QuadricOf(from), QuadricOf(to), area); }
        }
    }

    private bool Has(int triangle, int corner) => triangles[triangle] == corner || triangles[triangle + 1] == corner || triangles[triangle + 2] == corner;

    private Mesh Work()
    {
        for (int i = 0; i < isGone.Length; i++) { Offer(i, alsoTo: false); }
        while (queue.TryDequeue(out var step, out _))
        {
            if (changes[step.From] == step.Change && !isGone[step.From] && !isGone[step.To] && MayGo(step.From, step.To)) { Go(step.From, step.To); }
        }
        spareRoom = quadrics;
        return MeshParts.Take(mesh, triangles.Where(static corner => corner >= 0));
    }

    /// <summary>Lets a corner go into any of its neighbours, and them into it.</summary>
    private void Offer(int corner, bool alsoTo)
    {
        foreach (int neighbour in NeighboursOf(corner))
        {
            Add(corner, neighbour);
            if (alsoTo) { Add(neighbour, corner); }
        }

        void Add(int from, int to)
        {
            // Where all is even, short steps first: they leave no splinters.
            double cost = QuadricOf(from).At(QuadricOf(to)) + Stretch(from, to) + (1e-6 * Vector3.DistanceSquared(mesh.Vertices[from], mesh.Vertices[to]));
            if (cost < most) { queue.Enqueue((from, to, changes[from]), cost); }
        }
    }

    /// <summary>How far the two come apart when the bones move that only one of them follows.</summary>
    private double Stretch(int from, int to)
    {
        if (mesh.BoneWeights.Length == 0) { return 0; }
        var (one, other) = (mesh.BoneWeights[from], mesh.BoneWeights[to]);
        float apart = one.Weights.X + one.Weights.Y + one.Weights.Z + one.Weights.W;
        for (int i = 0; i < 4; i++)
        {
            for (int k = 0; k < 4; k++)
            {
                if (BoneOf(one, i) == BoneOf(other, k)) { apart -= MathF.Min(one.Weights[i], other.Weights[k]); }
            }
        }
        float way = MathF.Max(apart, 0) * Vector3.Distance(mesh.Vertices[from], mesh.Vertices[to]) * 0.15f;
        return way * way;

        static byte BoneOf(in BoneWeights weights, int number) => number switch { 0 => weights.Bone0, 1 => weights.Bone1, 2 => weights.Bone2, _ => weights.Bone3 };
    }

    private HashSet<int> NeighboursOf(int corner)
    {
        var neighbours = new HashSet<int>();
        foreach (int triangle in around[corner])
        {
            for (int i = triangle; i < triangle + 3; i++)
            {
                if (triangles[i] >= 0 && triangles[i] != corner) { neighbours.Add(triangles[i]); }
            }
        }
        return neighbours;
    }

    /// <summary>Whether no triangle would fall on its back, and nothing grow together that only touches.</summary>
    private bool MayGo(int from, int to)
    {
        int between = 0;
        foreach (int triangle in around[from])
        {
            if (triangles[triangle] < 0) { continue; }
            if (Has(triangle, to))
            {
                between++;
                continue;
            }
            var (a, b, c) = (triangles[triangle], triangles[triangle + 1], triangles[triangle + 2]);
            var (before, after) = (Facing(a, b, c), Facing(a == from ? to : a, b == from ? to : b, c == from ? to : c));
            if (Vector3.Dot(before, after) <= 0.3f * before.Length() * after.Length()) { return false; }
        }
        // Of each piece something stays.
        if (between == 0 || around[to].Count(triangle => triangles[triangle] >= 0) == between) { return false; }
        var common = NeighboursOf(from);
        common.IntersectWith(NeighboursOf(to));
        return common.Count == between;
    }

    private void Go(int from, int to)
    {
        isGone[from] = true;
        foreach (int triangle in around[from])
        {
            if (triangles[triangle] < 0) { continue; }
            if (Has(triangle, to))
            {
                triangles[triangle] = triangles[triangle + 1] = triangles[triangle + 2] = -1;
                continue;
            }
            for (int i = triangle; i < triangle + 3; i++)
            {
                if (triangles[i] == from) { triangles[i] = to; }
            }
            around[to].Add(triangle);
        }
        around[to].RemoveAll(triangle => triangles[triangle] < 0);
        QuadricOf(to).Add(QuadricOf(from));
        changes[to]++;
        Offer(to, alsoTo: true);
    }

    /// <summary>Compares corners by all that a mesh says of them, which would take far more memory than their numbers.</summary>
    private sealed class SameCorners(Mesh mesh, bool hasPicture) : IEqualityComparer<int>
    {
        public bool Equals(int one, int other) => Describe(one).Equals(Describe(other));

        public int GetHashCode(int corner) => Describe(corner).GetHashCode();

        private (Vector3, Vector3, Vector2, FourBytes, BoneWeights) Describe(int corner) =>
            (Near(mesh.Vertices[corner]), Near(mesh.Normals[corner]), hasPicture ? PictureAt(mesh, corner) : default, mesh.Colors[corner], mesh.BoneWeights.Length > 0 ? mesh.BoneWeights[corner] : default);

        private static Vector3 Near(Vector3 place) => new(MathF.Round(place.X, 3), MathF.Round(place.Y, 3), MathF.Round(place.Z, 3));
    }
}
