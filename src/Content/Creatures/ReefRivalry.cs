/*
 * Supplies the base class, which moves one share of strength up and down, with the player's level,
 * health and might, and writes that share into the creatures' combat settings. Deaths of enemies
 * add to the might beaten in a fight. When the state of combat changes, a win turns that sum into
 * a new share, and the player's death lowers it. Construct has to run before OnCreate, where the
 * base class sets Share and so needs the player and the settings.
 */
namespace Shoalkin.Content;

/// <summary>The wild become as tough, and their blows at the player as hard, as it can stand.</summary>
internal sealed class ReefRivalry : Rivalry
{
    /// <summary>A champion beats whoever does not dodge. The next time it is to be a fight: beginners come back to the same one.</summary>
    private const int WeightOfChampions = 4;

    private PlayerModel player = null!;
    private NpcSystemModel creatures = null!;
    private NpcCombatConfig enemies = null!;
    private MightManager might = null!;

    protected override float SavedShare { get => EnemyManager.Required.rivalry; set => EnemyManager.Required.rivalry = value; }

    protected override int Level => player.progress.level;

    protected override float Health => player.combat.damageTaker.CurHealthPerc;

    protected override float PlayerAndFamilyMight => might.PlayerAndFamilyMight;

    public void Construct(PlayerModel playerModel, NpcSystemModel npcSystemModel, NpcManager npcManager, MightManager mightManager) =>
        (player, creatures, enemies, might) = (playerModel, npcSystemModel, npcManager.npcCombatConfig, mightManager);

    protected override void OnEnable()
    {
        player.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        NpcModel.Died += OnNpcDied;
    }

    protected override void OnDisable()
    {
        player.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        // The event is static and would keep this component alive, and counting, after it is
        // disabled.
        NpcModel.Died -= OnNpcDied;
    }

    /// <summary>
    /// Toughness grows only with the root: a share of 1.44 gives force 1.44 and toughness 1.2.
    /// </summary>
    protected override void Match(float share) => (enemies.rivalForce, enemies.rivalToughness) = (share, MathF.Sqrt(share));

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        // Died is raised for creatures of any squad, so those that are no enemies are left out.
        if (creatures.IsEnemy(args.squad)) { OnKilled(might.MightOf(args.npc.combat.damageTaker, args.npc.combat.damageDealer)); }
    }

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        // Without a win this only clears the worst health and the might beaten, so nothing carries
        // over into the next fight.
        OnFightChanged(isWon: args.cause == PlayerCombatModel.ChangeCombatStateCause.WonFight);
        // The weight is an exponent: were AfterDefeat 0.9, a champion's victory would leave 0.9^4,
        // about 0.66.
        if (args.cause == PlayerCombatModel.ChangeCombatStateCause.Died) { OnDefeat(FightsChampion() ? WeightOfChampions : 1); }
    }

    private bool FightsChampion()
    {
        foreach (var squad in creatures.SpawnedSquads)
        {
            if (squad is { IsInCombat: true, HasChampion: true }) { return true; }
        }
        return false;
    }
}
