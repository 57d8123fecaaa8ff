namespace Shoalkin.Content;

/// <summary>Blows at the wolf become as hard as it can stand, and the forest fills with as mighty animals.</summary>
internal sealed class ForestRivalry : Rivalry
{
    /// <summary>Of the usual might. Beyond that only blows grow harder: whoever fights well would need a minute for each fight.</summary>
    private const float LargestCrowd = 1.3f;

    /// <summary>What the weakest and the strongest squads are worth, as percentages by which that differs from the player's might: at its first level and at its last.</summary>
    public required (Vector2 First, Vector2 Last) Might { get; init; }

    protected override float SavedShare { get => EnemyManager_Legacy.Required.rivalry; set => EnemyManager_Legacy.Required.rivalry = value; }

    protected override int Level => PlayerManager_Legacy.Required.level;

    protected override float PlayerAndFamilyMight => EnemySpawner_Legacy.Required.PlayerAndFamilyMight;

    protected override float Health => PlayerSpawner_Legacy.Player?.DamageTaker.CurHealthPerc ?? 100;

    protected override void OnEnable()
    {
        PlayerDamageDealer_Legacy.InCombatStateChanged += OnInCombatStateChanged;
        PlayerSpawner_Legacy.PlayerRespawning += OnPlayerRespawning;
        DamageDealer_Legacy.Killed += OnKilled;
    }

    protected override void OnDisable()
    {
        PlayerDamageDealer_Legacy.InCombatStateChanged -= OnInCombatStateChanged;
        PlayerSpawner_Legacy.PlayerRespawning -= OnPlayerRespawning;
        DamageDealer_Legacy.Killed -= OnKilled;
    }

    protected override void Match(float share)
    {
        share = MathF.Min(share, LargestCrowd);
        SceneObject.Get<EnemySpawner_Legacy>().mightRange = new(Of(Might.First), Of(Might.Last));

        Vector2 Of(Vector2 percent) => ((percent + new Vector2(100)) * share) - new Vector2(100);
    }

    /// <summary>Easy prey says nothing about how it fares.</summary>
    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (killer.IsOfPlayersPack && target is NPCDamageTaker_Legacy { Npc: { IsEnemy: true, IsPrey: false } animal }) { OnKilled(animal.Might); }
    }

    private void OnInCombatStateChanged(object? sender, PlayerDamageDealer_Legacy.InCombatStateChangedArgs args) =>
        OnFightChanged(isWon: args.cause == PlayerDamageDealer_Legacy.ChangeCombatStateCause.WonFight);

    /// <summary>The forest fills anew as soon as the wolf lives again. Coming home for another reason is no defeat.</summary>
    private void OnPlayerRespawning()
    {
        if (PlayerSpawner_Legacy.Player is { IsAlive: false }) { OnDefeat(); }
    }
}
