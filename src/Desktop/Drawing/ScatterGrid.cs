using System.Runtime.InteropServices;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>The copies of one scattered mesh, sorted into squares of the map, so that far ones cost nothing.</summary>
internal sealed class ScatterGrid : RenderCopy
{
    private const float CellSize = 16;

    /// <summary>Metres that the eye can go before the cells around it are looked for anew.</summary>
    private const float Stride = 6;

    /// <summary>Metres over which a copy at the end of sight shrinks into the ground instead of popping off.</summary>
    private const float Fading = 6.7f;

    /// <summary>The smallest copies are seen from at least this share of the largest ones' distance.</summary>
    private const float LeastReach = 0.5f;

    /// <summary>So much is left of a stem that would hide the eye's subject: something stands there. Of leaves nothing is missed.</summary>
    private const float FaintestStem = 0.14f;

    /// <summary>Stems nearer to the eye than so many times their width and the subject's are no stems to look at, but pale panes with hard edges: of them nothing is left.</summary>
    private const float Slender = 6.5f;

    /// <summary>Nobody sees it any more.</summary>
    private const float Gone = 0.01f;

    /// <summary>By so much what shines keeps farther from the eye than what does not: the cap of a lantern would be a white pane over half the picture.</summary>
    private const float Glare = 1.4f;

    /// <summary>Metres on either side of whoever the subject fights that are to be seen too.</summary>
    private const float OpponentReach = 1.2f;

    /// <summary>Seconds in which a copy comes and goes that would hide the eye's subject.</summary>
    private const float FadeTime = 0.2f;

    /// <summary>Metres by which the eye does not go on from one frame to the next: it is somewhere else.</summary>
    private const float Jump = 8;

    /// <summary>Of a copy that nobody has seen from here yet.</summary>
    private const float Unseen = 2;

    /// <summary>Plants up to this many metres from their middle hide whoever stands in them.</summary>
    private const float Bush = 1.6f;

    private Placement[] copies = [];
    private float[] reaches = [];

    /// <summary>How much of each copy is seen now.</summary>
    private float[] opacities = [];

    /// <summary>Where the eye was when they were.</summary>
    private Vector3 lastPlace;

    /// <summary>Those that may be in sight come first.</summary>
    private readonly List<(Bounds Bounds, int First, int Count)> cells = [];
    private int nearCells;
    private Vector3 nearPlace;
    private float nearRange;

    private float swing;
    private float faintest;

    /// <summary>How far it keeps from the eye, as a multiple of how far it keeps from the subject.</summary>
    private float distanceAtEye;

    private bool isAround;
    private Bounds mesh;
    private Bounds anyMesh;

    /// <summary>What of a copy hides the eye's subject.</summary>
    private Bounds screen;

    public void Build(ScatterRenderer scatter)
    {
        var places = scatter.Places;
        var toWorld = scatter.Matrix;
        copies = new Placement[places.Length];
        long[] squares = new long[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var place = places[i] * toWorld;
            copies[i] = new Placement(place);
            squares[i] = ((long)MathF.Floor(place.M41 / CellSize) << 32) + (long)MathF.Floor(place.M43 / CellSize);
        }
        Array.Sort(squares, copies);
        (reaches, float largest) = ReachesOf(copies);
        opacities = new float[copies.Length];
        Array.Fill(opacities, Unseen);

        cells.Clear();
        (nearCells, nearRange) = (0, 0);
        (mesh, isAround) = (scatter.Mesh.Bounds, scatter.IsAround);
        var cover = scatter.GivesWayWith ?? scatter;
        screen = cover.Mesh.Bounds;
        faintest = cover.Material.IsFoliage ? 0 : FaintestStem;
        distanceAtEye = cover.Material.Glow > 0.5f ? 1.8f * Glare : 1.8f;
        if (scatter.StemRadius > 0)
        {
            var side = new Vector3(scatter.StemRadius, 0, scatter.StemRadius);
            screen = Bounds.Between((mesh.Min * Vector3.UnitY) - side, (mesh.Max * Vector3.UnitY) + side);
        }
        var farMesh = scatter.FarMesh?.Bounds ?? mesh;
        anyMesh = Bounds.Between(Vector3.Min(mesh.Min, farMesh.Min), Vector3.Max(mesh.Max, farMesh.Max));
        // How far the current takes the top of the largest copy, as placement.glsl has it.
        swing = scatter.Material.Sway * 2.1f * MathF.Pow(anyMesh.Max.Length() * largest, 1.5f);
        for (int i = 0; i < squares.Length;)
        {
            int first = i;
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            for (; i < squares.Length && squares[i] == squares[first]; i++)
            {
                // Distances count from where a copy stands. The little rock in the corner of its block is farther away, and would be in no range.
                var box = mesh.Transformed(MatrixOf(copies[i]));
                min = Vector3.Min(min, Vector3.Min(box.Min, copies[i].Place));
                max = Vector3.Max(max, Vector3.Max(box.Max, copies[i].Place));
            }
            cells.Add((Bounds.Between(min, max), first, i - first));
        }
    }

    /// <summary>The share of a renderer's distances that holds for each copy: what is half as large looks the same at half the distance.</summary>
    public static (float[] Reaches, float LargestScale) ReachesOf(Placement[] copies)
    {
        float largest = 0;
        foreach (ref readonly var copy in copies.AsSpan()) { largest = MathF.Max(largest, copy.Scale); }
        return (Array.ConvertAll(copies, copy => MathF.Max(copy.Scale / largest, LeastReach)), largest);
    }

    /// <summary>How large a copy is that shrinks into the ground where sight ends.</summary>
    public static float SizeAt(float distance, float end) => MathF.Min((end - distance) / Fading, 1);

    /// <summary>Adds the copies in sight whose distance from the eye lies within two bounds, which hold for the largest of them.</summary>
    /// <param name="end">Where the largest ones go out of sight.</param>
    /// <param name="distances">Takes how far each of them is from the eye.</param>
    /// <param name="faded">Takes those that would hide the eye's subject, and how much of each may be seen; unset for what may hide it.</param>
    public void AddVisible(in ViewFrustum eye, float from, float to, float end, List<Placement> visible, List<float> distances, List<(Placement Copy, float Opacity)>? faded = null)
    {
        if (faded is not null)
        {
            // Whoever wakes somewhere else would look into a fir at first.
            if (Vector3.Distance(eye.Position, lastPlace) > Jump) { Array.Fill(opacities, Unseen); }
            lastPlace = eye.Position;
        }
        foreach (var (bounds, first, count) in CellsNear(eye, to))
        {
            if (eye.DistanceTo(bounds) > to || !eye.Sees(bounds)) { continue; }
            for (int i = first; i < first + count; i++)
            {
                ref readonly var copy = ref copies[i];
                float distance = Vector3.DistanceSquared(copy.Place, eye.Position);
                float reach = reaches[i];
                if (distance < from * from * reach * reach || distance >= to * to * reach * reach || !eye.Sees(copy, anyMesh, swing)) { continue; }
                distance = MathF.Sqrt(distance);
                float size = SizeAt(distance, end * reach);
                float opacity = faded is null ? 1 : Settle(copy, eye, ref opacities[i]);
                if (opacity < 1)
                {
                    if (opacity > Gone) { faded!.Add((copy, opacity)); }
                    continue;
                }
                visible.Add(size >= 1 ? copy : isAround ? copy.Lowered(size) : copy.Scaled(size));
                distances.Add(distance);
            }
        }
    }

    /// <summary>A shadow at the foot of each copy within a square of the map.</summary>
    public void AddShadows(Vector2 middle, float reach, List<Blob> blobs)
    {
        foreach (var (bounds, first, count) in cells)
        {
            if (bounds.Min.X > middle.X + reach || bounds.Max.X < middle.X - reach || bounds.Min.Z > middle.Y + reach || bounds.Max.Z < middle.Y - reach) { continue; }
            foreach (ref readonly var p in copies.AsSpan(first, count))
            {
                var foot = new Vector4(mesh.Center.X, mesh.Min.Y, mesh.Center.Z, 1);
                var side = new Vector2(p.X.X, p.Z.X) * (mesh.Extents.X * 1.25f);
                var length = new Vector2(p.X.Z, p.Z.Z) * (mesh.Extents.Z * 1.25f);
                blobs.Add(new Blob(new Vector2(Vector4.Dot(p.X, foot), Vector4.Dot(p.Z, foot)), side, length, 0.6f));
            }
        }
    }

    public override void Dispose() => copies = [];

    /// <summary>Half seen, a crown or a trunk would hang before the picture like a curtain: it is there or gone, but for a moment.</summary>
    private float Settle(in Placement copy, in ViewFrustum eye, ref float opacity)
    {
        float allowed = OpacityOf(copy, eye);
        // Whoever stands at the edge does not make it flicker.
        float enough = opacity > 0.5f ? 0.75f : 0.9f;
        float goal = allowed > enough ? 1 : MathF.Min(allowed, FaintestOf(copy, eye));
        float step = Time.Delta / FadeTime;
        return opacity = opacity == Unseen ? goal : Math.Clamp(goal, opacity - step, opacity + step);
    }

    /// <summary>Of a whole map they are few, and stay the same for a while.</summary>
    private ReadOnlySpan<(Bounds Bounds, int First, int Count)> CellsNear(in ViewFrustum eye, float range)
    {
        var all = CollectionsMarshal.AsSpan(cells);
        if (range > nearRange || Vector3.Distance(eye.Position, nearPlace) > Stride)
        {
            (nearCells, nearPlace, nearRange) = (0, eye.Position, MathF.Max(range, nearRange));
            foreach (ref var cell in all)
            {
                if (eye.DistanceTo(cell.Bounds) > nearRange + Stride) { continue; }
                (all[nearCells], cell) = (cell, all[nearCells]);
                nearCells++;
            }
        }
        return all[..nearCells];
    }

    /// <summary>How much of a copy may be seen that stands between the eye and its subject; 1 where it is out of the way.</summary>
    private float OpacityOf(in Placement copy, in ViewFrustum eye)
    {
        // What reaches into the rock around the eye would hang before the way out of it as dark scraps.
        if (eye.InRock > 0 && Vector3.Distance(copy.ToWorld(mesh.Center), eye.Position) < eye.CutAway) { return 0; }
        float opacity = OpacityOf(copy, eye, eye.Subject!.Value, eye.SubjectReach);
        return eye.Opponent is { } opponent && opacity > Gone ? MathF.Min(opacity, OpacityOf(copy, eye, opponent, OpponentReach)) : opacity;
    }

    private float OpacityOf(in Placement copy, in ViewFrustum eye, Vector3 subject, float reach)
    {
        var sight = subject - eye.Position;
        float scale = copy.Scale;
        float width = MathF.Max(screen.Extents.X, screen.Extents.Z) * scale;
        float rest = MathF.Max((screen.Extents.Y * scale) - width, 0);
        var middle = copy.ToWorld(screen.Center);
        // Of a stalk that height counts at which the line of sight passes it: the eye may look down steeply.
        var (level, way) = (sight with { Y = 0 }, middle - eye.Position);
        float passing = Math.Clamp(Vector3.Dot(way, level) / level.LengthSquared(), 0, 1);
        middle.Y += Math.Clamp((sight.Y * passing) - way.Y, -rest, rest);
        float along = Vector3.Dot(middle - eye.Position, sight) / sight.LengthSquared();
        if (width < Bush) { along -= width / sight.Length(); }
        // Half of the copy may reach in from beyond the subject, which hides nothing.
        if (along >= 1) { return OpacityAround(subject, middle, width); }
        float share = Math.Clamp(along, 0, 0.9f);

        // A stalk is as near as the nearest point of it, whatever its length.
        var nearest = eye.Position + (sight * share);
        var aside = nearest - copy.ToWorld(screen.Center);
        aside.Y -= Math.Clamp(aside.Y, -rest, rest);
        // The nearer to the eye, the more of the picture it would fill.
        float wanted = (width + reach) * float.Lerp(distanceAtEye, 1, share);
        float room = Math.Clamp(((aside.Length() / wanted) - 0.6f) / 0.4f, 0, 1);
        // What is slender is all before the subject when it stands close to it.
        float change = MathF.Min((width + reach) / sight.Length(), 0.2f);
        float past = Math.Clamp(1 - ((1 - along) / change), 0, 1);
        return MathF.Min(float.Lerp(float.Lerp(FaintestOf(copy, eye), 1, room), 1, past * past * (3 - (2 * past))), OpacityAround(subject, middle, width));
    }

    private float FaintestOf(in Placement copy, in ViewFrustum eye)
    {
        float width = MathF.Max(screen.Extents.X, screen.Extents.Z) * copy.Scale;
        return ((copy.Place - eye.Position) with { Y = 0 }).IsLonger((width + eye.SubjectReach) * Slender) ? faintest : 0;
    }

    /// <summary>Among the arms of the largest anemones a whole fish disappears. Nobody is lost below the crown of a tree.</summary>
    private float OpacityAround(Vector3 subject, Vector3 middle, float width)
    {
        if (width < Bush || faintest == 0) { return 1; }
        return float.Lerp(1, faintest, Math.Clamp((1.1f - (Vector3.Distance(subject, middle) / width)) / 0.25f, 0, 1));
    }

    private static Matrix4x4 MatrixOf(in Placement p) =>
        new(p.X.X, p.Y.X, p.Z.X, 0, p.X.Y, p.Y.Y, p.Z.Y, 0, p.X.Z, p.Y.Z, p.Z.Z, 0, p.X.W, p.Y.W, p.Z.W, 1);
}
