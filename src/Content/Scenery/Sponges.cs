/*
 * Builds sponge meshes by sweeping a table of rows round an axis: every row holds a radius, a
 * height and a colour or shine, and neighbouring rows are joined, so their order is the outline.
 * By fineness a method picks a table and a number of sides, then gives Sheets.Add two functions,
 * one for position and one for colour, that look up the same row from v. Finish comes last and
 * turns the collected sheets into one mesh. The methods share no state, as each call fills its own
 * Sheets.
 */
namespace Shoalkin.Content;

/// <summary>Sponges, which keep the darker places colourful.</summary>
internal static class Sponges
{
    /// <summary>A ribbed barrel with a thick round lip, open at the top and dark within.</summary>
    public static Mesh Barrel(float fineness, Color skin, Color rim, Color inside)
    {
        const int Ribs = 8;
        var sheets = new Sheets();
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        // RibAt carves ribs only when isClose. 32 and 24 are multiples of Ribs, so each rib gets
        // the same 4 or 3 columns; a count that 8 does not divide would make them uneven.
        int sides = fineness > 1 ? 32 : isClose ? 24 : isNear ? 13 : 9;
        (float Radius, float Height, Color Color)[] profile = isClose
            ? [(0.36f, -0.1f, skin * 0.45f), (0.53f, 0.24f, skin * 0.75f), (0.6f, 0.56f, skin), (0.53f, 0.86f, skin), (0.41f, 1.06f, skin * 0.95f), (0.4f, 1.14f, Color.Lerp(skin, rim, 0.6f)), (0.35f, 1.2f, rim), (0.29f, 1.17f, Color.Lerp(skin, rim, 0.3f)), (0.25f, 0.98f, inside), (0, 0.6f, inside * 0.5f)]
            : isNear ? [(0.38f, -0.1f, skin * 0.45f), (0.54f, 0.28f, skin * 0.8f), (0.56f, 0.66f, skin), (0.43f, 1.03f, skin), (0.36f, 1.18f, rim), (0.25f, 0.98f, inside), (0, 0.6f, inside * 0.5f)]
            : [(0.4f, -0.1f, skin * 0.4f), (0.56f, 0.3f, skin * 0.7f), (0.54f, 0.75f, skin * 0.75f), (0.37f, 1.17f, Color.Lerp(skin, rim, 0.7f)), (0.22f, 1.05f, inside)];
        // One less than the rows, since it counts the steps between them. Given to Add as well, it
        // makes v * last a whole number on each row; rounding keeps a float just under 3 from
        // reading row 2.
        int last = profile.Length - 1;
        sheets.Add(sides, last, (u, v) =>
        {
            var (radius, height, _) = profile[(int)MathF.Round(v * last)];
            // The waves take this angle only in whole multiples, so u = 0 and u = 1 land on the
            // same point and the seam closes.
            float angle = u * MathF.Tau;
            var (sin, cos) = MathF.SinCos(angle);
            // No potter made it: it bulges, leans, and its rim is nowhere level.
            float reach = radius * RibAt(u, height, 0.13f) * (1 + (0.06f * MathF.Sin((angle * 2) + (height * 1.5f))) + (0.03f * MathF.Sin((angle * 3) + 1)));
            // The throat's upper row lies above 0.9 too, so it rises and falls with the lip.
            float wave = height > 0.9f ? 0.05f * MathF.Sin((angle * 2) + 2) : 0;
            // The minus on the sine sets which way round the ring runs, and so which side of the
            // skin faces out.
            return new Vector3((cos * reach) + (height * height * 0.08f), height + wave, -sin * reach);
        }, (u, v) =>
        {
            var (_, height, color) = profile[(int)MathF.Round(v * last)];
            // Deeper than the 0.13 of the shape: at full strength a furrow keeps 0.87 of the
            // radius but only 0.6 of the brightness.
            return color * RibAt(u, height, 0.4f);
        });
        return sheets.Finish("Barrel sponge");

        // Soft ribs with furrows between. All end below the lip.
        float RibAt(float u, float height, float depth) => isClose ? 1 - (depth * (0.5f + (0.5f * MathF.Cos(u * MathF.Tau * Ribs))) * Smooth.Step(1.12f, 0.9f, height)) : 1;
    }

    /// <summary>Chimneys of different heights on one foot, with round lips and dark throats.</summary>
    public static Mesh Tubes(float fineness, Color foot, Color rim, Color inside, int seed = 2)
    {
        // Each tube draws its lean, then its height, at every fineness. The three distant tubes
        // therefore stand where the first three of six do; another draw in the loop would move
        // them.
        var random = new Random(seed);
        var sheets = new Sheets();
        var skin = Color.Lerp(foot, rim, 0.45f);
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        // From the foot, which is sunk into the ground, over the lip into the throat.
        (float Along, float Radius, Color Color)[] profile = fineness > 1
            ? [(-0.12f, 0.13f, foot * 0.6f), (0.3f, 0.1f, Color.Lerp(foot, skin, 0.4f)), (0.86f, 0.115f, skin), (0.96f, 0.145f, rim), (1.02f, 0.12f, rim), (0.98f, 0.08f, inside), (0.6f, 0, inside * 0.5f)]
            : isClose ? [(-0.12f, 0.13f, foot * 0.6f), (0.6f, 0.1f, skin), (0.95f, 0.148f, rim), (1.02f, 0.115f, rim), (0.94f, 0.07f, inside), (0.7f, 0, inside * 0.5f)]
            : isNear ? [(-0.12f, 0.13f, foot * 0.6f), (0.7f, 0.105f, skin), (1, 0.15f, rim), (0.92f, 0, inside)]
            : [(-0.1f, 0.12f, foot), (1, 0.145f, rim), (0.9f, 0, inside)];
        int last = profile.Length - 1;
        for (int i = 0; i < (isNear ? 6 : 3); i++)
        {
            var lean = Corals.Direction(i * 2.4f, 2.2f + random.NextSingle());
            float height = 0.5f + (random.NextSingle() * 0.6f);
            var stand = lean with { Y = 0 } * 0.45f;
            // With lean this spans the ring's plane. It needs a lean that is not parallel to X, or
            // the cross product has no length to normalize.
            var aside = Vector3.Normalize(Vector3.Cross(lean, Vector3.UnitX));
            var across = Vector3.Cross(lean, aside);
            sheets.Add(fineness > 1 ? 16 : isClose ? 11 : isNear ? 8 : 6, last, (u, v) =>
            {
                // At height 0.5, the sideways slope per unit of along falls from 0.5 at the foot
                // to 0.5 - 0.405 = 0.095 at the lip.
                var (along, radius, _) = profile[(int)MathF.Round(v * last)];
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                // They lean outwards, and bend up to the light.
                return stand + (lean * height * along) - (stand * (0.45f * along * along)) + (((aside * cos) + (across * sin)) * radius);
            }, (_, v) => profile[(int)MathF.Round(v * last)].Color);
        }
        return sheets.Finish("Tube sponge");
    }

    /// <summary>A lantern on a stalk, as they stand in the deep.</summary>
    public static Mesh Lantern(float fineness, Color stalk, Color light)
    {
        // From the mouth up.
        (float Radius, float Up, float Shine)[] bell = [(0, -0.1f, 1.9f), (0.5f, -0.45f, 1.7f), (0.97f, -0.75f, 1.5f), (0.95f, -0.3f, 1.2f), (0.78f, 0.45f, 1), (0.42f, 0.95f, 0.9f), (0, 1.15f, 0.82f)];
        (float Radius, float Up, float Shine)[] middleBell = [(0, -0.1f, 1.9f), (0.97f, -0.75f, 1.5f), (0.93f, -0.25f, 1.2f), (0.62f, 0.75f, 0.95f), (0, 1.15f, 0.82f)];
        (float Radius, float Up, float Shine)[] farBell = [(0.97f, -0.65f, 1.5f), (0.8f, 0.4f, 1), (0, 1.15f, 0.75f)];
        bool isNear = fineness > 0.5f, isClose = fineness > Plant.Between;
        var sheets = new Sheets();
        for (int i = 0; i < 3; i++)
        {
            float height = 0.95f - (i * 0.23f);
            var lean = new Vector3(MathF.Cos(i * 2.1f), 0, MathF.Sin(i * 2.1f)) * (0.1f + (i * 0.08f));
            // The fourth number is the radius; from afar the stalk runs to a point.
            sheets.AddTube(fineness > 1 ? 6 : 3, [new Vector4(lean * 0.3f, 0.03f), new Vector4(lean with { Y = height + 0.05f }, isNear ? 0.02f : 0)], (_, _) => stalk);
            // A bell that hangs open: ribbed, and brightest within.
            float size = 0.15f - (i * 0.02f);
            var profile = isClose ? bell : isNear ? middleBell : farBell;
            // Even wherever there are ribs: odd columns are drawn in, and the last column must
            // match column 0 at the seam.
            int sides = fineness > 1 ? 16 : isClose ? 10 : isNear ? 8 : 4, last = profile.Length - 1;
            sheets.Add(sides, last, (u, v) =>
            {
                var (radius, up, _) = profile[(int)MathF.Round(v * last)];
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                float rib = isNear && ((int)MathF.Round(u * sides) & 1) == 1 ? 0.88f : 1;
                return (lean with { Y = height + size }) + (new Vector3(cos * radius * rib, up, -sin * radius * rib) * size);
            }, (u, v) =>
            {
                float shine = profile[(int)MathF.Round(v * last)].Shine;
                float rib = isNear && ((int)MathF.Round(u * sides) & 1) == 1 ? 0.85f : 1;
                shine *= rib;
                // Both branches give plain light at 1. A rib at the mouth's middle has 1.9 * 0.85
                // = 1.615, so it goes 0.615 of the way to white.
                return shine > 1 ? Color.Lerp(light, Color.White, shine - 1) : Color.Lerp(stalk, light, shine);
            });
        }
        return sheets.Finish("Lantern sponge");
    }
}
