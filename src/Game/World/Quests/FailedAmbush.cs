/// <summary>Whoever is to bite unnoticed does not see why the first bite into a squad has not counted, and is told in both generations.</summary>
public sealed class FailedAmbush
{
    /// <summary>Seconds in which a bite leads to a fight, if it does.</summary>
    private const float answer = 1;

    /// <summary>The squads that the player has bitten in this fight.</summary>
    private readonly HashSet<object> bitten = [];

    private float lastBite;

    public static event Action? Happened;

    /// <summary>To be called every frame: the bite that ends a fight is heard of after its end, and still belongs to it.</summary>
    public void Update(bool isFighting)
    {
        if (!isFighting && Time.Now - lastBite > answer) { bitten.Clear(); }
    }

    /// <summary>The player has bitten somebody with whom it would count.</summary>
    public void Judge(object squad, bool isUnnoticed)
    {
        if (bitten.Add(squad) && !isUnnoticed) { Happened?.Invoke(); }
        lastBite = Time.Now;
    }
}
