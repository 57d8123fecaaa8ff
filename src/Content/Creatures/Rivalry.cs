namespace Shoalkin.Content;

/// <summary>
/// Matches enemies to how the player fares, with all the friends and the talents that it has. Each fight that it wins unhurt makes
/// enemies stronger, one that it hardly survives makes them weaker; a defeat makes all of them much weaker, so that nobody is
/// beaten by the same ones again and again.
/// </summary>
internal abstract class Rivalry : Component
{
    /// <summary>Of the player's health that a good fight leaves at its worst moment.</summary>
    private const float FairHealth = 0.45f;

    /// <summary>The player's level up to which nobody minds its victories.</summary>
    private const int Beginning = 4;

    /// <summary>How much stronger than otherwise victories make enemies at most, besides <see cref="EagernessPerLevel"/>.</summary>
    private const float Eagerness = 0.1f;

    private float share = 1;

    /// <summary>Of the player's health since the fight began, 0..1.</summary>
    private float worstHealth = 1;

    /// <summary>By how much enemies grow for all the health that a fight has left, less what it should have left.</summary>
    public required float AfterVictory { get; init; }

    /// <summary>Of their strength, what a defeat leaves.</summary>
    public required float AfterDefeat { get; init; }

    /// <summary>By how much more with each level victories may make enemies stronger.</summary>
    public required float EagernessPerLevel { get; init; }

    /// <summary>Of the strength that enemies have otherwise.</summary>
    public required FloatRange Limits { get; init; }

    protected abstract int Level { get; }

    /// <summary>The player's, in percent.</summary>
    protected abstract float Health { get; }

    protected override void OnCreate() => Match(share);

    protected override void OnUpdate() => worstHealth = MathF.Min(worstHealth, Health / 100);

    /// <param name="share">Of the strength that enemies have otherwise.</param>
    protected abstract void Match(float share);

    /// <summary>To be called when a fight begins, and when it is over.</summary>
    protected void OnFightChanged(bool isWon)
    {
        if (isWon && Level > Beginning) { Change(1 + (AfterVictory * (worstHealth - FairHealth))); }
        worstHealth = 1;
    }

    protected void OnDefeat() => Change(AfterDefeat);

    private void Change(float factor)
    {
        // Otherwise all that was won before would come back in one night, with the next strength that a level allows.
        float most = Math.Clamp(Eagerness + (EagernessPerLevel * Level), 1, Limits.max);
        share = Math.Clamp(share * factor, Limits.min, most);
        Match(share);
    }
}
