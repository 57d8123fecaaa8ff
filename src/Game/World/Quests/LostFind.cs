/// <summary>Whoever is to find what lies about does not see why what others have lost or paid has not counted, and has to be told.</summary>
public static class LostFind
{
    public static event Action? Picked;

    /// <summary>It lay there for whoever comes.</summary>
    public static bool Counts(ResourceOrigin origin)
    {
        if (origin is ResourceOrigin.KilledEnemy or ResourceOrigin.Heap or ResourceOrigin.Chest or ResourceOrigin.Gratitude or ResourceOrigin.Quest) { Picked?.Invoke(); }
        return origin == ResourceOrigin.Forest;
    }
}
