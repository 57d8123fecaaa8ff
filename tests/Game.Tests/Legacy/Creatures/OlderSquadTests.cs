/*
 * Lets a forest of squads live around the wolf and checks both how they behave and whether the
 * spawner's books stay right. Tests start the forest with chosen homes and settings, move the wolf
 * with Go and let time pass with Run or Until. Squads out of sight exist as records, and those in
 * sight as creatures. Recount therefore counts afresh from both, Counted reads the running totals,
 * and the two texts must be equal.
 */
using System.Linq;
using static Shoalkin.Game.Tests.Wilds;

namespace Shoalkin.Game.Tests;

/// <summary>Who lives in the forest, and what they make of a wolf.</summary>
public class OlderSquadTests : WorldTest
{
    private static readonly Vector3[] homes = [new(30, 0, 0), new(-30, 0, 0), new(0, 0, 110), new(110, 0, 110), new(-110, 0, 110)];

    /// <summary>What there is according to the records and the creatures themselves.</summary>
    private static string Recount()
    {
        // A record whose squad is in the world is counted by its living squad, any other by its
        // saved members. Members without an enemy scheme are dropped, since the totals by rank do
        // not cover them.
        var members = Enemies.SpawnDatas.SelectMany(static record => record.spawnedObject is { } squad
            ? squad.SquadMembers.Select(npc => (npc.EnemyScheme, record))
            : record.squadMembersData.Select(member => (member.enemyScheme, record))).Where(static member => member.Item1 is not null).ToList();
        var ranks = members.CountBy(static member => member.Item1!.rank).OrderBy(static count => count.Key);
        // Simple is a matter of the whole squad's record, whereas a miniboss is recognised by its
        // own rank.
        int simple = members.Count(static member => member.record.IsSimple);
        int minibosses = members.Count(static member => member.Item1!.rank == EnemyRank.MiniBoss);
        return $"{string.Join(" ", ranks)} simple {simple} minibosses {minibosses} allies {Enemies.SpawnDatas.Count(static record => record.isAlly)}";
    }

    private static string Counted()
    {
        // Zeros are left out because a fresh count has no entry for a rank that nobody holds;
        // otherwise equal books would give different texts.
        var ranks = Enemies.RankToSpawnedCount.Where(static count => count.Value != 0).OrderBy(static count => count.Key);
        // The tables keep the same creatures under different keys, so their sums have to agree
        // before the text is worth comparing.
        Assert.Equal(Enemies.SchemeToSpawnedCount.Values.Sum(), Enemies.RankToSpawnedCount.Values.Sum());
        Assert.Equal(Enemies.SimpleArchetypeToSpawnedCount.Values.Sum(), Enemies.SimpleEnemiesCount);
        Assert.Equal(Enemies.NPCGuidToFakeGO.Count, Enemies.SpawnedMinibossGuidToData.Count);
        Assert.Equal(HabitatArea_Legacy.Instances.Count(static habitat => habitat.IsBusy), Enemies.SpawnDatas.Count(static record => record.habitat is not null));
        return $"{string.Join(" ", ranks)} simple {Enemies.SimpleEnemiesCount} minibosses {Enemies.SpawnedMinibossGuidToData.Count} allies {Allies.AllySpawnDatas.Count}";
    }

    [Fact]
    public void The_forest_fills_at_once_and_a_squad_that_hears_the_wolf_fights_it()
    {
        // Minimum and maximum are equal, which fixes the number of squads at four for the five
        // homes.
        Start(homes, static (enemies, _) => (enemies.squadCountMin, enemies.squadCountMax) = (new(4, 4), new(4, 4)));
        Run(1);
        Assert.Equal(4, Enemies.SimpleEnemySquadsCount);
        Assert.Equal(Recount(), Counted());

        var squad = Enemies.SpawnedSquads.First(static squad => squad.Habitat is not null);
        var home = squad.Habitat!.Center;
        // Noted before the walk; AliveMembers is paired with it by position in the list.
        var places = squad.AliveMembers.ConvertAll(static npc => npc.Position);
        bool hasWalked = false;
        // Looks in every frame, so a creature that has wandered and come back still counts as
        // having walked.
        Run(40, () => hasWalked |= squad.AliveMembers.Zip(places).Any(static walk => Vector3.Distance(walk.First.Position, walk.Second) > 1));
        Assert.Equal((SquadState_Legacy.Id.Patrol, true), (squad.CurrentStateId, hasWalked));
        Assert.All(squad.AliveMembers, npc => Assert.InRange(Vector3.Distance(npc.Position, home), 0, 12));

        float health = Wolf.DamageTaker.CurHealth;
        // Two units in front of the first member, where it cannot miss the wolf.
        Go(squad.AliveMembers[0].Position + (squad.AliveMembers[0].Forward * 2));
        Assert.True(Until(() => squad.IsInCombat));
        Assert.True(Until(() => Wolf.DamageTaker.CurHealth < health));

        // Whoever has lost the wolf goes back to its own affairs.
        Go(home + new Vector3(0, 0, 35));
        Assert.True(Until(() => squad.CurrentStateId == SquadState_Legacy.Id.Patrol));
    }

    [Fact]
    public void Whoever_would_have_no_chance_begins_no_fight_and_yet_defends_itself()
    {
        Start([new(0, 0, 20)], static (enemies, _) => (enemies.squadCountMin, enemies.squadCountMax) = (new(1, 1), new(1, 1)));
        // With this much power the wolf is far beyond anything the squad could win against.
        PlayerManager_Legacy.Required.attackPower = new ModChar(5000);
        Go(new Vector3(0, 0, 16));
        Assert.False(Until(static () => Wolf.DamageDealer.IsInCombat, longest: 10));
        var hare = Enemies.SpawnedNPCs.First(static npc => npc.Rank == EnemyRank.Simple);
        // A single point of damage is enough to provoke it without killing it.
        Hit(hare, 1);
        Assert.True(Until(static () => Wolf.DamageDealer.IsInCombat, longest: 1));
    }

    /// <summary>Nothing showed that a bite would not surprise it.</summary>
    [Fact]
    public void Prey_that_has_noticed_the_wolf_looks_at_it_and_then_goes_its_way_again()
    {
        Start([new(0, 0, 20)], static (enemies, _) => (enemies.squadCountMin, enemies.squadCountMax) = (new(1, 1), new(1, 1)));
        PlayerManager_Legacy.Required.attackPower = new ModChar(5000);
        Run(1);
        var prey = Enemies.SpawnedNPCs.First(static npc => npc.Rank == EnemyRank.Simple);
        Go(prey.Position + (prey.Forward * 6));
        Run(0.1f);
        foreach (float angle in (float[])[90, 180, 270])
        {
            // The angle is measured from where the prey looks now, so each round makes it turn
            // anew.
            Go(prey.Position + (prey.Forward.Rotate(angle, Vector3.UnitY) * 6));
            Run(3);
            Assert.True(prey.Squad!.HearsPlayer);
            // Height is left out, so a slope between the two does not count as looking away.
            Assert.InRange(Angles.Between(prey.Forward with { Y = 0 }, (Wolf.Transform.Position - prey.Position) with { Y = 0 }), 0, 5);
        }
        Go(prey.Position - (prey.Forward * 30));
        var place = prey.Position;
        Assert.True(Until(() => Vector3.Distance(prey.Position, place) > 2));
    }

    [Fact]
    public void A_share_of_squads_is_no_match_for_the_wolf_however_strong_it_becomes()
    {
        Start(homes, static (enemies, _) =>
        {
            (enemies.squadCountMin, enemies.squadCountMax, enemies.outgrownShare) = (new(5, 5), new(5, 5), new(60, 60));
            enemies.mightRange = new(new Vector2(0, 20), new Vector2(0, 20));
            // Six equal entries, so that the reinforcement settings are the same at each step.
            enemies.reinforceInfos = [.. Enumerable.Repeat(new EnemySpawner_Legacy.ReinforceInfo(1, 0), 6)];
        });
        foreach (float power in (float[])[200, 2000])
        {
            PlayerManager_Legacy.Required.attackPower = new ModChar(power);
            // Squads are chosen anew, since those already there were picked for the wolf's former
            // power.
            Enemies.FullRespawn(withCompanions: true);
            var squads = Enemies.SpawnDatas.Where(static record => record.IsSimple).ToList();
            Assert.Equal((5, 3, 0), (squads.Count, squads.Count(static squad => squad.IsOutgrown), Enemies.OutgrownSurplus));
        }
    }

    [Fact]
    public void A_hare_that_notices_the_wolf_begins_no_fight_for_the_boar_in_its_squad()
    {
        Start([new(30, 0, 0), new(-30, 0, 0)], static (enemies, _) => enemies.squadCountMin = enemies.squadCountMax = new(2, 2));
        Go(Vector3.Zero);
        Run(1);
        var neighbours = Enemies.SpawnedNPCs.Where(static npc => npc.Rank == EnemyRank.Simple).ToArray();
        var (hare, boar) = (neighbours[0], neighbours[1]);
        var squad = hare.Squad!;
        // The boar is entered in the hare's squad by hand, and the hare is then set up again with
        // the scheme of a hare.
        squad.AliveMembers.Add(boar);
        hare.Setup(squad, EnemyManager_Legacy.Required.Schemes.Find(static scheme => scheme.Id == "Hare"), null);
        bool isNoticed = false, isFighting = false;
        Run(5, () => Stand(boarDistance: 40));
        Assert.Equal((true, false), (isNoticed, isFighting));
        // The same hare at the same distance; only the boar has come near, so the fight must be
        // the boar's doing.
        Run(5, () => Stand(boarDistance: 5));
        Assert.True(isFighting);

        void Stand(float boarDistance)
        {
            // Repeated in every frame, because both would otherwise walk away from their places.
            hare.Transform.SetPose(Wolf.Transform.Position + new Vector3(0, 0, 5), Angles.FromEuler(0, 180));
            boar.Transform.SetPose(Wolf.Transform.Position + new Vector3(2, 0, boarDistance), Angles.FromEuler(0, 180));
            isNoticed |= squad.SeesPlayer;
            isFighting |= squad.IsInCombat;
        }
    }

    /// <summary>Whatever the wolf does, however often squads come into sight, go and die, the books are right.</summary>
    [Fact]
    public void An_hour_of_coming_and_going_loses_nobody()
    {
        Start(homes, static (enemies, allies) =>
        {
            (enemies.squadCountMin, enemies.squadCountMax, enemies.minibossCountMax) = (new(3, 3), new(3, 3), new(1, 1));
            (enemies.habitatCooldown, enemies.minibossCooldown) = (2, 0);
            allies.hungryCountMax = 1;
        });
        Run(1);
        Assert.Equal(Recount(), Counted());
        // The game would wait until somebody has read what a boss teaches.
        TalentManager_Legacy.Required.victoryTalentNames.Clear();
        int arrivals = 0, deaths = 0;
        EnemySpawner_Legacy.spawnSquadEvent += (_, _) => arrivals++;
        Squad_Legacy.wasKilledEvent += (_, _) => deaths++;
        // Each round lasts 1 + 2 seconds, so 1200 rounds make 3600 seconds. The coarse frames keep
        // that to 20 steps a round.
        for (int i = 0; i < 1200; i++)
        {
            Go(homes.Random() + new Vector3(Dice.Float(-40, 40), 0, Dice.Float(-40, 40)));
            Run(1, frame: 0.1f);
            // Every third round somebody with an enemy scheme is struck hard, so allies are
            // spared.
            if (i % 3 == 0 && Enemies.SpawnedNPCs.ToList().Random() is { EnemyScheme: not null } victim) { Hit(victim, 1000); }
            // Twelve full respawns in all, the first with companions, the next without, and so on
            // in turn.
            if (i % 100 == 99) { Enemies.FullRespawn(withCompanions: i % 200 == 99); }
            Run(2, frame: 0.2f);
            Assert.Equal(Recount(), Counted());
            Assert.All(Enemies.SpawnedSquads, static squad => Assert.True(squad.SquadMembers.Count > 0 && squad.CurrentState is not null));
        }
        // Guards the test itself: books that agree prove little if hardly anybody came or died.
        Assert.True(arrivals > 500 && deaths > 80, $"{arrivals} arrivals, {deaths} deaths");
        // The three ordinary squads and the one miniboss asked for above.
        Assert.Equal(4, Enemies.SpawnDatas.Count(static record => !record.isAlly && !record.IsBossSquad && !record.IsConvoySquad));
    }

    [Fact]
    public void Whoever_was_hurt_has_healed_a_little_when_it_is_seen_again()
    {
        Start(homes, static (enemies, _) => (enemies.squadCountMin, enemies.squadCountMax) = (new(4, 4), new(4, 4)));
        Run(1);
        NPCManager_Legacy.Required.HealthRegen = 1;
        var npc = Enemies.SpawnedNPCs.First(static npc => npc.Rank == EnemyRank.Simple);
        // The guid outlasts the creature, which is taken out of the world and later made again
        // from its record.
        var (guid, place) = (Enemies.NPCToGuid[npc], npc.Position);
        npc.DamageTaker.SetupCurHealth(40);
        Go(new Vector3(-140, 0, -140));
        Run(1);
        Assert.False(Enemies.GuidToNPC.ContainsKey(guid));
        Run(10);
        Go(place + new Vector3(0, 0, 40));
        Run(0.2f);
        var back = Enemies.GuidToNPC[guid];
        Assert.InRange(Vector3.Distance(back.Position, place), 0, 2);
        // About eleven seconds at one point each bring 40 to roughly 51; the range leaves room for
        // the frames around them.
        Assert.InRange(back.DamageTaker.CurHealth, 50, 53);
    }
}
