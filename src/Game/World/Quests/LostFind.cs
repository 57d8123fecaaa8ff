/// <summary>Whoever is to find what lies about does not see why what others have lost or paid has not counted, and is told once in a quest.</summary>
public sealed class LostFind
{
    private bool isTold;

    public static event Action? Picked;

    public void Begin() => isTold = false;

    /// <summary>It lay there for whoever comes.</summary>
    public bool Counts(ResourceOrigin origin)
    {
        if (!isTold && origin is (ResourceOrigin.KilledEnemy or ResourceOrigin.Heap or ResourceOrigin.Chest or ResourceOrigin.Gratitude or ResourceOrigin.Quest))
        {
            isTold = true;
            Picked?.Invoke();
        }
        return origin == ResourceOrigin.Forest;
    }
}
