namespace Shoalkin.Content;

/// <summary>Makes the mesh of a four-legged animal: limbs grow out of its trunk without a seam.</summary>
internal sealed class BeastBuilder(Blueprint plan, BeastKind kind, Flesh trunk, Tube[] tubes, bool isCoarse) : BodyBuilder(plan, isCoarse)
{
    private static readonly Color claw = Color.Hex(0x3A302A);

    public static Color Horn { get; } = Color.Hex(0x2E2622);

    private readonly Blueprint plan = plan;
    private readonly BeastBones bones = (BeastBones)plan.Bones;
    private readonly bool isCoarse = isCoarse;

    protected override void AddLimbs()
    {
        if (!isCoarse)
        {
            if (kind.Eyes.Corners < 90) { Draft.Change(CloseAroundEye); }
            foreach (var tufts in kind.Tufts) { AddTufts(tufts); }
        }
        for (int i = 0; i < tubes.Length; i++)
        {
            int limb = i;
            if (kind.Limbs[i].Merge > 0) { Draft.Change(corner => GiveWay(corner, limb)); }
        }
        Draft.Change(corner => corner with { Bones = bones.WithRibs(corner.Bones, corner.Place) });
        for (int i = 0; i < tubes.Length; i++)
        {
            AddLimb(i, isLeft: false);
            if (kind.Limbs[i].IsPaired) { AddLimb(i, isLeft: true); }
        }
        if (kind.Nose is { } nose) { AddNose(nose); }
    }

    /// <summary>Lays the skin over the eyeball, but for the opening between the lids, where it stays below it.</summary>
    private Corner CloseAroundEye(Corner corner)
    {
        var eye = EyeSocket.Of(kind, plan.Hull, corner.Place.X < 0);
        var way = corner.Place - eye.Middle;
        float away = way.Length() / eye.Radius;
        if (away > 1.2f) { return corner; }
        way = Vector3.Normalize(way);
        float degrees = MathF.Acos(Vector3.Dot(way, Vector3.Transform(Vector3.UnitZ, eye.Rotation))) * Angles.ToDegrees;
        float cover = Smooth.Step(38, 58, degrees);
        float height = cover > 0.5f ? MathF.Max(away, 1.07f) : MathF.Min(away, 0.93f);
        return corner with { Place = eye.Middle + (way * (height * eye.Radius)), Normal = Vector3.Normalize(Vector3.Lerp(corner.Normal, way, cover * Smooth.Step(1.2f, 1, away))) };
    }

    /// <summary>Broad above and narrow below, flat in front, with a nostril on each side that runs out into a slit.</summary>
    private void AddNose(Nose nose)
    {
        var middle = new Vector3(0, nose.Height, kind.Middle - nose.At) * plan.Unit;
        var bones = Bones.Only(plan.Bones.Head);
        bool isFine = !isCoarse && kind.Face > 0;
        Draft.Sheet(isCoarse ? 1 : isFine ? 6 : 3, isCoarse ? 6 : isFine ? 20 : 12, (ring, turn) =>
        {
            var (away, ahead) = MathF.SinCos(ring * 1.6f);
            var (aside, up) = MathF.SinCos(turn * MathF.Tau);
            var way = new Vector3(aside * away * (1 + (0.28f * up)), up * away, ahead);
            float wing = MathF.Abs(way.X) - 0.56f;
            float fromNostril = new Vector2(wing * 1.5f, way.Y + 0.12f - (0.5f * wing)).Length();
            float light = (0.55f + (0.85f * Smooth.Step(-0.1f, 0.8f, way.Y))) * Smooth.Step(0.12f, 0.36f, fromNostril);
            var outwards = Vector3.Normalize(way);
            if (isFine)
            {
                // Nostrils are holes, with a groove between them.
                float hole = Smooth.Step(0.3f, 0.1f, fromNostril), groove = Smooth.Step(0.14f, 0, MathF.Abs(way.X)) * Smooth.Step(0.5f, 0, way.Y);
                // It goes on with the line of the snout, and falls back to the lip.
                way.Z = (MathF.Min(way.Z, 0.8f) * 0.85f) + (0.3f * way.Y) - (0.12f * hole) - (0.1f * groove);
                light *= 1 - (0.4f * groove);
            }
            var place = middle + (way * new Vector3(nose.Width, nose.Tall, nose.Width * 0.8f) * plan.Unit);
            return new Corner(place, outwards, plan.Atlas.Plain, (nose.Color * light) with { A = 1 }, bones);
        });
    }

    private void AddTufts(Tufts tufts)
    {
        for (int i = 0; i < tufts.Rows * tufts.Columns; i++)
        {
            var (row, column) = (i / tufts.Columns, i % tufts.Columns);
            // Every other row stands between the locks of the one before, and none quite in its place.
            float chance = Noise.At(new Vector3(row * 3.7f, column * 5.3f, tufts.From));
            float at = tufts.From + ((tufts.To - tufts.From) * (row + (chance * 0.6f)) / tufts.Rows);
            float around = tufts.Around.First + ((tufts.Around.Last - tufts.Around.First) * (column + 0.25f + (row % 2 * 0.5f)) / tufts.Columns);
            AddTuft(at, Math.Clamp(around, 0.02f, 0.98f), tufts.Length * (0.7f + (0.6f * chance)), tufts);
        }
    }

    /// <summary>A lock bends with the body, lies over the roots of the next, and only its tip stands off.</summary>
    private void AddTuft(float at, float around, float length, Tufts tufts)
    {
        float along = plan.Hull.Along(at);
        var (place, up) = (plan.Hull.Place(along, around), plan.Hull.Normal(along, around));
        var back = Vector3.Normalize(plan.Hull.Place(MathF.Min(along + 0.02f, 1), around) - place);
        // None hangs quite straight.
        float sway = Noise.At(place * (71 / kind.Length)) - 0.5f;
        var aside = Vector3.Cross(up, back);
        var (rise, run) = MathF.SinCos(tufts.Lift * Angles.ToRadians);
        for (int side = -1; side <= 1; side += 2)
        {
            var mirror = new Vector3(side, 1, 1);
            int first = Add(0, -0.08f, 1), last = Add(0, 0.08f, 1);
            int left = Add(0.45f, -0.13f, 0.94f), middle = Add(0.55f, 0.01f, 0.95f), right = Add(0.42f, 0.13f, 0.94f);
            // It has no lower side: from behind, against the sun, that is a black thorn.
            Draft.Triangle(first, middle, left);
            Draft.Triangle(first, last, middle);
            Draft.Triangle(last, right, middle);
            if (kind.Face > 0)
            {
                int tip = Add(1, 0, 1.05f);
                Draft.Triangle(left, middle, tip);
                Draft.Triangle(middle, right, tip);
                continue;
            }
            // It parts into two tips.
            Draft.Triangle(left, middle, Add(1, -0.07f, 1.05f));
            Draft.Triangle(middle, right, Add(0.84f, 0.12f, 1.05f));

            // Coloured and shaded as the fur that it lies on: otherwise each would look like a leaf.
            int Add(float part, float shift, float light)
            {
                float reach = length * plan.Unit;
                float below = plan.Hull.Along(at + (length * part * 0.9f));
                var straight = place + (back * (part * run * reach));
                var bent = Vector3.Lerp(straight, plan.Hull.Place(below, around), 0.6f);
                var corner = bent + (((up * ((part * rise) - (0.24f * (1 - part) * (1 - part)))) + (aside * ((shift * tufts.Breadth) + (((sway * 0.5f) - tufts.Droop) * part * part)))) * reach);
                return Draft.Add(corner * mirror, plan.Hull.Normal(below, around) * mirror, plan.Atlas.OfTrunk(below, Math.Clamp(around + (shift * tufts.Breadth * length / 36), 0, 1)), (Color.White * light) with { A = 1 }, plan.Bones.At(plan.Hull.RingAt(below).Middle));
            }
        }
    }

    private void AddLimb(int index, bool isLeft)
    {
        var (limb, tube) = (kind.Limbs[index], tubes[index]);
        var (rings, columns) = isCoarse ? ((limb.Detail.Rings + 1) / 2, Math.Max(limb.Detail.Columns / 2, 3)) : limb.Detail;
        var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
        float reach = limb.Merge * plan.Unit;
        if (limb.Hollow == 0)
        {
            Draft.Sheet(rings, columns, (part, turn) => CornerAt(tube.CutsAt(part), turn, tube.Normal(tube.CutsAt(part), turn)));
            if (limb.Toes > 0 && !isCoarse) { AddPaw(index, isLeft); }
            if (limb.Hoof > 0 && !isCoarse) { AddHoof(index, isLeft); }
            if (limb.Fringe.Locks > 0 && !isCoarse) { AddFringe(index, isLeft); }
            return;
        }
        // An ear has two faces and a sharp edge.
        Draft.Sheet(rings, columns / 2, (along, part) => CornerAt(along, 0.25f + (part / 2), tube.Normal(along, 0.25f + (part / 2), 0.25f, 0.75f)));
        Draft.Sheet(rings, columns / 2, (along, part) =>
        {
            // Light from above shines in the hair of its hollow, most at the edge: on one bowed over water it would be a black hole.
            float turn = (part / 2) - 0.25f, edge = 4 * turn;
            var normal = tube.Normal(along, turn, -0.25f, 0.25f) + (tube.CutAt(along).Onwards * (0.3f + (0.6f * edge * edge)));
            return CornerAt(along, turn, Vector3.Normalize(normal), 0.82f);
        });

        Corner CornerAt(float along, float turn, Vector3 normal, float light = 1)
        {
            var cut = tube.CutAt(along);
            var place = tube.Place(cut, turn);
            // Every other corner is the tip of a lock.
            if (limb.Shaggy > 0 && !isCoarse)
            {
                float tip = MathF.Round(turn * columns) % 2 == 0 ? 1 : -0.6f;
                place += ((place - cut.Middle) * (tip * limb.Shaggy)) + (cut.Onwards * (tip * limb.Shaggy * cut.Depth));
            }
            var spot = trunk.At(place);
            var weights = bones.Of(index, isLeft, along, plan.Bones.At(spot.Middle), bones.ShareOf(index, along));
            (place, normal) = Join(place, normal, trunk, spot.Distance, reach);
            return new Corner(place * mirror, normal * mirror, plan.Atlas.OfFin(index, along, turn + tube.Seam), (Color.White * light) with { A = 1 }, weights);
        }
    }

    /// <summary>Longer hair hangs from its rear.</summary>
    private void AddFringe(int index, bool isLeft)
    {
        var (limb, tube) = (kind.Limbs[index], tubes[index]);
        var (from, to, locks, length) = limb.Fringe;
        var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
        float step = (to - from) / locks;
        for (int i = 0; i < locks; i++)
        {
            float chance = Noise.At(new Vector3(i * 3.7f, index * 5.3f, 1)), at = from + (step * (i + chance));
            for (int side = 0; side < 2; side++)
            {
                Draft.Triangle(Add(at, side, 0), Add(at + (1.3f * step), side == 0 ? 0.2f : 0.8f, 0), Add(at + step, side, length * (0.6f + (0.8f * chance)) * (1 - (0.6f * i / locks))));
            }
        }

        int Add(float along, float turn, float hang)
        {
            var cut = tube.CutAt(along);
            var normal = tube.Normal(along, turn);
            var place = tube.Place(cut, turn) + (((cut.Onwards * 0.94f) + (cut.Up * 0.34f)) * (hang * plan.Unit));
            var weights = bones.Of(index, isLeft, along, plan.Bones.At(trunk.At(place).Middle), bones.ShareOf(index, along));
            return Draft.Add(place * mirror, normal * mirror, plan.Atlas.OfFin(index, along + (hang * 0.01f), turn), Color.White, weights);
        }
    }

    /// <summary>The front of a paw: one soft shape, into which creases press four toes, each with its claw.</summary>
    private void AddPaw(int index, bool isLeft)
    {
        const int Columns = 16;
        var (limb, tube) = (kind.Limbs[index], tubes[index]);
        var foot = limb.Knots[^4];
        float size = limb.Toes * plan.Unit;
        var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
        var middle = new Vector3(foot.Aside * plan.Unit, 0, ((kind.Middle - foot.At) * plan.Unit) + (2 * size));
        var weights = bones.Of(index, isLeft, 1, Bones.Only(0), 1);
        Draft.Sheet(4, Columns, (rise, part) =>
        {
            // Three columns a toe, and two more for each side of the foot.
            float across = (part - 0.5f) * Columns / 3;
            var place = Place(rise, across);
            var normal = Vector3.Normalize(Vector3.Cross(Place(rise, across + 0.05f) - Place(rise, across - 0.05f), Place(rise + 0.02f, across) - Place(rise - 0.02f, across)));
            if (Vector3.Dot(normal, place - middle) < 0) { normal = -normal; }
            (place, normal) = Join(place, normal, tube.Flesh, tube.Flesh.At(place).Distance, 1.2f * size);
            // Between the toes it is dark, and below them.
            float light = (0.72f + (0.28f * Smooth.Step(0, 0.3f, rise))) * (1 - (0.6f * Crease(rise, across)));
            return new Corner(place * mirror, normal * mirror, plan.Atlas.OfFin(index, 0.98f - (0.18f * rise), 0.15f + (0.7f * part)), (Color.White * light) with { A = 1 }, weights);
        });
        if (limb.Claws == 0) { return; }
        for (float toe = -1.5f; toe < 2; toe++)
        {
            var root = Place(0.28f, toe);
            var way = new Vector3(0.12f * toe, -0.6f, 1) * (0.2f + (0.9f * limb.Claws)) * size;
            Draft.Thorn((root - (way * 0.3f)) * mirror, way * 1.3f * mirror, 0.22f * size, 3, claw, plan.Atlas.Plain, weights);
        }

        // From the ground up to the instep, and across in toes from the middle.
        Vector3 Place(float rise, float across)
        {
            float toe = MathF.Abs(across);
            float turn = (30 * MathF.Min(toe, 1)) + (48 * Math.Clamp(toe - 1, 0, 1)) + (57 * MathF.Max(toe - 2, 0));
            var (aside, ahead) = MathF.SinCos(MathF.CopySign(turn, across) * Angles.ToRadians);
            var (up, away) = MathF.SinCos((rise * 2) - 0.5f);
            float crease = Crease(rise, across), reach = away * (1 - (0.16f * crease));
            // Towards the heel it is narrower and lower, and goes over into the leg.
            float heel = 1 + (0.4f * MathF.Min(ahead, 0));
            var place = middle + (new Vector3(2.85f * aside * heel * reach, (0.8f + (2.4f * up)) * heel * (1 - (0.14f * crease)), 4.2f * ahead * reach) * size);
            return place with { Y = MathF.Max(place.Y, 0) };
        }

        static float Crease(float rise, float across)
        {
            float away = MathF.Min(MathF.Abs(across - MathF.Round(across)) * 2.4f, 1);
            return MathF.Abs(across) > 2.4f ? 0 : (1 - away) * (1 - away) * Smooth.Step(0.8f, 0.4f, rise);
        }
    }

    /// <summary>Two halves side by side, each on the whole of its sole.</summary>
    private void AddHoof(int index, bool isLeft)
    {
        var limb = kind.Limbs[index];
        var foot = limb.Knots[^2];
        float size = limb.Hoof * plan.Unit;
        var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
        var weights = bones.Of(index, isLeft, 1, Bones.Only(0), 1);
        for (int side = -1; side <= 1; side += 2)
        {
            Draft.Sheet(3, 7, (down, turn) =>
            {
                var (aside, ahead) = MathF.SinCos(turn * MathF.Tau);
                // From within the fur it widens down to the ground, most of all ahead.
                float rim = Smooth.Step(0, 0.34f, down), height = 2.8f * (1 - down);
                float wide = 0.5f + (0.5f * rim) + (0.12f * down), length = 1.1f + (0.5f * rim) + (0.5f * down);
                var place = new Vector3((side * 1.02f) + (aside * wide), height, (ahead * length) + (0.7f * down)) * size;
                place += new Vector3(foot.Aside, 0, kind.Middle - foot.At) * plan.Unit;
                var normal = Vector3.Normalize(new Vector3(aside, 0.3f + (0.7f * (1 - rim)), ahead));
                // It is dark in the cleft, and towards the ground.
                float light = (0.75f + (0.35f * (1 - down))) * (aside * side < -0.3f ? 0.35f : 1);
                return new Corner(place * mirror, normal * mirror, plan.Atlas.Plain, (Horn * light) with { A = 1 }, weights);
            });
        }
    }

    /// <summary>The trunk rises a little to where a limb comes out of it, and follows its movements.</summary>
    private Corner GiveWay(Corner corner, int limb)
    {
        float reach = kind.Limbs[limb].Merge * plan.Unit;
        bool isLeft = corner.Place.X < 0;
        var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
        var spot = tubes[limb].Flesh.At(corner.Place * mirror);
        float share = bones.ShareOf(limb, spot.Along) * Smooth.Step(reach * 1.5f, 0, spot.Distance);
        if (spot.Distance > reach * 1.5f) { return corner; }
        var (place, normal) = Join(corner.Place * mirror, corner.Normal * mirror, tubes[limb].Flesh, spot.Distance, reach);
        return corner with
        {
            Place = place * mirror,
            Normal = normal * mirror,
            Bones = share > 0 ? bones.Of(limb, isLeft && kind.Limbs[limb].IsPaired, spot.Along, corner.Bones, share) : corner.Bones,
        };
    }

    /// <summary>Fills the corner between two surfaces, and shades both alike where they meet.</summary>
    private static (Vector3 Place, Vector3 Normal) Join(Vector3 place, Vector3 normal, Flesh other, float distance, float reach)
    {
        if (MathF.Abs(distance) >= reach) { return (place, normal); }
        float near = reach - MathF.Abs(distance);
        var shaded = Vector3.Lerp(normal, other.Normal(place, reach * 0.1f), (1 - (distance / reach)) / 2);
        return (place + (normal * (near * near / (4 * reach))), shaded.LengthSquared() > 1e-6f ? Vector3.Normalize(shaded) : normal);
    }
}
