namespace Shoalkin.Content;

/// <summary>Puts trunks, boughs and roots together: round, with bark that runs along them.</summary>
internal sealed class Wood(Color bark, Color moss)
{
    /// <summary>Metres of bark that the picture shows along a trunk.</summary>
    private const float PictureHeight = 2.2f;

    private readonly MeshDraft draft = new();

    /// <param name="line">From the thick end on, with the radius as w.</param>
    /// <param name="buttress">How far the roots stand out at the first point, as a share of the radius.</param>
    public void AddLimb(int sides, ReadOnlySpan<Vector4> line, float buttress = 0, float mossiness = 0.3f)
    {
        int first = 0;
        float length = 0;
        var first3 = line[0].AsVector3();
        var aside = Vector3.UnitZ;
        // Where a trunk stands or lies on the ground.
        float gloom = buttress > 0 ? 0.55f : 0.2f;
        // A root begins thin where it comes out of the earth.
        float thickest = 0;
        foreach (var point in line) { thickest = MathF.Max(thickest, point.W); }
        int repeats = Math.Max(1, (int)MathF.Round(thickest * MathF.Tau / 1.3f));
        for (int i = 0; i < line.Length; i++)
        {
            var here = line[i].AsVector3();
            var along = Vector3.Normalize(line[Math.Min(i + 1, line.Length - 1)].AsVector3() - line[Math.Max(i - 1, 0)].AsVector3());
            if (i == 0 && MathF.Abs(along.Z) > 0.9f) { aside = Vector3.UnitX; }
            aside = Vector3.Normalize(aside - (along * Vector3.Dot(aside, along)));
            var across = Vector3.Cross(along, aside);
            if (i > 0) { length += Vector3.Distance(here, line[i - 1].AsVector3()); }
            float foot = buttress * MathF.Pow(Math.Clamp(1 - (Vector3.Distance(here, first3) / (line[0].W * 3.2f)), 0, 1), 2);
            for (int side = 0; side <= sides; side++)
            {
                float angle = side * MathF.Tau / sides;
                var (sin, cos) = MathF.SinCos(angle);
                var outwards = (aside * cos) + (across * sin);
                float ridge = 1 + (foot * (0.5f + MathF.Cos((angle * 5) + 1)));
                var place = here + (outwards * (line[i].W * ridge));
                var normal = Vector3.Normalize(outwards + (along * (foot * 0.7f)));
                float green = Smooth.Step(0.35f, 1, mossiness + (normal.Y * 0.6f) + (normal.Z * 0.2f) - (MathF.Max(place.Y, 0) * 0.1f) + (0.25f * MathF.Sin((place.Y * 3) + (angle * 3))));
                float low = 1 - (gloom * Smooth.Step(1, -0.2f, place.Y));
                // A dark underside would part each bough from its trunk.
                normal = Vector3.Normalize(normal with { Y = MathF.Max(normal.Y, 0.05f - Smooth.Step(1.5f, 0.8f, place.Y)) });
                int corner = draft.Add(place, normal, new Vector2(side * repeats / (float)sides, -length / PictureHeight), Color.Lerp(bark, moss, green) * low, default);
                if (side == 0 && i == 0) { first = corner; }
            }
        }
        draft.Sheet(first, line.Length, sides + 1);
    }

    public Mesh Finish(string name) => draft.Finish(name);
}
