using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// Paints the texture of a species: colours and marks, and what every skin has, such as scales, lips and the shade around
/// the eyes. A pixel's opacity is less than 1 where it glows.
/// </summary>
internal class SkinPainter
{
    /// <summary>What skins are painted on before they are packed. A new one for each would leave a gap that is never given back.</summary>
    [ThreadStatic]
    private static WeakReference<Texture>? spare;

    private readonly Blueprint plan;
    private readonly Species species;
    private readonly Hull hull;
    private readonly Texture texture;
    private readonly float perUnit;
    private readonly EyeSocket eye;

    public SkinPainter(Blueprint plan, Texture texture)
    {
        this.plan = plan;
        this.texture = texture;
        (species, hull) = (plan.Species, plan.Hull);
        perUnit = 100 / species.Length;
        eye = EyeSocket.Of(species, hull, isLeft: false);
    }

    /// <summary>A texture that is painted when somebody first looks at it.</summary>
    public static Texture Prepare(Species species, Func<Texture, SkinPainter> painterOf)
    {
        var (width, height) = ((int)(Atlas.Width * species.SkinDetail), (int)(Atlas.Height * species.SkinDetail));
        return new Texture(width, height, species.Id, () =>
        {
            var canvas = FindCanvas(width, height);
            Array.Clear(canvas.Pixels);
            painterOf(canvas).Paint();
            return canvas.Pixels;
        })
        { IsPacked = true };
    }

    /// <summary>A skin for somebody who looks at single pixels, until this thread paints or opens the next.</summary>
    public static Texture Open(Texture skin)
    {
        skin.Prepare();
        var canvas = FindCanvas(skin.Width, skin.Height);
        skin.CopyPixels(canvas.Pixels);
        return canvas;
    }

    private static Texture FindCanvas(int width, int height)
    {
        spare ??= new WeakReference<Texture>(null!);
        if (!spare.TryGetTarget(out var canvas) || (canvas.Width, canvas.Height) != (width, height)) { spare.SetTarget(canvas = new Texture(width, height)); }
        return canvas;
    }

    private void Paint()
    {
        var atlas = plan.Atlas;
        Fill(atlas.Trunk, along =>
        {
            var ring = hull.RingAt(along);
            return around => SkinAt(ring, along, around);
        });
        if (species.Shell is { } shell) { Fill(atlas.Shell, x => y => ShellAt(shell.PointAt(x, y))); }
        for (int i = 0; i < species.Sheets; i++) { PaintSheet(i, atlas.Fins[i]); }
        Fill(atlas.Eye, x => y => EyeAt(new Vector2((x * 2) - 1, 1 - (y * 2))));
        Fill(atlas.White, _ => _ => Color.White);
    }

    /// <summary>Paints a part of the texture column by column.</summary>
    /// <param name="columnAt">Gets the part of the way across and gives what paints a column, which gets that of the way down.</param>
    protected void Fill(Atlas.Area area, Func<float, Func<float, Color>> columnAt)
    {
        float scale = species.SkinDetail;
        int right = Math.Min((int)MathF.Ceiling((area.X + area.Width) * scale), texture.Width);
        int bottom = Math.Min((int)MathF.Ceiling((area.Y + area.Height) * scale), texture.Height);
        for (int x = (int)(area.X * scale); x < right; x++)
        {
            var colorAt = columnAt(area.Across((x + 0.5f) / scale));
            for (int y = (int)(area.Y * scale); y < bottom; y++) { texture[x, y] = colorAt(area.Down((y + 0.5f) / scale)); }
        }
    }

    private Color SkinAt(Ring ring, float along, float around)
    {
        var place = ring.Upright(around);
        float height = Math.Clamp((place.Y - ring.Bottom) / MathF.Max(ring.Top - ring.Bottom, 1e-5f), 0, 1);
        place = ring.Lean(place);
        var point = new SkinPoint(place * perUnit, species.Middle - (ring.Z * perUnit), height, Trunk: new Vector2(around, along));

        var (color, light) = PaintAt(point);

        // Skin darkens towards the eye, which sits in a hollow.
        float fromEye = Vector3.Distance(place, eye.Middle) / eye.Radius;
        light *= species.Eyes.Corners < 90 ? 0.6f + (0.4f * Smooth.Step(0.98f, 1.2f, fromEye)) : 0.45f + (0.55f * Smooth.Step(0.85f, 1.45f, fromEye));
        light *= LipsAt(along, around) * LightBesideFins(ring, point.At, around);
        return Shade(color, light);
    }

    /// <summary>Skin lies in the shade where a fin grows out of it.</summary>
    private float LightBesideFins(in Ring ring, float at, float around)
    {
        float light = 1, girth = (ring.Width + ((ring.Top - ring.Bottom) / 2)) * MathF.PI / 2 * perUnit;
        foreach (var fin in species.Fins)
        {
            if (fin.Place == FinPlace.Tail) { continue; }
            float way = Math.Clamp((at - fin.From) / (fin.To - fin.From), 0, 1);
            float root = fin.Place switch
            {
                FinPlace.Back => 0,
                FinPlace.Belly => 1,
                _ => fin.Around.First + ((fin.Around.Last - fin.Around.First) * way),
            };
            float away = new Vector2(at - fin.From - (way * (fin.To - fin.From)), (around - root) * girth).Length();
            light *= 1 - (0.28f * Smooth.Step(2.6f, 0, away));
        }
        return light;
    }

    /// <summary>The colour of the skin itself, and how light it is.</summary>
    protected (Color Color, float Light) PaintAt(in SkinPoint point)
    {
        // Colours run into each other a little unevenly, as nothing alive is quite regular.
        float uneven = (Noise.At(point.Place * 0.5f) - 0.5f) * 0.12f;
        var border = Fray(point);
        var color = Color.Lerp(species.Belly, species.Side, Smooth.Step(0.16f, 0.46f, border.Height + uneven));
        color = Color.Lerp(color, species.Back, Smooth.Step(0.58f, 0.92f, border.Height + uneven));
        foreach (var mark in species.Marks) { color = mark(border, color); }
        return (color, (1 + uneven) * GrainAt(point));
    }

    /// <summary>Where the colour of a place is looked up: beside it, where one colour does not end in a line.</summary>
    protected virtual SkinPoint Fray(in SkinPoint point) => point;

    /// <summary>The light and dark of what covers the skin: a fine grain, and scales behind the head.</summary>
    protected virtual float GrainAt(in SkinPoint point) =>
        1 + ((species.Scales > 0 ? 0.05f : 0.15f) * (Noise.At(point.Place * 1.7f) - 0.5f)) + (ScaleAt(point) * 0.16f * species.Scales * Smooth.Step(20, 34, point.At));

    /// <summary>Dark between the lips, light on them.</summary>
    protected virtual float LipsAt(float along, float around)
    {
        if (along > hull.CornerOfMouth + 0.02f || along < hull.FrontOfMouth) { return 1; }
        float ends = 1 - Smooth.Step(hull.CornerOfMouth - 0.02f, hull.CornerOfMouth + 0.004f, along);
        float away = MathF.Abs(around - Hull.Lip);
        float cleft = 1 - Smooth.Step(0.006f, 0.02f, away);
        float lip = Smooth.Step(0.012f, 0.03f, away) * (1 - Smooth.Step(0.04f, 0.085f, away));
        return 1 + (ends * ((lip * 0.12f) - (cleft * 0.7f)));
    }

    /// <summary>Rows of overlapping scales, from -1 in the gaps to 1 on their edges.</summary>
    private static float ScaleAt(in SkinPoint point)
    {
        const float Size = 2.3f;
        float row = point.At / Size;
        float column = ((point.Place.Y * 0.8f) + (point.Place.X * 0.5f)) / Size;
        float shift = MathF.Floor(row) % 2 * 0.5f;
        float across = (column + shift) - MathF.Floor(column + shift) - 0.5f;
        float edge = row - MathF.Floor(row) + (across * across * 1.6f);
        edge -= MathF.Floor(edge);
        return (Smooth.Step(0.1f, 0.85f, edge) * 1.6f) - (Smooth.Step(0.85f, 1, edge) * 2.2f) - 0.4f;
    }

    private Color ShellAt(in SkinPoint point)
    {
        var color = species.Side;
        foreach (var mark in species.ShellMarks) { color = mark(point, color); }
        return Shade(color, 0.94f + (Noise.At(point.Place * 0.9f) * 0.12f));
    }

    protected virtual void PaintSheet(int index, Atlas.Area area)
    {
        if (index == species.Fins.Length)
        {
            PaintArm(species.Arms!, area);
            return;
        }
        var fin = species.Fins[index];
        if (fin.Reach > 0)
        {
            PaintFlipper(fin, area);
            return;
        }
        var sheet = new FinSheet(species, hull, fin);
        bool hasSpines = fin.Spines.Count > 0;
        int ribs = hasSpines ? fin.Spines.Count : Fin.SoftRays;
        var places = new PlaceGrid((ray, way) => sheet.At(ray, way, 0).Place);
        Fill(area, ray => way =>
        {
            var place = places.At(ray, way) * perUnit;
            var point = new SkinPoint(place, 50 - place.Z, way, ray);
            var color = Color.Lerp(fin.Root, fin.Edge, Smooth.Step(0.05f, 0.95f, way));
            foreach (var mark in fin.Marks) { color = mark(point, color); }

            // Rays are thicker than the skin between them, and fork towards the edge.
            float rib = MathF.Abs(MathF.Sin(((ray * ribs) + (hasSpines ? 0 : 0.5f)) * MathF.PI));
            float fork = way > 0.45f ? MathF.Abs(MathF.Sin(((ray * ribs * 2) + 0.5f) * MathF.PI)) + 0.1f : 1;
            float rays = Smooth.Step(0.5f, 0.1f, MathF.Min(rib, fork)) * (0.3f + fin.Sheer);
            return Shade(Marks.Over(color, fin.Root, 0.6f * rays * (1 - (0.6f * way))), 1.06f - (0.26f * rays));
        });
    }

    private void PaintFlipper(Fin fin, Atlas.Area area)
    {
        var flipper = new Flipper(species, hull, fin);
        Fill(area, way => around =>
        {
            var flat = flipper.Flat(way, around);
            var point = new SkinPoint(new Vector3(flat, 0), fin.From + flat.X, way, around);
            var color = Color.Lerp(fin.Root, fin.Edge, way);
            foreach (var mark in fin.Marks) { color = mark(point, color); }
            return Color.Lerp(color, fin.Below, 0.6f * Smooth.Step(0.05f, 0.5f, -MathF.Sin(around * MathF.Tau)));
        });
    }

    /// <summary>The skin of the back goes on over the outside, and two rows of suckers run along the inside.</summary>
    private void PaintArm(Arms arms, Atlas.Area area) => Fill(area, way =>
    {
        float along = way * arms.Length, girth = arms.Thickness * (1 - (0.85f * way));
        // They are as large as the arm is thick there, so that they lie closer and closer.
        float sucker = 9 * MathF.Log(1 + (way * 9));
        return around =>
        {
            var (aside, outside) = MathF.SinCos(around * MathF.Tau);
            var place = new Vector3(aside * girth, outside * girth, along);
            var (color, light) = PaintAt(new SkinPoint(place, arms.At + (along * 0.5f), 0.75f + (0.25f * outside)));
            float inside = Smooth.Step(-0.35f, -0.6f, outside);
            if (inside <= 0) { return Shade(color, light); }
            // Those of one row stand between those of the other.
            float row = (MathF.Abs(aside) - 0.4f) / 0.3f, column = sucker + (aside > 0 ? 0.5f : 0);
            float away = new Vector2(row, (column - MathF.Round(column)) * 2.3f).Length();
            var below = Color.Lerp(arms.Below, arms.Suckers, Smooth.Step(1, 0.85f, away));
            below = Shade(below, 1 - (0.45f * Smooth.Step(0.5f, 0.3f, away)) - (0.3f * Smooth.Step(0.16f, 0.03f, MathF.Abs(away - 1))));
            return Color.Lerp(Shade(color, light), below, inside);
        };
    });

    /// <summary>A bent sheet, known at some places and straight between them.</summary>
    private sealed class PlaceGrid
    {
        private const int Steps = 16;

        private readonly Vector3[] places = new Vector3[(Steps + 1) * (Steps + 1)];

        public PlaceGrid(Func<float, float, Vector3> placeAt)
        {
            for (int i = 0; i < places.Length; i++) { places[i] = placeAt(i % (Steps + 1) / (float)Steps, i / (Steps + 1) / (float)Steps); }
        }

        public Vector3 At(float x, float y)
        {
            int column = Math.Min((int)(x * Steps), Steps - 1);
            int row = Math.Min((int)(y * Steps), Steps - 1);
            int corner = (row * (Steps + 1)) + column;
            var (right, down) = ((x * Steps) - column, (y * Steps) - row);
            return Vector3.Lerp(
                Vector3.Lerp(places[corner], places[corner + 1], right),
                Vector3.Lerp(places[corner + Steps + 1], places[corner + Steps + 2], right),
                down);
        }
    }

    /// <summary>An eye as seen from its front, the nose to the right.</summary>
    /// <param name="place">Within the circle of radius 1.</param>
    protected virtual Color EyeAt(Vector2 place)
    {
        var eyes = species.Eyes;
        place.X -= eyes.Inwards;
        float away = place.Length();
        float pupil = eyes.Pupil * 0.82f;
        var fromPupil = place - new Vector2(0.08f, 0);
        fromPupil.X /= 1 - (eyes.Slit * 0.75f);

        // Darker below the lid, and lit from within at the bottom, as clear eyes are.
        float angle = MathF.Atan2(place.Y, place.X);
        float streaks = 0.06f * MathF.Sin(angle * 23) * MathF.Sin((angle * 7) + 1);
        var color = Color.Lerp(eyes.Iris, eyes.IrisEdge, Math.Clamp(Smooth.Step(pupil * 0.7f, 0.85f, away) + (place.Y * 0.7f), 0, 1));
        color = Shade(color, 1 + streaks) with { A = 1 - eyes.Glow };
        color = Marks.Over(color, Color.Hex(0x0E0A10), Smooth.Step(pupil + 0.025f, pupil - 0.025f, fromPupil.Length()));
        color = Marks.Over(color, Color.Hex(0x160F14), Smooth.Step(0.7f, 0.8f, away));

        // The sky in the eye makes it look alive from any side.
        color = Marks.Over(color, new Color(1, 1, 1, 0), Smooth.Step(0.185f, 0.145f, Vector2.Distance(place, new Vector2(0.2f, 0.27f))));
        return Marks.Over(color, new Color(0.9f, 1, 1, 0.4f), 0.8f * Smooth.Step(0.1f, 0.06f, Vector2.Distance(place, new Vector2(-0.2f, -0.27f))));
    }

    protected static Color Shade(Color color, float light) => new(color.R * light, color.G * light, color.B * light, color.A);
}
