/// <summary>Whoever is to let certain animals miss does not see why the miss of another has not counted, and is told in both generations.</summary>
public sealed class UncountedMiss
{
    private bool isTold;

    /// <summary>Once in each fight.</summary>
    public static event Action? Happened;

    /// <summary>To be called when a fight begins or ends.</summary>
    public void Begin() => isTold = false;

    /// <summary>Somebody has missed the player with whom it does not count.</summary>
    public void Notice()
    {
        if (!isTold) { Happened?.Invoke(); }
        isTold = true;
    }
}
