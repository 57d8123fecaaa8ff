/*
 * Plays through quests of finding coins, hunting a kind, hunting champions and practising a skill,
 * and checks their targets, progress and pay and where FindNearest leads. A test calls Start with
 * a callback that adds its quest, puts creatures or coins into the sea, and then kills, raises
 * combat events or moves the player. FindNearest depends on what it named before, so the order of
 * looks within a test is part of the case. Places are in metres, and the camera looks along +Z
 * until a test turns it.
 */
namespace Shoalkin.Game.Tests;

public class QuestKindTests : QuestTest
{
    /// <summary>
    /// Finds are counted, not their value: 50 coins at once are one step. Those from a chest go
    /// into the purse, 50 + 9 + 1 = 60, but leave the progress at 2/3.
    /// </summary>
    [Fact]
    public void Each_coin_found_in_the_sea_counts_once_and_the_quest_pays_in_the_end()
    {
        FindCoinsQuest quest = null!;
        // Equal ends of the range fix the target at 3, so the pay can be foretold: 3 x 4 = 12
        // coins.
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { targetValue = new(3, 3), experience = 29, coins = 4 }));
        var player = Model.player.progress;

        Assert.True(quest.StartQuest());
        // While the quest is in progress a second start is refused, and News shows a single "Coins
        // started".
        Assert.False(quest.StartQuest());
        FindCoins(50);
        FindCoins(9, ResourceOrigin.Chest);
        FindCoins(1);
        Assert.Equal((59 + 1, 0), (Model.currencySystem.CurCoins, player.curXp));
        FindCoins(1);
        // 3 x 29 and the 100 of every quest, rounded to tens.
        Assert.Equal((61 + 12, 190), (Model.currencySystem.CurCoins, player.curXp));
        // A find after the completion changes nothing: no further step appears in News.
        FindCoins(1);

        Assert.Equal(["Coins started", "1/3", "2/3", "3/3", "Coins completed"], News);
        Assert.True(quest.StartQuest());
        Assert.Equal(0, quest.CurProgress);
        // Progress beyond the target is cut to it: 100 is announced as 3/3 and completes the
        // quest, which had been started again from 0.
        quest.CurProgress = 100;
        Assert.Equal(["Coins started", "3/3", "Coins completed"], News[^3..]);
    }

    /// <summary>
    /// The spread is a percentage of the 12 between 3 and 15, so 25 allows 3 to each side of a
    /// middle that rises with the level. Level 1 gives 3 ± 3, level 5 gives 5 ± 3 and level 300
    /// gives 15 ± 3, each cut off at 3 and 15. Without a spread only the middle is left.
    /// </summary>
    [Theory]
    [InlineData(1, 25, 3, 6)]
    [InlineData(5, 25, 3, 8)]
    [InlineData(300, 25, 12, 15)]
    [InlineData(300, 0, 15, 15)]
    public void The_target_grows_with_the_level_and_spreads_within_its_range(int level, float spread, int least, int most)
    {
        FindCoinsQuest quest = null!;
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { targetValue = new(3, 15), targetValueSpread = spread }));
        Model.player.progress.level = level;
        Assert.Equal((least, most), quest.TargetValueRange);

        var targets = new HashSet<float>();
        // At most six values are possible, so 200 draws miss one of them with a negligible chance
        // if they are drawn evenly. The count of different targets then shows that both ends of
        // the range are reached.
        for (int i = 0; i < 200; i++)
        {
            quest.StartQuest();
            targets.Add(quest.MaxProgress);
            // Without this the next StartQuest would be refused, and the same target would be
            // added again.
            quest.CancelQuest();
        }
        Assert.Equal(most - least + 1, targets.Count);
        Assert.All(targets, target => Assert.InRange(target, least, most));
    }

    /// <summary>
    /// A single point of experience with no extra would be rounded to 0, and no coins are set at
    /// all. The reward still comes to the least of each: 10 experience and 1 coin.
    /// </summary>
    [Fact]
    public void Nobody_works_for_nothing()
    {
        FindCoinsQuest quest = null!;
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { iterative = false, experience = 1, coins = 0 }));
        QuestManager.Required.extraExperience = new FloatPBI(0, 0);
        quest.StartQuest();
        Assert.Equal(new Quest.QuestReward(10, 1), quest.Reward);
    }

    /// <summary>
    /// The target of 9 is cut to the two turtles that are there at the start, hence "1/2" and
    /// "2/2". The dead shark leaves no step in News.
    /// </summary>
    [Fact]
    public void A_hunt_is_for_a_kind_that_lives_here_and_counts_every_death_of_it()
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { targetValue = new(9, 9) }));
        // With no creature in the sea there is no kind to choose, so the hunt cannot begin.
        Assert.False(hunt.CanBeStarted);

        var first = Newcomer.Add("Turtle", new Vector3(20, 0, 0));
        var second = Newcomer.Add("Turtle", new Vector3(30, 0, 0));
        Assert.True(hunt.CanBeStarted);
        hunt.StartQuest();
        Assert.Equal("Turtle", hunt.ArchetypeId);
        Assert.NotNull(hunt.ArchetypeSprite);

        Kill(Newcomer.Add("Shark", new Vector3(40, 0, 0)));
        Kill(first);
        Kill(second);
        Assert.Equal(["Hunt started", "1/2", "2/2", "Hunt completed"], News);
    }

    /// <summary>
    /// A creature that has just died may still be in the scene, but it neither makes a hunt
    /// possible nor adds to the target. With the second turtle the target is 1, not 2.
    /// </summary>
    [Fact]
    public void Nobody_is_sent_after_those_who_are_just_dying()
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { targetValue = new(9, 9) }));
        var beaten = Newcomer.Add("Turtle", new Vector3(20, 0, 0));
        // The turtle lives through two frames first, so it is a settled creature that dies and not
        // one that has only just been added.
        Frames(2);
        beaten.DamageTaker.Die();
        Assert.False(hunt.CanBeStarted);
        Newcomer.Add("Turtle", new Vector3(30, 0, 0));
        hunt.StartQuest();
        Assert.Equal(1, hunt.MaxProgress);
    }

    /// <summary>
    /// All three deeds get the same events: two dodges, a plain bite, a stealthy bite and a death.
    /// Dodge counts both dodges, Ambush the stealthy bite alone, and Riposte the first bite after
    /// the dodges. The death adds nothing to any of them.
    /// </summary>
    [Theory]
    [InlineData(SkillQuest.Deed.Dodge, 2)]
    [InlineData(SkillQuest.Deed.Ambush, 1)]
    // The second bite answers nothing.
    [InlineData(SkillQuest.Deed.Riposte, 1)]
    public void Skill_counts_and_victories_do_not(SkillQuest.Deed wanted, float expected)
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = wanted, targetValue = new(9, 9) }));
        var turtle = Newcomer.Add("Turtle", new Vector3(20, 0, 0));
        Newcomer.Add("Shark", new Vector3(60, 0, 0));
        quest.StartQuest();
        // The turtle at 20 m is named and not the shark at 60 m. The range leaves it a metre to
        // move.
        Assert.InRange(quest.FindNearest(default)!.Value.X, 19, 21);

        var (fighter, prey) = (Model.player.combat, turtle.DamageTaker.DamageTakerModel);
        fighter.damageTaker.NotifyDodged(new(prey));
        fighter.damageTaker.NotifyDodged(new(prey));
        Bite(DamageType.Physical);
        Bite(DamageType.Physical | DamageType.Stealth);
        Kill(turtle);
        Assert.Equal(expected, quest.CurProgress);

        // Only reports a hit of the given kind, so the turtle need not be within reach of the
        // player.
        void Bite(DamageType kind) => fighter.damageDealer.NotifyHitInflicted(new(new DamageInfo(1, kind, fighter.damageDealer, prey), 1));
    }

    /// <summary>Barracudas missed for 40 seconds, and nothing said that others were meant.</summary>
    [Theory]
    [InlineData(SkillQuest.Deed.Dodge, "Shark", 1, 2)]
    [InlineData(SkillQuest.Deed.Dodge, "Turtle", 0, 0)]
    [InlineData(SkillQuest.Deed.Ambush, "Shark", 0, 0)]
    public void Of_the_first_miss_in_a_fight_it_is_said_that_another_kind_was_meant(SkillQuest.Deed wanted, string kind, int toldInFirst, int toldInBoth)
    {
        SkillQuest quest = null!;
        // The lesson is limited to turtles. A dodged shark therefore does not count and is
        // explained, a dodged turtle counts and needs no word, and in a lesson of ambushes a dodge
        // is not the matter at all.
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = wanted, ArchetypeIds = ["Turtle"], targetValue = new(9, 9) }));
        var striker = Newcomer.Add(kind, new Vector3(20, 0, 0)).DamageTaker.DamageTakerModel;
        quest.StartQuest();
        int told = 0;
        UncountedMiss.Happened += () => told++;
        var fighter = Model.player.combat;
        fighter.damageTaker.NotifyDodged(new(striker));
        // The second miss in the same fight must stay without a word: told is 1 after both.
        fighter.damageTaker.NotifyDodged(new(striker));
        Assert.Equal(toldInFirst, told);
        // The end of the fight allows the explanation once more, so the next dodge of a shark
        // brings told to 2.
        fighter.NotifyIsInCombatStateChanged(PlayerCombatModel.ChangeCombatStateCause.EscapedFight);
        fighter.damageTaker.NotifyDodged(new(striker));
        Assert.Equal(toldInBoth, told);
    }

    /// <summary>Not even a victory without a bite over somebody who only flees.</summary>
    [Theory]
    [InlineData("Turtle", false, false, 1)]
    [InlineData("Turtle", false, false, 1, PlayerCombatModel.ChangeCombatStateCause.EscapedFight)]
    [InlineData("Turtle", false, false, 0, PlayerCombatModel.ChangeCombatStateCause.Died)]
    [InlineData("Turtle", true, false, 0)]
    [InlineData("Turtle", false, true, 0)]
    [InlineData("Turtle", false, true, 0, PlayerCombatModel.ChangeCombatStateCause.EscapedFight)]
    [InlineData("Shark", false, false, 0)]
    public void To_win_unbitten_counts_with_those_who_are_wanted(
        string kind, bool isOutgrown, bool isBitten, float expected, PlayerCombatModel.ChangeCombatStateCause end = PlayerCombatModel.ChangeCombatStateCause.WonFight)
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = SkillQuest.Deed.Untouched, ArchetypeIds = ["Turtle"], targetValue = new(9, 9) }));
        var enemy = isOutgrown ? AddOutgrown(kind, new Vector3(20, 0, 0)) : Newcomer.Add(kind, new Vector3(20, 0, 0));
        quest.StartQuest();
        // Three outcomes are told apart: null if nothing was said, false if the victory failed to
        // count although the player was unhurt, true if it was because of a bite.
        bool? told = null;
        UnhurtVictory.Missed += isHurt => told = isHurt;
        var fighter = Model.player.combat;
        // The bite has to come before the death, as it is what spoils this victory. It names the
        // enemy as its dealer.
        if (isBitten) { fighter.damageTaker.NotifyDamageTaken(new(new DamageInfo(1, DamageType.Physical, enemy.NpcModel.combat.damageDealer, fighter.damageTaker), 1)); }
        Kill(enemy);
        // The death alone does not settle it, for the way the fight ends decides too: after the
        // same unbitten victory over a turtle, winning or escaping gives 1 and dying gives 0.
        fighter.NotifyIsInCombatStateChanged(end);
        // Also whoever has beaten one and fled from the next. The dead know why.
        bool isToBeTold = expected == 0 && end != PlayerCombatModel.ChangeCombatStateCause.Died;
        Assert.Equal((expected, isToBeTold ? isBitten : null), (quest.CurProgress, told));
    }

    /// <summary>There was no fight whose end could have told it.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(40, null)]
    public void Whoever_is_to_win_unbitten_is_told_that_one_that_fled_does_not_count(float distance, bool? expected)
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = SkillQuest.Deed.Untouched, targetValue = new(9, 9) }));
        // An outgrown creature does not count for this lesson. No end of a fight is reported in
        // this test, so the word can come only from the death itself. It comes for one 3 m away
        // and not for one 40 m away, which need not have been the player's concern.
        var prey = AddOutgrown("Turtle", new Vector3(distance, 0, 0));
        quest.StartQuest();
        bool? told = null;
        UnhurtVictory.Missed += isHurt => told = isHurt;
        Kill(prey);
        Assert.Equal((0, expected), (quest.CurProgress, told));
    }

    /// <summary>It is quicker than the player, and others miss in between.</summary>
    [Theory]
    [InlineData(SkillQuest.Deed.Dodge, 2)]
    [InlineData(SkillQuest.Deed.Riposte, 1)]
    public void Lessons_can_be_done_with_a_family(SkillQuest.Deed wanted, float expected)
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = wanted, targetValue = new(9, 9) }));
        var (turtle, shark) = (Newcomer.Add("Turtle", new Vector3(20, 0, 0)).NpcModel, Newcomer.Add("Shark", new Vector3(30, 0, 0)).NpcModel);
        var child = new FamilyMemberModel { scheme = FamilyMemberScheme.AdultChild };
        var son = Newcomer.Add("AdultChild", new Vector3(5, 0, 0), member: child).NpcModel;
        // The son is entered in the family by hand, under the same member model that he was
        // created with, so that his deeds can be recognized as those of the family.
        Model.player.family.npcToFamilyMemberModel[son] = child;
        quest.StartQuest();

        // One dodge by the player and one by the son make 2 for Dodge. The shark that dodges the
        // turtle adds nothing, since neither belongs to the family.
        Model.player.combat.damageTaker.NotifyDodged(new(turtle.combat.damageTaker));
        son.combat.damageTaker.NotifyDodged(new(shark.combat.damageTaker));
        // Among themselves they may miss as they like.
        shark.combat.damageTaker.NotifyDodged(new(turtle.combat.damageTaker));
        // The turtle missed the player, and the son bites it. That is a riposte, although he did
        // not dodge the turtle himself and two other misses were reported in between.
        son.combat.damageDealer.NotifyHitInflicted(new(new DamageInfo(1, DamageType.Physical, son.combat.damageDealer, turtle.combat.damageTaker), 1));
        Assert.Equal(expected, quest.CurProgress);
    }

    /// <summary>
    /// A resumed hunt keeps its kind and progress. It is refused for barracudas, since none is
    /// there, while for sharks it goes on at 1, and one death makes it 2. The turtle must not be
    /// chosen instead.
    /// </summary>
    [Fact]
    public void A_hunt_goes_on_after_the_same_kind_if_there_is_still_one()
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest()));
        Newcomer.Add("Turtle", new Vector3(20, 0, 0));
        var shark = Newcomer.Add("Shark", new Vector3(40, 0, 0));

        Assert.False(hunt.ResumeQuest("Barracuda", 3, 1));
        Assert.True(hunt.ResumeQuest("Shark", 3, 1));
        Kill(shark);
        Assert.Equal(("Shark", 2f), (hunt.ArchetypeId, hunt.CurProgress));
    }

    /// <summary>A champion, two sharks together, and bannerfish of which one lives far from the others.</summary>
    [Fact]
    public void A_hunt_is_for_those_whom_the_player_can_beat_and_who_live_near_one_another()
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { targetValue = new(9, 9) }));
        // Each of the first two kinds is ruled out for a reason of its own: the barracuda is a
        // reinforced champion, and the two sharks share a squad, so that one would have to face
        // both.
        Newcomer.Add("Barracuda", new Vector3(5, 0, 0), NpcRank.MiniBoss, reinforceLevel: 3);
        var pack = Newcomer.Add("Shark", new Vector3(10, 0, 0)).SquadModel;
        pack.members.Add(Newcomer.Add("Shark", new Vector3(12, 0, 0)).NpcModel);
        Newcomer.Add("Bannerfish", new Vector3(50, 0, 0));
        var goal = Newcomer.Add("Bannerfish", new Vector3(20, 0, 0));
        // This one is too far from the others to be counted. The target is 2, for those at 20 m
        // and 50 m.
        Newcomer.Add("Bannerfish", new Vector3(-190, 0, 0));
        // Repeated with a cancelled quest in between, so that a choice that only happened to be
        // right once would not pass.
        for (int i = 0; i < 20; i++)
        {
            hunt.StartQuest();
            Assert.Equal(("Bannerfish", 2), (hunt.ArchetypeId, hunt.MaxProgress));
            Assert.Equal(goal.NpcModel.movement.Position, hunt.FindNearest(Vector3.Zero));
            hunt.CancelQuest();
        }

        // Nearer bannerfish that swim with a shark count, and the way leads past them.
        Newcomer.Add("Bannerfish", new Vector3(8, 0, 0)).SquadModel.members.AddRange(pack.members);
        hunt.StartQuest();
        Assert.Equal(goal.NpcModel.movement.Position, hunt.FindNearest(Vector3.Zero));
    }

    /// <summary>Whoever falls at the first bite is no hunt. And yet it counts, and nobody is led past it to another.</summary>
    [Fact]
    public void A_hunt_begins_with_a_match_and_leads_to_the_nearest()
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { targetValue = new(9, 9) }));
        // The nearest turtle is an outgrown one, and the turtle of full strength comes only after
        // it. The only bannerfish is of full strength, so that kind is taken although it lives
        // twice as far away, at 60 m.
        AddOutgrown("Turtle", new Vector3(20, 0, 0));
        Newcomer.Add("Turtle", new Vector3(30, 0, 0));
        Newcomer.Add("Bannerfish", new Vector3(60, 0, 0));
        for (int i = 0; i < 10; i++)
        {
            hunt.StartQuest();
            Assert.Equal("Bannerfish", hunt.ArchetypeId);
            hunt.CancelQuest();
        }

        hunt.StartQuest();
        // Added after the start, so it has no say in the choice of the kind. Once the hunt is on,
        // the nearest of that kind is named, even an outgrown one: 8 m rather than 60 m.
        AddOutgrown("Bannerfish", new Vector3(8, 0, 0));
        Assert.InRange(hunt.FindNearest(Vector3.Zero)!.Value.X, 7, 9);
        hunt.CancelQuest();

        // And yet rather for them than for those who would beat the player.
        Newcomer.Add("Shark", new Vector3(5, 0, 0)).SquadModel.members.Add(Newcomer.Add("Shark", new Vector3(5, 0, 2)).NpcModel);
        for (int i = 0; i < 10; i++)
        {
            hunt.StartQuest();
            Assert.NotEqual("Shark", hunt.ArchetypeId);
            hunt.CancelQuest();
        }
    }

    /// <summary>
    /// With IsForMatches an outgrown creature is left out everywhere: it cannot make the hunt
    /// possible, is not counted in the target of 1, and is passed over at 10 m for the match at 60
    /// m.
    /// </summary>
    [Fact]
    public void Whoever_is_promised_a_fight_is_not_sent_after_those_who_flee_and_is_told_that_they_do_not_count()
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { IsForMatches = true, targetValue = new(9, 9) }));
        var weak = AddOutgrown("Turtle", new Vector3(10, 0, 0));
        Assert.False(hunt.CanBeStarted);
        var match = Newcomer.Add("Turtle", new Vector3(60, 0, 0));
        hunt.StartQuest();
        Assert.Equal(1, hunt.MaxProgress);
        Assert.Equal(match.NpcModel.movement.Position, hunt.FindNearest(Vector3.Zero));
        int explanations = 0;
        HuntArchetypeQuest.BeatenInVain += () => explanations++;
        Kill(weak);
        // The death of the weak one leaves the progress at 0 and raises the explanation once. The
        // death of the match completes the hunt and explains nothing more.
        Assert.Equal((0, 1), (hunt.CurProgress, explanations));
        Kill(match);
        Assert.Equal((false, 1), (hunt.IsInProgress, explanations));
    }

    /// <summary>
    /// These deeds need an opponent that lives long enough to strike. An outgrown moray alone does
    /// not let the lesson begin, and once there is a bannerfish the way leads 80 m to it, past the
    /// moray at 10 m.
    /// </summary>
    [Theory]
    [InlineData(SkillQuest.Deed.Dodge)]
    [InlineData(SkillQuest.Deed.Riposte)]
    [InlineData(SkillQuest.Deed.Untouched)]
    public void Nobody_is_led_to_somebody_who_falls_before_it_strikes(SkillQuest.Deed wanted)
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = wanted, targetValue = new(9, 9) }));
        AddOutgrown("Moray", new Vector3(10, 0, 0));
        Assert.False(quest.CanBeStarted);
        Newcomer.Add("Bannerfish", new Vector3(80, 0, 0));
        Assert.True(quest.CanBeStarted);
        quest.StartQuest();
        Assert.InRange(quest.FindNearest(Vector3.Zero)!.Value.X, 79, 81);
    }

    /// <summary>Each has eyes. That matters more than a good fight afterwards, unless they are right before the player.</summary>
    /// <param name="ahead">Metres to the two, in the middle of the picture.</param>
    /// <param name="goal">Metres to where the way leads.</param>
    [Theory]
    [InlineData(18, 32)]
    [InlineData(12, 12)]
    public void Whoever_is_to_bite_unnoticed_is_led_past_two_to_one_who_is_alone(float ahead, float goal)
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = SkillQuest.Deed.Ambush }));
        // It could stand up to both.
        MightManager.Required.fairMight = 1000;
        var (one, other) = (Newcomer.Add("Bannerfish", new Vector3(0, 0, ahead)), Newcomer.Add("Bannerfish", new Vector3(2, 0, ahead)).NpcModel);
        one.SquadModel.members.Add(other);
        // The second bannerfish is entered both among the members of the squad and in the lookup
        // from creature to squad, so that both ways of asking show the two as together.
        Model.npcSystem.NpcToSquad[other] = one.SquadModel;
        // Outgrown and farther away, but alone. It is preferred to the pair at 18 m and not to the
        // pair at 12 m, so the limit for what is right before the player lies between these.
        AddOutgrown("Anglerfish", new Vector3(0, 0, 32));
        Assert.Equal(goal, quest.FindNearest(Vector3.Zero)!.Value.Z);
    }

    /// <summary>
    /// A moray that looked at the player, and then fought its family, stayed on the card for minutes. Later whoever was a few
    /// metres away from one was sent to another, 100 m off, at its first glance: it may soon look elsewhere.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Whoever_is_to_bite_unnoticed_is_not_led_for_long_to_somebody_who_has_noticed_it(bool isHeard, bool isFighting)
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = SkillQuest.Deed.Ambush }));
        // Both limits are raised so that might does not decide between the two morays, and only
        // distance and notice are left.
        MightManager.Required.fairMight = MightManager.Required.fairOpponentMight = 1000;
        var near = Newcomer.Add("Moray", new Vector3(0, 0, 10));
        var far = Newcomer.Add("Moray", new Vector3(0, 0, 80));
        Assert.Equal(10, LookAtCard());
        LetNotice(near);
        // The near moray has only just noticed the player, and the card stays with it for now.
        Assert.Equal(10, LookAtCard());
        Wait();
        // It has noticed the player again, more than 10 s after the first time. Now it is given up
        // for the one 80 m away.
        LetNotice(near);
        Assert.Equal(80, LookAtCard());
        // Whoever has set out for the other is not called back as soon as this one has forgotten it.
        Wait();
        Assert.Equal(80, LookAtCard());
        // With nobody else about one goes away from it and comes again.
        Wait();
        // The far one is given up at its first notice, unlike the near one, which was given some
        // time. The near one has been left in peace by then and is named again.
        LetNotice(far);
        Assert.Equal(10, LookAtCard());

        float LookAtCard() => quest.FindNearest(Vector3.Zero)!.Value.Z;

        // Sets both flags at once, one of them to true, so each case tests one way of noticing
        // without the other.
        void LetNotice(Npc one) => (one.SquadModel.hearsPlayer, one.SquadModel.IsInCombat) = (isHeard, isFighting);

        void Wait()
        {
            // Only the near moray needs this, as the far one is not made to notice before the last
            // look. Then 101 frames of 0.1 s pass, a little more than 10 s.
            near.SquadModel.hearsPlayer = near.SquadModel.IsInCombat = false;
            Frames(101, 0.1f);
        }
    }

    /// <summary>
    /// A champion is better than nobody: alone it is named. As soon as there is an ordinary shark
    /// the way leads to that, though it is three times as far away and behind the player.
    /// </summary>
    [Fact]
    public void Nobody_is_sent_to_practise_with_a_champion_while_another_is_about()
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = SkillQuest.Deed.Riposte }));
        MightManager.Required.fairMight = MightManager.Required.fairOpponentMight = 1000;
        var champion = Newcomer.Add("Shark", new Vector3(0, 0, 20), NpcRank.MiniBoss);
        Assert.Equal(champion.NpcModel.movement.Position, quest.FindNearest(Vector3.Zero));
        var other = Newcomer.Add("Shark", new Vector3(0, 0, -60));
        Assert.Equal(other.NpcModel.movement.Position, quest.FindNearest(Vector3.Zero));
    }

    /// <summary>Its death counts: the card led 70 m away from an octopus, and then it was the one.</summary>
    [Theory]
    [InlineData(12, 12)]
    [InlineData(18, -60)]
    [InlineData(-12, -60)]
    public void Whoever_has_somebody_before_its_eyes_is_led_to_nobody_else(float ahead, float goal)
    {
        // An ordinary shark behind at 60 m would usually be preferred to a champion. The champion
        // is named only when it is both near and in view: 12 m ahead is enough, 18 m ahead is too
        // far, and 12 m behind is not seen.
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = SkillQuest.Deed.Riposte }));
        MightManager.Required.fairMight = MightManager.Required.fairOpponentMight = 1000;
        Newcomer.Add("Shark", new Vector3(0, 0, ahead), NpcRank.MiniBoss);
        Newcomer.Add("Shark", new Vector3(0, 0, -60));
        Assert.Equal(goal, quest.FindNearest(Vector3.Zero)!.Value.Z);
    }

    /// <summary>It had turned round for that one: the way led to and fro.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_set_out_for_somebody_is_not_sent_back_to_one_who_would_be_better(bool hasCompany)
    {
        SkillQuest quest = null!;
        Start(manager => quest = Add(manager, "Lesson", new SkillQuest { Wanted = SkillQuest.Deed.Ambush }));
        MightManager.Required.fairMight = MightManager.Required.fairOpponentMight = 1000;
        var goal = AddOutgrown("Triggerfish", new Vector3(0, 0, -15));
        var other = Newcomer.Add("Shark", new Vector3(0, 0, 45));
        // The player looks towards the triggerfish, so that one is named first, although for the
        // later looks the shark is the rival.
        Model.player.movement.cameraForward = -Vector3.UnitZ;
        Assert.Equal(goal.NpcModel.movement.Position, quest.FindNearest(Vector3.Zero));
        // The companion comes only after the first look. The triggerfish was chosen while it was
        // alone, and must be kept although it no longer is.
        if (hasCompany) { goal.SquadModel.members.Add(AddOutgrown("Triggerfish", new Vector3(0, 0, -90)).NpcModel); }
        // Without company the player has moved to 10 on the way to the shark. The triggerfish is
        // 25 m away and the shark 35 m, which is no reason to change.
        Assert.Equal(goal.NpcModel.movement.Position, quest.FindNearest(new Vector3(0, 0, hasCompany ? 0 : 10)));
        // At 35 the shark is 10 m away and the triggerfish 50 m. So large a difference does change
        // the goal.
        Assert.Equal(other.NpcModel.movement.Position, quest.FindNearest(new Vector3(0, 0, 35)));
    }

    /// <summary>After a victory the card went from one 50 m ahead to one 100 m behind: the first had become a little too strong.</summary>
    [Theory]
    [InlineData(0.9f, 30)]
    [InlineData(0.6f, -60)]
    public void Whoever_has_set_out_for_somebody_is_not_sent_back_because_that_one_has_grown_a_little(float fairShare, float expected)
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { targetValue = new(3, 3) }));
        var might = MightManager.Required;
        might.fairMight = might.fairOpponentMight = 1000;
        var goal = Newcomer.Add("Turtle", new Vector3(0, 0, 30)).NpcModel.combat;
        // The alternative is outgrown and behind, so the turtle at 30 m is named as long as it
        // passes for a fair opponent.
        AddOutgrown("Turtle", new Vector3(0, 0, -60));
        hunt.StartQuest();
        Assert.Equal(30, hunt.FindNearest(Vector3.Zero)!.Value.Z, 1f);
        // Solved for the limit, with fairMight as a percentage of the might of player and family:
        // the fair might becomes fairShare times that of the goal. At 0.9 the goal is about 1.1
        // times too strong and is kept, at 0.6 about 1.7 times, and the way leads to the other.
        might.fairMight = 100 * fairShare * might.MightOf(goal.damageTaker, goal.damageDealer) / might.PlayerAndFamilyMight;
        Assert.Equal(expected, hunt.FindNearest(Vector3.Zero)!.Value.Z, 1f);
    }

    /// <summary>On the way to a good fight the card changed to whoever was too strong and came into the picture.</summary>
    [Fact]
    public void Whoever_has_set_out_for_a_good_fight_is_not_led_to_a_champion_by_the_way()
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { targetValue = new(3, 3) }));
        MightManager.Required.fairMight = MightManager.Required.fairOpponentMight = 1000;
        Newcomer.Add("Turtle", new Vector3(0, 0, 60));
        hunt.StartQuest();
        Assert.Equal(60, hunt.FindNearest(Vector3.Zero)!.Value.Z);
        // The champion appears only after the turtle at 60 m has been named. At 12 m ahead it is
        // near and in view, and still it does not replace a goal that the player has set out for.
        Newcomer.Add("Turtle", new Vector3(0, 0, 12), NpcRank.MiniBoss);
        Assert.Equal(60, hunt.FindNearest(Vector3.Zero)!.Value.Z);
    }

    /// <summary>"85 m behind you" it said, and "45 m ahead" as soon as one had swum on a little.</summary>
    [Theory]
    [InlineData(-60, 80, 80)]
    [InlineData(-30, 80, -30)]
    public void Prey_is_rather_hunted_ahead_than_behind(float behind, float ahead, float expected)
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { targetValue = new(3, 3) }));
        Newcomer.Add("Turtle", new Vector3(0, 0, behind));
        Newcomer.Add("Turtle", new Vector3(0, 0, ahead));
        hunt.StartQuest();
        Assert.Equal(expected, hunt.FindNearest(Vector3.Zero)!.Value.Z);
    }

    /// <summary>
    /// Neither moving nor turning is enough by itself. At -30 the southern turtle is 80 m away and
    /// the northern one 130 m, but the camera still looks north. Only with the camera turned, and
    /// 50 m against 160 m, does the goal change.
    /// </summary>
    [Fact]
    public void Its_way_leads_to_one_creature_until_that_is_gone_or_the_player_turns_away_and_another_is_much_nearer()
    {
        HuntArchetypeQuest hunt = null!;
        Start(manager => hunt = Add(manager, "Hunt", new HuntArchetypeQuest { targetValue = new(3, 3) }));
        var north = Newcomer.Add("Turtle", new Vector3(0, 0, 100));
        var south = Newcomer.Add("Turtle", new Vector3(0, 0, -110));
        hunt.StartQuest();
        Assert.Equal(north.NpcModel.movement.Position, hunt.FindNearest(Vector3.Zero));
        Assert.Equal(north.NpcModel.movement.Position, hunt.FindNearest(new Vector3(0, 0, -30)));
        Model.player.movement.cameraForward = -Vector3.UnitZ;
        Assert.Equal(south.NpcModel.movement.Position, hunt.FindNearest(new Vector3(0, 0, -60)));
        // The new goal is kept in the same way: from here the south is 120 m away and the north 90
        // m.
        Assert.Equal(south.NpcModel.movement.Position, hunt.FindNearest(new Vector3(0, 0, 10)));
        // A dead goal is dropped at once, and the only one left is named, however far away it is.
        south.DamageTaker.Die();
        Assert.Equal(north.NpcModel.movement.Position, hunt.FindNearest(new Vector3(0, 0, -60)));
    }

    /// <summary>A sight draws it on, and yet nobody is sent from one coin to the other and back.</summary>
    [Fact]
    public void A_trail_keeps_to_its_next_coin_though_another_lies_nearer_to_the_sight()
    {
        FindCoinsQuest trail = null!;
        // The sight lies at 120 along +Z, and this coin lies 42 m to the side of the way there.
        Start(manager => trail = Add(manager, "Trail", new FindCoinsQuest { targetValue = new(3, 3), Sight = new Vector2(0, 120) }));
        // It does not lead there, but to one that lies right before the player.
        AddCoin(new Vector3(42, 0, 12));
        var atHand = AddCoin(new Vector3(3, 0, 10));
        var near = AddCoin(new Vector3(0, 0, 40));
        var far = AddCoin(new Vector3(0, 0, 75));
        trail.StartQuest();
        Assert.Equal(atHand.Position, trail.FindNearest(new Vector3(0, 0, 0)));
        // With the first coin gone, the next look has to choose anew, and takes the nearer of the
        // two on the line to the sight.
        atHand.Free();
        Assert.Equal(near.Position, trail.FindNearest(new Vector3(0, 0, 0)));
        // At 42 the player is 2 m past the coin without having taken it. That is not yet a reason
        // to name the next one.
        Assert.Equal(near.Position, trail.FindNearest(new Vector3(0, 0, 42)));
        // It has swum past the first.
        Model.player.movement.CurVelocity = new Vector3(0, 0, 5);
        Assert.Equal(far.Position, trail.FindNearest(new Vector3(0, 0, 55)));
        // The player is back at 50, where the first coin is 10 m away and the far one 25 m. The
        // choice stays with the far one.
        Assert.Equal(far.Position, trail.FindNearest(new Vector3(0, 0, 50)));
    }

    /// <summary>
    /// The journey needs 7 coins. Eight of them lie within 21 m along a line near the start and
    /// would complete it there, far from the sight at 120 m, while four would not.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(8, false)]
    public void No_journey_begins_where_so_many_coins_lie_that_it_would_end_there(int coins, bool expected)
    {
        FindCoinsQuest trail = null!;
        Start(manager => trail = Add(manager, "Trail", new FindCoinsQuest { targetValue = new(7, 7), Sight = new Vector2(0, 120) }));
        for (int i = 0; i < coins; i++) { AddCoin(new Vector3(10, 0, 3 * i)); }
        Assert.Equal(expected, trail.CanBeStarted);
    }

    /// <summary>The card told of a far one, while another glittered before the player.</summary>
    /// <param name="sight">Metres ahead, as all.</param>
    [Theory]
    [InlineData(-120, -40, 15, 15)]
    [InlineData(120, 40, -15, 40)]
    public void A_coin_away_from_the_sight_comes_first_only_if_it_lies_before_the_player(float sight, float onTheWay, float other, float expected)
    {
        FindCoinsQuest trail = null!;
        Start(manager => trail = Add(manager, "Trail", new FindCoinsQuest { targetValue = new(3, 3), Sight = new Vector2(0, sight) }));
        AddCoin(new Vector3(0, 0, onTheWay));
        AddCoin(new Vector3(0, 0, other));
        trail.StartQuest();
        Assert.Equal(expected, trail.FindNearest(Vector3.Zero)?.Z);
    }

    /// <summary>The card sent players to and fro over the same ground.</summary>
    /// <param name="heading">In which it swims, as it sees it. One swims backward without looking there.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(180)]
    public void Nobody_turns_back_for_a_coin_while_another_lies_ahead(float heading)
    {
        FindCoinsQuest quest = null!;
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { targetValue = new(3, 3) }));
        AddCoin(new Vector3(0, 0, -10));
        var ahead = AddCoin(new Vector3(0, 0, 25));
        // Only the body is turned, and the camera goes on looking along +Z. With 180 the player
        // swims backward, towards the coin at -10, and still the one that it sees at 25 m is
        // named.
        Model.player.movement.Rotation = Angles.FromEuler(0, heading);
        Model.player.movement.CurVelocity = Model.player.movement.Forward * 5;
        quest.StartQuest();
        Assert.Equal(ahead.Position, quest.FindNearest(Vector3.Zero));
        // Nor when it stops to read the card.
        Model.player.movement.CurVelocity = Vector3.Zero;
        Assert.Equal(ahead.Position, quest.FindNearest(Vector3.Zero));
    }

    /// <summary>After a fight the card told of another one, behind the player.</summary>
    [Fact]
    public void A_coin_that_was_named_stays_wherever_a_fight_turns_the_player_and_the_next_is_one_that_it_sees()
    {
        FindCoinsQuest quest = null!;
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { targetValue = new(3, 3) }));
        // Nearer than the coin that is named, but to the side of the view, both at the first look
        // and after the camera has turned round.
        AddCoin(new Vector3(15, 0, 0));
        var named = AddCoin(new Vector3(0, 0, 25));
        var other = AddCoin(new Vector3(0, 0, -20));
        quest.StartQuest();
        Assert.Equal(named.Position, quest.FindNearest(Vector3.Zero));
        var player = Model.player.movement;
        // First the body alone turns and then the camera alone. The coin at 25 m has to outlast
        // both, though others are nearer and, in the end, one of them is in view.
        player.Rotation = Angles.FromEuler(0, 180);
        Assert.Equal(named.Position, quest.FindNearest(Vector3.Zero));
        (player.Rotation, player.cameraForward) = (Quaternion.Identity, -Vector3.UnitZ);
        Assert.Equal(named.Position, quest.FindNearest(Vector3.Zero));
        // Now the choice is free, and the view decides again: the camera looks along -Z, so the
        // coin 20 m there is taken and not the one 15 m to the side.
        named.Free();
        Assert.Equal(other.Position, quest.FindNearest(Vector3.Zero));
    }

    /// <summary>The card went on telling of one 38 m behind.</summary>
    [Fact]
    public void Whoever_swims_on_past_the_coin_that_was_named_is_told_of_one_ahead_but_not_while_it_stands()
    {
        FindCoinsQuest quest = null!;
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { targetValue = new(3, 3) }));
        // The only coin at the first look, so it is named although it lies behind. The one ahead
        // is added afterwards.
        var named = AddCoin(new Vector3(0, 0, -38));
        quest.StartQuest();
        Assert.Equal(named.Position, quest.FindNearest(Vector3.Zero));
        var ahead = AddCoin(new Vector3(0, 0, 30));
        // Time alone must not change the goal while the player stays where it is.
        Frames(600);
        Assert.Equal(named.Position, quest.FindNearest(Vector3.Zero));
        // In a fight, too, one gets about a little.
        Assert.Equal(named.Position, quest.FindNearest(new Vector3(0, 0, 4)));
        // At 4 the player has only drifted. At 12 it has clearly moved away: the named coin is 50
        // m behind and the other 18 m ahead, so the goal changes.
        Assert.Equal(ahead.Position, quest.FindNearest(new Vector3(0, 0, 12)));
    }

    /// <summary>"50 m behind you" it said, and "25 m to your left" as soon as one had turned half way round.</summary>
    [Fact]
    public void Whoever_turns_to_the_coin_that_was_named_is_not_told_of_another_that_it_sees_on_the_way()
    {
        FindCoinsQuest quest = null!;
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { targetValue = new(3, 3) }));
        var named = AddCoin(new Vector3(0, 0, -50));
        quest.StartQuest();
        var player = Model.player.movement;
        Assert.Equal(named.Position, quest.FindNearest(Vector3.Zero));
        // About 23 m away to the side, less than half the distance of the named one, and it can
        // come into view during the turn.
        AddCoin(new Vector3(22, 0, -8));
        // It reads the card only after a while.
        Frames(300);
        // Turns the camera from straight ahead to straight behind in seven looks, with 30 frames
        // after each. The player stays in its place, so nothing but the view could change the
        // goal.
        for (int turn = 0; turn <= 180; turn += 30)
        {
            player.cameraForward = Vector3.UnitZ.Rotate(turn, Vector3.UnitY);
            Assert.Equal(named.Position, quest.FindNearest(Vector3.Zero));
            Frames(30);
        }
    }

    /// <summary>It shone right before the player, and the card told of one 10 m behind.</summary>
    [Fact]
    public void A_coin_a_few_steps_ahead_comes_before_the_one_that_was_named()
    {
        FindCoinsQuest quest = null!;
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { targetValue = new(3, 3) }));
        var named = AddCoin(new Vector3(0, 0, -10));
        quest.StartQuest();
        Assert.Equal(named.Position, quest.FindNearest(Vector3.Zero));
        // At 6 m and in view a coin replaces the named one at once, unlike one that turns up 30 m
        // ahead while the player stands still.
        var ahead = AddCoin(new Vector3(0, 0, 6));
        Assert.Equal(ahead.Position, quest.FindNearest(Vector3.Zero));
    }

    /// <summary>One hung where a fish did not get at it: the card told of it and of another by turns.</summary>
    [Fact]
    public void Nobody_is_led_back_at_once_to_a_coin_that_it_has_been_at_without_getting_it()
    {
        FindCoinsQuest quest = null!;
        Start(manager => quest = Add(manager, "Coins", new FindCoinsQuest { targetValue = new(3, 3) }));
        var inVain = AddCoin(new Vector3(0, 0, 4));
        var other = AddCoin(new Vector3(0, 0, -50));
        quest.StartQuest();
        Assert.Equal(inVain.Position, quest.FindNearest(new Vector3(0, 0, -8)));
        // Here the player is 4 m from the coin, and the coin is not taken. This look marks it as
        // one that has been reached in vain.
        Assert.Equal(inVain.Position, quest.FindNearest(Vector3.Zero));
        // The first coin is 14 m away and the other 40 m, and the body turns to and fro. For eight
        // looks, 60 frames apart, the farther one must be named each time.
        for (int look = 0; look < 8; look++)
        {
            // It swims about below it.
            Model.player.movement.Rotation = Angles.FromEuler(0, look * 180);
            Assert.Equal(other.Position, quest.FindNearest(new Vector3(0, 0, -10)));
            Frames(60);
        }
    }

    /// <summary>
    /// Of 4 champions at most 2 are asked for and of 6 at most 3. Half of 9 would be 4, but the
    /// target value ends at 3. With 3 champions the hunt is not offered at all.
    /// </summary>
    [Theory]
    [InlineData(3, false, 0)]
    [InlineData(4, true, 2)]
    [InlineData(6, true, 3)]
    [InlineData(9, true, 3)]
    public void Half_of_the_champions_are_left_alone(int champions, bool canBeStarted, int most)
    {
        HuntMinibossQuest hunt = null!;
        // A spread of 100 opens the whole range from 1 to 3 at any level, so the highest target
        // drawn depends on the number of champions.
        Start(manager => hunt = Add(manager, "Champions", new HuntMinibossQuest { targetValue = new(1, 3), targetValueSpread = 100 }));
        // An ordinary turtle must not be counted among the champions: with it, 3 would become 4
        // and the hunt could begin.
        Newcomer.Add("Turtle", new Vector3(0, 0, 50));
        for (int i = 0; i < champions; i++)
        {
            Newcomer.Add("Turtle", new Vector3(10 * i, 0, 20), NpcRank.MiniBoss);
        }
        Assert.Equal(canBeStarted, hunt.CanBeStarted);
        if (!canBeStarted) { return; }

        float highest = 0;
        // The target is drawn anew at each start. With at most three values, 50 even draws
        // practically never miss the highest.
        for (int i = 0; i < 50; i++)
        {
            hunt.StartQuest();
            highest = MathF.Max(highest, hunt.MaxProgress);
            hunt.CancelQuest();
        }
        Assert.Equal(most, highest);
    }

    /// <summary>
    /// With half the usual strength such a creature is too weak to be a match. A hunt still counts
    /// it unless IsForMatches is set, and lessons in dodging, riposte and unbitten victory do not
    /// lead to it, while an ambush may.
    /// </summary>
    private static Npc AddOutgrown(string kind, Vector3 place) => Newcomer.Add(kind, place, strength: 0.5f);

    /// <summary>
    /// Gives the spawn point its data by hand, so that it is a coin at an exact place. The point is
    /// returned so that a test can compare its position with the goal, or free it to take it out of
    /// the choice.
    /// </summary>
    private static ResourceSpawnPoint AddCoin(Vector3 place)
    {
        var point = new SceneObject("Coin") { Transform = { Position = place } }.Add<ResourceSpawnPoint>();
        point.SetOwner(new ResourceSpawnData { type = ResourceType.Coin });
        return point;
    }
}
