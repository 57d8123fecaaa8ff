/*
 * Opens the game's windows in a running world and checks what they show, how they answer to keys
 * and choices, and whether their text can be read. The dictionary pairs a name with the action
 * that brings a window up, and the reading check runs those actions, the quests and the spells
 * through one local helper that lets frames pass and gathers faults. The other tests start a
 * world, set the managers' shared state directly, let frames run and compare. The world comes
 * first, because the windows and managers are reached through their Required instances.
 */
using System.Globalization;
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class ForestWindowTests : WorldTest
{
    /// <summary>Each with whatever makes it say the most.</summary>
    private static readonly Dictionary<string, Action> windows = new()
    {
        ["game"] = static () => GameWindow_Legacy.Required.Open(),
        ["settings"] = static () => SettingsWindow.Required.Open(),
        ["death"] = static () =>
        {
            DeathWindow.Required.Open();
            // There are lines that only some deaths need.
            DeathWindow.Required.SceneObject.FindAllInChildren<Label>().ForEach(static line =>
            {
                line.Enabled = true;
                line.Find<TextParameters>()?.Set("minutes", "20");
            });
        },
        ["second breath"] = static () =>
        {
            // The line about lost spells appears just for a wolf that has one, so without this
            // level the window would be looked at with less text than it can hold.
            Clearing.Wolf.SpellController.Shield!.LevelUp(1, ResourceOrigin.Other);
            SecondBreathWindow.Required.Open();
        },
        ["chest"] = static () => ChestWindow.Required.Open(),
        ["map"] = static () => MapWindow.Required.Open(),
        ["child offer"] = static () => ChildOfferWindow.Required.Open(),
        ["extra child"] = static () => ExtraChildWindow.Required.Open(),
        ["menu"] = static () => MenuWindow_Legacy.Required.Open(),
        ["coats"] = static () => SkinWindow.Required.Open(),
        ["talents"] = static () => TalentsWindow.Required.Open(),
        ["achievements"] = static () => AchievementsWindow.Required.Open(),
        ["privacy"] = static () => PrivacyPolicyWindow.Required.Open(),
        ["introduction"] = static () => HintsWindow.Required.Open("Introduction"),
        ["first victory"] = static () => HintsWindow.Required.Open("FirstVictory"),
        ["last victory"] = static () => HintsWindow.Required.Open("LastVictory"),
        ["level"] = static () =>
        {
            GameWindow_Legacy.Required.Open();
            // At each tenth one it can learn both.
            TalentManager_Legacy.Required.lastTalentChooseLevel = PlayerManager_Legacy.Required.level = 9;
            // A full level's worth of experience on top of level 9 leads to the tenth. The bonus
            // is kept out so that the amount added does not depend on cheerfulness.
            PlayerManager_Legacy.Required.AddExperiencePercent(100, PlayerManager_Legacy.ExperienceOrigin.Other, allowBonusExperience: false);
            Frames(60, 0.1f);
            // Checked here because a level window that had failed to open would leave some other
            // screen to be read under this name.
            Assert.Equal((true, false), (LevelWindow.Required.IsOpened, LevelWindow.Required.GetAllButtonCanvasGroup.Enabled));
        },
        ["cheerfulness"] = static () => CheerfulEndWindow.Required.Open(),
        ["tiredness"] = static () =>
        {
            // With the buff off the same window has its other text to show, which is why it is in
            // the dictionary twice.
            CheerfulBuff.Required.TurnOff();
            GameWindow_Legacy.Required.Open();
            CheerfulEndWindow.Required.Open();
        },
    };

    [Fact]
    public void Enter_leads_away_from_a_chest_for_which_there_is_no_key()
    {
        Clearing.Start();
        ChestWindow.Required.Open();
        Frames(5);
        // No key has been given to the wolf, so Enter has to act as the way out: the chest window
        // closes and the game window takes its place.
        Press(KeyCode.Enter);
        Assert.Equal((false, true), (ChestWindow.Required.IsOpened, GameWindow_Legacy.Required.IsOpened));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_gives_up_knows_that_its_spells_are_lost_with_that(bool hasSpell)
    {
        Clearing.Start();
        if (hasSpell) { Clearing.Wolf.SpellController.Shield!.LevelUp(1, ResourceOrigin.Other); }
        SecondBreathWindow.Required.Open();
        Frames(2);
        // Looks for the term and not for the text, so the check holds in whatever language is set.
        Assert.Equal(hasSpell, SecondBreathWindow.Required.SceneObject.FindAllInChildren<LocalisedLabel>().Exists(static line => line.Term == "SecondBreath/SpellPrice"));
    }

    [Fact]
    public void Each_of_several_new_levels_says_what_it_brings()
    {
        Clearing.Start();
        var player = PlayerManager_Legacy.Required;
        // Puts the last choice at the present level, so that exactly the three levels gained below
        // are waiting for one.
        TalentManager_Legacy.Required.lastTalentChooseLevel = player.level;
        for (int i = 0; i < 3; i++) { player.AddExperiencePercent(100, PlayerManager_Legacy.ExperienceOrigin.Other, allowBonusExperience: false); }
        Frames(60, 0.1f);
        var title = LevelWindow.Required.SceneObject.FindInChildren<TextParameters>()!;
        int health = 100;
        for (int i = 0; i < 3; i++)
        {
            // The title's parameters are filled into a pattern of the test's own, which gives the
            // bare number without the words around it.
            int more = int.Parse(title.Apply("{moreHealth}"), CultureInfo.InvariantCulture);
            Assert.InRange(more, 1, 20);
            health += more;
            // The total has to grow by what each level promised. If the first brings 5 and the
            // second 6, the title must say 105 and then 106 + 5 = 111, not the final health from
            // the start.
            Assert.Equal($"{health}", title.Apply("{health}"));
            // Choosing a talent moves the window on to the next level, and after the third choice
            // nothing is left to keep it open.
            LevelWindow.Required.GetTalent1();
            Frames(2);
        }
        Assert.False(LevelWindow.Required.IsOpened);
    }

    [Fact]
    public void Nobody_has_to_hold_still_near_somebody_who_may_turn_round_and_attack()
    {
        Wilds.Start([new Vector3(30, 0, 0)], static (enemies, _) => enemies.squadCountMin = enemies.squadCountMax = new(1, 1));
        // Leaves a talent choice outstanding; otherwise the window would have no reason to wait,
        // even far from the boar.
        TalentManager_Legacy.Required.lastTalentChooseLevel = 0;
        Assert.True(Wilds.Until(static () => Wilds.Enemies.SpawnedSquads.Any(static squad => squad.IsVisible), longest: 10));
        var boar = Wilds.Enemies.SpawnedSquads.First(static squad => squad.IsVisible).AliveMembers[0];
        foreach (var (distance, isInDanger) in new[] { (10, true), (40, false) })
        {
            // Subtracting the boar's forward direction puts the wolf behind its back: 10 away
            // still counts as danger, 40 does not. The near place comes first, so the second round
            // also shows that the danger passes.
            Wilds.Go(boar.Position - (boar.Forward * distance));
            Frames(10);
            Assert.Equal((isInDanger, !isInDanger), (TalentManager_Legacy.Required.IsInDanger, LevelWindow.Required.IsWaiting));
        }
    }

    [Theory]
    [MemberData(nameof(Readability.Screens), MemberType = typeof(Readability))]
    public void Everything_on_the_screen_can_be_read(string language, int width, int height)
    {
        Screen.Resize(width, height);
        Clearing.Start(fill: static () =>
        {
            new SceneObject("Map box") { Transform = { LocalScale = new Vector3(60) } }.Add<MapBox>();
            ForestLife.AddSpawners();
            ForestQuests.AddSpawner();
        });
        Texts.Language = language;
        // Faults are collected and asserted once at the end, so that one run names all the screens
        // that need work in this language and size.
        var faults = new List<string>();
        // So that every quest can be given.
        AllyManager.Required.playerGiftsCount = 10;
        AllySpawner.Required.HungryAllySpawnDatas.Add(new SquadSpawnData());
        AllySpawner.Required.SkirmishAllySpawnDatas.Add(new SquadSpawnData());
        foreach (var quest in QuestManager.Required.Quests)
        {
            GameWindow_Legacy.Required.Open();
            // A quest with a minimum of 0 is tried at level 1, one with a minimum of 7 at level 7.
            PlayerManager_Legacy.Required.level = Math.Max(quest.minLevel, 1);
            // Nobody is led to where it is.
            if (quest is FindCoinsQuest_Legacy { Sight: { } sight }) { Clearing.Wolf.Movement.Teleport(new Vector3(sight.X, 0, sight.Y - 100), Quaternion.Identity); }
            // One squad of each kind has to exist while the quest starts, for those that need
            // prey. It stands 500 away and is destroyed right after the start, before the screen
            // is looked at.
            var prey = EnemyManager_Legacy.Required.Schemes.ConvertAll(static kind => EnemySpawner_Legacy.Required.SpawnSquad([(kind, 0)], new Vector3(0, 0, 500), habitat: null, forSkirmish: false));
            QuestSpawner.Required.StartNewQuest(quest);
            prey.ForEach(EnemySpawner_Legacy.Required.Destroy);
            Assert.True(quest.IsInProgress, quest.Name);
            Look(quest.Name, static () => QuestPanel.Required.FoldingPanel.SetState(FoldingPanel.State.Opened));
            Look($"{quest.Name}, explained", QuestPanel.Required.OpenHintWindow);
            // Ends this quest so that the next one can be started in the same world.
            QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        }
        // These share one world, so what an action changes, such as the level set to 9 or the
        // cheerfulness turned off, stays for whatever is looked at later.
        foreach (var (name, open) in windows) { Look(name, open); }
        foreach (var spell in Clearing.Wolf.SpellController.Spells)
        {
            // The spell is raised a level before its description is opened. A spell without a
            // talent would stop the test here with an exception.
            TalentManager_Legacy.Required.FindSpellTalent(spell.SpellData)!.LevelUp(TalentBase.LevelUpCause.Other);
            Look(spell.SpellData.Id, () => EffectWindow.Required.OpenBySpell(spell, isOpeningByPlayer: true));
        }
        MapWindow.Required.Open();
        Frames(40);
        // The open map has a search for faults of its own, apart from the one that Look uses.
        faults.AddRange(Readability.FindFaultsOnMap());
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        void Look(string name, Action open)
        {
            open();
            // Gives the screen forty frames to settle before its text is judged; the name in front
            // of a fault tells which screen it came from.
            Frames(40);
            foreach (string fault in Readability.FindFaults()) { faults.Add($"{name}: {fault}"); }
        }
    }

    [Fact]
    public void The_arrow_on_the_map_points_where_the_wolf_goes()
    {
        var wolf = Clearing.Start(fill: static () =>
        {
            new SceneObject("Map box") { Transform = { LocalScale = new Vector3(60) } }.Add<MapBox>();
            ForestLife.AddSpawners();
        });
        wolf.Movement.Rotation = Angles.FromEuler(0, 90, 0);
        MapWindow.Required.Open();
        var arrow = MapWindow.Required.MapImage.SceneObject.FindInChildren<PlayerMapIcon>()!.Transform;
        // A turn of 90 about the world's vertical axis must become -90 about the map's Z axis. The
        // difference between the two angles is compared with zero, within 0.1.
        Assert.Equal(0, Angles.Delta(-90, Angles.ToEuler(arrow.Rotation).Z), 0.1f);
    }
}
