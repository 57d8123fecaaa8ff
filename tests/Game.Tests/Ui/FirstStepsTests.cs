/*
 * Checks which hint the card of FirstSteps shows in which situation, when it gives way to another
 * and when it is not told again. The tests set the player's models directly or press keys, put
 * fish into the sea with Put, and then read Hint. That read itself lets time pass, so the order
 * and number of reads belong to each scenario. Waits are written as seconds times 60 frames.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class FirstStepsTests : ScreenTest
{
    /// <summary>What the card says now; nothing while it cannot be read.</summary>
    private static string Hint
    {
        // Reading this is not free: each read runs 60 frames, one second of play. Two reads in a
        // row may therefore differ, and whatever stands after Hint in a tuple is evaluated a
        // second later than what stands before it.
        get
        {
            // The last hint fades out, then the next one in.
            Frames(60);
            var card = Find<FirstSteps>().SceneObject;
            return card.Get<CanvasGroup>().Alpha > 0.5f ? card.FindInChildren<LocalisedLabel>()!.Term : "";
        }
    }

    [Fact]
    public void A_newcomer_is_told_what_matters_now_and_not_what_it_has_shown_to_know()
    {
        var satiety = Player.satiety;
        Assert.Equal("Hints/Swim", Hint);
        // Space is no swimming, so the hint stays; only the 90 frames of W that follow are taken
        // as proof that the player can swim.
        Press(KeyCode.Space, 60);
        Assert.Equal("Hints/Swim", Hint);
        Press(KeyCode.W, 90);
        Assert.Equal("Hints/Look", Hint);

        var meal = new FoodModel { foodType = FoodType.Zooplankton };
        // The player's body is switched off so that its senses do not overwrite the meal that is
        // set by hand in the next line.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        (satiety.NearestFoodToEat, satiety.CanEat, Player.combat.opponentReason) = (meal, true, PlayerOpponent.Reason.Meal);
        Assert.Equal("Hints/Eat", Hint);
        // The meal only covered the hint about looking. Once eating is finished that one returns,
        // since the player has not looked around yet.
        satiety.NotifyEatingFinished(meal, 10);
        Assert.Equal("Hints/Look", Hint);
        (satiety.NearestFoodToEat, satiety.CanEat) = (null, false);

        Drag(new Vector2(640, 500), new Vector2(840, 500), frames: 40);
        Assert.Equal("", Hint);
        // The opposite drag turns the view back. Put places its fish ahead along Z, and one
        // outside the view might earn no hint.
        Drag(new Vector2(840, 500), new Vector2(640, 500), frames: 40);

        satiety.CurSatiety = 20;
        Assert.Equal("Hints/Hungry", Hint);
        satiety.CurSatiety = 0;
        Assert.Equal("Hints/Starving", Hint);

        // A full stomach takes the hunger hints away, which would otherwise stand before the one
        // about hiding.
        satiety.CurSatiety = 100;
        Put("Bannerfish", 15);
        Assert.Equal("Hints/Hiding", Hint);
        Frames(13 * 60);
        Assert.Equal("", Hint);
    }

    [Fact]
    public void Nobody_is_told_to_hold_still_who_bites_or_eats()
    {
        // The key stays down for the whole test: it shows that the player can swim, and keeps it
        // on the way, so that the hint to hold still for a talent has a reason. A level of 2 with
        // the last choice made at level 1 means that one talent waits.
        Keys.Press(KeyCode.W);
        Frames(90);
        (TalentManager.Required.lastTalentChooseLevel, Player.progress.level) = (1, 2);
        Frames(120);
        Assert.Equal("Hints/Talent", Hint);
        Keys.Press(KeyCode.F);
        Assert.NotEqual("Hints/Talent", Hint);
        Keys.Release(KeyCode.F);
        Player.satiety.isEating = true;
        Assert.NotEqual("Hints/Talent", Hint);
    }

    [Fact]
    public void Whoever_has_read_that_a_talent_waits_is_not_told_at_each_new_level()
    {
        Keys.Press(KeyCode.W);
        Frames(90);
        (TalentManager.Required.lastTalentChooseLevel, Player.progress.level) = (1, 2);
        Frames(120);
        Assert.Equal("Hints/Talent", Hint);
        Frames(6 * 60);
        // The choice for level 2 counts as made, so level 3 below is a new talent that waits, not
        // the old one.
        TalentManager.Required.lastTalentChooseLevel = 2;
        Frames(62 * 60);
        Player.progress.level = 3;
        Frames(120);
        // IsWaiting has to be true here: a talent does wait, so the hint is missing because it was
        // read before and not for want of a reason.
        Assert.Equal((true, false), (LevelWindow.Required.IsWaiting, Hint == "Hints/Talent"));
    }

    [Fact]
    public void Nothing_is_said_for_longer_than_one_reads_it_nor_beside_an_achievement()
    {
        // Nothing was done in these 12 seconds, so the swimming hint goes because its time is up;
        // it comes back later, as the need for it remains.
        Frames(12 * 60);
        Assert.Equal("", Hint);
        Assert.Equal("Hints/Swim", WaitForHint());
        AchievementManager.Required.Achievements[0].CurProgress = 10_000;
        Assert.Equal("", Hint);
        Assert.Equal("Hints/Swim", WaitForHint());

        static string WaitForHint()
        {
            string hint = "";
            // Each turn takes the 60 frames of one read, so this waits up to 70 seconds. If no
            // hint comes it returns the empty text, and the caller's comparison fails.
            for (int i = 0; i < 70 && hint == ""; i++) { hint = Hint; }
            return hint;
        }
    }

    /// <summary>
    /// The shark is warned of at 15 ahead, but not at 40, which is too far, nor behind. The
    /// bannerfish at the same 15 is no match to fear.
    /// </summary>
    [Theory]
    [InlineData("Shark", 15, true)]
    [InlineData("Shark", 40, false)]
    // Behind the eye.
    [InlineData("Shark", -15, false)]
    [InlineData("Bannerfish", 15, false)]
    public void A_newcomer_is_warned_of_whom_it_cannot_beat(string kind, float distance, bool isWarned)
    {
        Put(kind, distance);
        Assert.Equal(isWarned, Hint == "Hints/Danger");
        // By then it is known.
        Frames(62 * 60);
        Assert.NotEqual("Hints/Danger", Hint);
    }

    [Fact]
    public void Whoever_is_bitten_is_shown_how_to_bite_until_it_does()
    {
        // Its senses would end the fight.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        Player.combat.IsInCombat = true;
        var ring = Find<AttackButton>().SceneObject.FindInChildren<RingGuide>(inactive: true)!;
        // Being in a fight brings the hint but not yet the ring, which appears once there is a
        // target and the player has been bitten.
        Assert.Equal(("Hints/Fight", false), (Hint, ring.IsActive));
        Player.combat.AttackTarget = new DamageTakerModel(100);
        var bite = new DamageInfo(10, DamageType.Physical, new DamageDealerModel(10), Player.combat.damageTaker);
        PlayerSpawner.Player!.DamageTaker.TakeDamage(ref bite);
        Assert.Equal(("Hints/Fight", true), (Hint, ring.IsActive));
        // One hit by the player is enough: hint and ring both go, although the fight and the
        // target are still there.
        Player.combat.damageDealer.NotifyHitInflicted(new DamageDealerModel.HitOccurredArgs(bite, 10));
        Assert.NotEqual("Hints/Fight", Hint);
        Assert.False(ring.IsActive);
    }

    [Fact]
    public void Whoever_got_away_hears_of_it()
    {
        Player.combat.damageTaker.CurHealth = 100;
        // No fight took place; the cause given with the change of state is all that the hint
        // needs.
        Player.combat.NotifyIsInCombatStateChanged(PlayerCombatModel.ChangeCombatStateCause.EscapedFight);
        Assert.Equal("Hints/Escaped", Hint);
        Frames(9 * 60);
        Assert.NotEqual("Hints/Escaped", Hint);
    }

    /// <summary>Whoever had no time to read it to the end hears of it again in its next fight.</summary>
    [Fact]
    public void A_stun_is_explained_once_to_whom_it_happens_and_not_after_the_fight()
    {
        // Its senses would end the fight.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        foreach (string hint in new[] { "Hints/Stunned", "Hints/Stuns" })
        {
            // The same steps serve both hints. For the first the player's own stun model receives
            // the stun, for the second it is the one that inflicts it, and a fresh model stands in
            // for the opponent.
            var (receiver, other) = hint == "Hints/Stunned" ? (Player.combat.stun, new StunModel()) : (new StunModel(), Player.combat.stun);
            // Three fights follow each other. The first is over too soon for the hint to be read,
            // so it counts as news again in the second, which lasts 8 seconds longer than the
            // read; in the third it is known and stays away.
            foreach (var (seconds, isNews) in new[] { (1, true), (8, true), (1, false) })
            {
                Player.combat.IsInCombat = true;
                receiver.NotifyStunReceived(new(other, receiver, 1, StunModel.StunType.Standard));
                other.NotifyStunInflicted(new(other, receiver, 1, StunModel.StunType.Standard));
                Assert.Equal(isNews, Hint == hint);
                Frames(seconds * 60);
                Player.combat.IsInCombat = false;
                Frames(3 * 60);
                Assert.NotEqual(hint, Hint);
            }
        }
    }

    /// <summary>
    /// Puts a fish at the given distance from the player along Z, a negative one being behind. It
    /// gets a squad of its own and is entered both in the list of spawned fish and in the map that
    /// leads from a damage taker to its fish.
    /// </summary>
    private static NpcModel Put(string kind, float distance, float strength = 1)
    {
        var place = Player.movement.Position + new Vector3(0, 0, distance);
        var scheme = new NpcScheme(kind, NpcRank.Simple, 0, strength);
        var npc = Newcomer.Container.Resolve<NpcModelFactory>().Create(scheme, place, Quaternion.Identity);
        npc.movement.Position = place;
        Newcomer.Container.Resolve<SquadModelFactory>().Create([npc], [scheme], NpcRank.Simple);
        Model.npcSystem.SpawnedNpcs.Add(npc);
        Model.npcSystem.DamageTakerToNpcModel[npc.combat.damageTaker] = npc;
        return npc;
    }

    /// <summary>Not even if there was no time to read it to the end, or if the first one was met in a fight.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_kind_that_is_new_to_the_reef_is_announced_once(bool isBitten)
    {
        Press(KeyCode.W, 90);
        var octopus = Put("Octopus", 15, strength: 0.2f);
        // The first octopus is met by biting it, which makes the kind known without the hint ever
        // being shown.
        if (isBitten) { Player.combat.damageDealer.NotifyHitInflicted(new(new DamageInfo(1, DamageType.Physical, Player.combat.damageDealer, octopus.combat.damageTaker), 1)); }
        Assert.Equal(!isBitten, Hint == "Hints/Octopus");
        // One reads on when it is out of sight.
        Model.npcSystem.SpawnedNpcs.Remove(octopus);
        Assert.Equal(!isBitten, Hint == "Hints/Octopus");
        Frames(70 * 60);
        Put("Octopus", 15, strength: 0.2f);
        Assert.NotEqual("Hints/Octopus", Hint);
        // This holds in both cases: a kind first met in a fight is recorded as shown too, which is
        // why the second octopus is not announced.
        Assert.Contains("Hints/Octopus", GuideManager.Required.shownHints);
    }

    /// <summary>
    /// Clears one obstacle after another and expects the hint to name the next: level, coins, a
    /// fight, a child still growing, and at last no child left to have. The pauses of 5 seconds let
    /// the previous answer go, so that it is not mistaken for the new one.
    /// </summary>
    [Fact]
    public void Whoever_asks_in_vain_for_a_child_is_told_why()
    {
        Press(KeyCode.C, 1);
        Assert.Equal("Hints/ChildLevel", Hint);
        Frames(5 * 60);
        Assert.NotEqual("Hints/ChildLevel", Hint);
        FamilyManager.Required.makeChildConditions[0] = new(level: 1, cost: 10);
        Press(KeyCode.C, 1);
        Assert.Equal("Hints/ChildCoins", Hint);
        FamilyManager.Required.makeChildConditions[0] = new(level: 1, cost: 0);
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        Player.combat.IsInCombat = true;
        Frames(1);
        Press(KeyCode.C, 1);
        // The child costs nothing by now, so only the fight stands in the way, and the second
        // value proves that the key brought no child.
        Assert.Equal(("Hints/ChildLater", false), (Hint, Player.family.HasGrowingChild));
        Player.combat.IsInCombat = false;
        Player.family.members.Add(new FamilyMemberModel { scheme = FamilyMemberScheme.GrowingChild });
        Frames(5 * 60);
        Press(KeyCode.C, 1);
        Assert.Equal("Hints/OneChild", Hint);
        Player.family.GrowingChild!.scheme = FamilyMemberScheme.AdultChild;
        FamilyManager.Required.makeChildConditions.RemoveRange(1, FamilyManager.Required.makeChildConditions.Count - 1);
        Frames(5 * 60);
        Press(KeyCode.C, 1);
        Assert.Equal("Hints/AllChildren", Hint);
    }

    [Fact]
    public void A_first_child_is_explained_and_its_growing_up_is_news()
    {
        Press(KeyCode.W, 90);
        var child = new FamilyMemberModel { scheme = FamilyMemberScheme.GrowingChild };
        // The child goes straight into the list of members, without the factory or a purchase; the
        // hints follow from the list and from the change of its scheme.
        Player.family.members.Add(child);
        Assert.Equal("Hints/Growing", Hint);
        Frames(600);
        Assert.NotEqual("Hints/Growing", Hint);
        child.scheme = FamilyMemberScheme.AdultChild;
        Assert.Equal("Hints/GrownUp", Hint);
        Frames(600);
        Assert.NotEqual("Hints/GrownUp", Hint);
    }

    /// <summary>It would seem to have happened once more.</summary>
    [Fact]
    public void News_that_something_else_covered_is_not_told_again_to_whoever_has_read_half_of_it()
    {
        RaiseChild();
        // With the 60 frames of the read below, the news has been up for 195 frames, a little over
        // 3 seconds, when the achievement covers it.
        Frames(135);
        Assert.Equal("Hints/GrownUp", Hint);
        AchievementManager.Required.Achievements[0].CurProgress = 10_000;
        Frames(60);
        // Ten reads are ten seconds, each checked, so news that came back for only a moment would
        // most likely be noticed.
        for (int second = 0; second < 10; second++) { Assert.NotEqual("Hints/GrownUp", Hint); }
    }

    /// <summary>"You were hurt: this victory does not count" it said in the next fight, before anybody had been hurt.</summary>
    [Fact]
    public void News_that_somebody_has_seen_is_none_any_more_after_a_fight()
    {
        RaiseChild();
        Assert.Equal("Hints/GrownUp", Hint);
        var fish = Newcomer.Add("Turtle", new Vector3(3, 0, 9));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(fish.SquadModel);
        // The turtle's squad goes into combat and stays there for 10 seconds, so the news is
        // interrupted after about one second of being seen.
        fish.SquadModel.IsInCombat = true;
        Frames(600);
        fish.SquadModel.IsInCombat = false;
        for (int second = 0; second < 10; second++) { Assert.NotEqual("Hints/GrownUp", Hint); }
    }

    /// <summary>It came seconds later, or only after the next victory.</summary>
    [Fact]
    public void Whoever_eats_its_kill_at_once_is_told_meanwhile_why_the_victory_does_not_count()
    {
        // Eating silences the hint about talents, but this news must appear within the one second
        // that the read takes.
        Player.satiety.isEating = true;
        var victory = new UnhurtVictory();
        victory.Wound();
        victory.BeatMatch();
        victory.Judge(isWon: true);
        Assert.Equal("Hints/Hurt", Hint);
    }

    /// <summary>It has just grown up.</summary>
    private static void RaiseChild()
    {
        Press(KeyCode.W, 90);
        var child = new FamilyMemberModel { scheme = FamilyMemberScheme.GrowingChild };
        Player.family.members.Add(child);
        // By now the swimming hint and the one about the growing child have had their time, so
        // growing up is the only news left. No frame runs after the change, so callers count from
        // that moment.
        Frames(600);
        child.scheme = FamilyMemberScheme.AdultChild;
    }
}
