/// <summary>Whoever is to bite unnoticed does not see why the first bite of a fight has not counted, and is told in both generations.</summary>
public sealed class FailedAmbush
{
    private bool isFirstBite;

    public static event Action? Happened;

    /// <summary>A quest begins, perhaps in the middle of a fight.</summary>
    public void Begin(bool isFighting) => isFirstBite = !isFighting;

    public void BeginFight() => isFirstBite = true;

    /// <summary>The player has bitten somebody with whom it would count.</summary>
    public void Judge(bool isUnnoticed)
    {
        if (isFirstBite && !isUnnoticed) { Happened?.Invoke(); }
        isFirstBite = false;
    }
}
