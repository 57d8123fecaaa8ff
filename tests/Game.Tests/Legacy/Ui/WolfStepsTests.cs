/*
 * Checks the hint card: which hint it shows for what happens around the wolf, when a hint is held
 * back, and when it goes away. A test starts a clearing or the wilds, usually gets the hints for
 * beginners out of the way with WalkAndLook or shownHints, brings about an event and reads the
 * card. Card.Term names the last hint even when the card has faded, while Said is empty then, so
 * the two are not interchangeable. Hints come and go with time, which makes the lengths of the
 * waits part of what is tested.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class WolfStepsTests : WorldTest
{
    private static FamilyManager_Legacy Family => FamilyManager_Legacy.Required;

    /// <summary>
    /// Looked up afresh at each use, so it finds the card of the running scene also after
    /// EndProgram and a second start.
    /// </summary>
    private static LocalisedLabel Card => Scenes.FindFirst<WolfSteps>()!.SceneObject.FindInChildren<LocalisedLabel>()!;

    /// <summary>Nothing while the card cannot be seen.</summary>
    private static string Said => Card.SceneObject.FindInParents<CanvasGroup>()!.Alpha > 0.1f ? Card.Term : "";

    [Fact]
    public void What_there_is_to_look_for_is_said_one_after_the_other_and_not_for_ever()
    {
        Begin();
        var said = new List<string>();
        // 100 looks, a second apart. A term is noted only when it differs from the last one noted,
        // so a hint that came back after another would make the list longer than three.
        for (int i = 0; i < 100; i++)
        {
            Frames(60);
            if (said.LastOrDefault() != Card.Term) { said.Add(Card.Term); }
        }
        Assert.Equal(["WolfSteps/Hunt", "WolfSteps/Cub", "WolfSteps/Thirst"], said);
        Assert.Equal(0, Card.SceneObject.FindInParents<CanvasGroup>()!.Alpha, 0.01f);
    }

    [Fact]
    public void Nobody_hears_of_hares_while_the_quest_leads_to_what_the_cub_wants()
    {
        Clearing.Start(fill: static () =>
        {
            ForestLife.AddSpawners();
            ForestQuests.AddSpawner();
        });
        // Marks the hint about jumping as shown, so the test need not jump.
        GuideManager_Legacy.Required.shownHints.UnionWith(["Jump"]);
        Family.MakeChild();
        while (!QuestSpawner.Required.InitialSpawnCompleted) { Frames(10); }
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest["Lessons"]);
        WalkAndLook();
        Assert.False(Hears("WolfSteps/Hunt"));
        // The same scene with another quest does bring the hint, so it was the first quest that
        // kept it away.
        QuestSpawner.Required.ActiveQuest!.CancelQuest();
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest["Thirst"]);
        Assert.True(Hears("WolfSteps/Hunt"));

        // Looks once a second for up to 30 seconds and stops as soon as the hint is seen. A false
        // answer therefore takes the full 30 seconds of game time.
        static bool Hears(string hint)
        {
            for (int second = 0; second < 30 && Said != hint; second++) { Frames(60); }
            return Said == hint;
        }
    }

    [Fact]
    public void Who_comes_back_is_not_told_again_how_to_walk_and_look_around()
    {
        Begin();
        SaveManager_Legacy.Required.SaveToLocal();
        EndProgram();
        // This second start neither walks nor marks a hint, so what keeps the first hints away
        // must come from the save. The level is still 1, so it is not progress that silences them.
        Clearing.Start();
        Frames(120);
        Assert.Equal((1, "WolfSteps/Hunt"), (PlayerManager_Legacy.Required.level, Said));
    }

    /// <param name="angle">From where the wolf comes, degrees from where the hare looks.</param>
    /// <param name="isNoticed">The hare falls at the first bite all the same.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(180, false)]
    public void Whoever_is_to_bite_unnoticed_hears_each_time_why_a_bite_did_not_count(float angle, bool isNoticed)
    {
        Wilds.Start([new Vector3(30, 0, 0)], static (_, _) => { });
        PlayerManager_Legacy.Required.level = 8;
        WalkAndLook();
        var hare = EnemyManager_Legacy.Required.IdToScheme["Hare"];
        var quest = QuestManager.Required.NameToQuest["Paws"];
        quest.minLevel = 1;
        quest.StartQuest();
        // Two hunts, since the hint must come each time and not just the first.
        for (int hunt = 0; hunt < 2; hunt++)
        {
            var record = Wilds.Enemies.SpawnSquad([(hare, 0)], HabitatArea_Legacy.Instances[0], forSkirmish: false);
            // The record has no animals yet; spawnedObject is set while the wolf waits there.
            Wilds.Go(new Vector3(30, 0, 30));
            Assert.True(Wilds.Until(() => record.spawnedObject is not null, longest: 5));
            var prey = record.spawnedObject!.AliveMembers[0];
            // Two units from the hare: at angle 0 before its face, at 180 behind its back.
            // HearsPlayer then confirms that this is the case intended.
            Wilds.Go(prey.Position + (prey.Forward.Rotate(angle, Vector3.UnitY) * 2));
            Wilds.Run(0.1f);
            Assert.Equal(isNoticed, prey.Squad!.HearsPlayer);
            // The condition itself bites at each check until the hare is dead.
            Assert.True(Wilds.Until(() =>
            {
                Wilds.Wolf.DamageDealer.Attack(prey.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
                return !prey.DamageTaker.IsAlive;
            }, longest: 5));
            bool isTold = Wilds.Until(static () => Said == "Hints/Noticed", longest: 5);
            // Being told and being counted exclude each other. A quest completed by the bite is no
            // longer in progress, so that is accepted as progress too.
            Assert.Equal((isNoticed, !isNoticed), (isTold, quest.CurProgress > 0 || !quest.IsInProgress));
            // Gives the hint of this hunt time to go; still on the card, it would be taken for
            // that of the next.
            Wilds.Run(8);
        }
    }

    /// <summary>It came only after the meal, and by then nobody knew what it was about.</summary>
    [Fact]
    public void Whoever_eats_is_told_meanwhile_why_its_victory_does_not_count()
    {
        Clearing.Start(fill: static () => Larder.Add([]));
        WalkAndLook();
        Wilds.Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 50, null);
        Larder.Serve(ItemTypeId.Berries, Wilds.Wolf.Transform.Position + (Wilds.Wolf.Movement.Forward * 0.8f));
        Wilds.Run(0.5f);
        Press(KeyCode.E, 2);
        Assert.True(Wilds.Until(static () => Wilds.Wolf.Eater.IsEating, longest: 3));
        // The victory is judged directly, without a real fight: the wound before the win is what
        // keeps it from counting.
        var victory = new UnhurtVictory();
        victory.Wound();
        victory.BeatMatch();
        victory.Judge(isWon: true);
        // Waiting ends with the hint or with the meal, whichever is first. The next check fails if
        // the meal was over without the hint.
        Assert.True(Wilds.Until(static () => Said == "Hints/Hurt" || !Wilds.Wolf.Eater.IsEating, longest: 3));
        Assert.Equal("Hints/Hurt", Said);
    }

    /// <summary>It gave berries to its cub, and nothing counted.</summary>
    [Fact]
    public void Whoever_is_to_bring_a_neighbour_a_present_and_gives_it_to_a_cub_hears_for_whom_it_is()
    {
        Wilds.EnterForest(1);
        Wilds.Run(1);
        PlayerManager_Legacy.Required.level = 2;
        WalkAndLook();
        Wilds.Run(10);
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest["Present"]);
        var cub = FamilySpawner_Legacy.Required.SpawnedChildren.Single();
        // The demand must be the name of an item here, since Enum.Parse throws on anything else.
        // The cub is offered just what it asks for, and the quest must still be active afterwards.
        Larder.Serve(Enum.Parse<ItemTypeId>(cub.DemandsController.CurrentDemand!), Wilds.Wolf.Transform.Position + (Wilds.Wolf.Movement.Forward * 0.8f));
        Wilds.Run(0.5f);
        Press(KeyCode.G, 2);
        Assert.True(Wilds.Until(static () => Said == "Quests/Present_2Description", longest: 3));
        Assert.Equal("Present", QuestSpawner.Required.ActiveQuest!.Name);
    }

    [Fact]
    public void A_grown_cub_is_news_and_so_is_when_the_next_one_comes()
    {
        Begin();
        GrowUp();
        // The news also names the level for the next cub. It is the same 3 that gets past the hint
        // about the level when a cub is asked for in vain.
        Assert.EndsWith("at level 3", Card.SceneObject.Get<Label>().Text, StringComparison.Ordinal);
        Frames(12 * 60);
        Assert.NotEqual("WolfSteps/GrownUpAndNext", Said);
    }

    [Fact]
    public void Nobody_calls_a_newborn_grown_up()
    {
        Begin();
        GrowUp();
        Assert.Equal("WolfSteps/GrownUpAndNext", Card.Term);
        ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, 100, ResourceOrigin.Other);
        Family.MakeChild();
        // Within a second of the new cub's coming the news must be gone; the check before made
        // sure that it was there.
        Frames(60);
        Assert.NotEqual("WolfSteps/GrownUpAndNext", Said);
    }

    [Fact]
    public void Whoever_has_picked_something_up_is_not_told_how()
    {
        // The larder's own place is far off at (60, 60), so the flower served just before the wolf
        // is the one in reach.
        Clearing.Start(fill: static () => Larder.Add([new Vector3(60, 0, 60)]));
        WalkAndLook();
        Larder.Serve(ItemTypeId.Flower, Wilds.Wolf.Transform.Position + (Wilds.Wolf.Movement.Forward * 0.8f));
        Wilds.Run(1);
        Assert.Equal("WolfSteps/Pick", Card.Term);
        // The same key picks up and puts down. Doing the first enters Pick among the shown hints,
        // and doing the second takes Carry off the card.
        Press(KeyCode.R, 2);
        Wilds.Run(1);
        Assert.True(Wilds.Wolf.Picker.HasPickedItem);
        Assert.Equal("WolfSteps/Carry", Card.Term);
        Assert.Contains("Pick", GuideManager_Legacy.Required.shownHints);
        Press(KeyCode.R, 2);
        Wilds.Run(1);
        Assert.NotEqual("WolfSteps/Carry", Card.Term);
    }

    [Fact]
    public void What_was_let_go_of_in_a_fight_is_no_news_long_after_it()
    {
        Clearing.Start(fill: static () =>
        {
            Larder.Add([new Vector3(60, 0, 60)]);
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        WalkAndLook();
        // Marked as shown, so that they do not take the card from the hint awaited.
        GuideManager_Legacy.Required.shownHints.UnionWith(["Bite", "WolfSteps/Carry", "Hints/Rings"]);
        Larder.Serve(ItemTypeId.Flower, Wilds.Wolf.Transform.Position + (Wilds.Wolf.Movement.Forward * 0.8f));
        Wilds.Run(1);
        Press(KeyCode.R, 2);
        Assert.True(Wilds.Wolf.Picker.HasPickedItem);
        var goat = OlderCreature.AddFighter("Goat", Wilds.Wolf.Transform.Position + new Vector3(0, 0, 2));
        // Holding F for a second beside the goat makes the wolf let go of the flower. The fight
        // then goes on for ten seconds more before the goat is killed.
        Press(KeyCode.F, 60);
        Assert.False(Wilds.Wolf.Picker.HasPickedItem);
        Wilds.Run(10);
        Wilds.Hit(goat, 10_000);
        // What it has achieved is said first.
        Assert.True(Wilds.Until(static () => Said == "WolfSteps/Dropped", longest: 5));
        // There is no time to read it.
        Assert.True(Wilds.Wolf.StunController.ReceiveStun(goat.StunController, isMiniStun: false, 10));
        // 12 seconds outlast the stun of 10, so the wolf can move again, and the interrupted hint
        // must not come back.
        Wilds.Run(12);
        Assert.Equal((true, false), (Wilds.Wolf.CanMove, Said == "WolfSteps/Dropped"));
    }

    /// <summary>It was begun anew each time that there was no time to read it.</summary>
    [Fact]
    public void What_is_seen_only_for_a_moment_is_not_said_for_ever()
    {
        Clearing.Start(fill: static () => Larder.Add([new Vector3(60, 0, 60)]));
        WalkAndLook();
        int times = 0;
        // Ten rounds of picking up, looking at the card after 1.5 seconds and letting go, with
        // more than a minute between them. A hint cut short may come again, but not in all ten
        // rounds: 2 to 6 are allowed.
        for (int i = 0; i < 10; i++)
        {
            Larder.Serve(ItemTypeId.Flower, Wilds.Wolf.Transform.Position + (Wilds.Wolf.Movement.Forward * 0.8f));
            Wilds.Run(1);
            Press(KeyCode.R, 2);
            Assert.True(Wilds.Wolf.Picker.HasPickedItem);
            Wilds.Run(1.5f);
            times += Said == "WolfSteps/Carry" ? 1 : 0;
            Press(KeyCode.R, 2);
            Wilds.Run(61, frame: 0.2f);
        }
        Assert.InRange(times, 2, 6);
    }

    [Fact]
    public void Whoever_asks_in_vain_for_a_cub_is_told_why()
    {
        // Each step removes the reason just named, so the next request meets the following one: a
        // cub that is still growing, then the level, then the coins.
        Begin();
        Press(KeyCode.C, 2);
        Frames(60);
        Assert.Equal("Hints/OneChild", Card.Term);
        Family.AddExperience(10_000, Family.GrowingChild!);
        Press(KeyCode.C, 2);
        Frames(60);
        Assert.Equal("Hints/ChildLevel", Card.Term);
        PlayerManager_Legacy.Required.level = 3;
        Frames(2);
        Press(KeyCode.C, 2);
        Frames(60);
        Assert.Equal("Hints/ChildCoins", Card.Term);
        // The coins are still missing, yet during a fight this answer goes before them. It must
        // leave the card within a second after the goat is dead.
        var goat = OlderCreature.AddFighter("Goat", Wilds.Wolf.Transform.Position + new Vector3(0, 0, 2));
        Frames(10);
        Press(KeyCode.C, 2);
        Frames(60);
        Assert.Equal("Hints/ChildLater", Said);
        Wilds.Hit(goat, 10_000);
        Frames(60);
        Assert.Equal((false, false), (Wilds.Wolf.DamageDealer.IsInCombat, Said == "Hints/ChildLater"));
    }

    /// <summary>Only the last one was named, and none if another came before the fight was over.</summary>
    [Fact]
    public void Whoever_loses_spells_in_a_fight_reads_after_it_which_are_gone()
    {
        Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        WalkAndLook();
        GuideManager_Legacy.Required.shownHints.UnionWith(["Dart", "Bite", "Hints/Rings"]);
        var spells = Wilds.Wolf.SpellController;
        var goat = OlderCreature.AddFighter("Goat", Wilds.Wolf.Transform.Position + new Vector3(0, 0, 2));
        // The order matters: ending[1] is the fireball, which is learnt anew while the fight lasts
        // and so must be missing from the list read after it.
        Spell[] ending = [spells.Lightning!, spells.Fireball!, spells.Shield!];
        foreach (var spell in ending)
        {
            // LevelUp gives the spell and Stop ends it, so each round is a spell won and lost
            // within the fight.
            spell.LevelUp(1, ResourceOrigin.Forest);
            spell.Stop();
            Frames(30);
        }
        ending[1].LevelUp(1, ResourceOrigin.Other);
        Assert.NotEqual("WolfSteps/SpellOver", Said);
        Wilds.Hit(goat, 10_000);
        Assert.True(Wilds.Until(static () => Said == "WolfSteps/SpellOver", longest: 20));
        Assert.Contains(": Lightning, Shield.", Card.SceneObject.Get<Label>().Text, StringComparison.Ordinal);
        // That they are new would be a lie by now.
        Wilds.Run(15, static () => Assert.False(Said?.StartsWith("WolfSteps/New_", StringComparison.Ordinal)));
        Assert.NotEqual("WolfSteps/SpellOver", Said);

        // What it has read of is old.
        ending[1].Stop();
        // Only the fireball may be named now; Lightning and Shield were read of before and must
        // not be listed again.
        Assert.True(Wilds.Until(static () => Said == "WolfSteps/SpellOver", longest: 20));
        Assert.Contains(": Fireballs.", Card.SceneObject.Get<Label>().Text, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_loses_a_friend_in_a_fight_is_told_of_it_after_that(bool isWolfBeaten)
    {
        // hungryCountMax of 1 leaves a single hungry squad to befriend, which Assert.Single relies
        // on.
        Wilds.Start([new Vector3(30, 0, 0), new Vector3(-40, 0, 0)], static (_, allies) => allies.hungryCountMax = 1);
        PlayerManager_Legacy.Required.deadpool = true;
        WalkAndLook();
        var friend = Assert.Single(Wilds.Allies.HungryAllySpawnDatas).spawnedObject!;
        Wilds.Allies.AddCompanion(friend);
        Wilds.Run(5);
        var boar = OlderCreature.AddFighter("Boar", Wilds.Wolf.Transform.Position + new Vector3(0, 0, 2));
        Wilds.Run(1);
        Assert.True(Wilds.Wolf.DamageDealer.IsInCombat);
        // Either the wolf falls and respawns, or its friend falls while the wolf fights on. In the
        // second case the hint must wait until the boar is gone. Both end with the same hint and
        // without companions.
        if (isWolfBeaten)
        {
            Wilds.Wolf.DamageTaker.Die(false);
            PlayerSpawner_Legacy.Required.Respawn();
        }
        else
        {
            friend.AliveMembers[0].DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 10_000, boar.DamageDealer);
            Wilds.Run(1);
            Assert.Equal((true, false), (Wilds.Wolf.DamageDealer.IsInCombat, Said == "WolfSteps/FriendBeaten"));
            Wilds.Hit(boar, 10_000);
        }
        Assert.True(Wilds.Until(static () => Said == "WolfSteps/FriendBeaten", longest: 20));
        Assert.False(Wilds.Allies.PlayerHasCompanions);
    }

    [Fact]
    public void Whoever_lets_a_friend_go_does_not_hear_that_it_was_beaten()
    {
        Wilds.Start([new Vector3(30, 0, 0), new Vector3(-40, 0, 0)], static (_, allies) => allies.hungryCountMax = 1);
        WalkAndLook();
        var friend = Assert.Single(Wilds.Allies.HungryAllySpawnDatas).spawnedObject!;
        Wilds.Allies.AddCompanion(friend);
        Wilds.Run(5);
        // This ends the companionship as a defeat would, but must bring the farewell instead. The
        // 8 seconds after it make sure that the other hint does not follow.
        Wilds.Allies.ReleaseCompanion(friend);
        Assert.True(Wilds.Until(static () => Said == "WolfSteps/Farewell", longest: 10));
        Wilds.Run(8);
        Assert.Equal((false, false), (Wilds.Allies.PlayerHasCompanions, Said == "WolfSteps/FriendBeaten"));
    }

    [Fact]
    public void How_one_animal_strikes_is_not_said_of_the_next()
    {
        Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        GuideManager_Legacy.Required.shownHints.UnionWith(["Dart", "Bite"]);
        // One goat to each side, so that the fight goes on when the first is dead.
        var goats = new[] { -1, 1 }.Select(static aside => OlderCreature.AddFighter("Goat", Wilds.Wolf.Transform.Position + new Vector3(aside, 0, 2))).ToList();
        Frames(30);
        goats[0].DamageDealer.Attack(Wilds.Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        // Not only when it has hit.
        Frames(20);
        Assert.Equal("ForestBlows/Lane", Card.Term);
        // A hit of 1 by the same goat must leave the hint as it is.
        Wilds.Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 1, goats[0].DamageDealer);
        Frames(60);
        Assert.Equal("ForestBlows/Lane", Card.Term);
        // The hint was about this goat. With it dead the card must fade, although the wolf is
        // still fighting the other.
        Wilds.Hit(goats[0], 10_000);
        Frames(60);
        Assert.True(Wilds.Wolf.DamageDealer.IsInCombat);
        Assert.InRange(Card.SceneObject.FindInParents<CanvasGroup>()!.Alpha, 0, 0.1f);
    }

    [Fact]
    public void Whoever_has_got_out_of_the_way_of_a_blow_is_not_told_how_in_the_next_fight()
    {
        Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        GuideManager_Legacy.Required.shownHints.UnionWith(["Dart", "Bite"]);
        var goat = Strike();
        Assert.Equal("ForestBlows/Lane", Said);
        // The wolf steps aside, and Missed is raised by hand, so the test does not hang on whether
        // the goat's own blow would have hit.
        Press(KeyCode.A, 5);
        OlderEvents.Raise<DamageDealer_Legacy>("Missed", goat.DamageDealer, new DamageDealer_Legacy.HitEventArgs(goat.DamageDealer, Wilds.Wolf.DamageTaker, 0, false, DamageTaker_Legacy.DamageTypes.Physical, false));
        Wilds.Hit(goat, 10_000);
        // More than a minute passes, so that the second fight is well apart from the first hint.
        Wilds.Run(61, frame: 0.1f);
        Strike();
        Assert.NotEqual("ForestBlows/Lane", Said);

        // Puts a fresh goat two units away and returns 20 frames after its attack was ordered,
        // when the hint has had time to show.
        static NPC_Legacy Strike()
        {
            var goat = OlderCreature.AddFighter("Goat", Wilds.Wolf.Transform.Position + new Vector3(0, 0, 2));
            Frames(30);
            goat.DamageDealer.Attack(Wilds.Wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
            Frames(20);
            return goat;
        }
    }

    [Fact]
    public void A_fight_out_of_sight_is_told_with_its_side_unless_it_cannot_be_won()
    {
        Wilds.Start([new Vector3(30, 0, 0)], static (enemies, _) => enemies.squadCountMin = enemies.squadCountMax = new(1, 1));
        PlayerManager_Legacy.Required.deadpool = true;
        Squad_Legacy? squad = null;
        Assert.True(Wilds.Until(() => (squad = Wilds.Enemies.SpawnedSquads.FirstOrDefault(static squad => !squad.SquadSpawnData.IsBossSquad)) is not null, longest: 10));
        // One point of damage starts the fight without deciding it.
        Wilds.Hit(squad!.AliveMembers[0], 1);
        Assert.True(Wilds.Until(() => squad.IsInCombat, longest: 5));
        // The tuple below reads the old attackPower before it writes the new one, so own keeps the
        // real strength for later.
        var player = PlayerManager_Legacy.Required;
        (var own, player.attackPower) = (player.attackPower, new ModChar(1));
        // 14 off in both directions is about 20 units away. With a power of 1 the card says to
        // withdraw; once the wolf has its own power back, the card tells of the fight instead.
        Wilds.Go(squad.AliveMembers[0].Position - new Vector3(14, 0, 14));
        Wilds.Run(0.7f);
        Assert.Equal("WolfSteps/Withdraw", Card.Term);
        // The first animals of the forest are no more than a beginner can beat.
        player.attackPower = own;
        Wilds.Run(0.7f);
        string said = Card.SceneObject.Get<Label>().Text;
        // Turns the way to the enemy into the camera's own axes, where a positive X lies to the
        // right. The side named on the card must match it.
        var aside = Vector3.Transform(squad.AliveMembers[0].Position - Wilds.Wolf.Transform.Position, Quaternion.Inverse(Wilds.Wolf.PersonCamera.Transform.Rotation));
        Assert.StartsWith("Your pack is fighting ", said, StringComparison.Ordinal);
        Assert.Contains(aside.X > 0 ? "right" : "left", said, StringComparison.Ordinal);
        // At a health of 20 the advice to recover replaces the news of the fight, so the wolf is
        // healed before the test goes on.
        Wilds.Wolf.DamageTaker.SetupCurHealth(20);
        Wilds.Run(0.7f);
        Assert.Equal("WolfSteps/Recover", Card.Term);
        Wilds.Wolf.DamageTaker.HealFully();
        // Whoever does not know them yet is told of the rings first.
        GuideManager_Legacy.Required.shownHints.Add("Dart");
        Wilds.Go(squad.AliveMembers[0].Position - new Vector3(0, 0, 3));
        Wilds.Run(0.7f);
        Assert.Equal("WolfSteps/Bite", Card.Term);
    }

    [Fact]
    public void Nobody_is_sent_away_while_somebody_else_attacks()
    {
        Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        var mighty = Meet("Bison", 13);
        Frames(60);
        Assert.Equal("WolfSteps/Withdraw", Said);
        Meet("Boar", -7);
        Frames(60);
        // The bison is still the foe found as nearest, so the warning is not missing because
        // another foe was looked at.
        Assert.Same(mighty, WolfFoes.FindNearest(Wilds.Wolf));
        Assert.NotEqual("WolfSteps/Withdraw", Said);

        // A negative distance means behind the wolf: the boar comes from 7 units back. The event
        // is raised by hand, as AddFighter is not the spawner.
        static NPC_Legacy Meet(string kind, float ahead)
        {
            var foe = OlderCreature.AddFighter(kind, Wilds.Wolf.Transform.Position + (Wilds.Wolf.Movement.Forward * ahead));
            OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", foe);
            return foe;
        }
    }

    /// <summary>On the map it waits for them.</summary>
    [Theory]
    [InlineData(true, "WolfSteps/Withdraw")]
    [InlineData(false, "WolfSteps/Join")]
    public void Nobody_is_sent_away_from_the_stag_whose_land_is_open(bool isBlocked, string expected)
    {
        Wilds.Start([], static (enemies, _) => (enemies.bossSquadMinMight, enemies.bossMinUnlockLevel) = (143, 5));
        // Both cases have the same weak wolf. Only the level differs, 4 or 5 against the 5 of
        // bossMinUnlockLevel.
        var player = PlayerManager_Legacy.Required;
        (player.deadpool, player.attackPower, player.level) = (true, new ModChar(1), isBlocked ? 4 : 5);
        Wilds.Run(0.5f);
        // At 12 units from the den the boss joins battle; the hint is then read from 32 units
        // away.
        Wilds.Go(Wilds.Den + new Vector3(0, 0, 12));
        Assert.True(Wilds.Until(static () => Wilds.Enemies.BossSquad is { IsInCombat: true }, longest: 5));
        Wilds.Go(Wilds.Den + new Vector3(0, 0, 32));
        Wilds.Run(0.7f);
        // The boss is the stronger one in both cases, so the difference in the hint comes from the
        // level.
        Assert.True(Wilds.Enemies.Boss!.IsStrongerThanPlayer);
        Assert.Equal(expected, Card.Term);
    }

    [Fact]
    public void Nobody_is_warned_of_the_dead()
    {
        Wilds.Start([], static (enemies, _) => enemies.bossSquadMinMight = 143);
        PlayerManager_Legacy.Required.deadpool = true;
        Wilds.Run(0.5f);
        var guard = Wilds.Enemies.ConvoySquadSpawnData!.spawnedObject!;
        Wilds.Go(guard.AliveMembers[0].Position + new Vector3(0, 0, 2));
        Assert.True(Wilds.Until(() => guard.IsInCombat, longest: 5));
        // Kept from before the blow, so that it can be compared afterwards: once dead it must no
        // longer be found, although its squad fights on.
        var first = WolfFoes.FindNearest(Wilds.Wolf)!;
        Wilds.Hit(first, 100_000);
        Wilds.Run(0.1f);
        // The other one fights on beside it.
        Assert.Equal((first.Squad, true, false), (guard, guard.IsInCombat, first.DamageTaker.IsAlive));
        Assert.NotSame(first, WolfFoes.FindNearest(Wilds.Wolf));
    }

    /// <summary>The card was folded up for each hint of a fight, and one did not see whether a blow had counted.</summary>
    [Fact]
    public void What_is_said_at_the_upper_edge_leaves_room_for_the_card_of_the_quest()
    {
        Wilds.Start([], static (_, _) => ForestQuests.AddSpawner());
        Wilds.Run(12);
        // Opens the panel, as the check below confirms; the hint that comes later must not fold it
        // up.
        QuestPanel.Required.SwitchPanelState();
        Wilds.Go(Wilds.Den + new Vector3(0, 0, 19));
        Wilds.Run(1);
        Assert.Equal(("WolfSteps/Boss", FoldingPanel.State.Opened), (Said, QuestPanel.Required.FoldingPanel.CurState));
        var (hint, quest) = (Card.SceneObject.FindInParents<CanvasGroup>()!.Transform.Rectangle!.ScreenRect, QuestPanel.Required.Transform.Rectangle!.ScreenRect);
        // An overlap fails only if it is more than 1 in both width and height.
        Assert.False(hint.Intersection(quest) is { Width: > 1, Height: > 1 }, $"{hint} lies over {quest}");
    }

    [Fact]
    public void Whoever_leaves_the_one_it_helps_is_told_what_became_of_it()
    {
        Wilds.Start([new Vector3(30, 0, 0)], static (_, allies) => allies.skirmishCountMax = 1);
        PlayerManager_Legacy.Required.deadpool = true;
        Wilds.Run(0.5f);
        var ally = Assert.Single(Wilds.Allies.SkirmishAllySpawnDatas).spawnedObject!;
        var enemies = ally.SkirmishTarget!;
        // A scratch sets the skirmish going. Both sides must be in combat before the wolf leaves,
        // or there would be no outcome to tell of.
        Wilds.Hit(enemies.AliveMembers[0], 1);
        Wilds.Go(ally.Center + new Vector3(0, 0, 5));
        Assert.True(Wilds.Until(() => ally.IsInCombat && enemies.IsInCombat));
        // With the wolf 60 units away the ally's fight comes to an end, which is what the hint
        // reports.
        Wilds.Go(enemies.Center + new Vector3(0, 0, 60));
        Assert.True(Wilds.Until(() => !ally.IsInCombat));
        // Walking and looking are done only here and take about three seconds; the outcome must
        // still be the last hint after them.
        WalkAndLook();
        Assert.Equal("WolfSteps/Fled", Card.Term);
    }

    /// <summary>The cub is not spoken of before it shows itself.</summary>
    private static void GrowUp()
    {
        // Read before the experience is added, for a grown cub is no longer the growing one.
        var cub = Family.GrowingChild!;
        Family.AddExperience(10_000, cub);
        Frames(60);
        Assert.NotEqual("WolfSteps/GrownUpAndNext", Said);
        // The greeting is what releases the news; the second before it shows that growing up alone
        // does not.
        FamilySpawner_Legacy.Required.SaveDataToFamilyMember[cub].StateController.NotifyGreeted();
        Frames(60);
    }

    /// <summary>With somebody who has walked, looked about and jumped.</summary>
    private static void Begin()
    {
        Clearing.Start(fill: ForestLife.AddSpawners);
        GuideManager_Legacy.Required.shownHints.UnionWith(["Jump"]);
        WalkAndLook();
    }

    private static void WalkAndLook()
    {
        // 90 frames of walking ahead, a drag of 200 pixels to the right to turn the view, then a
        // second for the card to follow.
        Press(KeyCode.W, 90);
        Drag(new Vector2(640, 500), new Vector2(840, 500), frames: 40);
        Frames(60);
    }
}
