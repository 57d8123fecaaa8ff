/*
 * Builds the mesh of a species by laying its parts into one shared draft. Build runs the steps in
 * order: trunk, shell, limbs, arms, eyes, spikes and finally the fins, which can be partly
 * see-through. Most steps hand Draft.Sheet a function of two shares, 0..1, which returns a corner
 * with its place, normal, picture position, colour and bone weights. Corners are in metres, so
 * sizes in hundredths of the body's length are multiplied by Unit on the way. The shell, paired
 * fins and spikes are worked out for the right half and mirrored in x for the left.
 */
using System.Linq;

namespace Shoalkin.Content;

/// <summary>What a body is built from.</summary>
internal sealed record Blueprint(Species Species, Hull Hull, Bones Bones, Atlas Atlas)
{
    /// <summary>A hundredth of the body's length, in metres.</summary>
    public float Unit => Species.Length / 100;
}

/// <summary>Makes the mesh of a species.</summary>
/// <param name="isCoarse">For far away: a quarter of the triangles.</param>
internal class BodyBuilder(Blueprint plan, bool isCoarse)
{
    /// <summary>
    /// The trunk and eye builders write into this same draft. An override of AddLimbs has to add
    /// its sheets here too, or they will be missing from the finished mesh.
    /// </summary>
    protected MeshDraft Draft { get; } = new();

    public Mesh Build()
    {
        new TrunkBuilder(plan, Draft, isCoarse).Build();
        if (plan.Species.Shell is { } shell) { AddShell(shell); }
        AddLimbs();
        if (plan.Species.Arms is { } arms) { AddArms(arms); }
        new EyeBuilder(plan, Draft, isCoarse).Build();
        foreach (var row in plan.Species.Spikes) { AddSpikes(row); }
        // What is drawn before them shows through.
        AddFins();
        return Draft.Finish(plan.Species.Id);
    }

    /// <summary>
    /// Two sheets that meet at the brim. The upper one runs from way 0 to Edge (0.6), the lower one
    /// from there to 1; both need the same number of columns and the same border, or a gap opens.
    /// The powers crowd the rows towards the brim: halfway down, the upper sheet is already at 0.37
    /// and the lower one only at 0.72.
    /// </summary>
    private void AddShell(Carapace shell)
    {
        AddPart(isAbove: true, isCoarse ? 4 : 6);
        AddPart(isAbove: false, isCoarse ? 2 : 3);

        void AddPart(bool isAbove, int rows) => Draft.Sheet(rows, isCoarse ? 16 : 36, (down, round) =>
        {
            // The carapace describes only its right half. From round 0 to 1 the sheet goes from
            // behind along the left to the front and back along the right: 0 gives turn 1, 0.5
            // gives turn 0, and 0.75 gives turn 0.5 on the right.
            float aside = (round * 2) - 1, turn = MathF.Abs(aside);
            // The brim is bent the most.
            float way = isAbove ? Carapace.Edge * (1 - MathF.Pow(1 - down, 1.4f)) : Carapace.Edge + ((1 - Carapace.Edge) * MathF.Pow(down, 1.8f));
            var mirror = new Vector3(aside < 0 ? -1 : 1, 1, 1);
            // Bone 0 is the root of the spine, because Bones adds it first. Held by it alone, the
            // shell stays rigid while the spine bends.
            return new Corner(shell.Place(turn, way) * mirror * plan.Unit, shell.Normal(turn, way) * mirror, plan.Atlas.OfShell(shell.PictureOf(turn, way, isAbove)), Color.White, Bones.Only(0));
        });
    }

    /// <summary>
    /// Adds nothing here; it is the place for a subclass to add limbs, after the shell and before
    /// the arms.
    /// </summary>
    protected virtual void AddLimbs() { }

    private void AddArms(Arms arms)
    {
        // The fins use the picture numbers 0 to Fins.Length - 1, so the arms share the next one.
        int sheet = plan.Species.Fins.Length;
        Tentacle[] all = [.. Enumerable.Range(0, Arms.Count).Select(arm => new Tentacle(plan.Species, plan.Hull, arm))];
        for (int i = 0; i < all.Length; i++)
        {
            // A copy for the function below: the loop has a single i, which a captured reference
            // would see counting on.
            int arm = i;
            Draft.Sheet(isCoarse ? 5 : 11, isCoarse ? 3 : 6, (part, around) =>
            {
                // They bend most at their ends.
                float way = 1 - MathF.Pow(1 - part, 1.4f);
                var (place, normal) = all[arm].Place(way, around);
                return new Corner(place, normal, plan.Atlas.OfFin(sheet, way, around), Color.White, plan.Bones.OfArm(arm, way));
            });
            // The remainder pairs arm 7 with arm 0, which closes the ring of webs.
            if (!isCoarse) { AddWeb(arms, all, arm, (arm + 1) % all.Length, sheet); }
        }
    }

    /// <summary>The skin between the roots of two arms, which hangs in a bow.</summary>
    private void AddWeb(Arms arms, Tentacle[] all, int left, int right, int sheet)
    {
        // The same skin is laid twice with opposite normals, so that each side is lit as its own.
        for (int face = -1; face <= 1; face += 2)
        {
            int side = face;
            Draft.Sheet(2, 3, (way, across) =>
            {
                var place = At(way, across);
                // The slope comes from neighbours 0.05 away. At the root, PartOf raises the
                // negative way to 0, so that step is only half as long; normalizing evens this
                // out.
                var normal = Vector3.Normalize(Vector3.Cross(At(way, across + 0.05f) - At(way, across - 0.05f), At(way + 0.05f, across) - At(way - 0.05f, across)));
                float part = PartOf(way, across);
                var (first, second) = (plan.Bones.OfArm(left, part), plan.Bones.OfArm(right, part));
                // Each arm's two weights add up to 1. Scaled by 1 - across and by across, all four
                // do so again, and each edge of the web moves just as the arm beside it.
                var bones = new BoneWeights(first.Bone0, first.Bone1, second.Bone0, second.Bone1, new Vector4(first.Weights.X * (1 - across), first.Weights.Y * (1 - across), second.Weights.X * across, second.Weights.Y * across));
                return new Corner(place, normal * side, plan.Atlas.OfFin(sheet, part, side < 0 ? 0 : 0.36f), Color.White.WithAlpha(0.8f), bones);
            });
        }

        // With a Web of 0.3 the rim lies at 0.3 of the length beside an arm, but at 0.18 midway
        // between two.
        float PartOf(float way, float across) => MathF.Max(arms.Web * way * (1 - (0.4f * MathF.Sin(across * MathF.PI))), 0);

        Vector3 At(float way, float across)
        {
            float part = PartOf(way, across);
            return Vector3.Lerp(all[left].MiddleAt(part), all[right].MiddleAt(part), across);
        }
    }

    private void AddFins()
    {
        // Counts only pairs, in the order of Species.Fins, as the constructor of Bones does. The
        // two counts must agree, or a fin would follow the bone of another pair.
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
        // The order of the tests matters: a fin with both Reach and Bulb becomes a flipper.
        if (fin.Reach > 0)
        {
            AddFlipper(fin, index, isLeft, bone);
            return;
        }
        if (fin.Bulb > 0)
        {
            AddLamp(sheet, index);
            return;
        }
        bool isFine = !isCoarse && plan.Species.SkinDetail >= 1;
        // Between two spines the skin hangs in a bend, which those show whom the eye comes close to.
        bool hangs = fin.Spines.Count > 0 && isFine && !sheet.IsSmall;
        // Ten spines give 30 columns where the skin hangs and 20 elsewhere.
        int rays = fin.Spines.Count > 0 ? fin.Spines.Count * (hangs ? 3 : 2) : CountSoftRays(sheet);
        int steps = isCoarse ? 1 : sheet.IsStreamer ? 8 : fin.IsSolid && !sheet.IsSmall ? 4 : 2;
        var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
        for (int face = -1; face <= 1; face += 2)
        {
            int side = face;
            Draft.Sheet(rays, steps, (ray, way) =>
            {
                // FinSheet already answers in metres, so Unit is not applied here as it is for
                // flippers and the shell.
                var (place, normal) = sheet.At(ray, way, side);
                // The rim is firmer than the skin between the rays.
                float solid = 1 - (fin.Sheer * MathF.Min(way * 2, 1.3f - (0.5f * way)));
                // With a Sheer of 0.5 the alpha is 1 at the root, 0.5 halfway out and 0.6 at the
                // rim.
                return new Corner(
                    place * mirror,
                    normal * mirror,
                    plan.Atlas.OfFin(index, ray, way),
                    Color.White.WithAlpha(solid),
                    bone < 0 ? plan.Bones.At(place * mirror) : Bones.Only(bone));
            });
        }
    }

    /// <summary>
    /// A flipper is one sheet closed around the limb. Its skin belongs to the spine's root at way 0
    /// and wholly to the limb's bone from way 0.25 on.
    /// </summary>
    private void AddFlipper(Fin fin, int index, bool isLeft, int bone)
    {
        var flipper = new Flipper(plan.Species, plan.Hull, fin);
        var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
        // The shoulder gives way to the arm, so that no gap shows.
        Draft.Sheet(isCoarse ? 4 : 10, isCoarse ? 6 : 10, (way, around) => new Corner(
            flipper.Place(way, around) * mirror * plan.Unit,
            flipper.Normal(way, around) * mirror,
            plan.Atlas.OfFin(index, way, around),
            Color.White,
            Bones.Between(0, bone, Smooth.Step(0, 0.25f, way))));
    }

    /// <summary>How many rays a fin without spines is drawn with.</summary>
    private int CountSoftRays(FinSheet sheet)
    {
        var fin = sheet.Fin;
        // Distance comes first: a coarse fin gets 5 whatever its kind. Small fans are the
        // exception among small fins and go on to the next line.
        if (isCoarse || sheet.IsStreamer || (sheet.IsSmall && fin.Place != FinPlace.Fans)) { return 5; }
        return fin.IsSolid || fin.Place == FinPlace.Wings ? 7 : Fin.SoftRays * 2;
    }

    /// <summary>A ball of light on a rod.</summary>
    private void AddLamp(FinSheet sheet, int index)
    {
        // The rod's tip is the centre of the ball. Both sheets take their weights from this one
        // point, so the lamp moves as a stiff piece.
        var (middle, _) = sheet.At(0.5f, 1, 0);
        Draft.Sheet(isCoarse ? 4 : 9, isCoarse ? 3 : 6, (way, turn) =>
        {
            var (place, _) = sheet.At(0.5f, way, 0);
            // The rod's direction is measured towards a point slightly farther on; at the tip that
            // means asking for a way of 1.05. With the x axis, up spans the ring around the rod.
            var up = Vector3.Normalize(Vector3.Cross(Vector3.UnitX, sheet.At(0.5f, way + 0.05f, 0).Place - place));
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var outwards = (Vector3.UnitX * cos) + (up * sin);
            return new Corner(place + (outwards * (sheet.Fin.Thickness * (1 - (0.6f * way)) * plan.Unit)), outwards, plan.Atlas.OfFin(index, turn, way * 0.85f), Color.White, plan.Bones.At(middle));
        });
        Draft.Sheet(isCoarse ? 3 : 6, isCoarse ? 6 : 12, (height, turn) =>
        {
            // From the top of the ball at height 0 to its bottom at 1; away is 0 at both poles and
            // 1 between them.
            var (away, up) = MathF.SinCos(height * MathF.PI);
            var (aside, ahead) = MathF.SinCos(turn * MathF.Tau);
            var outwards = new Vector3(aside * away, up, ahead * away);
            return new Corner(middle + (outwards * (sheet.Fin.Bulb * plan.Unit)), outwards, plan.Atlas.OfFin(index, 0.5f, 1), Color.White, plan.Bones.At(middle));
        });
    }

    private void AddSpikes(Spikes row)
    {
        // A Lean of 0 stands square to the skin, and 90 points straight back along -z, as the
        // snout is at +z.
        var (back, upright) = MathF.SinCos(row.Lean * Angles.ToRadians);
        for (int i = 0; i < row.Count; i++)
        {
            // A single spike stands in the middle of the row, where the general formula would
            // divide 0 by 0.
            float part = row.Count == 1 ? 0.5f : i / (row.Count - 1f);
            float at = row.From + ((row.To - row.From) * part);
            // Three spikes get 55 %, 100 % and 55 % of the row's length.
            float length = row.Length * plan.Unit * (0.55f + (0.45f * MathF.Sin(part * MathF.PI)));
            var (place, outwards) = RootOf(at, row.Around);
            // Sunk by 12 % of its length, so that its base does not stand clear of curved skin.
            var root = place - (outwards * (length * 0.12f));
            var way = Vector3.Normalize((outwards * upright) - (Vector3.UnitZ * back)) * length;
            // On the midline of the back a mirrored spike would coincide with the first, so only
            // one is made.
            for (int side = row.Around > 0 ? -1 : 1; side <= 1; side += 2)
            {
                var mirror = new Vector3(side, 1, 1);
                var weights = plan.Species.Shell is null ? plan.Bones.At(place * mirror) : Bones.Only(0);
                Draft.Thorn(root * mirror, way * mirror, length * 0.22f, isCoarse ? 3 : 4, row.Color, plan.Atlas.Plain, weights);
            }
        }
    }

    private (Vector3 Place, Vector3 Normal) RootOf(float at, float around)
    {
        // On an animal with a shell, spikes grow from the dome and not from the trunk beneath.
        // Both branches return metres.
        if (plan.Species.Shell is { } shell)
        {
            var (turn, way) = shell.Find(at, around);
            return (shell.Place(turn, way) * plan.Unit, shell.Normal(turn, way));
        }
        float along = plan.Hull.Along(at);
        return (plan.Hull.Place(along, around), plan.Hull.Normal(along, around));
    }
}
