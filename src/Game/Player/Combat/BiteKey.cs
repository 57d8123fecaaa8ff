/// <summary>The key to bite. While it is held, a press comes in each frame.</summary>
public sealed class BiteKey(DamageDealer dealer)
{
    /// <summary>Seconds from which on a press is no tap any more: whoever lets go then wants to stop.</summary>
    public const float LongestTap = 0.3f;

    /// <summary>Seconds without a press that only mean that another button takes its turn.</summary>
    public const float ChangeOfButtons = 0.1f;

    /// <summary>Seconds between two taps, in which the player goes on.</summary>
    private const float pauseBetweenTaps = 0.4f;

    private float start;
    private float last = float.NegativeInfinity;

    /// <summary>Seconds since the last press.</summary>
    public float RestsFor => Time.Now - last;

    /// <summary>So far: it may still be held.</summary>
    public bool IsTap => last - start < LongestTap;

    /// <summary>Whoever lets go in the middle of a bite wants it to land all the same.</summary>
    public bool IsHeld => RestsFor <= (IsTap || dealer.IsAttackingWithHit ? pauseBetweenTaps : ChangeOfButtons);

    /// <summary>To be called in each frame in which it is held.</summary>
    public void Press()
    {
        if (RestsFor > ChangeOfButtons) { start = Time.Now; }
        last = Time.Now;
    }
}
