namespace Shoalkin.Content;

/// <summary>Hangs sprays of leaves into the crown of a tree.</summary>
/// <param name="middle">Of the whole crown, from where it is rounded.</param>
internal sealed class Crown(Vector3 middle, Vector3 reach, Color shade, Color sun, Random random)
{
    private readonly MeshDraft draft = new();

    /// <summary>A ball of sprays.</summary>
    /// <param name="size">Width of a spray.</param>
    public void AddPuff(Vector3 heart, float radius, int sprays, float size)
    {
        float own = 0.9f + (random.NextSingle() * 0.2f);
        for (int i = 0; i < sprays; i++)
        {
            // Evenly over the ball, wherever it begins, and somewhat flat.
            float height = 1 - ((i + 0.5f) * 2 / sprays);
            float angle = (i * 2.4f) + (own * 50);
            float ring = MathF.Sqrt(1 - (height * height));
            var outwards = new Vector3(MathF.Cos(angle) * ring, height * 0.7f, MathF.Sin(angle) * ring);
            // Some stand out, or it would be a ball.
            var place = heart + (outwards * radius * (0.2f + (random.NextSingle() * 0.95f)));
            AddSpray(place, outwards + (AnyWay() * 1.7f), size * (0.65f + (random.NextSingle() * 0.5f)), heart, own * (i % 2 == 0 ? 0.92f : 1.08f));
        }
    }

    /// <param name="facing">Where its upper side looks.</param>
    /// <param name="heart">Of the puff that it belongs to.</param>
    public void AddSpray(Vector3 place, Vector3 facing, float size, Vector3 heart, float tone = 1)
    {
        facing = Vector3.Normalize(facing);
        var side = Vector3.Normalize(Vector3.Cross(facing, MathF.Abs(facing.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var right = ((side * cos) + (Vector3.Cross(facing, side) * sin)) * (size / 2);
        var up = Vector3.Cross(facing, right);
        // Both halves hang from the line between them: flat ones were dark slashes to whoever saw them from the side.
        var hang = facing * (size * 0.3f);
        int a = AddCorner(place - right - up, new Vector2(0, 0));
        int b = AddCorner(place + right - up - hang, new Vector2(1, 0));
        int c = AddCorner(place + right + up, new Vector2(1, 1));
        int d = AddCorner(place - right + up - hang, new Vector2(0, 1));
        draft.Triangle(a, b, c);
        draft.Triangle(a, c, d);

        int AddCorner(Vector3 corner, Vector2 picture)
        {
            var fromMiddle = (corner - middle) / reach;
            var normal = Vector3.Normalize(Vector3.Normalize(fromMiddle) + Vector3.Normalize(corner - heart) + new Vector3(0, 0.25f, 0));
            float height = Math.Clamp((fromMiddle.Y * 0.5f) + 0.5f, 0, 1);
            float depth = Math.Clamp(fromMiddle.Length(), 0, 1);
            // Inside and below, other leaves take the light.
            float open = Smooth.Step(0, 1, (depth * 0.62f) + (height * 0.7f) - 0.2f);
            return draft.Add(corner, normal, picture, (Color.Lerp(shade, sun, open) * tone).WithAlpha(0.25f + (0.75f * open)), default);
        }
    }

    public Mesh Finish(string name) => draft.Finish(name);

    private Vector3 AnyWay() => new(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f);
}
