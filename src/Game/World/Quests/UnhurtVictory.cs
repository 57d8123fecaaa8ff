/// <summary>Whoever is to win without being hurt does not see why a victory has not counted, and is told in both generations.</summary>
public sealed class UnhurtVictory
{
    /// <summary>Of the fight that the player is in.</summary>
    private bool isWounded, hasBeatenMatch;

    /// <summary>Tells whether it was hurt, or has beaten only those who are no match for it.</summary>
    public static event Action<bool>? Missed;

    public void Begin() => isWounded = hasBeatenMatch = false;

    public void Wound() => isWounded = true;

    /// <summary>Somebody has fallen with whom it counts.</summary>
    public void BeatMatch() => hasBeatenMatch = true;

    /// <summary>Somebody has fallen beside the player who is no match for it, and may have fled: then no fight ends with that.</summary>
    public void BeatOther(bool isFighting)
    {
        if (!isFighting) { Missed?.Invoke(false); }
    }

    /// <summary>The player's fight is over, and it lives. Others who only looked on may have gone away.</summary>
    /// <param name="isWon">Else it has fled, perhaps, and knows that it has won nothing, unless somebody fell before.</param>
    public bool Judge(bool isWon)
    {
        if (hasBeatenMatch ? isWounded : isWon) { Missed?.Invoke(hasBeatenMatch); }
        return hasBeatenMatch && !isWounded;
    }
}
