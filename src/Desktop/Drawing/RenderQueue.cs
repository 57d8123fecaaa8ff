using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Copies of one mesh in one material that are drawn at once.</summary>
/// <param name="Distance">How near the nearest of the copies is.</param>
internal readonly record struct Batch(Mesh Mesh, Material Material, int FirstPlacement, int Count, float Distance)
{
    /// <summary>Metres within which it makes no difference which of two equal things is nearer.</summary>
    private const float Nearby = 6;

    public int Triangles => Mesh.Triangles.Length / 3 * Count;

    /// <summary>Of the rings around the eye, each three quarters wider than the one before: more of them cost more than what they hide.</summary>
    public int Ring { get; } = RingOf(Distance);

    public int MaterialKey { get; } = RuntimeHelpers.GetHashCode(Material);

    public static int RingOf(float distance) => (int)(MathF.Log2(MathF.Max(distance / Nearby, 1)) * 1.25f);
}

/// <summary>An animal, at its own placement.</summary>
internal readonly record struct Body(SkinnedMeshRenderer Renderer, Mesh Mesh, int Placement);

/// <summary>Something transparent: a mesh at its placements or, without one, corners of the billboards.</summary>
internal readonly record struct TransparentDraw(Renderer Renderer, Mesh? Mesh, int First, int Count);

/// <summary>One thing that shows what lies behind it, though its material is not transparent. It stands at its own placement.</summary>
internal readonly record struct FadedDraw(Mesh Mesh, Material Material, int Placement, SkinnedMeshRenderer? Body, float Opacity, float Distance);

/// <summary>All that the eye sees in this frame, in the order in which it is to be drawn.</summary>
internal sealed class RenderQueue : IDisposable
{
    /// <summary>The height that is left of grass on which something lies.</summary>
    private const float Pressed = 0.15f;

    /// <summary>Metres beyond which nobody sees it.</summary>
    private const float PressedRange = 30;

    /// <summary>By so many times its size a glow is nearer to the eye than what glows: the rock around that would cut it with hard edges.</summary>
    private const float GlowReach = 0.6f;

    private readonly ScatterGrids scatterGrids = new();
    private readonly List<long> solidKeys = [];
    private readonly List<(MeshRenderer Renderer, Mesh Mesh)> solids = [];
    private readonly List<float> bodyKeys = [];
    private readonly List<(SkinnedMeshRenderer Renderer, Mesh Mesh)> animals = [];
    private readonly List<double> transparentKeys = [];
    private readonly List<Renderer> transparent = [];
    private readonly List<(Placement Copy, float Opacity)> faded = [];
    private readonly List<float> distances = [];
    private readonly List<MeshRenderer> lying = [];
    private readonly DistantTrees distantTrees = new();

    public StreamBuffer<Placement> Placements { get; } = new();

    public Billboards Billboards { get; } = new();

    public List<Batch> Batches { get; } = [];

    public List<Body> Bodies { get; } = [];

    /// <summary>Animals before all else, and of either the farthest first.</summary>
    public List<FadedDraw> Faded { get; } = [];

    public List<TransparentDraw> Transparent { get; } = [];

    public void Collect(in ViewFrustum eye)
    {
        Clear();
        foreach (var renderer in Renderer.Active)
        {
            if (renderer is MeshRenderer { Pressure: > 0 } thing && eye.DistanceTo(thing.WorldBounds) < PressedRange) { lying.Add(thing); }
        }
        foreach (var renderer in Renderer.Active)
        {
            var bounds = renderer.WorldBounds;
            if (eye.Sees(bounds)) { Sort(renderer, bounds, eye); }
        }
        PlaceBodies();
        PlaceSolids(eye);
        PlaceDistantTrees(eye);
        // What is near goes first and spares the work for what it hides. Of what is about as far, equal materials follow each other.
        Batches.Sort(static (a, b) => (a.Ring, a.MaterialKey, a.Distance).CompareTo((b.Ring, b.MaterialKey, b.Distance)));
        // Of a tree that stands there, the trunk comes before the leaves that are before it. Animals come before all that: a wide
        // plant of which the middle is farther away than they are would cut them in two.
        Faded.Sort(static (a, b) => (a.Body is null, b.Distance, a.Material.Blend).CompareTo((b.Body is null, a.Distance, b.Material.Blend)));
        PlaceTransparent(eye);
        Placements.Upload();
        Billboards.Upload();
        scatterGrids.FreeUnused();
    }

    /// <summary>Whether it is drawn as a thing.</summary>
    public static bool IsTransparent(Renderer renderer) => renderer is ParticleSystem or RibbonRenderer || renderer.Material.IsTransparent;

    /// <summary>The number of the batch with which a part of the triangles begins. The first part is the smallest, so that nobody waits for it.</summary>
    public int FindPart(int part, int parts)
    {
        long all = 0;
        foreach (var batch in Batches) { all += batch.Triangles; }
        long drawn = 0;
        int first = 0;
        while (first < Batches.Count && drawn * parts * parts < all * part * part) { drawn += Batches[first++].Triangles; }
        return first;
    }

    public Batch? FindNearest(Predicate<Batch> isIt)
    {
        Batch? nearest = null;
        foreach (var batch in Batches)
        {
            if (isIt(batch) && !(batch.Distance >= nearest?.Distance)) { nearest = batch; }
        }
        return nearest;
    }

    public ScatterGrid GridOf(ScatterRenderer scatter) => scatterGrids.Of(scatter);

    public void Dispose()
    {
        Placements.Dispose();
        Billboards.Dispose();
        scatterGrids.Dispose();
        distantTrees.Dispose();
    }

    private void Clear()
    {
        solidKeys.Clear();
        solids.Clear();
        bodyKeys.Clear();
        animals.Clear();
        transparentKeys.Clear();
        transparent.Clear();
        lying.Clear();
        distantTrees.Clear();
        Placements.Items.Clear();
        Billboards.Clear();
        Batches.Clear();
        Bodies.Clear();
        Faded.Clear();
        Transparent.Clear();
    }

    private void Sort(Renderer renderer, in Bounds bounds, in ViewFrustum eye)
    {
        float distance = Vector3.Dot(bounds.Center - eye.Position, eye.Forward);
        if (IsTransparent(renderer))
        {
            // The queue outweighs any distance; within it the farthest comes first.
            transparentKeys.Add((renderer.Material.Queue * 1e6) - distance);
            transparent.Add(renderer);
            return;
        }
        if (renderer.Opacity < 1)
        {
            PlaceFaded(renderer, distance, eye);
            return;
        }
        switch (renderer)
        {
            case SkinnedMeshRenderer { Mesh: not null, BoneMatrices.Length: > 0 } animal:
                bodyKeys.Add(distance);
                animals.Add((animal, ShapeOf(animal, eye)));
                break;

            case MeshRenderer { Mesh: not null } solid:
                var mesh = ShapeOf(solid, eye);
                // Only to bring equal meshes in equal materials next to each other.
                solidKeys.Add(((long)RuntimeHelpers.GetHashCode(solid.Material) << 32) | (uint)RuntimeHelpers.GetHashCode(mesh));
                solids.Add((solid, mesh));
                break;

            case ScatterRenderer { Views.Count: > 0 } trees:
                distantTrees.Add(trees, eye);
                break;

            case ScatterRenderer scatter:
                float change = scatter.FarMesh is null ? scatter.VisibleRange : MathF.Min(scatter.FarFrom, scatter.VisibleRange);
                float first = scatter.MiddleMesh is null ? change : MathF.Min(scatter.MiddleFrom, change);
                float close = scatter.CloseMesh is null ? scatter.VisibleFrom : MathF.Min(scatter.CloseTo, first);
                bool givesWay = scatter.GivesWay && eye.Subject is not null;
                if (scatter.CloseMesh is { } finest) { PlaceCopies(scatter, finest, eye, scatter.VisibleFrom, close, givesWay); }
                PlaceCopies(scatter, scatter.Mesh, eye, close, first, givesWay);
                if (scatter.MiddleMesh is { } middle) { PlaceCopies(scatter, middle, eye, first, change, givesWay); }
                if (scatter.FarMesh is { } far) { PlaceCopies(scatter, far, eye, change, scatter.VisibleRange); }
                break;
        }
    }

    /// <summary>The simplest shape in which a thing looks as it should.</summary>
    private static Mesh ShapeOf(MeshRenderer renderer, in ViewFrustum eye)
    {
        var mesh = renderer.Mesh!;
        if (mesh.Simpler is null) { return mesh; }
        var matrix = renderer.Matrix;
        float scale = new Vector3(matrix.M11, matrix.M12, matrix.M13).Length();
        return mesh.Within(eye.DistanceTo(renderer.WorldBounds) * eye.Blur / scale);
    }

    /// <summary>Distant copies make batches of their own, drawn after nearer things that may hide them.</summary>
    private void PlaceCopies(ScatterRenderer scatter, Mesh mesh, in ViewFrustum eye, float from, float to, bool givesWay = false)
    {
        int first = Placements.Items.Count;
        distances.Clear();
        GridOf(scatter).AddVisible(eye, from, to, scatter.IsContinued ? float.MaxValue : scatter.VisibleRange, Placements.Items, distances, givesWay ? faded : null);
        var copies = CollectionsMarshal.AsSpan(Placements.Items)[first..];
        CollectionsMarshal.AsSpan(distances).Sort(copies);
        if (scatter is { Material.IsFoliage: true, GivesWay: false }) { PressDown(copies, scatter.Mesh.Bounds.Extents.X); }
        AddBatches(mesh, scatter.Material, first);
        foreach (var (copy, opacity) in faded)
        {
            Faded.Add(new FadedDraw(mesh, scatter.Material, Placements.Items.Count, null, opacity, eye.DepthOfUpright(copy.Place)));
            Placements.Items.Add(copy);
        }
        faded.Clear();
    }

    /// <param name="copies">Of grass or flowers.</param>
    /// <param name="reach">How far one of them spreads, at its own size.</param>
    private void PressDown(Span<Placement> copies, float reach)
    {
        foreach (var thing in lying)
        {
            var bounds = thing.WorldBounds;
            foreach (ref var copy in copies)
            {
                var aside = Vector3.Max(Vector3.Abs(copy.Place - bounds.Center) - bounds.Extents, Vector3.Zero) with { Y = 0 };
                float share = Math.Clamp(2 - (2 * aside.Length() / (reach * copy.Scale)), 0, 1);
                if (share > 0) { copy = copy.Lowered(float.Lerp(1, Pressed, share * thing.Pressure)); }
            }
        }
    }

    /// <summary>Adds the placements from a number on, whose distances are known and grow.</summary>
    private void AddBatches(Mesh mesh, Material material, int first)
    {
        var far = CollectionsMarshal.AsSpan(distances);
        for (int end = 0; end < far.Length;)
        {
            int start = end;
            int ring = Batch.RingOf(far[start]);
            while (end < far.Length && Batch.RingOf(far[end]) == ring) { end++; }
            Batches.Add(new Batch(mesh, material, first + start, end - start, far[start]));
        }
    }

    private void PlaceDistantTrees(in ViewFrustum eye)
    {
        distantTrees.Thin(eye);
        foreach (var view in distantTrees.Views)
        {
            int first = Placements.Items.Count;
            distances.Clear();
            distantTrees.Take(view, Placements.Items, distances);
            AddBatches(view.Mesh, view.Material, first);
        }
    }

    private void PlaceFaded(Renderer renderer, float distance, in ViewFrustum eye)
    {
        var body = renderer as SkinnedMeshRenderer;
        if (renderer.Opacity <= 0 || renderer is not MeshRenderer { Mesh: not null } solid || body is { BoneMatrices.Length: 0 }) { return; }
        Faded.Add(new FadedDraw(ShapeOf(solid, eye), renderer.Material, Placements.Items.Count, body, renderer.Opacity, distance));
        Placements.Items.Add(new Placement(renderer.Matrix));
    }

    private void PlaceBodies()
    {
        CollectionsMarshal.AsSpan(bodyKeys).Sort(CollectionsMarshal.AsSpan(animals));
        foreach (var (animal, mesh) in animals)
        {
            Bodies.Add(new Body(animal, mesh, Placements.Items.Count));
            Placements.Items.Add(new Placement(animal.Matrix));
        }
    }

    private void PlaceSolids(in ViewFrustum eye)
    {
        CollectionsMarshal.AsSpan(solidKeys).Sort(CollectionsMarshal.AsSpan(solids));
        for (int i = 0; i < solids.Count;)
        {
            var (mesh, material) = (solids[i].Mesh, solids[i].Renderer.Material);
            int first = Placements.Items.Count;
            float distance = float.MaxValue;
            for (; i < solids.Count && solids[i].Mesh == mesh && solids[i].Renderer.Material == material; i++)
            {
                var renderer = solids[i].Renderer;
                Placements.Items.Add(new Placement(renderer.Matrix));
                distance = MathF.Min(distance, eye.DistanceTo(renderer.WorldBounds));
            }
            Batches.Add(new Batch(mesh, material, first, Placements.Items.Count - first, distance));
        }
    }

    private void PlaceTransparent(in ViewFrustum eye)
    {
        CollectionsMarshal.AsSpan(transparentKeys).Sort(CollectionsMarshal.AsSpan(transparent));
        foreach (var renderer in transparent)
        {
            int corner = Billboards.Count;
            int placement = Placements.Items.Count;
            switch (renderer)
            {
                case ParticleSystem particles: Billboards.Add(particles, eye); break;
                case RibbonRenderer ribbon: Billboards.Add(ribbon, eye); break;
                case MeshRenderer { Mesh: not null }: Placements.Items.Add(new Placement(renderer.Matrix)); break;
                case ScatterRenderer scatter:
                    GridOf(scatter).AddVisible(eye, 0, scatter.VisibleRange, scatter.VisibleRange, Placements.Items, distances, scatter.GivesWay && eye.Subject is not null ? faded : null);
                    // Nobody misses a glow while what glows still fades.
                    faded.Clear();
                    if (!scatter.FacesEye) { break; }
                    foreach (ref var copy in CollectionsMarshal.AsSpan(Placements.Items)[placement..]) { copy = copy.Facing(eye.Position, isMirrored: false).Nearer(eye.Position, GlowReach); }
                    break;
            }
            if (Billboards.Count > corner) { Transparent.Add(new TransparentDraw(renderer, null, corner, Billboards.Count - corner)); }
            if (Placements.Items.Count > placement)
            {
                var mesh = renderer is ScatterRenderer scatter ? scatter.Mesh : ShapeOf((MeshRenderer)renderer, eye);
                Transparent.Add(new TransparentDraw(renderer, mesh, placement, Placements.Items.Count - placement));
            }
        }
    }
}
