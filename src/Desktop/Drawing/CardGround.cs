/*
 * Divides a terrain into a grid of square chunks, kept row by row in one array. Take drops the
 * former chunks and sizes the grid, and before it FindVisible finds nothing. FindVisible tests the
 * box of each place and builds a missing chunk once it is in sight; Dispose lets them go.
 */
namespace Shoalkin.Desktop.Drawing;

/// <summary>One terrain on the card, in chunks that are brought there when they first come into sight.</summary>
internal sealed class CardGround : CardCopy
{
    private GroundChunk?[] chunks = [];
    private int columns;

    public GroundGrain Grain { get; } = new();

    public void Take(Terrain terrain)
    {
        // Disposes of Grain too, which must therefore bear being mixed again below.
        Dispose();
        // Rounds up: with 32 cells to a chunk, 33 columns would give one chunk and 34 two.
        columns = ((terrain.Field.Columns - 2) / GroundChunk.Cells) + 1;
        int rows = ((terrain.Field.Rows - 2) / GroundChunk.Cells) + 1;
        chunks = new GroundChunk?[columns * rows];
        Grain.Mix(terrain.Layers);
    }

    public void FindVisible(Terrain terrain, in Eye eye, List<(float Distance, GroundChunk Chunk)> visible)
    {
        var whole = terrain.WorldBounds;
        float side = GroundChunk.Cells * terrain.Field.CellSize;
        for (int i = 0; i < chunks.Length; i++)
        {
            var min = whole.Min + new Vector3(i % columns * side, 0, i / columns * side);
            var bounds = Bounds.Between(min, new Vector3(min.X + side, whole.Max.Y, min.Z + side));
            // Measured to the nearest point of the box, so it is 0 when the eye is inside.
            float distance = Vector3.Distance(Vector3.Clamp(eye.Position, bounds.Min, bounds.Max), eye.Position);
            if (distance > eye.Far || !eye.Sees(bounds)) { continue; }
            visible.Add((distance, chunks[i] ??= new GroundChunk(terrain, i % columns * GroundChunk.Cells, i / columns * GroundChunk.Cells)));
        }
    }

    public override void Dispose()
    {
        foreach (var chunk in chunks)
        {
            chunk?.Dispose();
        }
        chunks = [];
        Grain.Dispose();
    }
}
