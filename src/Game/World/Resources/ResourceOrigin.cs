/// <summary>Where a find came from.</summary>
[Flags]
public enum ResourceOrigin
{
    Other = 0,

    /// <summary>Found in the world.</summary>
    Forest = 1,
    Heap = 2,
    Gratitude = 4,
    KilledEnemy = 8,
    Chest = 16,
    Cheat = 32,
    Quest = 64,
    AllMask = int.MaxValue,
}
