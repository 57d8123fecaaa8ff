/*
 * Checks that victories and meals turn into experience for the player. The constructor wires the
 * handler to bare models and registers one wild kind and one that is not. The handler counts only
 * between Initialize and Dispose, and the tests raise the events themselves, without a fight.
 * Experience adds up within a test, so each expected number includes what came before.
 */
namespace Shoalkin.Game.Tests;

public class XpEventsTests : WorldTest
{
    /// <summary>
    /// The nulls are parts of the player that these tests must not reach.
    /// </summary>
    private readonly PlayerModel player = new(new(), new(), null!, null!, null!, null!, new PlayerCombatModel(new()), new());
    private readonly NpcSystemModel npcs = new();
    private readonly NpcManager npcManager = new();
    private readonly PlayerXpEventsHandler handler;

    public XpEventsTests()
    {
        AddKind("Shark", isWild: true);
        AddKind("Spouse", isWild: false);
        var levels = new PlayerLevelController(player.progress, new PlayerManager());
        handler = new(player, levels, npcs, npcManager, new EnemyManager { xpPerMight = 2 }, new MightManager());
    }

    [Fact]
    public void Victories_of_the_player_and_its_family_over_wild_creatures_give_experience()
    {
        // One member is there before the handler starts and one comes after, so both ways of
        // getting to know a member are tried.
        var (early, late) = (new FamilyMemberModel(), new FamilyMemberModel());
        var earlyAttacks = Spawn(early);
        handler.Initialize();
        var lateAttacks = Spawn(late);

        // 100 health count 10 and 10 attack power count 10, which makes 20. Times 1.5 that is 30,
        // and at 2 for each the victory brings 60.
        Defeat("Shark", player.combat.damageDealer);
        // Might 0.1 for each health and 1 for each attack power, times 1.5; 2 experience each.
        Assert.Equal(60, player.progress.curXp);
        Defeat("Shark", earlyAttacks);
        Defeat("Shark", lateAttacks);
        Assert.Equal(180, player.progress.curXp);
        Defeat("Spouse", player.combat.damageDealer);
        Assert.Equal(180, player.progress.curXp);

        // The member stays in the lists of the family, so it is this notice alone that has to end
        // the counting.
        player.family.NotifyFamilyMemberDespawned(late);
        Defeat("Shark", lateAttacks);
        Assert.Equal(180, player.progress.curXp);
        handler.Dispose();
        Defeat("Shark", earlyAttacks);
        Defeat("Shark", player.combat.damageDealer);
        Assert.Equal(180, player.progress.curXp);
    }

    [Fact]
    public void A_finished_meal_gives_its_experience()
    {
        handler.Initialize();
        player.satiety.NotifyEatingFinished(new FoodModel { xp = 12 }, satietyDelta: 3);
        Assert.Equal(12, player.progress.curXp);
    }

    /// <summary>
    /// A kind is wild only by its place in CnpcArchetypes; being registered by its id is not
    /// enough.
    /// </summary>
    private void AddKind(string id, bool isWild)
    {
        var kind = new SceneObject(id).Add(new NpcArchetype { maxHealth = new(100), attackPower = new(10) });
        npcManager.ArchetypeIdToConfig.Add(id, kind);
        if (isWild) { npcManager.CnpcArchetypes.Add(kind); }
    }

    /// <summary>
    /// The notice comes last, so that whoever hears it already finds the member's combat model.
    /// </summary>
    private DamageDealerModel Spawn(FamilyMemberModel member)
    {
        var attacks = new DamageDealerModel(10);
        player.family.members.Add(member);
        player.family.spawnedMembers.Add(member);
        player.family.familyMemberToNpcModel.Add(member, new NpcModel { combat = new NpcCombatModel { damageDealer = attacks } });
        player.family.NotifyFamilyMemberSpawned(member);
        return attacks;
    }

    private void Defeat(string kind, DamageDealerModel by)
    {
        var victim = new DamageTakerModel(100);
        // The event carries only the damage taker, so the victim must be registered here for its
        // kind to be found.
        npcs.DamageTakerToNpcModel.Add(victim, new NpcModel { scheme = new NpcScheme(kind, NpcRank.Simple, 0, 1.5f) });
        by.NotifyTargetDestroyed(new(new DamageInfo(100, DamageType.Physical, by, victim)));
    }
}
