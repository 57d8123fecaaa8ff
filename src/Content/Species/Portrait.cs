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

    private readonly Looks looks;
    private readonly Color[] colors = new Color[Across * Across];
    private readonly float[] depths = new float[Across * Across];

    private Portrait(Looks looks) => this.looks = looks;

    /// <summary>The picture is taken when somebody first looks at it.</summary>
    public static Sprite Of(Species species) => all.GetOrAdd(species, static species =>
        new Sprite(new Texture(Size, Size, species.Id, () => Take(species)) { Repeats = false }));

    private static byte[] Take(Species species)
    {
        var looks = Looks.Of(species);
        // Flat ones are seen from above, and slender ones come towards us so that they fill the picture.
        var size = looks.Mesh.Bounds.Size;
        float pitch = species.Gait.HasWings ? 42 : 12;
        float slenderness = Smooth.Step(2, 7, size.Z / MathF.Max(size.X, size.Y));
        var portrait = new Portrait(looks);
        portrait.Draw(Angles.FromEuler(-pitch, 0) * Angles.FromEuler(0, 130 + (26 * slenderness)), species.Length);
        return portrait.Develop().Pixels;
    }

    private void Draw(Quaternion turn, float length)
    {
        Array.Fill(depths, float.MaxValue);
        var mesh = looks.Mesh;
        var seen = new Vector3[mesh.Vertices.Length];
        for (int i = 0; i < seen.Length; i++)
        {
            // From close by, so that the head is large and the tail small.
            var vertex = mesh.Vertices[i];
            vertex.X += looks.Movements.Course(0.5f - (vertex.Z / length)) * 1.7f;
            var place = Vector3.Transform(vertex, turn);
            float away = place.Z + (length * 1.5f);
            seen[i] = new Vector3(place.X / away, place.Y / away, away);
        }
        var frame = Bounds.Around(seen);
        float scale = Across * (1 - (2 * Margin)) / MathF.Max(frame.Size.X, frame.Size.Y);
        for (int i = 0; i < seen.Length; i++)
        {
            seen[i] = new Vector3((Across / 2f) + ((seen[i].X - frame.Center.X) * scale), (Across / 2f) - ((seen[i].Y - frame.Center.Y) * scale), seen[i].Z);
        }

        var light = Vector3.Transform(Vector3.Normalize(new Vector3(0.35f, 0.85f, -0.6f)), Quaternion.Inverse(turn));
        for (int i = 0; i < mesh.Triangles.Length; i += 3) { Fill(mesh, seen, mesh.Triangles.AsSpan(i, 3), light); }
    }

    private void Fill(Mesh mesh, Vector3[] seen, ReadOnlySpan<int> corners, Vector3 light)
    {
        var (a, b, c) = (seen[corners[0]], seen[corners[1]], seen[corners[2]]);
        float area = ((b.X - a.X) * (c.Y - a.Y)) - ((c.X - a.X) * (b.Y - a.Y));
        // The picture's y runs down, so what goes round clockwise has a positive area.
        if (area <= 0) { return; }
        int left = Math.Max((int)MathF.Min(a.X, MathF.Min(b.X, c.X)), 0);
        int right = Math.Min((int)MathF.Max(a.X, MathF.Max(b.X, c.X)), Across - 1);
        int top = Math.Max((int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), 0);
        int bottom = Math.Min((int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)), Across - 1);
        for (int y = top; y <= bottom; y++)
        {
            for (int x = left; x <= right; x++)
            {
                var (px, py) = (x + 0.5f, y + 0.5f);
                float second = (((px - a.X) * (c.Y - a.Y)) - ((c.X - a.X) * (py - a.Y))) / area;
                float third = (((b.X - a.X) * (py - a.Y)) - ((px - a.X) * (b.Y - a.Y))) / area;
                float first = 1 - second - third;
                if (first < 0 || second < 0 || third < 0) { continue; }

                int pixel = (y * Across) + x;
                float depth = (a.Z * first) + (b.Z * second) + (c.Z * third);
                if (depth >= depths[pixel]) { continue; }
                depths[pixel] = depth;
                var normal = (mesh.Normals[corners[0]] * first) + (mesh.Normals[corners[1]] * second) + (mesh.Normals[corners[2]] * third);
                var place = (mesh.TextureCoordinates[corners[0]] * first) + (mesh.TextureCoordinates[corners[1]] * second) + (mesh.TextureCoordinates[corners[2]] * third);
                float shine = 0.78f + (0.4f * Vector3.Dot(Vector3.Normalize(normal), light));
                var skin = PaintAt(place) * mesh.Colors[corners[0]];
                colors[pixel] = (skin * MathF.Max(shine, skin.A < 0.5f ? 1 : 0)) with { A = 1 };
            }
        }
    }

    private Color PaintAt(Vector2 place)
    {
        var paint = looks.Material.Texture!;
        return paint[Math.Clamp((int)(place.X * paint.Width), 0, paint.Width - 1), Math.Clamp((int)(place.Y * paint.Height), 0, paint.Height - 1)];
    }

    /// <summary>Brings the points together to pixels, with a rim around the creature.</summary>
    private Texture Develop()
    {
        var picture = new Texture(Size, Size);
        var away = DistancesToBody();
        for (int y = 0; y < Size; y++)
        {
            for (int x = 0; x < Size; x++)
            {
                var sum = Vector4.Zero;
                for (int i = 0; i < Fine * Fine; i++)
                {
                    int point = (((y * Fine) + (i / Fine)) * Across) + (x * Fine) + (i % Fine);
                    var color = depths[point] < float.MaxValue ? colors[point] : Theme.Ink.WithAlpha(Math.Clamp(Rim - away[point], 0, 1));
                    sum += new Vector4(color.R, color.G, color.B, 1) * color.A;
                }
                if (sum.W > 0) { picture[x, y] = new Color(sum.X / sum.W, sum.Y / sum.W, sum.Z / sum.W, sum.W / (Fine * Fine)); }
            }
        }
        return picture;
    }

    /// <summary>For each point how far the body is: one sweep down and one up, looking at the neighbours passed before.</summary>
    private float[] DistancesToBody()
    {
        var away = new float[depths.Length];
        for (int i = 0; i < away.Length; i++) { away[i] = depths[i] < float.MaxValue ? 0 : Across; }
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
        return away;

        void Look(int i, int x, int dx, int dy, float way)
        {
            int other = i + dx + (dy * Across);
            if (x + dx is < 0 or >= Across || other < 0 || other >= away.Length) { return; }
            away[i] = MathF.Min(away[i], away[other] + way);
        }
    }
}
