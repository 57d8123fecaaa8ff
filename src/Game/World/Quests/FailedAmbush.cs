/// <summary>Whoever is to bite unnoticed does not see why the first bite of a fight has not counted, and is told in both generations.</summary>
public sealed class FailedAmbush
{
    /// <summary>Seconds in which a bite leads to a fight, if it does.</summary>
    private const float answer = 1;

    private bool hasBitten;
    private float lastBite;

    public static event Action? Happened;

    /// <summary>To be called every frame: the bite that ends a fight is heard of after its end, and still belongs to it.</summary>
    public void Update(bool isFighting)
    {
        if (!isFighting && Time.Now - lastBite > answer) { hasBitten = false; }
    }

    /// <summary>The player has bitten somebody with whom it would count.</summary>
    public void Judge(bool isUnnoticed)
    {
        if (!hasBitten && !isUnnoticed) { Happened?.Invoke(); }
        (hasBitten, lastBite) = (true, Time.Now);
    }
}
