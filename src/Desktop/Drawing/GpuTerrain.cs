/*
 * Cuts a height field into square chunks, numbered row by row, and draws those in sight. Take
 * comes first: it finds the height range of each chunk, the occlusion and the mixed texture, but
 * leaves the chunks unbuilt. FindVisible then builds what is missing and sets its level of detail.
 * Draw relies on that, both for the chunk itself and for the neighbours whose edges it must meet.
 */
namespace Shoalkin.Desktop.Drawing;

/// <summary>One terrain on the card, in chunks that are brought there when they first come into sight.</summary>
internal sealed class GpuTerrain : RenderCopy
{
    private GroundChunk?[] chunks = [];
    private (float Lowest, float Highest)[] heights = [];
    private TerrainOcclusion? occlusion;
    private int columns;
    private int rows;

    public GroundDetailTexture Grain { get; } = new();

    public void Take(Terrain terrain)
    {
        Dispose();
        // Columns counts corners, one more than the cells, and a begun chunk counts whole: 17
        // corners make one chunk, 18 make two.
        columns = ((terrain.Field.Columns - 2) / GroundChunk.Cells) + 1;
        rows = ((terrain.Field.Rows - 2) / GroundChunk.Cells) + 1;
        chunks = new GroundChunk?[columns * rows];
        heights = new (float, float)[chunks.Length];
        for (int i = 0; i < heights.Length; i++)
        {
            heights[i] = FindHeights(terrain.Field, i % columns * GroundChunk.Cells, i / columns * GroundChunk.Cells);
        }
        occlusion = new TerrainOcclusion(terrain.Field);
        Grain.Mix(terrain.Layers);
    }

    /// <summary>Finds the numbers of the chunks in sight.</summary>
    public void FindVisible(Terrain terrain, in ViewFrustum eye, List<(float Distance, int Chunk)> visible)
    {
        var corner = terrain.Transform.Position;
        float side = GroundChunk.Cells * terrain.Field.CellSize;
        for (int i = 0; i < chunks.Length; i++)
        {
            // The heights are relative to the terrain, so its position is added. At the far edges
            // the box may reach beyond the field, which makes it too large but not too small.
            var min = corner + new Vector3(i % columns * side, heights[i].Lowest, i / columns * side);
            var bounds = Bounds.Between(min, new Vector3(min.X + side, corner.Y + heights[i].Highest, min.Z + side));
            if (!eye.Sees(bounds)) { continue; }
            // Built once and then kept until Dispose, while the level of detail follows the
            // distance at every call.
            float distance = eye.DistanceTo(bounds);
            (chunks[i] ??= new GroundChunk(terrain, i % columns * GroundChunk.Cells, i / columns * GroundChunk.Cells)).Adapt(distance, eye.Far);
            visible.Add((distance, i));
        }
    }

    public bool Hides(Terrain terrain, Vector3 from, in Bounds bounds)
    {
        var corner = terrain.Transform.Position;
        // The occlusion is built from the bare field, so the eye and the box are moved into its
        // space.
        return occlusion!.Hides(from - corner, new Bounds(bounds.Center - corner, bounds.Size));
    }

    /// <summary>Draws a chunk in sight and returns the number of its triangles.</summary>
    public int Draw(int number, GpuGroundIndices nets)
    {
        var (column, row) = (number % columns, number / columns);
        // A neighbour that is beyond the edge or not yet built is null and counts as having the
        // finest step.
        var (indices, count) = nets.Of(chunks[number]!.NetBetween(
            column > 0 ? chunks[number - 1] : null,
            column < columns - 1 ? chunks[number + 1] : null,
            row > 0 ? chunks[number - columns] : null,
            row < rows - 1 ? chunks[number + columns] : null));
        chunks[number]!.Draw(indices, count);
        return count / 3;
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

    private static (float Lowest, float Highest) FindHeights(HeightField field, int firstColumn, int firstRow)
    {
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        // The upper bound is included because 16 cells have 17 corners, the last of them shared
        // with the next chunk.
        for (int row = firstRow; row <= Math.Min(firstRow + GroundChunk.Cells, field.Rows - 1); row++)
        {
            for (int column = firstColumn; column <= Math.Min(firstColumn + GroundChunk.Cells, field.Columns - 1); column++)
            {
                lowest = MathF.Min(lowest, field[column, row]);
                highest = MathF.Max(highest, field[column, row]);
            }
        }
        return (lowest, highest);
    }
}
