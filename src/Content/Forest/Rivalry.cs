namespace Shoalkin.Content;

/// <summary>
/// Matches enemies to how the player's wolf fares, with all the friends and the magic that it has. Each fight that it wins unhurt makes
/// those who come next stronger, one that it hardly survives makes them weaker; a defeat makes all of them much weaker, so that one that
/// woke without its magic is not beaten again.
/// </summary>
internal sealed class Rivalry : Component
{
    /// <summary>By how much enemies grow for all the health that a fight has left, less what it should have left.</summary>
    private const float AfterVictory = 0.3f;
    private const float AfterDefeat = 0.7f;

    /// <summary>Of the wolf's health that a good fight leaves at its worst moment.</summary>
    private const float FairHealth = 0.45f;

    /// <summary>The player's level up to which nobody minds its victories.</summary>
    private const int Beginning = 4;

    /// <summary>How much mightier than otherwise victories make enemies at most, and by how much more with each level.</summary>
    private const float Eagerness = 0.1f;
    private const float EagernessPerLevel = 0.2f;

    /// <summary>Of the might that enemies have otherwise.</summary>
    private static readonly FloatRange limits = new(0.6f, 2);

    private float share = 1;

    /// <summary>Of the wolf's health since the fight began, 0..1.</summary>
    private float worstHealth = 1;

    /// <summary>What the weakest and the strongest squads are worth, as percentages by which that differs from the player's might: at its first level and at its last.</summary>
    public required (Vector2 First, Vector2 Last) Might { get; init; }

    private static bool IsBeaten => PlayerSpawner_Legacy.Player is { IsAlive: false };

    protected override void OnCreate() => Match(1);

    protected override void OnEnable()
    {
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnInCombatStateChanged;
        PlayerSpawner_Legacy.PlayerRespawning += OnPlayerRespawning;
    }

    protected override void OnDisable()
    {
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnInCombatStateChanged;
        PlayerSpawner_Legacy.PlayerRespawning -= OnPlayerRespawning;
    }

    protected override void OnUpdate()
    {
        if (PlayerSpawner_Legacy.Player is { } wolf) { worstHealth = MathF.Min(worstHealth, wolf.DamageTaker.CurHealthPerc / 100); }
    }

    private void Match(float change)
    {
        // Otherwise all that was won before would come back in one night, with the next strength that a level allows.
        float most = Math.Clamp(Eagerness + (EagernessPerLevel * PlayerManager_Legacy.Required.level), 1, limits.max);
        share = Math.Clamp(share * change, limits.min, most);
        SceneObject.Get<EnemySpawner_Legacy>().mightRange = new(Of(Might.First), Of(Might.Last));
    }

    private Vector2 Of(Vector2 percent) => ((percent + new Vector2(100)) * share) - new Vector2(100);

    private void OnInCombatStateChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args)
    {
        bool isNoticed = PlayerManager_Legacy.Required.level > Beginning;
        if (isNoticed && args.cause == PlayerDamageDealer_Legacy.ChangeCombatStateCause.WonFight) { Match(1 + (AfterVictory * (worstHealth - FairHealth))); }
        worstHealth = 1;
    }

    /// <summary>The forest fills anew as soon as the wolf lives again.</summary>
    private void OnPlayerRespawning()
    {
        if (IsBeaten) { Match(AfterDefeat); }
    }
}
