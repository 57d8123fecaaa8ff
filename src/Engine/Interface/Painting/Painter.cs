/*
 * Walks the objects of the active canvases, parents before children, and turns their graphics into
 * quads in screen space. Visit hands a copy of Surroundings down the tree and, for a visible
 * graphic, sets toScreen, pixelsPerUnit, here and the cuts before it calls the graphic. The
 * graphic calls back into Draw, Write, CutTo or CutToSector, which rely on that state and so
 * belong inside its Paint. Draw and Write choose texture areas and ink; DrawQuad cuts, colours and
 * transforms them, and adds what the cutter leaves to the quad list.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Interface;

/// <summary>
/// Turns everything that is seen on the canvases into quads for the graphics card, once a frame, in drawing order.
/// </summary>
public sealed class Painter
{
    /// <summary>
    /// Half a step of an 8-bit channel: an alpha below it is rounded to 0 by ToByte.
    /// </summary>
    private const float Invisible = 0.5f / 255;

    private readonly QuadList quads = new();
    private readonly QuadClipper cutter = new();

    // What holds for the object that is being painted.
    private Matrix3x2 toScreen;
    /// <summary>
    /// Square root of the area that one square unit covers on the screen, so a scale of 2 by 8
    /// gives 4. SoftestRim needs it to keep edges equally smooth at every size.
    /// </summary>
    private float pixelsPerUnit;
    private Surroundings here;
    /// <summary>
    /// In the object's own space, so DrawQuad applies it before the transformation; null cuts
    /// nothing.
    /// </summary>
    private Rect? cut;

    public FieldAtlas Atlas { get; } = new();

    /// <summary>Four for each quad, in the order lower left, lower right, upper right, upper left.</summary>
    public ReadOnlySpan<CanvasVertex> Vertices => quads.Vertices;

    public IReadOnlyList<CanvasBatch> Batches => quads.Batches;

    public void Paint()
    {
        quads.Clear();
        for (int i = 0; i < Canvas.Active.Count; i++)
        {
            Visit(Canvas.Active[i].Transform, new Surroundings(new Rect(0, 0, Screen.Width, Screen.Height)));
        }
        // Use closes a batch only when the picture changes, so without this the last quads would
        // be in Vertices but in no batch.
        quads.Finish();
    }

    /// <summary>Leaves out what the current object draws outside of a part of its own space.</summary>
    public void CutTo(Rect part) => cut = part;

    /// <summary>Leaves only a sector open, from twelve on: 1 is a full turn clockwise, -1 one the other way.</summary>
    public void CutToSector(Vector2 center, float turns) =>
        cutter.SetSector(Vector2.Transform(center, toScreen), Vector2.TransformNormal(Vector2.UnitY, toScreen), turns);

    public void Draw(Sprite sprite, Rect rect, Color color)
    {
        if (sprite.Picture is not null)
        {
            quads.Use(sprite.Picture);
            // One pixel in texture coordinates. With Y negated and the corner at (0, 1), v runs
            // from 1 at the sprite's bottom to 0 at its top.
            var pixel = Vector2.One / sprite.Size;
            // Rows of a picture go down.
            DrawPatches(sprite, rect, new Vector2(0, 1), new Vector2(pixel.X, -pixel.Y), 0, new Ink(color, color, 0, 0));
            return;
        }
        quads.Use(null);
        if (sprite.Layers.IsEmpty)
        {
            // Both texture corners are the same point, so the whole area reads one value of the
            // atlas.
            DrawQuad(rect, FieldAtlas.Inside, FieldAtlas.Inside, new Ink(color, color, 0.5f, 2), rect);
            return;
        }

        // Screen units for one of the sprite's, taken from the tighter axis: a 100 by 100 sprite
        // in a 200 by 50 rectangle gives 0.5. With a border the corners keep their size, hence 1.
        float stretch = sprite.Border == default ? MathF.Min(rect.Width / sprite.Size.X, rect.Height / sprite.Size.Y) : 1;
        if (stretch <= 0) { return; }
        foreach (var layer in sprite.Layers)
        {
            var field = layer.Field;
            // A field that the atlas does not supply costs only this layer; the others are still
            // drawn.
            if (Atlas.Find(field) is not { } corner) { continue; }
            float rim = SoftestRim(stretch);
            // Half of the blur lies outside the edge, so the quad must be that much larger, but
            // not beyond the field's reach.
            float margin = MathF.Min(field.Reach, MathF.Max(layer.Softness, rim) / 2);
            var ink = InkFor(field, color * layer.Top, color * layer.Bottom, 0, MathF.Max(layer.Softness, rim));
            DrawPatches(sprite, rect, corner / FieldAtlas.Size, new Vector2(field.TexelsPerUnit) / FieldAtlas.Size, margin, ink, layer.IsHollow);
        }
    }

    /// <param name="place">The upper left of the text in the object's own space.</param>
    public void Write(TextLayout text, Vector2 place, Color color, TextStyle style)
    {
        quads.Use(null);
        if (style.ShadowColor.A > 0)
        {
            // Takes on the text's alpha, so that the shadow fades with the letters: 0.5 of 0.5
            // leaves 0.25.
            var shadow = style.ShadowColor with { A = style.ShadowColor.A * color.A };
            // Grown by the outline's width to be the shadow of the outlined letter. The offset
            // counts in font sizes: 0.1 at size 20 moves it by 2 units.
            WriteOnce(text, place + (style.ShadowOffset * text.FontSize), shadow, shadow, style.OutlineWidth, style.ShadowSoftness);
        }
        if (style.OutlineWidth > 0)
        {
            var outline = style.OutlineColor with { A = style.OutlineColor.A * color.A };
            // Draws whole, thicker letters; the last pass covers their middle, so the order of the
            // three passes matters.
            WriteOnce(text, place, outline, outline, style.OutlineWidth, 0);
        }
        WriteOnce(text, place, color * style.Top, color * style.Bottom, 0, 0);
    }

    /// <summary>
    /// The surroundings come by value: what is changed here reaches the object's children, but not
    /// its siblings.
    /// </summary>
    private void Visit(Transform transform, Surroundings around)
    {
        if (!transform.SceneObject.IsActiveSelf) { return; }
        if (transform.Rectangle is { } rectangle)
        {
            if (rectangle.Group is { Enabled: true } group)
            {
                around.Alpha *= group.Alpha;
                around.IsGrey |= !group.Interactable;
            }
            if (rectangle.PointerArea is Button button)
            {
                around.IsGrey |= !button.Interactable;
                // Set anew rather than added, so a button inside another one answers for itself.
                // Grey, in contrast, stays on for all below.
                around.IsLit = button == Pointers.Hovered;
                around.Adjustment = button.Push(around.Adjustment);
            }
            // Leaves out the children too, unlike the test of the graphic below, which skips only
            // the graphic.
            if (around.Alpha < Invisible || transform.Scale is not { X: not 0, Y: not 0 }) { return; }

            if (rectangle.Graphic is { Enabled: true } graphic && graphic.Color.A * around.Alpha >= Invisible)
            {
                here = around;
                // The adjustment comes second and so works on screen positions, after the object
                // has been placed.
                toScreen = FlatMatrix(transform) * around.Adjustment;
                pixelsPerUnit = MathF.Sqrt(MathF.Abs(toScreen.GetDeterminant()));
                // Cuts belong to one graphic; left standing, they would also cut the next one.
                cut = null;
                cutter.ClearSector();
                Paint(graphic);
            }
            if (rectangle.ClipArea is { Enabled: true } clipArea)
            {
                // Narrowed only after the object's own graphic was painted, so a clip area limits
                // its children and not itself.
                around.Opening = around.Opening.Intersection(rectangle.ToScreen(clipArea.Opening));
                if (around.Opening.Width <= 0 || around.Opening.Height <= 0) { return; }
            }
        }
        foreach (var child in transform.ChildList)
        {
            Visit(child, around);
        }
    }

    private void Paint(Graphic graphic)
    {
        try
        {
            graphic.Paint(this);
        }
        catch (Exception exception)
        {
            // Quads added before the failure stay, and the walk goes on with the children.
            Log.Exception(exception, $"Painting {graphic}");
        }
    }

    private static Matrix3x2 FlatMatrix(Transform transform)
    {
        var position = transform.Position;
        var scale = transform.Scale;
        if (transform.Rotation.IsIdentity) { return new Matrix3x2(scale.X, 0, 0, scale.Y, position.X, position.Y); }
        var right = transform.Right * scale.X;
        var up = transform.Up * scale.Y;
        return new Matrix3x2(right.X, right.Y, up.X, up.Y, position.X, position.Y);
    }

    private void WriteOnce(TextLayout text, Vector2 place, Color top, Color bottom, float grow, float softness)
    {
        float size = text.FontSize;
        // Never thinner than the smooth rim, even for a softness of 0, which also keeps InkFor
        // from dividing by zero.
        float blur = MathF.Max(softness, SoftestRim(size));
        foreach (var letter in text.Glyphs)
        {
            if (text.Font.Field(letter.Glyph) is not { } field || Atlas.Find(field) is not { } corner) { continue; }
            var start = place + letter.Position;
            var bounds = field.Bounds.Grown(MathF.Min(field.Reach, grow + (blur / 2)));
            // The corner belongs to the field's ungrown bounds. Grown by 0.1 at 40 texels per
            // unit, the area begins 4 texels before it.
            var from = corner + ((bounds.Min - field.Bounds.Min) * field.TexelsPerUnit);
            var to = from + (bounds.Size * field.TexelsPerUnit);
            // Colours run from the letter's origin to the height of capitals, the same for small
            // and tall letters. DrawQuad reads only Y and height.
            var line = new Rect(0, start.Y, 1, text.Font.CapHeight * size);
            DrawQuad(
                new Rect(start.X + (bounds.X * size), start.Y + (bounds.Y * size), bounds.Width * size, bounds.Height * size),
                from / FieldAtlas.Size,
                to / FieldAtlas.Size,
                InkFor(field, top, bottom, grow, blur),
                line);
        }
    }

    /// <summary>Somewhat more than a pixel, in the field's units: what makes an edge look smooth.</summary>
    /// <param name="scale">The object's units for one of the field's.</param>
    private float SoftestRim(float scale) => 1.3f / (pixelsPerUnit * scale);

    /// <summary>
    /// Growing lowers the value at which the edge lies. With a reach of 4, a growth of 1 and a blur
    /// of 2, the range is 8, the edge 0.375 and the sharpness 4.
    /// </summary>
    private static Ink InkFor(DistanceField field, Color top, Color bottom, float grow, float blur)
    {
        // The field's value changes by 1 over twice its reach.
        float range = 2 * field.Reach;
        return new Ink(top, bottom, 0.5f - (grow / range), range / blur);
    }

    /// <summary>Stretches the middle of the sprite and leaves its border as it is.</summary>
    /// <param name="corner">Texture coordinate of the sprite's lower left.</param>
    /// <param name="margin">How much is drawn beyond the sprite's bounds, in its units.</param>
    private void DrawPatches(Sprite sprite, Rect rect, Vector2 corner, Vector2 perUnit, float margin, Ink ink, bool isHollow = false)
    {
        var border = sprite.Border;
        var size = sprite.Size;
        if (border == default)
        {
            // The margin stretches with the sprite on each axis: 4 units of a 100 by 100 sprite in
            // a 200 by 50 rectangle become 8 and 2.
            var reach = rect.Size / size * margin;
            DrawQuad(
                Rect.Between(rect.Min - reach, rect.Max + reach),
                corner - (perUnit * margin),
                corner + (perUnit * (size + new Vector2(margin))),
                ink,
                rect);
            return;
        }

        // A rectangle too small for both borders gets smaller ones.
        float squeeze = MathF.Min(1, MathF.Min(rect.Width / border.Size.X, rect.Height / border.Size.Y));
        // With borders of 10 and 10 in a width of 10, squeeze is 0.5: each side gets 5, and the
        // middle has no width and is dropped by DrawQuad.
        Span<float> xs = [rect.X - (margin * squeeze), rect.X + (border.Left * squeeze), rect.Right - (border.Right * squeeze), rect.Right + (margin * squeeze)];
        Span<float> ys = [rect.Y - (margin * squeeze), rect.Y + (border.Bottom * squeeze), rect.Top - (border.Top * squeeze), rect.Top + (margin * squeeze)];
        // Matches xs index by index but is not squeezed, so the full border is still shown, only
        // smaller.
        Span<float> us = [-margin, border.Left, size.X - border.Right, size.X + margin];
        Span<float> vs = [-margin, border.Bottom, size.Y - border.Top, size.Y + margin];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                if (isHollow && row == 1 && column == 1) { continue; }
                var patch = new Rect(xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]);
                DrawQuad(
                    patch,
                    corner + (perUnit * new Vector2(us[column], vs[row])),
                    corner + (perUnit * new Vector2(us[column + 1], vs[row + 1])),
                    ink,
                    rect);
            }
        }
    }

    /// <param name="shading">The height over which the ink runs from its bottom colour to its top colour.</param>
    private void DrawQuad(Rect rect, Vector2 from, Vector2 to, Ink ink, Rect shading)
    {
        // Also keeps the division by the rectangle's size below from meeting a zero.
        if (rect.Width <= 0 || rect.Height <= 0) { return; }
        if (cut is { } part)
        {
            var rest = rect.Intersection(part);
            if (rest.Width <= 0 || rest.Height <= 0) { return; }
            // Texture per unit, so that cutting does not shift the image: keeping the left half of
            // 0 to 1 ends at 0.5.
            var span = (to - from) / rect.Size;
            (from, to) = (from + ((rest.Min - rect.Min) * span), from + ((rest.Max - rect.Min) * span));
            rect = rest;
        }

        // Measured against the uncut shading, so a cut or a margin leaves the colour run in its
        // place.
        uint bottom = Pack(ink.At((rect.Y - shading.Y) / shading.Height));
        uint top = Pack(ink.At((rect.Top - shading.Y) / shading.Height));
        Span<CanvasVertex> quad =
        [
            Corner(rect.Min, from, bottom, ink),
            Corner(new Vector2(rect.Right, rect.Y), new Vector2(to.X, from.Y), bottom, ink),
            Corner(rect.Max, to, top, ink),
            Corner(new Vector2(rect.X, rect.Top), new Vector2(from.X, to.Y), top, ink),
        ];
        for (int piece = 0; piece < cutter.Pieces; piece++)
        {
            // The cutter may return its own buffer, which the next piece overwrites; Add copies
            // the corners before that.
            quads.Add(cutter.Cut(quad, here.Opening, piece));
        }
    }

    private CanvasVertex Corner(Vector2 point, Vector2 textureCoordinate, uint color, Ink ink) => new()
    {
        Position = Vector2.Transform(point, toScreen),
        TextureCoordinate = textureCoordinate,
        Color = color,
        Edge = ink.Edge,
        Sharpness = ink.Sharpness,
    };

    private uint Pack(Color color)
    {
        if (here.IsGrey)
        {
            // The weights add up to 1, then it is darkened. White gives 0.75 and, mixed in at 0.8,
            // ends as 0.8; pure red ends as 0.38, 0.18, 0.18.
            float light = ((0.3f * color.R) + (0.6f * color.G) + (0.1f * color.B)) * 0.75f;
            color = Color.Lerp(color, new Color(light, light, light, color.A), 0.8f);
        }
        else if (here.IsLit)
        {
            color = Color.Lerp(color, Color.White with { A = color.A }, 0.12f);
        }
        // Red is the lowest byte and alpha the highest. The inherited alpha comes in here, so
        // callers must not multiply it in themselves.
        return ToByte(color.R) | (ToByte(color.G) << 8) | (ToByte(color.B) << 16) | (ToByte(color.A * here.Alpha) << 24);
    }

    /// <summary>
    /// Adding 0.5 rounds to the nearest step instead of down: 0.5 becomes 128.
    /// </summary>
    private static uint ToByte(float part) => (uint)((Math.Clamp(part, 0, 1) * 255) + 0.5f);

    /// <summary>What an object takes over from those above it.</summary>
    private struct Surroundings(Rect opening)
    {
        /// <summary>
        /// In screen coordinates; clip areas can only make it smaller on the way down.
        /// </summary>
        public Rect Opening = opening;
        public Matrix3x2 Adjustment = Matrix3x2.Identity;
        public float Alpha = 1;

        /// <summary>Something around the object keeps it from answering.</summary>
        public bool IsGrey;

        /// <summary>The mouse is over the button that the object belongs to.</summary>
        public bool IsLit;
    }

    private readonly record struct Ink(Color Top, Color Bottom, float Edge, float Sharpness)
    {
        /// <summary>
        /// Height 0 is the bottom and 1 the top; the clamp keeps the end colours in margins and
        /// below the line of a text.
        /// </summary>
        public Color At(float height) => Top == Bottom ? Top : Color.Lerp(Bottom, Top, Math.Clamp(height, 0, 1));
    }
}
