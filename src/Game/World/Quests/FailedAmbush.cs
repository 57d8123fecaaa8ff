/// <summary>
/// Whoever is to bite unnoticed does not see why the first bite of a fight has not counted. That is told once a quest, in both
/// generations.
/// </summary>
public sealed class FailedAmbush
{
    private bool isFirstBite;
    private bool isTold;

    public static event Action? Happened;

    /// <summary>A quest begins, perhaps in the middle of a fight.</summary>
    public void Begin(bool isFighting) => (isFirstBite, isTold) = (!isFighting, false);

    public void BeginFight() => isFirstBite = true;

    /// <summary>The player has bitten somebody with whom it would count.</summary>
    public void Judge(bool isUnnoticed)
    {
        bool isMissed = isFirstBite && !isUnnoticed;
        isFirstBite = false;
        if (!isMissed || isTold) { return; }
        isTold = true;
        Happened?.Invoke();
    }
}
