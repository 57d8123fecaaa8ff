/*
 * Turns a species and its hull into one mesh, fine or coarse, by adding part after part to a
 * shared draft. Build is the way in: it makes a builder, lets the Add methods run in turn and has
 * the draft finish the mesh under the species' id. Most parts are grids: a method adds the
 * vertices row by row, keeps the index of the first and hands it to the draft with the numbers of
 * rows and columns. Shapes are reckoned for one side and mirrored in X for the other. Each vertex
 * takes its bone weights as it is added, so a part moves with the bones chosen here.
 */
namespace Shoalkin.Content;

/// <summary>Makes the mesh of a species.</summary>
internal sealed class BodyBuilder
{
    /// <summary>
    /// Columns right round the fine trunk. AddTrunk first takes the columns of one side, 10 or 5
    /// when coarse, and doubles them, so the whole count stays even and both sides match.
    /// </summary>
    private const int Fine = 20;

    private static readonly Color tooth = Color.Hex(0xFFF8E6);

    private readonly Species species;
    private readonly Hull hull;
    /// <summary>
    /// Null for a species without a shell. Where there is one, spikes stand on it and not on the
    /// hull.
    /// </summary>
    private readonly Hull? shell;
    private readonly Bones bones;
    private readonly Atlas atlas;
    private readonly bool isCoarse;
    private readonly MeshDraft draft = new();
    /// <summary>
    /// A hundredth of the species' length, so tooth and spike lengths are given in percent of the
    /// body: at length 200, a spike of 8 is 16 long before its place in the row scales it.
    /// </summary>
    private readonly float unit;

    private BodyBuilder(Species species, Hull hull, Hull? shell, Bones bones, Atlas atlas, bool isCoarse)
    {
        this.species = species;
        this.hull = hull;
        this.shell = shell;
        this.bones = bones;
        this.atlas = atlas;
        this.isCoarse = isCoarse;
        unit = species.Length / 100;
    }

    /// <param name="isCoarse">For far away: a quarter of the triangles.</param>
    public static Mesh Build(Species species, Hull hull, Hull? shell, Bones bones, Atlas atlas, bool isCoarse)
    {
        var builder = new BodyBuilder(species, hull, shell, bones, atlas, isCoarse);
        builder.AddTrunk();
        if (shell is not null) { builder.AddShell(); }
        builder.AddFins();
        builder.AddEyes();
        // Teeth, like eyelids, are left out of the coarse mesh, while spikes stay in both.
        if (!isCoarse) { builder.AddTeeth(); }
        foreach (var row in species.Spikes) { builder.AddSpikes(row); }
        return builder.draft.Finish(species.Id);
    }

    /// <summary>The places of the rings along the trunk. The mouth begins and ends at one of them.</summary>
    private (float[] Rings, int Front, int Corner) RingsOfTrunk()
    {
        // A fine trunk with a snout gets 4 + 8 + 16 rings and the closing one, 29 in all, with
        // front 4 and corner 12. Without a snout it is 25, with front 0 and corner 8.
        int detail = isCoarse ? 1 : 2;
        int atSnout = hull.FrontOfMouth > 0 ? 2 * detail : 0;
        int atMouth = 4 * detail;
        int atRest = 8 * detail;
        var rings = new List<float>();
        // Leaves out the end of its span, since the next span begins there; otherwise two rings
        // would lie on one place. That is why the last ring, at 1, is added by hand.
        void Spread(float from, float to, int count)
        {
            for (int i = 0; i < count; i++) { rings.Add(from + ((to - from) * i / count)); }
        }
        Spread(0, hull.FrontOfMouth, atSnout);
        Spread(hull.FrontOfMouth, hull.CornerOfMouth, atMouth);
        Spread(hull.CornerOfMouth, 1, atRest);
        rings.Add(1);
        return ([.. rings], atSnout, atSnout + atMouth);
    }

    /// <summary>The trunk in one piece, but for the lips, where the jaw is free to drop.</summary>
    private void AddTrunk()
    {
        int half = isCoarse ? Fine / 4 : Fine / 2;
        int columns = half * 2;
        // The column nearest to the lips. The seam between head and jaw can run only along whole
        // columns.
        int lip = (int)MathF.Round(half * Hull.Lip);
        var (rings, front, corner) = RingsOfTrunk();
        var head = new int[rings.Length, columns];
        var jaw = new int[rings.Length, columns];
        for (int ring = 0; ring < rings.Length; ring++)
        {
            for (int column = 0; column < columns; column++)
            {
                // Around goes from 0 on the back to 1 under the belly on either side. Of 20
                // columns, column 15 becomes 0.5 and is mirrored, while 0 and 10 lie on the middle
                // line and are not.
                bool isLeft = column > half;
                float around = (isLeft ? columns - column : column) / (float)half;
                float along = rings[ring];
                var (place, normal) = (hull.Place(along, around), hull.Normal(along, around));
                if (isLeft) { (place.X, normal.X) = (-place.X, -normal.X); }
                var picture = atlas.OfTrunk(along, around);
                head[ring, column] = draft.Add(place, normal, picture, Color.White, TrunkBones(place, along, around));
                // Outside the mouth both tables hold the same vertex, so the skin stays joined
                // there.
                jaw[ring, column] = head[ring, column];
                bool isBelowLips = around >= Hull.Lip - 0.001f;
                // Here the jaw gets a vertex of its own on the same place, with other weights, and
                // the skin can part. The ring at the corner is left out, so head and jaw share it
                // and the slit ends there. The small allowance keeps rounding from losing a column
                // that lies right on the lips.
                if (isBelowLips && ring >= front && ring < corner)
                {
                    jaw[ring, column] = draft.Add(place, normal, picture, Color.White, JawBones(along));
                }
            }
        }
        for (int ring = 0; ring + 1 < rings.Length; ring++)
        {
            for (int column = 0; column < columns; column++)
            {
                // The last column joins the first again. No doubled seam is needed, as the picture
                // depends on the unmirrored around, which is 0 there from both sides.
                int next = (column + 1) % columns;
                // Names the quad between this column and the next, so the left bound is one less
                // than for vertices: with lip 6 of 20 columns, quads 6 to 13 hang on the jaw, and
                // the last ends at column 14, the other lip.
                bool isJaw = ring >= front && ring < corner && column >= lip && column < columns - lip;
                var side = isJaw ? jaw : head;
                draft.Quad(side[ring, column], side[ring, next], side[ring + 1, next], side[ring + 1, column]);
            }
        }
        AddInsideOfMouth(rings, front, corner, half, lip);
    }

    /// <summary>The roof and the floor of the mouth, which part as it opens.</summary>
    private void AddInsideOfMouth(float[] rings, int front, int corner, int half, int lip)
    {
        // Where the mouth begins behind the snout, its lips have to meet the skin around them.
        int columns = (half - lip) * (front > 0 ? 2 : 1) + 1;
        // The roof comes first and hangs on the head, then the floor on the jaw. Below a snout
        // each has as many columns as the trunk has from lip to lip, both counted.
        for (int side = 0; side < 2; side++)
        {
            bool isRoof = side == 0;
            int first = -1;
            for (int ring = front; ring <= corner; ring++)
            {
                float along = rings[ring];
                var section = hull.RingAt(along);
                var left = section.Place(Hull.Lip);
                // At the front both follow the lips, further in they leave room between them.
                float depth = (ring - front) / (float)(corner - front);
                // Below a snout the first ring lies wholly on the skin, which closes the gap
                // there, and from a third of the depth on the sheet is wholly inside: depth 0.125
                // gives 0.375. Without a snout it is inside from the start.
                float way = hull.FrontOfMouth > 0 ? MathF.Min(depth * 3, 1) : 1;
                // The arch is highest at a depth of about 0.45 and flat again from about 0.91, so
                // roof and floor meet before the corner. The lower bound on nothing is needed, as
                // the angle stops at half a turn.
                float vault = MathF.Sin(MathF.PI * MathF.Min(depth * 1.1f, 1)) * (isRoof ? 0.35f * (section.Top - left.Y) : 0.4f * (section.Bottom - left.Y));
                for (int column = 0; column < columns; column++)
                {
                    // Runs from -1 at one lip to 1 at the other. Around is then Hull.Lip at both
                    // ends and 1 in the middle, and the vault fades to nothing at the lips.
                    float across = (column / (columns - 1f) * 2) - 1;
                    float around = Hull.Lip + ((1 - Hull.Lip) * (1 - MathF.Abs(across)));
                    var skin = section.Place(around);
                    if (across < 0) { skin.X = -skin.X; }
                    var inside = new Vector3(left.X * across, left.Y + (vault * (1 - (across * across))), section.Z);
                    var shade = species.Mouth.Inside * (0.35f + (0.65f * (1 - depth)));
                    // The floor takes the same weights as the jaw's skin on that ring, so the two
                    // drop together.
                    int vertex = draft.Add(
                        Vector3.Lerp(skin, inside, way),
                        isRoof ? -Vector3.UnitY : Vector3.UnitY,
                        atlas.Plain,
                        shade,
                        isRoof ? Bones.Only(bones.Head) : JawBones(along));
                    if (first < 0) { first = vertex; }
                }
            }
            // The draft is told just a start and a size, so the grid's vertices must follow one
            // another, row by row, with no others added in between.
            draft.Sheet(first, corner - front + 1, columns);
        }
    }

    /// <summary>
    /// Skin below the lips, up to 0.12 behind the corner of the mouth, is shared between head and
    /// jaw; the rest follows the trunk's bones. The jaw's share is at most half at the corner and
    /// falls to nothing: with the corner at 0.2, a place at 0.26 has at most a quarter.
    /// </summary>
    private BoneWeights TrunkBones(Vector3 place, float along, float around)
    {
        // The skin behind the jaw gives way.
        float behind = (along - hull.CornerOfMouth) / 0.12f;
        if (around > Hull.Lip && behind is >= 0 and < 1)
        {
            return Bones.Between(bones.Head, bones.Jaw, (1 - behind) * 0.5f * Marks.Step(Hull.Lip, 0.85f, around));
        }
        return bones.At(place);
    }

    /// <summary>
    /// Counts from 0 at the corner to 1 at the front of the mouth, which must lie apart or this
    /// divides by zero. The corner falls in the middle of the ramp, and from 0.35 on the jaw has
    /// full hold: with front 0 and corner 0.2, that is from 0.13 forwards.
    /// </summary>
    private BoneWeights JawBones(float along)
    {
        float fromHinge = (hull.CornerOfMouth - along) / (hull.CornerOfMouth - hull.FrontOfMouth);
        return Bones.Between(bones.Head, bones.Jaw, Marks.Step(-0.35f, 0.35f, fromHinge));
    }

    /// <summary>
    /// Call it only with a shell. The columns go from one underside over the back to the other,
    /// with around 1, 0 and 1, and the whole shell hangs on bone 0, so it does not bend.
    /// </summary>
    private void AddShell()
    {
        int rings = isCoarse ? 7 : 12;
        int columns = isCoarse ? 10 : 20;
        int first = -1;
        for (int ring = 0; ring <= rings; ring++)
        {
            for (int column = 0; column <= columns; column++)
            {
                float across = (column / (float)columns * 2) - 1;
                var (along, around) = (ring / (float)rings, MathF.Abs(across));
                var (place, normal) = (shell!.Place(along, around), shell.Normal(along, around));
                if (across < 0) { (place.X, normal.X) = (-place.X, -normal.X); }
                int vertex = draft.Add(place, normal, atlas.OfShell(along, around), Color.White, Bones.Only(0));
                if (first < 0) { first = vertex; }
            }
        }
        draft.Sheet(first, rings + 1, columns + 1);
    }

    /// <summary>
    /// The order of the species' fins matters: the first pair takes the "Fin" bones and later ones
    /// the "Foot" bones, as far as the gait has limbs. With one limb, a second pair gets -1 and
    /// bends with the trunk, as unpaired fins do.
    /// </summary>
    private void AddFins()
    {
        int limb = 0;
        for (int i = 0; i < species.Fins.Length; i++)
        {
            var fin = species.Fins[i];
            var sheet = new FinSheet(species, hull, fin);
            if (!fin.IsPaired)
            {
                AddFin(sheet, i, isLeft: false, bone: -1);
                continue;
            }
            string name = limb == 0 ? "Fin" : "Foot";
            bool hasBones = limb < species.Gait.Limbs;
            AddFin(sheet, i, isLeft: true, hasBones ? bones.IndexOf("Left" + name) : -1);
            AddFin(sheet, i, isLeft: false, hasBones ? bones.IndexOf("Right" + name) : -1);
            limb++;
        }
    }

    /// <summary>
    /// Each face has vertices of its own, because the two sides of a thin fin need different
    /// normals.
    /// </summary>
    private void AddFin(FinSheet sheet, int index, bool isLeft, int bone)
    {
        var fin = sheet.Fin;
        bool isSmall = sheet.LongestRay < 15;
        // Spines go before all else, even in the coarse mesh, with two strips for each: 7 spines
        // make 14.
        int rays = fin.Spines.Count > 0 ? fin.Spines.Count * 2 : isCoarse ? 4 : isSmall ? 5 : 10;
        int steps = isCoarse ? 1 : isSmall ? 2 : 3;
        for (int face = -1; face <= 1; face += 2)
        {
            int first = -1;
            for (int ray = 0; ray <= rays; ray++)
            {
                for (int step = 0; step <= steps; step++)
                {
                    float along = ray / (float)rays;
                    float way = step / (float)steps;
                    var (place, normal) = sheet.At(along, way, face);
                    if (isLeft) { (place.X, normal.X) = (-place.X, -normal.X); }
                    // Looked up after mirroring, so that a left fin finds the bones on its own
                    // side.
                    var weights = bone < 0 ? bones.At(place) : Bones.Only(bone);
                    // Solid at way 0, then thinner until about 0.71 of the way, and even from
                    // there on: a sheer of 0.5 ends at an alpha of 0.5.
                    float solid = 1 - (fin.Sheer * MathF.Min(way * 1.4f, 1));
                    int vertex = draft.Add(place, normal, atlas.OfFin(index, along, way), Color.White.WithAlpha(solid), weights);
                    if (first < 0) { first = vertex; }
                }
            }
            draft.Sheet(first, rays + 1, steps + 1);
        }
    }

    private void AddEyes()
    {
        foreach (bool isLeft in (ReadOnlySpan<bool>)[true, false])
        {
            var socket = EyeSocket.Of(species, hull, isLeft);
            string side = isLeft ? "Left" : "Right";
            AddEye(socket, isLeft, bones.IndexOf(side + "Eye"));
            if (!isCoarse) { AddLid(socket, isLeft, bones.IndexOf(side + "Lid")); }
        }
    }

    private void AddEye(EyeSocket socket, bool isLeft, int bone)
    {
        int around = isCoarse ? 6 : 12;
        int rings = isCoarse ? 2 : 4;
        int first = -1;
        for (int ring = 0; ring <= rings; ring++)
        {
            // The angle from the line of sight ends at 1.75, a little over a quarter turn, so the
            // ball reaches somewhat behind its middle. All vertices of ring 0 fall on one point.
            var (away, towards) = MathF.SinCos(ring / (float)rings * 1.75f);
            // The last step repeats the place of the first, as the grid does not close by itself.
            for (int step = 0; step <= around; step++)
            {
                var (sin, cos) = MathF.SinCos(step * MathF.Tau / around);
                var outwards = Vector3.Transform(new Vector3(cos * away, sin * away, towards), socket.Rotation);
                // The light in an eye stands towards the nose on both sides.
                var seen = new Vector2(isLeft ? cos : -cos, sin) * (ring / (float)rings);
                int vertex = draft.Add(socket.Middle + (outwards * socket.Radius), outwards, atlas.OfEye(seen), Color.White, Bones.Only(bone));
                if (first < 0) { first = vertex; }
            }
        }
        draft.Sheet(first, rings + 1, around + 1);
    }

    /// <summary>A piece of a ball just larger than the eye, which rolls down over it.</summary>
    private void AddLid(EyeSocket socket, bool isLeft, int bone)
    {
        const int columns = 6;
        const int rows = 4;
        var eyes = species.Eyes;
        float above = hull.Along(eyes.At);
        // One spot of the skin a little above the eye colours the whole lid. The bound keeps it
        // from passing the middle of the back.
        var picture = atlas.OfTrunk(above, MathF.Max(eyes.Around - 0.17f, 0));
        var tilt = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, eyes.Scowl * Angles.ToRadians * (isLeft ? -1 : 1));
        int first = -1;
        for (int row = 0; row <= rows; row++)
        {
            // Degrees above the line of sight, from the lid's edge to far behind the eye. A lid of
            // 32 has rows at 32, 65.25, 98.5, 131.75 and 165; a smaller number covers more of the
            // eye.
            var (up, out_) = MathF.SinCos((eyes.Lid + (row * (165 - eyes.Lid) / rows)) * Angles.ToRadians);
            for (int column = 0; column <= columns; column++)
            {
                var (side, middle) = MathF.SinCos(((column / (float)columns) - 0.5f) * 2.9f);
                // The tilt must come first, while Z is still the line of sight; after the socket's
                // turn it would roll about another axis.
                var outwards = Vector3.Transform(Vector3.Transform(new Vector3(side, middle * up, middle * out_), tilt), socket.Rotation);
                // The edge lies closer to the eye and is darker than the rest, but still outside
                // the ball, or the eye would come through.
                float size = socket.Radius * (row == 0 ? 1.02f : 1.08f);
                int vertex = draft.Add(socket.Middle + (outwards * size), outwards, picture, Color.White * (row == 0 ? 0.6f : 0.92f), Bones.Only(bone));
                if (first < 0) { first = vertex; }
            }
        }
        draft.Sheet(first, rows + 1, columns + 1);
    }

    /// <summary>
    /// Teeth stand in the middle of equal shares of the lips, so none is right at the corner. With
    /// 4 teeth of length 3 and a unit of 2, the first is 3.24 long, the second 5.22.
    /// </summary>
    private void AddTeeth()
    {
        var mouth = species.Mouth;
        for (int i = 0; i < mouth.Teeth; i++)
        {
            var (along, around) = PlaceOnLips((i + 0.5f) / mouth.Teeth);
            // Uneven as real ones are, the greatest in front.
            float length = mouth.ToothLength * unit * (0.6f + (0.5f * i / mouth.Teeth)) * (i % 3 == 1 ? 1.2f : 0.9f);
            var root = hull.Place(along, around);
            var outwards = hull.Normal(along, around);
            foreach (bool isLeft in (ReadOnlySpan<bool>)[true, false])
            {
                var mirror = new Vector3(isLeft ? -1 : 1, 1, 1);
                // An overbite of 0 sets the root 0.3 of the tooth's length behind the skin, 0.75
                // right on it and 1 a tenth in front. Lower teeth stay 0.35 behind, whatever the
                // overbite.
                var upper = root + (outwards * (length * ((mouth.Overbite * 0.4f) - 0.3f))) + (Vector3.UnitY * (length * 0.15f));
                AddThorn(upper * mirror, new Vector3(0, -length, 0), length * 0.32f, tooth, Bones.Only(bones.Head));
                AddThorn((root - (outwards * (length * 0.35f))) * mirror, new Vector3(0, length * 0.85f, 0), length * 0.3f, tooth, JawBones(along));
            }
        }
    }

    /// <summary>A place on the right half of the lips, from 0 at the corner of the mouth to 1 in the middle.</summary>
    private (float Along, float Around) PlaceOnLips(float way)
    {
        // Below a snout the lips go round the front of the mouth; on it they meet at its tip.
        float side = hull.FrontOfMouth > 0 ? 0.62f : 1.06f;
        // Below a snout, 0.31 is halfway along the side and 0.81 halfway round the front.
        // Otherwise a way up to 1 stays in the first case and ends at about 0.94 of the side, just
        // short of the tip.
        return way < side
            ? (hull.CornerOfMouth + ((hull.FrontOfMouth - hull.CornerOfMouth) * way / side), Hull.Lip)
            : (hull.FrontOfMouth, Hull.Lip + ((1 - Hull.Lip) * (way - side) / (1 - side)));
    }

    private void AddSpikes(Spikes row)
    {
        for (int i = 0; i < row.Count; i++)
        {
            // A lone spike stands in the middle of its span, where it also gets its full length;
            // the other case would divide zero by zero. Longer rows shrink to 0.55 at both ends.
            float way = row.Count == 1 ? 0.5f : i / (row.Count - 1f);
            float along = hull.Along(row.From + ((row.To - row.From) * way));
            float length = row.Length * unit * (0.55f + (0.45f * MathF.Sin(way * MathF.PI)));
            var surface = shell ?? hull;
            var (place, outwards) = (surface.Place(along, row.Around), surface.Normal(along, row.Around));
            var (back, out_) = MathF.SinCos(row.Lean * Angles.ToRadians);
            // A lean of 0 follows the surface's normal, and 90 lies flat towards the tail.
            var way_ = Vector3.Normalize((outwards * out_) - (Vector3.UnitZ * back)) * length;
            // A row on the middle line has one spike at each place, any other a mirrored pair.
            for (int side = row.Around > 0 ? -1 : 1; side <= 1; side += 2)
            {
                var mirror = new Vector3(side, 1, 1);
                // The root is sunk by 0.12 of the length, so that the open base does not show. On
                // a shell the spike hangs on bone 0, as the shell does.
                AddThorn((place - (outwards * (length * 0.12f))) * mirror, way_ * mirror, length * 0.22f, row.Color, shell is null ? bones.At(place * mirror) : Bones.Only(0));
            }
        }
    }

    /// <summary>
    /// Makes a cone without a base. The way gives both direction and length and must not be zero,
    /// as it is normalized.
    /// </summary>
    private void AddThorn(Vector3 root, Vector3 way, float radius, Color color, BoneWeights weights)
    {
        int sides = isCoarse ? 3 : 4;
        var up = Vector3.Normalize(way);
        // A way close to the Z axis needs another helper, since the cross product of parallel
        // vectors is zero and has no direction.
        var aside = Vector3.Normalize(Vector3.Cross(up, MathF.Abs(up.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
        var across = Vector3.Cross(up, aside);
        int first = -1;
        for (int i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            var outwards = (aside * cos) + (across * sin);
            int vertex = draft.Add(root + (outwards * radius), outwards, atlas.Plain, color * 0.7f, weights);
            draft.Add(root + way, Vector3.Normalize(outwards + up), atlas.Plain, color, weights);
            if (first < 0) { first = vertex; }
        }
        // Vertices lie in pairs of base and tip, so each side takes its base, its tip and the next
        // base. The pair added beyond the last side closes the ring: 4 sides use 10 vertices.
        for (int i = 0; i < sides; i++) { draft.Triangle(first + (i * 2), first + (i * 2) + 1, first + (i * 2) + 2); }
    }
}
