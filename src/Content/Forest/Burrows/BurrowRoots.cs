namespace Shoalkin.Content;

/// <summary>The roots of the oaks that stand on the burrows.</summary>
internal static class BurrowRoots
{
    private const int Count = 6;

    /// <summary>Those around the way in and those within, of each burrow, seen from the middle of its floor.</summary>
    public static IReadOnlyList<(Mesh Outside, Mesh Within)> Grow(HeightField ground)
    {
        Crag[] crags = [.. Burrows.Crags(ground)];
        var roots = new (Mesh, Mesh)[crags.Length];
        ParallelWork.For(0, crags.Length, i => roots[i] = (Outside(Burrows.Plans[i], crags[i]), Within(Burrows.Plans[i], crags[i])));
        return roots;
    }

    /// <summary>The oak's roots, which creep down on both sides of the way in.</summary>
    private static Mesh Outside(Burrows.Plan plan, Crag crag)
    {
        var wood = new Wood(Color.Hex(0x8A745E), Color.Hex(0x7C9440));
        var random = new Random(12);
        for (int i = 0; i < 7; i++)
        {
            // From the trunk over the arch and down to the ground, most of them on its own side.
            bool isNear = i > 1;
            float reach = 0.6f + (0.09f * (isNear ? i - 2 : i)) + (0.04f * random.NextSingle()), bow = random.NextSingle() * 6;
            float width = 0.075f - (0.006f * i);
            Add(0, 0, width);
            // A thinner one parts from it.
            Add(0.25f + (0.2f * random.NextSingle()), i % 2 == 0 ? 0.22f : -0.16f, width * 0.55f);

            void Add(float start, float aside, float width)
            {
                // They are seen from afar, too.
                int joints = start == 0 ? 10 : 6;
                var line = new List<Vector4>();
                for (int j = 0; j <= joints; j++)
                {
                    float own = j / (float)joints, share = float.Lerp(start, 1, own);
                    var (sin, cos) = MathF.SinCos(MathF.PI * (isNear ? 0.32f - (0.36f * share) : 0.4f + (0.64f * share)));
                    float far = reach + (0.045f * MathF.Sin((share * 7) + bow)) + (0.02f * MathF.Sin((share * 17) + (bow * 3))) + (aside * own);
                    float thickness = plan.Size * width * (1.1f - own) * (1 + (0.2f * MathF.Sin((share * 23) + bow)));
                    if (Burrows.OnFront(plan, crag, cos * far, 0.05f + (sin * far)) is { } place) { line.Add(new Vector4(place - crag.Foot, thickness)); }
                }
                if (line.Count < 4) { return; }
                // It comes out of the earth, or out of the other.
                var inwards = start == 0 ? Vector3.Normalize(-line[0].AsVector3() with { Y = 0 }) * (line[0].W * 2.5f) : Vector3.Zero;
                line[0] = new Vector4(line[0].AsVector3() + inwards, 0.02f);
                wood.AddLimb(start > 0 ? 5 : i < 3 ? 8 : 6, Rounded(Unbent(line)), mossiness: 0.35f);
            }
        }
        var mesh = wood.Finish("Roots");
        MeshSimplifier.Prepare(mesh, hasPicture: true, shade: 0.1f, 0.008f, 0.015f, 0.03f, 0.06f);
        return mesh;
    }

    /// <summary>Wood does not follow each dent of the ground.</summary>
    private static Vector4[] Unbent(List<Vector4> line)
    {
        Vector4[] smooth = [.. line];
        for (int round = 0; round < 2; round++)
        {
            var before = smooth[0];
            for (int i = 1; i < smooth.Length - 1; i++) { (before, smooth[i]) = (smooth[i], (before + (smooth[i] * 2) + smooth[i + 1]) / 4); }
        }
        return smooth;
    }

    /// <summary>With a point more between each two, on the bow that the line makes there.</summary>
    private static Vector4[] Rounded(Vector4[] line)
    {
        var round = new Vector4[(line.Length * 2) - 1];
        for (int i = 0; i < round.Length; i++)
        {
            int here = i / 2;
            round[i] = i % 2 == 0 ? line[here] : (((line[here] + line[here + 1]) * 9) - line[Math.Max(here - 1, 0)] - line[Math.Min(here + 2, line.Length - 1)]) / 16;
        }
        return round;
    }

    /// <summary>A thin root that hangs in the air, with threads that part from it.</summary>
    private static void Hang(Wood wood, Vector3 top, float length, float thickness, float turn, int threads)
    {
        var line = new Vector4[7];
        for (int i = 0; i < line.Length; i++)
        {
            float down = i / (line.Length - 1f);
            var (sin, cos) = MathF.SinCos(turn + (down * 2.6f));
            // It begins in the earth.
            line[i] = new Vector4(top + new Vector3(0, 0.25f, 0) + (new Vector3(sin * (0.16f + (0.1f * MathF.Sin(i * 2.3f))), -1, cos * 0.2f) * ((length + 0.25f) * down)), thickness * (1.08f - down));
        }
        wood.AddLimb(3, line, mossiness: 0);
        for (int i = 0; i < threads; i++) { Hang(wood, line[i + 2].AsVector3() - new Vector3(0, 0.25f, 0), length * (0.25f + (0.12f * i)), line[i + 2].W * 0.5f, turn + (i * 2.1f), threads: 0); }
    }

    /// <summary>They break through the roof, run down the walls, part on their way, and go into the floor.</summary>
    private static Mesh Within(Burrows.Plan plan, Crag crag)
    {
        var wood = new Wood(Color.Hex(0x6C5646), Color.Hex(0x6A7C40));
        var random = new Random(17);
        var middle = crag.Foot + new Vector3(0, plan.Size * 0.25f, 0);
        for (int i = 0; i < Count; i++)
        {
            // On both sides: the way out is free, and so is the wall at the back, before which one sees the wolves.
            float turn = (plan.Yaw + (i % 2 == 0 ? 32 : 226) + (102 * ((i / 2) + 0.2f + (0.6f * random.NextSingle())) / (Count / 2))) * Angles.ToRadians;
            Grow(turn, 1.3f - (0.3f * random.NextSingle()), -0.4f, plan.Size * (0.016f + (0.02f * random.NextSingle())), forks: 3);
        }
        for (int i = 0; i < 20; i++)
        {
            // Half of them before the way in.
            var (up, level) = MathF.SinCos(0.7f + (0.65f * random.NextSingle()));
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var (high, aside) = MathF.SinCos(0.7f + (i * 0.09f));
            var top = i % 2 == 0 ? Burrows.OnFront(plan, crag, aside * 0.55f, 0.06f + (high * 0.55f)) : Meet(new Vector3(sin * level, up, cos * level));
            if (top is { } place) { Hang(wood, place - crag.Foot, plan.Size * (0.05f + (0.16f * random.NextSingle() * random.NextSingle())), plan.Size * 0.0055f, i, threads: 2); }
        }
        var mesh = wood.Finish("Roots within");
        MeshSimplifier.Prepare(mesh, hasPicture: true, shade: 0.05f, 0.006f, 0.012f, 0.025f, 0.05f);
        return mesh;

        // Not up through the hole in the roof.
        Vector3? Meet(Vector3 way) => crag.Meet(middle, way) is { } place && Vector3.Distance(place, middle) < plan.Size * 1.2f ? place : null;

        // High and low are angles, seen from the middle.
        void Grow(float turn, float high, float low, float thickness, int forks)
        {
            int joints = 3 + (forks * 3);
            float bow = random.NextSingle() * 6, bend = 0.05f + (0.06f * random.NextSingle());
            // What parts from another leaves it at once.
            float lean = (random.NextSingle() < 0.5f ? 1 : -1) * (forks == 3 ? 0.25f * random.NextSingle() : 0.25f + (0.25f * random.NextSingle()));
            // The strongest go on below the floor.
            float taper = forks == 3 ? 0.5f : 1;
            var line = new List<Vector4>();
            for (int i = 0; i <= joints; i++)
            {
                float share = i / (float)joints, radius = thickness * (1.05f - (taper * share)) * (1 + (0.18f * MathF.Sin((share * 19) + bow)));
                var (up, level) = MathF.SinCos(float.Lerp(high, low, share));
                var (sin, cos) = MathF.SinCos(TurnAt(share));
                if (Meet(new Vector3(sin * level, up, cos * level)) is not { } place) { continue; }
                // Out of the earth it comes little by little.
                float outwards = forks == 3 ? float.Lerp(-1.1f, 0.5f, Smooth.Step(0, 0.2f, share)) : 0.5f;
                line.Add(new Vector4(place + (Vector3.Normalize(middle - place) * ((radius * outwards) + 0.05f)) - crag.Foot, radius));
            }
            if (line.Count < 4) { return; }
            wood.AddLimb(3 + forks, forks == 3 ? Rounded(Unbent(line)) : Unbent(line), mossiness: 0);
            int parting = forks == 3 ? 3 : forks - 1;
            for (int i = 0; i < parting; i++)
            {
                float at = (i + 0.5f + (0.5f * random.NextSingle())) / (parting + 1), from = float.Lerp(high, low, at);
                float to = forks == 3 && i == 0 ? -0.4f : MathF.Max(from - 0.2f - (0.5f * random.NextSingle()), -0.4f);
                Grow(TurnAt(at), from, to, thickness * (1.05f - (taper * at)) * (0.45f + (0.25f * random.NextSingle())), forks - 1);
            }

            float TurnAt(float share) => turn + (lean * share) + (bend * (MathF.Sin((share * (forks + 5)) + bow) - MathF.Sin(bow)));
        }
    }
}
