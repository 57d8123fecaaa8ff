/*
 * Sets up the ruin in two steps: Raise hews one set of meshes per Piece and decides where each
 * stone lies, then Build turns that list into renderers and colliders. Raise places stones through
 * local functions that share one seeded random, one list and the variable middle, about which all
 * places are reckoned. The order of the calls therefore matters: an added or moved stone changes
 * the chance of those after it, and setting middle anew moves what follows to the gate.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// What is left of a temple at the rim: a row of columns on its steps, some with a beam across, and a second row that the
/// slope behind has carried down with it. Its gate stands far off on the sand.
/// </summary>
internal static class Colonnade
{
    /// <summary>The rows follow the rim.</summary>
    private const float Yaw = -12;

    /// <summary>Metres from column to column: a shark fits through.</summary>
    private const float Spacing = 7;

    /// <summary>
    /// The values index the array of looks, so they have to run from 0 without gaps. A new piece
    /// needs its own arm in Hew, or it comes out as a step.
    /// </summary>
    private enum Piece
    {
        Whole,
        Tall,
        Half,
        Stump,
        Capital,
        Drum,
        BrokenDrum,
        Beam,
        BrokenBeam,
        Step,
    }

    public static IReadOnlyList<HewnStone> Raise(HeightField ground)
    {
        var looks = new HewnStone.Looks[Enum.GetValues<Piece>().Length];
        // Each turn writes only its own slot, so the turns need no lock.
        ParallelWork.For(0, looks.Length, i =>
        {
            var (near, middle) = (Hew((Piece)i, 1), Hew((Piece)i, Plant.Between));
            // A middle mesh counts only if it saves enough: with 1000 triangles near, it needs
            // fewer than 700. Otherwise the near one takes its place, and Build then leaves
            // MiddleMesh null. The body that things collide with has no flutes.
            looks[i] = new HewnStone.Looks(near, middle.Triangles.Length < near.Triangles.Length * 0.7f ? middle : near, Hew((Piece)i, 0), Hew((Piece)i, Plant.Between, isFluted: false));
            MeshCollider.Prepare(looks[i].Body);
        });
        var stones = new List<HewnStone>();
        var random = new Random(8);
        var turn = Angles.FromEuler(0, Yaw);
        // At reads this variable whenever it is called, and GroundAt and FootAt go through At.
        var middle = ReefMap.FallenColumns;
        // Taken once, so that the front row stands level whatever the ground does beneath it.
        float floor = GroundAt(0, -4.5f).Y + 0.4f;

        for (int i = 0; i < 10; i++)
        {
            // Two steps to each gap between columns, 3.5 m apart, from -15.75 to 15.75.
            float along = (i - 4.5f) * Spacing / 2;
            // The outermost have lost their hold.
            float slip = i is 0 or 9 ? 0.35f : 0.05f;
            // An outer step sinks by up to 0.35 m and tilts by up to 4.9 degrees, an inner one by
            // 0.05 m and 0.7 degrees.
            Lay(Piece.Step, At(along, -4.5f, floor - 0.5f - (slip * random.NextSingle())), Angles.FromEuler(Uneven(slip * 14), Yaw + Uneven(slip * 20), Uneven(slip * 14)));
            Lay(Piece.Step, At(along + Uneven(0.8f), -6.1f, floor - 1.05f - (slip * random.NextSingle())), Angles.FromEuler(Uneven(slip * 20), Yaw + Uneven(slip * 20), Uneven(slip * 14)));
        }
        foreach (var (i, piece) in new[] { Piece.Half, Piece.Whole, Piece.Whole, Piece.Tall, Piece.Whole }.Index())
        {
            // They stand at -14, -7, 0, 7 and 14.
            Stand(piece, At((i - 2) * Spacing, -4.5f, floor));
        }
        float roof = floor + Masonry.ColumnHeight;
        // The beams need whole columns below them. This one spans those at -7 and 0; the broken
        // one is 3.9 m long, so with its middle at 1.95 it starts at the column at 0 and ends in
        // the open.
        Lay(Piece.Beam, At(-Spacing / 2, -4.5f, roof), turn);
        Lay(Piece.BrokenBeam, At(1.95f, -4.5f, roof), turn);

        // The second row leans down the slope, as far as it still stands.
        Stand(Piece.Stump, FootAt(-18, 5), 7);
        Stand(Piece.Whole, FootAt(-10, 7.5f), 9);
        Stand(Piece.Stump, FootAt(-3, 7), 12);
        Stand(Piece.Tall, FootAt(5, 7.5f), 6);
        Stand(Piece.Stump, FootAt(21, -5), 4);

        // The others broke into their drums, which lie as they fell.
        Fall(3, -9, 138, 4);
        Fall(-21, -6, 215, 3);
        Lay(Piece.Drum, GroundAt(-4, -12) - new Vector3(0, 0.7f, 0), Angles.FromEuler(14, 40));
        // Turned almost upside down, it reaches downwards from its place, which is why that lies
        // above the ground.
        Lay(Piece.Capital, GroundAt(15, -13.5f) + new Vector3(0, 1.4f, 0), Angles.FromEuler(152, 20));
        Fall(12, 9, 20, 5);
        Fall(-2, 13, -14, 4);
        Fall(-22, 9, -40, 4);

        // The gate on the sand plain has sunk in, and leans.
        middle = ReefMap.SunkenGate;
        // These depths add to what FootAt and Stand already sink: here 1.6 + 0.4 + 9 * 0.08 = 2.72
        // m below the lower edge.
        Stand(Piece.Whole, FootAt(-3.4f, 0) - new Vector3(0, 1.6f, 0), 9);
        Stand(Piece.Tall, FootAt(3.6f, 1) - new Vector3(0, 1.2f, 0), 16);
        Stand(Piece.Stump, FootAt(10, -4) - new Vector3(0, 0.5f, 0), 20);
        Fall(-9, 4, 250, 4);
        return stones;

        // Evenly spread from -most to most. It draws a number even when most is 0.
        float Uneven(float most) => (random.NextSingle() - 0.5f) * 2 * most;

        // Turns a place given along and across the row into one in the world. The height is taken
        // as it is, not added to the ground.
        Vector3 At(float along, float across, float height)
        {
            var aside = Vector3.Transform(new Vector3(along, 0, across), turn);
            return new Vector3(middle.X + aside.X, height, middle.Y + aside.Z);
        }

        Vector3 GroundAt(float along, float across)
        {
            var place = At(along, across, 0);
            return ReefMap.OnGround(ground, new Vector2(place.X, place.Z));
        }

        // On a slope a column stands as deep as its lower edge asks for.
        Vector3 FootAt(float along, float across)
        {
            // Looks only across the row, the way the slope falls.
            float lowest = MathF.Min(GroundAt(along, across - Masonry.Radius).Y, GroundAt(along, across + Masonry.Radius).Y);
            return GroundAt(along, across) with { Y = lowest - 0.4f };
        }

        // Steps are swept bare: they would be lost among the corals around.
        void Lay(Piece piece, Vector3 place, Quaternion rotation) => stones.Add(new HewnStone(looks[(int)piece], place, rotation, piece == Piece.Step ? 0 : 0.79f));

        // The column first turns about its own axis, then leans; the other way round, each would
        // lean in a direction of its own. It sinks by 0.08 m for each degree, to keep the raised
        // side of its foot in the ground.
        void Stand(Piece piece, Vector3 foot, float lean = 0) =>
            Lay(piece, foot - new Vector3(0, lean * 0.08f, 0), Quaternion.Concatenate(Angles.FromEuler(0, random.Next(360)), Angles.FromEuler(lean, Yaw, Uneven(lean * 0.5f))));

        // Lays pieces end to end. The heading is in degrees within the row's own axes: 0 leads
        // across, 90 along. The count includes the capital at the end.
        void Fall(float along, float across, float heading, int drums)
        {
            for (int i = 0; i < drums; i++)
            {
                var (sin, cos) = MathF.SinCos(heading * Angles.ToRadians);
                var (from, to) = (GroundAt(along, across), GroundAt(along + (sin * Masonry.Drum), across + (cos * Masonry.Drum)));
                // On level ground way.Y is 0, which gives 90 degrees, lying flat; less 14 and give
                // or take 5, the far end is tilted up a little.
                var way = Vector3.Normalize(to - from);
                // They lean on each other, and are half sunk into the ground.
                float pitch = (MathF.Acos(way.Y) * Angles.ToDegrees) + Uneven(5) - 14;
                // The capital is checked first, so it always comes last: five give drum, broken
                // drum, drum, drum, capital.
                var piece = i == drums - 1 ? Piece.Capital : i % 3 == 1 ? Piece.BrokenDrum : Piece.Drum;
                // The yaw comes from places in the world, which already hold the turn of the row,
                // so Yaw is not added again.
                Lay(piece, from + new Vector3(0, Masonry.Radius * (0.1f + (random.NextSingle() * 0.25f)), 0), Angles.FromEuler(pitch, MathF.Atan2(way.X, way.Z) * Angles.ToDegrees));
                // Leaves a gap of 0.15 to 0.65 m before the next, and the changing heading bends
                // the line.
                float step = Masonry.Drum + 0.15f + (random.NextSingle() * 0.5f);
                along += sin * step;
                across += cos * step;
                heading += Uneven(9);
            }
        }
    }

    public static void Build(Transform place, IReadOnlyList<HewnStone> stones)
    {
        // Paler than any rock around.
        var material = new Material { Texture = Sandstone.Hewn, IsTextureProjected = true, IsCutAway = true, TextureScale = new Vector2(0.3f), Color = new Color(1.34f, 1.3f, 1.22f) };
        // Stones of one piece share their Looks, so each kind of piece gets a single renderer for
        // all its places.
        foreach (var alike in stones.GroupBy(static stone => stone.Shape))
        {
            new SceneObject("Colonnade", place).Add(new ScatterRenderer
            {
                Mesh = alike.Key.Near,
                MiddleMesh = alike.Key.Middle == alike.Key.Near ? null : alike.Key.Middle,
                MiddleFrom = 28,
                FarMesh = alike.Key.Far,
                FarFrom = 55,
                VisibleRange = ReefMap.Side,
                Material = material,
                Places = [.. alike.Select(static stone => stone.Matrix)],
            });
        }
        // The renderers only draw; each stone gets its own collider here, at the same pose, with
        // the body that Raise prepared.
        foreach (var stone in stones)
        {
            var body = new SceneObject("Column", place) { Layer = Layers.Obstacle };
            body.Transform.SetPose(stone.Place, stone.Rotation);
            body.Add(new MeshCollider { Mesh = stone.Shape.Body });
        }
    }

    /// <summary>
    /// Columns are measured in drums, beams and steps in metres. Only columns heed isFluted. A beam
    /// is 8 cm shorter than the spacing.
    /// </summary>
    private static Mesh Hew(Piece piece, float fineness, bool isFluted = true) => piece switch
    {
        Piece.Whole => Masonry.Column(fineness, 0, Masonry.Drums, hasCapital: true, 1, isFluted),
        Piece.Tall => Masonry.Column(fineness, 0, 4.2f, hasCapital: false, 2, isFluted),
        Piece.Half => Masonry.Column(fineness, 0, 2.7f, hasCapital: false, 3, isFluted),
        Piece.Stump => Masonry.Column(fineness, 0, 1.5f, hasCapital: false, 4, isFluted),
        Piece.Capital => Masonry.Column(fineness, 5, 1, hasCapital: true, 5, isFluted),
        Piece.Drum => Masonry.Column(fineness, 2, 1, hasCapital: false, 6, isFluted),
        Piece.BrokenDrum => Masonry.Column(fineness, 3, 0.8f, hasCapital: false, 7, isFluted),
        Piece.Beam => Masonry.Beam(fineness, Spacing - 0.08f, 8),
        Piece.BrokenBeam => Masonry.Beam(fineness, 3.9f, 9, isBroken: true),
        _ => Masonry.Block(fineness, new Vector3((Spacing / 4) - 0.03f, 0.5f, 1.9f), 10),
    };
}
