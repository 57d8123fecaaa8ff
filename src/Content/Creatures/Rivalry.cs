namespace Shoalkin.Content;

/// <summary>
/// Matches enemies to how the player fares, with all the friends and the talents that it has. Each fight that it wins makes them
/// stronger, the more the less it was hurt, and each defeat makes them weaker. So they come to rest where whoever only holds one
/// key wins about two of three fights against its equals. Whoever plays well meets stronger ones, and beats these, too.
/// </summary>
internal abstract class Rivalry : Component
{
    /// <summary>Of the player's health since the fight began, 0..1.</summary>
    private float worstHealth = 1;

    /// <summary>Might of all whom the player and its family have beaten in this fight.</summary>
    private float beaten;

    /// <summary>By how much enemies grow for all the health that a fight has left at its worst moment, less what it should have left.</summary>
    public required float AfterVictory { get; init; }

    /// <summary>Of their strength, what a defeat leaves.</summary>
    public required float AfterDefeat { get; init; }

    /// <summary>The player's level up to which victories only make up for defeats.</summary>
    public required int Beginning { get; init; }

    /// <summary>By how much more with each level after the <see cref="Beginning"/> victories may make enemies stronger.</summary>
    public required float EagernessPerLevel { get; init; }

    /// <summary>Of the strength that enemies have otherwise.</summary>
    public required FloatRange Limits { get; init; }

    /// <summary>Part of the player's health that it may take to beat enemies as mighty as the player and its family.</summary>
    public required float FairToll { get; init; }

    /// <summary>Of the strength that enemies have otherwise, what they have now.</summary>
    public float Share
    {
        get => SavedShare;
        set
        {
            // Otherwise all that was won before would come back in one night, with the next strength that a level allows.
            float most = Math.Clamp(1 + (EagernessPerLevel * (Level - Beginning)), 1, Limits.max);
            SavedShare = Math.Clamp(value, Limits.min, most);
            Match(SavedShare);
        }
    }

    /// <summary>Whoever comes back the next day is met as it was left.</summary>
    protected abstract float SavedShare { get; set; }

    protected abstract int Level { get; }

    /// <summary>The player's, in percent.</summary>
    protected abstract float Health { get; }

    protected abstract float PlayerAndFamilyMight { get; }

    protected override void OnCreate() => Share = SavedShare;

    protected override void OnUpdate() => worstHealth = MathF.Min(worstHealth, Health / 100);

    /// <param name="share">Of the strength that enemies have otherwise.</param>
    protected abstract void Match(float share);

    /// <param name="might">Of an enemy that the player or its family has killed.</param>
    protected void OnKilled(float might) => beaten += might;

    /// <summary>To be called when a fight begins, and when it is over.</summary>
    protected void OnFightChanged(bool isWon)
    {
        if (isWon && beaten > 0)
        {
            // To beat weak ones unhurt is no great deed.
            float fairHealth = Math.Clamp(1.05f - (FairToll * beaten / PlayerAndFamilyMight), 0, 1);
            Share *= 1 + (AfterVictory * (worstHealth - fairHealth));
        }
        (worstHealth, beaten) = (1, 0);
    }

    /// <param name="weight">As many usual defeats as it counts for.</param>
    protected void OnDefeat(int weight = 1) => Share *= MathF.Pow(AfterDefeat, weight);
}
