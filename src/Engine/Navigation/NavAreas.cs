namespace Shoalkin.Engine;

/// <summary>The kinds of ground, by name. Each has one bit in the masks by which queries, paths and agents choose theirs.</summary>
public static class NavAreas
{
    /// <summary>The mask of every area.</summary>
    public const int All = -1;

    public const int Walkable = 0;
    public const int Water = 1;
    public const int Jump = 2;
    public const int Foam = 3;

    private static readonly List<string> names = ["Walkable", "Water", "Jump", "Foam"];

    /// <summary>The number of an area, -1 if there is none of that name.</summary>
    public static int IndexOf(string name) => names.IndexOf(name);

    /// <summary>The bit of an area, 0 if there is none of that name.</summary>
    public static int MaskOf(string name) => IndexOf(name) is >= 0 and int index ? 1 << index : 0;

    /// <summary>Makes a further area, of which there may be 32, and returns its number.</summary>
    public static int Add(string name)
    {
        if (IndexOf(name) is >= 0 and int known) { return known; }
        if (names.Count == 32) { throw new InvalidOperationException($"There is no room for an area \"{name}\"."); }
        names.Add(name);
        return names.Count - 1;
    }
}
