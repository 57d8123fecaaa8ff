namespace Shoalkin.Content;

/// <summary>What a body is built from.</summary>
internal sealed record Blueprint(Species Species, Hull Hull, Hull? Shell, Bones Bones, Atlas Atlas)
{
    /// <summary>A hundredth of the body's length, in metres.</summary>
    public float Unit => Species.Length / 100;
}

/// <summary>Makes the mesh of a species.</summary>
/// <param name="isCoarse">For far away: a quarter of the triangles.</param>
internal class BodyBuilder(Blueprint plan, bool isCoarse)
{
    protected MeshDraft Draft { get; } = new();

    public Mesh Build()
    {
        new TrunkBuilder(plan, Draft, isCoarse).Build();
        if (plan.Shell is { } shell) { AddShell(shell); }
        AddLimbs();
        new EyeBuilder(plan, Draft, isCoarse).Build();
        foreach (var row in plan.Species.Spikes) { AddSpikes(row); }
        // What is drawn before them shows through.
        AddFins();
        return Draft.Finish(plan.Species.Id);
    }

    private void AddShell(Hull shell) => Draft.Sheet(isCoarse ? 7 : 12, isCoarse ? 10 : 22, (along, across) =>
    {
        float aside = (across * 2) - 1;
        float around = MathF.Abs(aside);
        var mirror = new Vector3(aside < 0 ? -1 : 1, 1, 1);
        return new Corner(shell.Place(along, around) * mirror, shell.Normal(along, around) * mirror, plan.Atlas.OfShell(along, around), Color.White, Bones.Only(0));
    });

    protected virtual void AddLimbs() { }

    private void AddFins()
    {
        int limb = 0;
        for (int i = 0; i < plan.Species.Fins.Length; i++)
        {
            var sheet = new FinSheet(plan.Species, plan.Hull, plan.Species.Fins[i]);
            if (!sheet.Fin.IsPaired)
            {
                AddFin(sheet, i, isLeft: false, bone: -1);
                continue;
            }
            AddFin(sheet, i, isLeft: true, plan.Bones.LimbOf(limb, isLeft: true));
            AddFin(sheet, i, isLeft: false, plan.Bones.LimbOf(limb, isLeft: false));
            limb++;
        }
    }

    /// <param name="bone">-1 when the fin moves with the trunk.</param>
    private void AddFin(FinSheet sheet, int index, bool isLeft, int bone)
    {
        var fin = sheet.Fin;
        if (fin.Bulb > 0)
        {
            AddLamp(sheet, index);
            return;
        }
        bool isFine = !isCoarse && plan.Species.SkinDetail >= 1;
        // Between two spines the skin hangs in a bend, which those show whom the eye comes close to.
        bool hangs = fin.Spines.Count > 0 && isFine && !sheet.IsSmall;
        int rays = fin.Spines.Count > 0 ? fin.Spines.Count * (hangs ? 3 : 2) : CountSoftRays(sheet);
        int steps = isCoarse ? 1 : sheet.IsStreamer ? 8 : fin.IsSolid && !sheet.IsSmall ? 4 : 2;
        var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
        for (int face = -1; face <= 1; face += 2)
        {
            int side = face;
            var below = sheet.At(0.5f, 0.5f, side).Normal.Y < 0 ? fin.Below : null;
            Draft.Sheet(rays, steps, (ray, way) =>
            {
                var (place, normal) = sheet.At(ray, way, side);
                // The rim is firmer than the skin between the rays.
                float solid = 1 - (fin.Sheer * MathF.Min(way * 2, 1.3f - (0.5f * way)));
                return new Corner(
                    place * mirror,
                    normal * mirror,
                    below is null ? plan.Atlas.OfFin(index, ray, way) : plan.Atlas.Plain,
                    (below is { } pale ? Color.Lerp(pale, fin.Edge, way * way * way) : Color.White).WithAlpha(solid),
                    bone < 0 ? plan.Bones.At(place * mirror) : Bones.Only(bone));
            });
        }
    }

    /// <summary>How many rays a fin without spines is drawn with.</summary>
    private int CountSoftRays(FinSheet sheet)
    {
        var fin = sheet.Fin;
        if (isCoarse || sheet.IsStreamer || (sheet.IsSmall && fin.Place != FinPlace.Fans)) { return 5; }
        if (plan.Shell is not null) { return 10; }
        return fin.IsSolid || fin.Place == FinPlace.Wings ? 7 : Fin.SoftRays * 2;
    }

    /// <summary>A ball of light on a rod.</summary>
    private void AddLamp(FinSheet sheet, int index)
    {
        var (middle, _) = sheet.At(0.5f, 1, 0);
        Draft.Sheet(isCoarse ? 4 : 9, isCoarse ? 3 : 6, (way, turn) =>
        {
            var (place, _) = sheet.At(0.5f, way, 0);
            var up = Vector3.Normalize(Vector3.Cross(Vector3.UnitX, sheet.At(0.5f, way + 0.05f, 0).Place - place));
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var outwards = (Vector3.UnitX * cos) + (up * sin);
            return new Corner(place + (outwards * (sheet.Fin.Thickness * (1 - (0.6f * way)) * plan.Unit)), outwards, plan.Atlas.OfFin(index, turn, way * 0.85f), Color.White, plan.Bones.At(middle));
        });
        Draft.Sheet(isCoarse ? 3 : 6, isCoarse ? 6 : 12, (height, turn) =>
        {
            var (away, up) = MathF.SinCos(height * MathF.PI);
            var (aside, ahead) = MathF.SinCos(turn * MathF.Tau);
            var outwards = new Vector3(aside * away, up, ahead * away);
            return new Corner(middle + (outwards * (sheet.Fin.Bulb * plan.Unit)), outwards, plan.Atlas.OfFin(index, 0.5f, 1), Color.White, plan.Bones.At(middle));
        });
    }

    private void AddSpikes(Spikes row)
    {
        var surface = plan.Shell ?? plan.Hull;
        var (back, upright) = MathF.SinCos(row.Lean * Angles.ToRadians);
        for (int i = 0; i < row.Count; i++)
        {
            float part = row.Count == 1 ? 0.5f : i / (row.Count - 1f);
            float along = surface.Along(row.From + ((row.To - row.From) * part));
            float length = row.Length * plan.Unit * (0.55f + (0.45f * MathF.Sin(part * MathF.PI)));
            var (place, outwards) = (surface.Place(along, row.Around), surface.Normal(along, row.Around));
            var root = place - (outwards * (length * 0.12f));
            var way = Vector3.Normalize((outwards * upright) - (Vector3.UnitZ * back)) * length;
            for (int side = row.Around > 0 ? -1 : 1; side <= 1; side += 2)
            {
                var mirror = new Vector3(side, 1, 1);
                var weights = plan.Shell is null ? plan.Bones.At(place * mirror) : Bones.Only(0);
                Draft.Thorn(root * mirror, way * mirror, length * 0.22f, isCoarse ? 3 : 4, row.Color, plan.Atlas.Plain, weights);
            }
        }
    }
}
