using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// Cuts a sheet to the outline of its picture with a few straight lines on either side: what is see-through takes as long to draw
/// as the rest.
/// </summary>
internal sealed class SheetOutline
{
    /// <summary>Times that each line is brought a part of the way to the picture. All at once, the first would leave no room for the others.</summary>
    private const int Rounds = 14;

    private const float Part = 0.4f;

    /// <summary>Of the height: strips are no lower.</summary>
    private const float Lowest = 0.03f;

    private readonly float[][] sides;

    /// <param name="isSeen">Asked by column and row, from the lower left.</param>
    public SheetOutline(int strips, int columns, int rows, Func<int, int, bool> isSeen)
    {
        sides = [new float[rows], new float[rows]];
        int first = rows, last = 0;
        for (int row = 0; row < rows; row++)
        {
            int left = 0, right = columns;
            while (left < right && !isSeen(left, row)) { left++; }
            while (right > left && !isSeen(right - 1, row)) { right--; }
            (sides[0][row], sides[1][row]) = left == right ? (float.NegativeInfinity, float.NegativeInfinity) : (1 - (2f * left / columns), (2f * right / columns) - 1);
            if (left == right) { continue; }
            (first, last) = (Math.Min(first, row), row + 1);
        }
        Heights = new float[strips + 1];
        for (int i = 0; i <= strips; i++) { Heights[i] = float.Lerp(first, last, i / (float)strips) / rows; }
        (Lefts, Rights) = (new float[strips + 1], new float[strips + 1]);

        float area = Fit();
        for (float step = 0.1f; step > 0.02f; step /= 2)
        {
            for (int i = 1; i < strips; i++)
            {
                area = TryMove(i, step, area);
                area = TryMove(i, -step, area);
            }
        }
        Fit();
    }

    /// <summary>Of a picture whose right is up, as blades are painted.</summary>
    public static SheetOutline OfLying(Texture picture, float cutoff, int strips) =>
        new(strips, picture.Height, picture.Width, (column, row) => picture.Pixels[(((column * picture.Width) + row) * 4) + 3] >= cutoff * 255);

    /// <summary>Of the strips' borders, from 0 at the picture's foot to 1.</summary>
    public float[] Heights { get; }

    /// <summary>How far it reaches to the left of its middle at each of the heights, up to 1.</summary>
    public float[] Lefts { get; }

    public float[] Rights { get; }

    /// <summary>Adds what is seen of a sheet.</summary>
    /// <param name="cornerAt">Asked for the place of a corner on the whole sheet, 0..1 from its foot and from its left.</param>
    public void Cut(MeshDraft draft, Func<float, float, Corner> cornerAt) => draft.Sheet(Heights.Length - 1, 1, (up, right) =>
    {
        int border = (int)MathF.Round(up * (Heights.Length - 1));
        return cornerAt(Heights[border], (1 + (right > 0 ? Rights[border] : -Lefts[border])) / 2);
    });

    private float TryMove(int border, float step, float area)
    {
        float was = Heights[border];
        Heights[border] = Math.Clamp(was + step, Heights[border - 1] + Lowest, Heights[border + 1] - Lowest);
        float moved = Fit();
        if (moved < area) { return moved; }
        Heights[border] = was;
        return area;
    }

    /// <summary>Brings the lines as near to the picture as they get.</summary>
    /// <returns>What they enclose.</returns>
    private float Fit() => Fit(sides[0], Lefts) + Fit(sides[1], Rights);

    private float Fit(float[] reaches, float[] knots)
    {
        Array.Fill(knots, 1);
        for (int round = 1; round <= Rounds; round++)
        {
            for (int i = 0; i < knots.Length; i++) { knots[i] = float.Lerp(knots[i], LeastAt(i, reaches, knots), round == Rounds ? 1 : Part); }
        }
        float area = 0;
        for (int i = 0; i + 1 < knots.Length; i++) { area += (knots[i] + knots[i + 1]) * (Heights[i + 1] - Heights[i]); }
        return area;
    }

    /// <summary>How far a line must reach at one of the heights, as it runs at the others.</summary>
    private float LeastAt(int knot, float[] reaches, float[] knots)
    {
        float least = -1;
        for (int i = Math.Max(knot - 1, 0); i <= knot && i + 1 < knots.Length; i++)
        {
            float foot = Heights[i], height = Heights[i + 1] - foot, other = knots[i == knot ? i + 1 : i];
            int end = Math.Min((int)MathF.Ceiling(Heights[i + 1] * reaches.Length), reaches.Length);
            for (int row = (int)(foot * reaches.Length); row < end; row++)
            {
                // Both corners of its outermost pixel.
                for (int edge = row; edge <= row + 1; edge++)
                {
                    float up = Math.Clamp(((edge / (float)reaches.Length) - foot) / height, 0, 1), share = i == knot ? 1 - up : up;
                    if (share > 0.001f) { least = MathF.Max(least, (reaches[row] - (other * (1 - share))) / share); }
                }
            }
        }
        return least;
    }
}
