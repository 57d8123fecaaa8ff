/*
 * Checks what companions do for the wolf: coins, drawing enemies away, how long they stay and how
 * they leave. A test starts the forest with chosen homes, lets enemies come after the wolf where
 * it needs them, and then adds a friend. That takes three steps in this order: AddAlly creates it,
 * the NpcSpawned event announces it, and AddCompanion makes its squad follow the wolf. One test
 * loads a saved companion instead.
 */
using System.Linq;
using static Shoalkin.Game.Tests.Wilds;

namespace Shoalkin.Game.Tests;

/// <summary>What it is good for to have a friend in the forest.</summary>
public class ForestFriendTests : WorldTest
{
    /// <summary>
    /// The extra coins for the weakest archetype, read anew at each call, so a test can compare
    /// them before and after a friend joins.
    /// </summary>
    private static int CoinsForHares => (int)EnemyManager_Legacy.Required.archetypesExtraGems.Find(static extra => extra.archetypeId == "AWeak")!.extraGems;

    [Theory]
    [InlineData("Badger", 0, false)]
    [InlineData("Beaver", 1, true)]
    public void A_beaver_finds_coins_and_draws_all_enemies_away_from_the_wolf(string kind, int coinsForHares, bool drawsAway)
    {
        Vector3[] homes = [new(0, 0, 20), new(14, 0, 20), new(-14, 0, 20)];
        // The same minimum and maximum leave nothing to chance: three squads, one for each home.
        Start(homes, static (enemies, _) => (enemies.squadCountMin, enemies.squadCountMax) = (new(3, 3), new(3, 3)));
        PlayerManager_Legacy.Required.deadpool = true;
        var attackers = new List<DamageDealer_Legacy>();
        Go(new Vector3(0, 0, 16));
        Assert.True(Until(() => CountAttackers() > 0));
        // The boss is at home, and does not care.
        Assert.DoesNotContain(Enemies.Boss!.DamageDealer, attackers);
        Assert.Equal((false, 0), (Wolf.DamageDealer.IsBossFight(), CoinsForHares));

        var friend = OlderCreature.AddAlly(AllyManager.Required.IdToScheme[kind], Wolf.Transform.Position + new Vector3(0, 0, -2));
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", friend);
        Allies.AddCompanion(friend.Squad!);
        // For the badger the two seconds must run out with attackers left, so Until returns false;
        // for the beaver the last one turns away in time.
        Assert.Equal(drawsAway, Until(() => CountAttackers() == 0, longest: 2));
        Assert.Equal(coinsForHares, CoinsForHares);

        int CountAttackers()
        {
            TargetDistributor_Legacy.Required.GetPlayerAttackers(attackers);
            return attackers.Count;
        }
    }

    [Fact]
    public void A_champion_turns_from_the_beaver_back_to_the_wolf_that_bites_it()
    {
        // From 1 to 1, so that there is exactly one champion to follow.
        Start([new(0, 0, 20)], static (enemies, _) => enemies.minibossCountMax = new(1, 1));
        PlayerManager_Legacy.Required.deadpool = true;
        Go(new Vector3(0, 0, 16));
        Run(1);
        var champion = Enemies.SpawnedNPCs.First(static npc => npc.Rank == EnemyRank.MiniBoss);
        Assert.True(Until(IsAfterWolf));

        var friend = OlderCreature.AddAlly(AllyManager.Required.IdToScheme["Beaver"], Wolf.Transform.Position + new Vector3(0, 0, -2));
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", friend);
        Allies.AddCompanion(friend.Squad!);
        Assert.True(Until(() => !IsAfterWolf(), longest: 2));
        // The harm hardly matters, only who did it: a single point must be enough to bring the
        // champion back within a second.
        Hit(champion, 1);
        Assert.True(Until(IsAfterWolf, longest: 1));

        bool IsAfterWolf() => TargetDistributor_Legacy.Required.IsAfterPlayer(champion.DamageDealer);
    }

    [Fact]
    public void Whoever_learns_to_keep_friends_for_longer_keeps_those_whom_it_has()
    {
        Start([], static (_, _) => { });
        Run(1);
        var friend = OlderCreature.AddAlly(AllyManager.Required.IdToScheme["Badger"], Wolf.Transform.Position + new Vector3(0, 0, -2)).Squad!;
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", friend.AliveMembers[0]);
        Allies.AddCompanion(friend);
        Run(10);
        float left = Allies.CompanionSquadTimers[friend].TimeLeft;
        AllyManager.Required.companionTime = new ModChar(AllyManager.Required.companionTime + 50);
        Run(1);
        // The 50 seconds are added to the running timer too, and one second has passed since: 50 -
        // 1 = 49.
        Assert.Equal(left + 49, Allies.CompanionSquadTimers[friend].TimeLeft, 0.5f);
    }

    /// <summary>Half a minute after its farewell it still limped beside the wolf.</summary>
    [Fact]
    public void A_beaten_friend_goes_home_at_once()
    {
        Start([new(0, 0, 20)], static (_, _) => { });
        Run(1);
        AllyManager.Required.SavedCompanions.Add(("Beaver", 60));
        Allies.LoadCompanions();
        Run(1);
        var friend = Allies.CompanionSquadTimers.Keys.First().AliveMembers[0];
        var place = friend.Position;
        // Far more damage than it can bear, yet the friend stays alive: beaten, it only stops
        // being a companion.
        friend.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 1000, null);
        Run(10);
        Assert.Equal((true, false), (friend.DamageTaker.IsAlive, Allies.PlayerHasCompanions));
        // After ten seconds it must have moved 8 to 12 from where it was beaten, so it neither
        // lingers nor vanishes to a distant place.
        Assert.InRange(Vector3.Distance(friend.Position, place), 8, 12);
    }
}
