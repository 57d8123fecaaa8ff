namespace Shoalkin.Content;

/// <summary>Places around the player, drawn line by line: o for each that somebody may take. The player looks up the page.</summary>
internal static class Formation
{
    /// <summary>Where nobody may be.</summary>
    public static List<CellPosition> FindGaps(string[] formation)
    {
        var gaps = new List<CellPosition>();
        for (int line = 0; line < formation.Length; line++)
        {
            for (int column = 0; column < formation[line].Length; column++)
            {
                if (formation[line][column] != 'o') { gaps.Add(new(formation.Length - 1 - line, column)); }
            }
        }
        return gaps;
    }
}
