using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>The wolf and its grown pack in one fight after another: who looks on sees who is who, whom it bites, and teeth in fur.</summary>
public class PackInFightsTests(ITestOutputHelper output) : WorldTest
{
    private readonly List<float> gaps = [];

    /// <summary>Which of the pack and its companions are biting somebody.</summary>
    private static IEnumerable<string> Biters => DamageDealer_Legacy.Instances
        .Where(static one => one is { IsOfPlayersPack: true, IsAttackingWithHit: true } and not PlayerDamageDealer_Legacy)
        .Select(static one => one.GetType().Name);

    [Fact]
    public void The_pack_bites_its_enemy_and_not_the_air_and_keeps_out_of_the_player()
    {
        var duel = new WolfDuel(level: 10);
        var watch = new SceneObject("Watch").Add<Watch>();
        foreach (var member in FamilySpawner_Legacy.Required.SpawnedFamily) { member.DamageDealer.HitOccured += OnHit; }
        for (int seed = 1; seed <= 8; seed++) { duel.Fight(WolfFighter.Manner.Hold, seed); }
        gaps.Sort();
        var (middle, most) = (gaps[gaps.Count / 2], gaps[gaps.Count * 9 / 10]);
        float inPlayer = watch.InPlayer / (float)watch.All;
        float beforeEnemy = watch.BeforeEnemy / (float)watch.All;
        output.WriteLine($"{gaps.Count} bites from {middle:0.00} metres, nine of ten from less than {most:0.00}; {inPlayer:P0} of the time somebody is in the player, and {beforeEnemy:P0} before whom it bites.");
        Assert.True(gaps.Count > 60);
        Assert.InRange(middle, -0.5f, 0.25f);
        Assert.InRange(most, -0.5f, 0.5f);
        Assert.InRange(inPlayer, 0, 0.25f);
        Assert.InRange(beforeEnemy, 0, 0.3f);
    }

    /// <summary>They killed it before the wolf was back to bite it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void They_leave_whoever_reels_to_a_wolf_that_is_asked_to_bite_it(bool isAsked)
    {
        var duel = new WolfDuel(level: 8, cubs: 2) { Companion = "Badger" };
        var quests = ForestQuests.AddSpawner();
        Newcomer.Container.Inject(quests);
        quests.Initialize();
        float time = 0;
        HashSet<string> biters = [], bitersOfReeling = [];
        duel.Spar(WolfFighter.Manner.Hold, seed: 1, "Boar", count: 1, seconds: 30, each: () =>
        {
            if (isAsked && quests.ActiveQuest is not SkillQuest_Legacy) { quests.StartNewQuest(QuestManager.Required.NameToQuest["Stumble"]); }
            time += Time.Delta;
            if (time > 14 && Wilds.Enemies.SpawnedNPCs.FirstOrDefault(static npc => npc.IsEnemy) is { } boar) { Wilds.Wolf.StunController.Stun(boar.DamageTaker, isMiniStun: true, 1); }
            // What has begun by then is too late to stop.
            var seen = time > 16 ? bitersOfReeling : biters;
            seen.UnionWith(Biters);
        });
        Assert.Equal(2, biters.Count);
        Assert.Equal(isAsked ? 0 : 2, bitersOfReeling.Count);
    }

    /// <summary>They killed it when it stood again, and the wolf had not bitten it yet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void They_leave_whoever_has_missed_a_wolf_that_is_asked_to_bite_it_then(bool isAsked)
    {
        var duel = new WolfDuel(level: 8, cubs: 2) { Companion = "Badger" };
        var quest = QuestManager.Required.NameToQuest["Stumble"];
        quest.targetValue = new(99, 99);
        var quests = ForestQuests.AddSpawner();
        float firstMiss = float.PositiveInfinity;
        DamageDealer_Legacy.Missed += (_, hit) => firstMiss = hit.target is PlayerDamageTaker_Legacy ? MathF.Min(firstMiss, Time.Now) : firstMiss;
        HashSet<string> biters = [];
        duel.Spar(WolfFighter.Manner.RunPast, seed: 1, "Boar", count: 1, seconds: 40, each: () =>
        {
            if (isAsked && !quests.HasActiveQuest) { quests.StartNewQuest(quest); }
            // What has begun by then is too late to stop.
            if (Time.Now > firstMiss + 1) { biters.UnionWith(Biters); }
        });
        Assert.Equal((isAsked, true), (quests.HasActiveQuest, float.IsFinite(firstMiss)));
        Assert.Equal(isAsked ? 0 : 2, biters.Count);
    }

    /// <summary>Every third one did not: its target stood again before the teeth were in, or the bite itself had made it reel.</summary>
    [Fact]
    public void Each_bite_counts_for_which_one_sees_somebody_reel()
    {
        var duel = new WolfDuel(level: 8);
        var quest = QuestManager.Required.NameToQuest["Stumble"];
        quest.targetValue = new(999, 999);
        ForestQuests.AddSpawner().StartNewQuest(quest);
        bool isSeen = false;
        int bites = 0, seen = 0;
        var wolf = Wilds.Wolf;
        wolf.DamageDealer.AttackStarted += (_, target, _, _) => isSeen = IsReeling(target);
        wolf.DamageDealer.HitOccured += (_, hit) =>
        {
            bites++;
            if (isSeen || IsReeling(hit.target)) { seen++; }
        };
        for (int seed = 1; seed <= 12; seed++) { duel.Fight(WolfFighter.Manner.Well, seed); }
        output.WriteLine($"{seen} of {bites} bites at somebody who reels, {quest.CurProgress} counted.");
        Assert.InRange(seen, 30, bites * 2 / 3);
        Assert.InRange(quest.CurProgress, seen, seen * 1.2f);

        static bool IsReeling(DamageTaker_Legacy? target) => target?.Find<NPC_Legacy>() is { StunController.IsStunned: true };
    }

    /// <summary>They killed it just as its blow came, or after one blow at the wolf. Whoever is hurt badly is not left alone, though.</summary>
    /// <param name="friend">A beaver draws enemies to itself.</param>
    /// <param name="isAsked">To let enemies miss.</param>
    /// <param name="health">The wolf's, as a part of what it can have.</param>
    /// <param name="helpers">The pack and its companion.</param>
    [Theory]
    [InlineData("Badger", false, 1, 2)]
    [InlineData("Badger", true, 1, 0)]
    [InlineData("Badger", true, 0.7f, 0)]
    [InlineData("Badger", true, 0.4f, 2)]
    [InlineData("Beaver", true, 1, 0)]
    public void They_leave_an_enemy_to_a_wolf_that_is_to_let_it_miss(string friend, bool isAsked, float health, int helpers)
    {
        var duel = new WolfDuel(level: 8, cubs: 2) { Companion = friend };
        var quest = QuestManager.Required.NameToQuest["Ground"];
        quest.targetValue = new(99, 99);
        var quests = ForestQuests.AddSpawner();
        HashSet<string> biters = [];
        duel.Spar(WolfFighter.Manner.Hold, seed: 1, "Boar", count: 1, seconds: 20, each: () =>
        {
            if (isAsked && !quests.HasActiveQuest) { quests.StartNewQuest(quest); }
            Wilds.Wolf.DamageTaker.CurHealthPart = health;
            biters.UnionWith(Biters);
        });
        Assert.Equal(isAsked, quests.HasActiveQuest);
        Assert.Equal(helpers, biters.Count);
    }

    /// <summary>They were at it before the wolf, which could not get away and come again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void They_stay_with_a_wolf_that_is_to_bite_unnoticed_until_it_has_bitten(bool isAsked)
    {
        var duel = new WolfDuel(level: 8, cubs: 2) { Companion = "Badger" };
        var quests = ForestQuests.AddSpawner();
        float time = 0;
        HashSet<string> bitersBefore = [], biters = [];
        duel.Spar(WolfFighter.Manner.Nothing, seed: 1, "Boar", count: 1, seconds: 30, each: () =>
        {
            if (isAsked && !quests.HasActiveQuest) { quests.StartNewQuest(QuestManager.Required.NameToQuest["Paws"]); }
            if (Wilds.Enemies.SpawnedNPCs.FirstOrDefault(static npc => npc.IsEnemy) is not { } boar) { return; }
            time += Time.Delta;
            if (!Wilds.Wolf.DamageDealer.IsInCombat) { Wilds.Go(boar.Position + (boar.Forward * 5)); }
            if (time > 15) { boar.DamageTaker.CurHealthPart = 0.9f; }
            var seen = time > 15 ? biters : bitersBefore;
            seen.UnionWith(Biters);
        });
        Assert.Equal(isAsked, quests.HasActiveQuest);
        Assert.Equal((isAsked ? 0 : 2, 2), (bitersBefore.Count, biters.Count));
    }

    /// <summary>From its muzzle to the other's skin.</summary>
    private void OnHit(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        var body = ((FamilyMemberDamageDealer)hit.attacker).FamilyMember.MeshRenderer;
        var muzzle = body.WorldBounds.Center + (body.Transform.Forward * 0.9f);
        gaps.Add(BodyStick.WayFrom(((NPCDamageTaker_Legacy)hit.target!).Npc.MeshRenderer, muzzle, out float girth).Length() - girth);
    }

    private sealed class Watch : Component
    {
        public int All { get; private set; }

        public int InPlayer { get; private set; }

        public int BeforeEnemy { get; private set; }

        protected override void OnLateUpdate()
        {
            if (PlayerSpawner_Legacy.Player is not { DamageDealer.IsInCombat: true, Opponent.Marked: { } enemy, MeshRenderer: { } player }) { return; }
            All++;
            if (FamilySpawner_Legacy.Required.SpawnedFamily.Exists(member => !member.DamageTaker.IsInjured && IsIn(member.MeshRenderer, player))) { InPlayer++; }
            if (FamilySpawner_Legacy.Required.SpawnedFamily.Exists(member => Hides(member.MeshRenderer, enemy.Position + new Vector3(0, 0.3f, 0)))) { BeforeEnemy++; }
        }

        /// <summary>Its body is on the line of sight.</summary>
        private static bool Hides(MeshRenderer body, Vector3 place)
        {
            var eye = Camera.Main!.Transform.Position;
            var way = place - eye;
            for (float share = 0.3f; share < 0.95f; share += 0.05f)
            {
                if (BodyStick.WayFrom(body, eye + (way * share), out float girth).Length() < girth) { return true; }
            }
            return false;
        }

        private static bool IsIn(MeshRenderer one, MeshRenderer other)
        {
            var place = BodyStick.NearestOn(one, other.WorldBounds.Center, out float girth);
            return BodyStick.WayFrom(other, place, out float othersGirth).Length() < (girth + othersGirth) * 0.8f;
        }
    }
}
