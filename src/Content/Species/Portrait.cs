using System.Collections.Concurrent;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Takes a creature's picture for the interface: seen from the front and the side, with a dark rim around it.</summary>
[OutlivesWorld]
public sealed class Portrait
{
    private const int Size = 128;

    /// <summary>Points on each side of a pixel.</summary>
    private const int Fine = 3;

    private const int Across = Size * Fine;
    private const float Margin = 0.05f;
    private const float Rim = 3.2f * Fine;

    private static readonly ConcurrentDictionary<Species, Sprite> all = new(ReferenceEqualityComparer.Instance);

    /// <summary>
    /// What each portrait is drawn on. Dozens are taken in the first seconds of play, when nothing frees memory: with a new one
    /// for each they would leave two hundred megabytes behind.
    /// </summary>
    [ThreadStatic]
    private static WeakReference<Canvas>? canvas;

    private readonly Mesh mesh;
    private readonly Texture paint;
    private readonly Raster raster;
    private readonly float[] away;

    private Portrait(Mesh mesh, Material skin)
    {
        (this.mesh, paint) = (mesh, SkinPainter.Open(skin.Texture!));
        (raster, away) = FindCanvas();
        raster.Clear();
    }

    /// <summary>The picture is taken when somebody first looks at it.</summary>
    public static Sprite Of(Species species) => all.GetOrAdd(species, static species =>
        new Sprite(ReadyMade.Get($"Portrait of a {species.Id}", () => new Texture(Size, Size, species.Id, () => Take(species)) { Repeats = false })));

    /// <summary>Takes the pictures of all, one after the other.</summary>
    public static void Prepare(IEnumerable<Species> all)
    {
        var canvas = FindCanvas();
        foreach (var species in all)
        {
            Of(species).Picture!.Prepare();
            GarbageCollection.SweepNowAndThen();
        }
        // Or the runtime would take it away in between.
        GC.KeepAlive(canvas);
    }

    private static Canvas FindCanvas()
    {
        canvas ??= new WeakReference<Canvas>(null!);
        if (!canvas.TryGetTarget(out var found)) { canvas.SetTarget(found = new Canvas(new Raster(Across, Across), new float[Across * Across])); }
        return found;
    }

    private static byte[] Take(Species species) => (species is BeastKind beast ? TakeHead(beast) : TakeBody(species)).Develop().Pixels;

    private static Portrait TakeBody(Species species)
    {
        var looks = Looks.Of(species);
        // Flat ones are seen from above, and slender ones come towards us so that they fill the picture.
        var size = looks.Mesh.Bounds.Size;
        float pitch = species.Thinness > 0 ? 42 : 12;
        float slenderness = Smooth.Step(2, 7, size.Z / MathF.Max(size.X, size.Y));
        var portrait = new Portrait(looks.Mesh, looks.Material);
        var bent = Array.ConvertAll(looks.Mesh.Vertices, vertex => vertex with { X = vertex.X + (looks.Movements.Course(0.5f - (vertex.Z / species.Length)) * 1.7f) });
        portrait.Draw(bent, looks.Mesh.Triangles, Angles.FromEuler(-pitch, 0) * Angles.FromEuler(0, 130 + (26 * slenderness)), species.Length * 1.5f);
        return portrait;
    }

    /// <summary>All that has four legs is told apart by its head.</summary>
    private static Portrait TakeHead(BeastKind kind)
    {
        var looks = BeastLooks.Of(kind);
        var mesh = looks.Mesh;
        // Just behind the ears.
        float neck = looks.Mouth.Z - (kind.Length * MathF.Max(kind.Gait.Spine[0].At + 4, 25) / 100), paws = kind.Length * 0.1f;
        var head = new List<int>();
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var triangle = mesh.Triangles.AsSpan(i, 3);
            bool isSeen = true;
            foreach (int corner in triangle) { isSeen &= mesh.Vertices[corner].Z > neck && mesh.Vertices[corner].Y > paws; }
            if (isSeen) { head.AddRange(triangle); }
        }
        var middle = new Vector3(0, looks.Mouth.Y, (neck + looks.Mouth.Z) / 2);
        var portrait = new Portrait(mesh, looks.Material);
        portrait.Draw(Array.ConvertAll(mesh.Vertices, vertex => vertex - middle), [.. head], Angles.FromEuler(-6, 0) * Angles.FromEuler(0, 142), kind.Length * 0.9f);
        return portrait;
    }

    /// <param name="away">Metres from the eye, so close that what is near is large.</param>
    private void Draw(Vector3[] body, int[] triangles, Quaternion turn, float away)
    {
        var seen = Array.ConvertAll(body, vertex =>
        {
            var place = Vector3.Transform(vertex, turn);
            return new Vector3(place.X / (place.Z + away), place.Y / (place.Z + away), place.Z + away);
        });
        var frame = Bounds.Around(Array.ConvertAll(triangles, corner => seen[corner]));
        float scale = Across * (1 - (2 * Margin)) / MathF.Max(frame.Size.X, frame.Size.Y);
        for (int i = 0; i < seen.Length; i++)
        {
            seen[i] = new Vector3((Across / 2f) + ((seen[i].X - frame.Center.X) * scale), (Across / 2f) - ((seen[i].Y - frame.Center.Y) * scale), seen[i].Z);
        }

        var light = Vector3.Transform(Vector3.Normalize(new Vector3(0.35f, 0.85f, -0.6f)), Quaternion.Inverse(turn));
        raster.Draw(seen, triangles, isTwoSided: false, (corners, shares) =>
        {
            var normal = (mesh.Normals[corners[0]] * shares.X) + (mesh.Normals[corners[1]] * shares.Y) + (mesh.Normals[corners[2]] * shares.Z);
            var place = (mesh.TextureCoordinates[corners[0]] * shares.X) + (mesh.TextureCoordinates[corners[1]] * shares.Y) + (mesh.TextureCoordinates[corners[2]] * shares.Z);
            float shine = 0.78f + (0.4f * Vector3.Dot(Vector3.Normalize(normal), light));
            var skin = PaintAt(place) * mesh.Colors[corners[0]];
            return (skin * MathF.Max(shine, skin.A < 0.5f ? 1 : 0)) with { A = 1 };
        });
    }

    private Color PaintAt(Vector2 place) =>
        paint[Math.Clamp((int)(place.X * paint.Width), 0, paint.Width - 1), Math.Clamp((int)(place.Y * paint.Height), 0, paint.Height - 1)];

    /// <summary>Brings the points together to pixels, with a rim around the creature.</summary>
    private Texture Develop()
    {
        var picture = new Texture(Size, Size);
        FindDistancesToBody();
        for (int y = 0; y < Size; y++)
        {
            for (int x = 0; x < Size; x++)
            {
                var sum = Vector4.Zero;
                for (int i = 0; i < Fine * Fine; i++)
                {
                    int point = (((y * Fine) + (i / Fine)) * Across) + (x * Fine) + (i % Fine);
                    var color = raster.IsDrawn(point) ? raster.Colors[point] : Theme.Ink.WithAlpha(Math.Clamp(Rim - away[point], 0, 1));
                    sum += new Vector4(color.R, color.G, color.B, 1) * color.A;
                }
                if (sum.W > 0) { picture[x, y] = new Color(sum.X / sum.W, sum.Y / sum.W, sum.Z / sum.W, sum.W / (Fine * Fine)); }
            }
        }
        return picture;
    }

    /// <summary>For each point how far the body is: one sweep down and one up, looking at the neighbours passed before.</summary>
    private void FindDistancesToBody()
    {
        for (int i = 0; i < away.Length; i++) { away[i] = raster.IsDrawn(i) ? 0 : Across; }
        for (int sweep = 1; sweep >= -1; sweep -= 2)
        {
            for (int step = 0; step < away.Length; step++)
            {
                int i = sweep > 0 ? step : away.Length - 1 - step;
                int x = i % Across;
                Look(i, x, -sweep, 0, 1);
                Look(i, x, 0, -sweep, 1);
                Look(i, x, -sweep, -sweep, 1.414f);
                Look(i, x, sweep, -sweep, 1.414f);
            }
        }

        void Look(int i, int x, int dx, int dy, float way)
        {
            int other = i + dx + (dy * Across);
            if (x + dx is < 0 or >= Across || other < 0 || other >= away.Length) { return; }
            away[i] = MathF.Min(away[i], away[other] + way);
        }
    }

    /// <param name="Away">How far each point is from the body.</param>
    private sealed record Canvas(Raster Raster, float[] Away);
}
