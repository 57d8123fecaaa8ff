using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The colours of a map, and how its heights are drawn.</summary>
/// <param name="Ink">Of lines and shades.</param>
/// <param name="Light">Of slopes towards the north-west.</param>
/// <param name="Steepness">Metres that a slope rises in one metre where it is shaded by half.</param>
/// <param name="ContourStep">Metres from one contour line up to the next.</param>
internal sealed record MapStyle(Color Ink, Color Light, float Steepness, float ContourStep);

/// <summary>A picture on the map.</summary>
/// <param name="Place">Of its foot.</param>
/// <param name="Size">Metres along its sides.</param>
internal readonly record struct MapSign(Sprite Sprite, Vector2 Place, float Size);

/// <summary>Paints maps as if by hand: washes of colour on paper, shaded slopes, contour lines, and a few signs.</summary>
internal sealed class MapPainter
{
    public const int Size = 1024;

    /// <summary>A new world keeps the processors busy by itself.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(4);

    private readonly float reach;
    private readonly float pixelsPerMetre;
    private readonly byte[] pixels = new byte[Size * Size * 4];

    private MapPainter(float reach) => (this.reach, pixelsPerMetre) = (reach, Size / (reach * 2));

    /// <summary>A map that is painted when somebody first looks at it.</summary>
    public static Texture Prepare(string name, Func<byte[]> paint) =>
        ReadyMade.Get(name, () => new Texture(Size, Size, name, paint) { Repeats = false, HasMipMaps = false });

    /// <summary>Has a picture painted in the background once the world has begun, so that the map opens at once.</summary>
    public static void PaintSoon(Texture map) => BackgroundThreads.RunAfter(patience, map.Prepare);

    /// <param name="reach">Metres from the middle to each edge of the picture.</param>
    /// <param name="washAt">The colour of a place, east and north of the middle, at its height.</param>
    /// <param name="signs">Later ones lie on top.</param>
    public static byte[] Paint(float reach, MapRelief relief, MapStyle style, Func<Vector2, float, Color> washAt, IEnumerable<MapSign> signs)
    {
        var painter = new MapPainter(reach);
        ParallelWork.For(0, Size, row => painter.PaintRow(row, relief, style, washAt));
        foreach (var sign in signs) { painter.Draw(sign); }
        return painter.pixels;
    }

    private void PaintRow(int row, MapRelief relief, MapStyle style, Func<Vector2, float, Color> washAt)
    {
        for (int column = 0; column < Size; column++)
        {
            var place = (new Vector2(column + 0.5f, Size - row - 0.5f) / pixelsPerMetre) - new Vector2(reach);
            var (height, slope) = relief.At(place);
            var color = washAt(place, height);
            float lit = Vector2.Dot(slope, new Vector2(0.7f, -0.7f)) / style.Steepness;
            lit /= 1 + MathF.Abs(lit);
            color = lit > 0 ? Color.Lerp(color, style.Light, lit * 0.55f) : Color.Lerp(color, style.Ink, lit * -0.6f);
            color = Color.Lerp(color, style.Ink, ContourAt(height, slope.Length(), style.ContourStep) * 0.3f);
            // No paper is quite even, and no wash.
            float grain = (Noise.At(new Vector3(column, row, 0) * 0.45f) * 0.05f) + (Noise.At(new Vector3(column, row, 90) * 0.03f) * 0.08f);
            // Its edges have darkened.
            float toEdge = (Size / 2) - MathF.Max(MathF.Abs(column + 0.5f - (Size / 2)), MathF.Abs(row + 0.5f - (Size / 2)));
            color = Color.Lerp(color, style.Ink, 0.5f * MathF.Exp(toEdge / -9));
            Write(((row * Size) + column) * 4, color * (1.03f - grain));
        }
    }

    /// <summary>How much of a contour line there is at a place, 0..1. On a cliff they would run into each other, and on level ground wander about.</summary>
    private float ContourAt(float height, float steepness, float step)
    {
        float apart = step * pixelsPerMetre / MathF.Max(steepness, 0.02f);
        float lines = height / step;
        float away = MathF.Abs(lines - MathF.Round(lines)) * apart;
        return Math.Clamp(1.2f - away, 0, 1) * Smooth.Step(7, 12, apart) * Smooth.Step(0.05f, 0.15f, steepness);
    }

    private void Draw(MapSign sign)
    {
        float size = sign.Size * pixelsPerMetre;
        var (left, top) = (((sign.Place.X + reach) * pixelsPerMetre) - (size / 2), ((reach - sign.Place.Y) * pixelsPerMetre) - size);
        float units = sign.Sprite.Size.X / size;
        for (int row = Math.Max((int)top, 0); row < Math.Min(top + size, Size); row++)
        {
            for (int column = Math.Max((int)left, 0); column < Math.Min(left + size, Size); column++)
            {
                var point = new Vector2(column + 0.5f - left, top + size - row - 0.5f) * units;
                int pixel = ((row * Size) + column) * 4;
                foreach (var layer in sign.Sprite.Layers)
                {
                    float share = Math.Clamp(0.5f - (layer.Shape.Distance(point) / MathF.Max(units, layer.Softness)), 0, 1);
                    if (share == 0) { continue; }
                    var color = Color.Lerp(layer.Bottom, layer.Top, point.Y / sign.Sprite.Size.Y);
                    Write(pixel, Color.Lerp(new Color(pixels[pixel] / 255f, pixels[pixel + 1] / 255f, pixels[pixel + 2] / 255f), color, share * color.A));
                }
            }
        }
    }

    private void Write(int pixel, Color color) => (pixels[pixel], pixels[pixel + 1], pixels[pixel + 2], pixels[pixel + 3]) = (ToByte(color.R), ToByte(color.G), ToByte(color.B), 255);

    private static byte ToByte(float part) => (byte)((Math.Clamp(part, 0, 1) * 255) + 0.5f);
}
