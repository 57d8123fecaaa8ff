namespace Shoalkin.Content;

/// <summary>Makes the trunk in one piece, but for the lips, where the jaw is free to drop; and what shows when it does.</summary>
internal sealed class TrunkBuilder
{
    private static readonly Color tooth = Color.Hex(0xFFF8E6);

    private readonly Blueprint plan;
    private readonly MeshDraft draft;
    private readonly bool isCoarse;
    private readonly Hull hull;

    /// <summary>Columns on each side, and the one that the lips run along.</summary>
    private readonly int half;
    private readonly int lip;

    /// <summary>Places of the rings along the trunk. The mouth begins and ends at one of them.</summary>
    private readonly List<float> rings = [];
    private readonly int front;
    private readonly int corner;

    public TrunkBuilder(Blueprint plan, MeshDraft draft, bool isCoarse)
    {
        this.plan = plan;
        this.draft = draft;
        this.isCoarse = isCoarse;
        hull = plan.Hull;
        half = isCoarse ? 5 : plan.Species.IsBall || plan.Species.Face > 0 ? 15 : 10;
        lip = (int)MathF.Round(half * Hull.Lip);

        int detail = isCoarse ? 1 : 2;
        if (hull.FrontOfMouth > 0) { AddRings(0, hull.FrontOfMouth, 2 * detail); }
        front = rings.Count;
        AddRings(hull.FrontOfMouth, hull.CornerOfMouth, (!isCoarse && plan.Species.Face > 0 ? 6 : 4) * detail);
        corner = rings.Count;
        AddRings(hull.CornerOfMouth, 1, plan.Species.Rings * detail);
        rings.Add(1);
    }

    public void Build()
    {
        AddSkin();
        AddInsideOfMouth(isRoof: true);
        AddInsideOfMouth(isRoof: false);
        // The sun does not glitter in there.
        draft.Change(corner => corner.Picture == plan.Atlas.Plain ? corner with { Normal = -Vector3.UnitZ } : corner);
        if (!isCoarse) { AddTeeth(); }
    }

    private void AddRings(float from, float to, int count)
    {
        for (int i = 0; i < count; i++) { rings.Add(from + ((to - from) * i / count)); }
    }

    private void AddSkin()
    {
        int columns = half * 2;
        var head = new int[rings.Count, columns];
        var jaw = new int[rings.Count, columns];
        for (int ring = 0; ring < rings.Count; ring++)
        {
            for (int column = 0; column < columns; column++)
            {
                bool isLeft = column > half;
                var (along, around) = (rings[ring], (isLeft ? columns - column : column) / (float)half);
                var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
                var place = hull.Place(along, around) * mirror;
                var skin = new Corner(place, hull.Normal(along, around) * mirror, plan.Atlas.OfTrunk(along, around), Color.White, BonesBehindLips(place, along, around));
                head[ring, column] = draft.Add(skin);
                bool isOnJaw = column >= lip && column <= columns - lip && ring >= front && ring < corner;
                jaw[ring, column] = isOnJaw ? draft.Add(skin with { Bones = BonesOfJaw(along) }) : head[ring, column];
            }
        }
        for (int ring = 0; ring + 1 < rings.Count; ring++)
        {
            for (int column = 0; column < columns; column++)
            {
                int next = (column + 1) % columns;
                bool isJaw = column >= lip && column < columns - lip && ring >= front && ring < corner;
                var side = isJaw ? jaw : head;
                draft.Quad(side[ring, column], side[ring, next], side[ring + 1, next], side[ring + 1, column]);
            }
        }
    }

    /// <summary>The roof and the floor of the mouth part as it opens, and meet at its corners.</summary>
    private void AddInsideOfMouth(bool isRoof)
    {
        // Where the mouth begins behind the snout, its lips have to meet the skin around them.
        bool isBelowSnout = hull.FrontOfMouth > 0;
        int columns = (half - lip) * (isBelowSnout ? 2 : 1);
        var rim = plan.Species.Mouth.Front > 0 ? plan.Species.Belly : plan.Species.Mouth.Inside;
        draft.Sheet(corner - front, columns, (depth, across) =>
        {
            float along = rings[front + (int)MathF.Round(depth * (corner - front))];
            float aside = 1 - (across * 2);
            var ring = hull.RingAt(along);
            var lips = ring.Upright(Hull.Lip);
            // Or it would show where lips are drawn in.
            lips.X += MathF.Min(hull.SwellingAt(ring, Hull.Lip) * 1.5f, 0);
            var skin = ring.Place(Hull.Lip + ((1 - Hull.Lip) * (1 - MathF.Abs(aside)))) * new Vector3(aside < 0 ? -1 : 1, 1, 1);
            // In a mouth that stands open lies a tongue, or one would look through from one side to the other.
            float room = isRoof ? 0.35f * (ring.Top - lips.Y) : plan.Species.Mouth.Gape > 0 ? 0.35f * (ring.Top - lips.Y) : 0.4f * (ring.Bottom - lips.Y);
            float arch = MathF.Max(MathF.Sin(MathF.PI * MathF.Min(depth * 1.1f, 1)), 0);
            // Below a snout one looks in from the front.
            if (isBelowSnout) { arch = MathF.Pow(arch, 0.4f); }
            float vault = room * arch * (1 - (aside * aside));
            // Or it would come out through a blunt face.
            float behind = hull.RingAt(hull.FrontOfMouth).Z - ring.Z;
            vault = Math.Clamp(vault, -behind, behind);
            var inside = ring.Lean(new Vector3(lips.X * aside, lips.Y + vault, ring.Z));
            float inwards = isBelowSnout ? MathF.Min(depth * 6, 1) : 1;
            return new Corner(
                Vector3.Lerp(skin, inside, inwards),
                isRoof ? -Vector3.UnitY : Vector3.UnitY,
                plan.Atlas.Plain,
                // Dark beside the lips: hardly open, a mouth is one line.
                Color.Lerp(rim, plan.Species.Mouth.Inside * (1 - (0.65f * MathF.Max(MathF.Max(depth, aside * aside), 1 - (depth * 6)))), inwards) with { A = 1 },
                isRoof ? Bones.Only(plan.Bones.Head) : BonesOfJaw(along));
        });
    }

    private void AddTeeth()
    {
        var mouth = plan.Species.Mouth;
        if (mouth.Teeth == 0) { return; }
        float thickness = mouth.ToothLength * plan.Unit * 0.45f;
        for (int side = -1; side <= 1; side += 2)
        {
            var mirror = new Vector3(side, 1, 1);
            if (mouth.Gape > 0)
            {
                AddGum(mirror, thickness, isUpper: true);
                AddGum(mirror, thickness, isUpper: false);
            }
            if (mouth.IsSaw)
            {
                AddSaw(mirror, thickness * (1 - mouth.Overbite), isUpper: true);
                AddSaw(mirror, thickness * 0.6f, isUpper: false);
                continue;
            }
            for (int i = 0; i < mouth.Teeth; i++)
            {
                var (lip, inwards, along) = PlaceOnLips((i + 0.5f) / mouth.Teeth);
                // Uneven as real ones are, the greatest in front.
                float length = mouth.ToothLength * plan.Unit * (0.6f + (0.5f * i / mouth.Teeth)) * (i % 3 == 1 ? 1.2f : 0.9f);
                var upper = lip + (inwards * (thickness * (1 - mouth.Overbite)));
                var lower = lip + (inwards * thickness);
                draft.Thorn(upper * mirror, ((inwards * 0.12f) - Vector3.UnitY) * mirror * length, length * 0.3f, 3, tooth, plan.Atlas.Plain, Bones.Only(plan.Bones.Head));
                draft.Thorn(lower * mirror, ((inwards * 0.12f) + Vector3.UnitY) * mirror * (length * 0.85f), length * 0.28f, 3, tooth, plan.Atlas.Plain, BonesOfJaw(along));
            }
        }
    }

    private void AddSaw(Vector3 mirror, float behind, bool isUpper)
    {
        var mouth = plan.Species.Mouth;
        for (int i = 0; i < mouth.Teeth; i++)
        {
            var (from, to) = (PlaceOnLips(i / (float)mouth.Teeth), PlaceOnLips((i + 1f) / mouth.Teeth));
            var inwards = from.Inwards + to.Inwards;
            float length = mouth.ToothLength * plan.Unit * MathF.Min(0.25f + (2f * i / mouth.Teeth), 1) * (isUpper ? 1 : 0.8f);
            var bones = isUpper ? Bones.Only(plan.Bones.Head) : BonesOfJaw((from.Along + to.Along) / 2);
            var root = inwards * (behind / 2);
            var tip = ((from.Place + to.Place) / 2) + root + (((inwards * 0.1f) + (isUpper ? -Vector3.UnitY : Vector3.UnitY)) * length);
            for (int face = -1; face <= 1; face += 2)
            {
                var normal = Vector3.Normalize((inwards * face) + Vector3.UnitY) * mirror;
                int Corner(Vector3 place, float light) => draft.Add(place * mirror, normal, plan.Atlas.Plain, (tooth * light) with { A = 1 }, bones);
                draft.Triangle(Corner(from.Place + root, 0.8f), Corner(to.Place + root, 0.8f), Corner(tip, 1));
            }
        }
    }

    /// <summary>A soft ridge behind the lips, out of which the teeth grow.</summary>
    private void AddGum(Vector3 mirror, float thickness, bool isUpper)
    {
        var flesh = Color.Lerp(plan.Species.Mouth.Inside, Color.Hex(0xF2A0A0), 0.3f);
        float down = isUpper ? -1 : 1;
        draft.Sheet(6, 2, (way, across) =>
        {
            var (lip, inwards, along) = PlaceOnLips(way);
            var (high, deep) = MathF.SinCos(across * MathF.PI);
            var outwards = (Vector3.UnitY * (high * down)) - (inwards * deep);
            var place = lip + (inwards * (thickness * (1 - deep))) + (Vector3.UnitY * (down * high * thickness * 0.55f));
            return new Corner(place * mirror, outwards * mirror, plan.Atlas.Plain, (flesh * (1 - (0.35f * across))) with { A = 1 }, isUpper ? Bones.Only(plan.Bones.Head) : BonesOfJaw(along));
        });
    }

    /// <summary>A place on the right half of the lips, from 0 at the corner of the mouth to 1 in the middle, and the way into the mouth from there.</summary>
    private (Vector3 Place, Vector3 Inwards, float Along) PlaceOnLips(float way)
    {
        // Below a snout the lips go round the front of the mouth; on it they meet at its tip.
        float side = hull.FrontOfMouth > 0 ? 0.9f : 1;
        var (along, around) = way <= side
            ? (hull.CornerOfMouth + ((hull.FrontOfMouth - hull.CornerOfMouth) * way / side), Hull.Lip)
            : (hull.FrontOfMouth, Hull.Lip + ((1 - Hull.Lip) * (way - side) / (1 - side)));
        var place = hull.Place(along, around);
        var throat = hull.Place(hull.CornerOfMouth, Hull.Lip) with { X = 0 };
        return (place, Vector3.Normalize((throat - place) with { Y = 0 }), along);
    }

    private BoneWeights BonesOfJaw(float along)
    {
        float fromHinge = (hull.CornerOfMouth - along) / (hull.CornerOfMouth - hull.FrontOfMouth);
        return Bones.Between(plan.Bones.Head, plan.Bones.Jaw, Smooth.Step(-0.35f, 0.35f, fromHinge));
    }

    /// <summary>The skin behind the jaw gives way to it.</summary>
    private BoneWeights BonesBehindLips(Vector3 place, float along, float around)
    {
        var trunk = plan.Bones.At(place with { Z = hull.RingAt(along).Z });
        float behind = (along - hull.CornerOfMouth) / 0.12f;
        return behind is >= 0 and < 1 ? plan.Bones.WithJaw(trunk, (1 - behind) * 0.5f * Smooth.Step(Hull.Lip, 0.85f, around)) : trunk;
    }
}
