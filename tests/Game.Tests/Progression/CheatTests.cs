/*
 * Taps the buttons of the cheat panel in a loaded scene and compares a game value before and after
 * each tap. Enter allows cheats through the settings file, loads the scene, starts the counters
 * and opens the panel. PressCommon and PressProgram hold the checks shared by reef and forest, and
 * each scene adds its own around them. Check, CheckToggle and CheckHeld note wrong results in
 * failures, which a test must compare with an empty list at its end. The other tests call cheats
 * directly, or check when the panels are visible.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Every button of the developers' panels is pressed, and does what it says: in the reef and in the forest.</summary>
public class CheatTests : WorldTest
{
    /// <summary>
    /// Wrong results are gathered instead of thrown, so one run names every button that misbehaves.
    /// </summary>
    private readonly List<string> failures = [];
    private int adverts;
    private int quests;

    private static PlayerModel Fish => ProjectContext.Container!.Resolve<PlayerModel>();

    private static CurrencySystemModel Purse => ProjectContext.Container!.Resolve<CurrencySystemModel>();

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    private static PlayerManager_Legacy WolfManager => PlayerManager_Legacy.Required;

    [Fact]
    public void All_work_in_the_reef()
    {
        Enter(GameScenes.Main);
        // The finished quest brings a level: the choice of a talent would stop the game.
        TalentManager.Required.lastTalentChooseLevel = 100;
        var health = Fish.combat.damageTaker;
        var manager = PlayerManager.Required;
        int respawns = 0;
        EnemySpawner.FullRespawnOccurred += (_, _) => respawns++;
        PressCommon(
            health: () => health.CurHealth / health.MaxHealth,
            coins: static () => Purse.CurCoins,
            speed: () => manager.movementConfig.speedMedium,
            power: () => manager.combatConfig.attackPower);
        Check("New enemies", () => respawns, static (before, after) => after == before + 1);
        Check("All looks", static () => SkinManager.Required.AcquiredSkins.Count, static (_, after) => after == SkinManager.Required.Skins.Count);
        Check("Talents", static () => TalentManager.Required.Talents.Sum(static talent => talent.CurLevel), static (before, after) => after > before);
        // The first press brings a child if none is there yet.
        Fish.family.members.RemoveAll(static member => !member.IsAdult);
        // Without a growing child the value reads 0, so this one press has to create the child and
        // also give it at least 250.
        Check("Child grows", static () => Fish.family.GrowingChild?.xp ?? 0, static (_, after) => after >= 250);
        // Lowered first, as a full fish would not show whether the button restores anything.
        // Health has its own check in PressCommon.
        Fish.satiety.CurSatiety = 10;
        Check("Restore", static () => Fish.satiety.CurSatiety, static (_, after) => after > 99);
        PressProgram();
        Check("Level up", static () => Fish.progress.level, static (before, after) => after == before + 1);
        Assert.Equal([], failures);
    }

    [Fact]
    public void All_work_in_the_forest()
    {
        Enter(GameScenes.Forest);
        PressCommon(
            health: static () => Wolf.DamageTaker.CurHealthPart,
            coins: static () => Owned(ResourceType.Coin),
            speed: static () => WolfManager.speedMaximum,
            power: static () => WolfManager.attackPower);
        int respawns = 0;
        EnemySpawner_Legacy.FullRespawnOccurred += (_, _) => respawns++;
        Check("New enemies", () => respawns, static (before, after) => after == before + 1);
        Check("All looks", static () => SkinManager_Legacy.Required.AcquiredSkins.Count, static (_, after) => after == SkinManager_Legacy.Required.Skins.Count);
        // Passes without any change if the forest has no talents, since there is nothing to raise
        // then.
        Check("Talents", static () => TalentManager_Legacy.Required.Talents.Sum(static talent => talent.CurLevel), static (before, after) => after > before || TalentManager_Legacy.Required.Talents.Count == 0);
        Check("Child grows", static () => FamilyManager_Legacy.Required.GrowingChildTotalExpGained, static (before, after) => after > before);
        Check("Restore", static () => Wolf.Drinker.SaturationTimer.TimeLeftNormalized, static (_, after) => after > 0.9f);

        // The Id of a spell is also the name of its button, so a spell without a button of that
        // name breaks the test here.
        foreach (var spell in Wolf.SpellController!.Spells)
        {
            Check(spell.Id, () => spell.CurLevel, static (before, after) => after == before + 1);
        }
        // Needs the loop above: the levels it gave are the ones that must add up to at least 5
        // before they drop to 0.
        Check("End spells", static () => Wolf.SpellController!.Spells.Sum(static spell => spell.CurLevel), static (before, after) => before >= 5 && after == 0);
        Check("Sleepy", static () => WolfManager.sleepTimer, static (before, after) => before > 0 && after <= 0);
        Check("Next boss", static () => EnemySpawner_Legacy.Required.CurBossNumber, static (before, after) => after == before + 1);
        Check("Boss before", static () => EnemySpawner_Legacy.Required.CurBossNumber, static (before, after) => after == before - 1);
        // Counted before the press, because Check follows only one value, the distance to the
        // chest. The key is compared separately afterwards.
        int keys = Owned(ResourceType.Key);
        Check("Key and chest", DistanceToChest, static (_, after) => after < 3);
        Assert.Equal(keys + 1, Owned(ResourceType.Key));
        PressProgram();
        Check("Level up", static () => WolfManager.level, static (before, after) => after == before + 1);
        Assert.Equal([], failures);

        // Measures to the nearest spawn position of a chest. Min throws if there are no chests.
        static float DistanceToChest() => ChestSpawner.Required.SpawnDatas.Select(static chest => Vector3.Distance(chest.spawnPosition, Wolf.Transform.Position)).Min();
    }

    [Fact]
    public void Those_of_the_forest_do_nothing_in_the_reef()
    {
        Enter(GameScenes.Main);
        var place = Fish.movement.Position;
        // The cheats are put on an object of their own and called directly, without buttons. None
        // may throw, give a key or move the fish by more than 1.
        var cheats = new SceneObject("Cheats");
        cheats.Add<Cheat_Chest>().GetKeyAndChest();
        cheats.Add<Cheat_NextBoss>().ChangeBoss(next: true);
        cheats.Add(new Cheat_Spell { spellName = "Shield" }).LevelUp();
        cheats.Add<Cheat_ResetSpells>().ResetSpells();
        cheats.Add<Cheat_SleepTimerToZeroButton>().SleepTimerToZero();
        Frames(5);
        Assert.Equal(0, Owned(ResourceType.Key));
        Assert.InRange(Vector3.Distance(place, Fish.movement.Position), 0, 1);
    }

    [Theory]
    [InlineData(GameScenes.Menu)]
    [InlineData(GameScenes.Main)]
    [InlineData(GameScenes.Forest)]
    public void Players_never_meet_them(string scene)
    {
        Enter(scene, areAllowed: false);
        AssertAreShown(false);
        // The hidden gesture opens the aids, and no cheats.
        DebugManager.Required.ChangeDebugState(DebugManager.Mode.Development);
        AssertAreShown(false);

        // Both conditions are needed: the permission alone shows nothing in Release, and
        // Development alone showed nothing above. The mode is set back to Release first to test
        // the permission by itself.
        CheatManager.Required.allowCheatsInBuild = true;
        DebugManager.Required.ChangeDebugState(DebugManager.Mode.Release);
        AssertAreShown(false);
        DebugManager.Required.ChangeDebugState(DebugManager.Mode.Development);
        AssertAreShown(true);

        void AssertAreShown(bool expected) =>
            Assert.Equal(expected, (scene == GameScenes.Menu ? MenuCheatsPanel.Required.SceneObject : GameWindowCheatsPanel.Required.SceneObject).IsActive);
    }

    /// <summary>A child of two grows up on the way, and makes room for the next.</summary>
    [Fact]
    public void The_family_grows_with_the_levels_that_were_given()
    {
        Enter(GameScenes.Main);
        var cheats = CheatManager.Required;
        var conditions = FamilyManager.Required.makeChildConditions;
        // Each round gives the fish and its child one level. The rounds go four beyond the level
        // set for the second child, which leaves that child time to grow: with a start at level 1,
        // the fish ends at that level plus 5.
        for (int i = 0; i < conditions[1].level + 4; i++)
        {
            cheats.LevelUp(1);
            cheats.AddChildLevels(1);
        }
        Assert.Equal(conditions[1].level + 5, Fish.progress.level);
        Assert.Equal(2, Fish.family.CurChildCount);
        Assert.Equal(750, Fish.family.GrowingChild!.xp);
        cheats.LevelUp(3);
        Assert.Equal(conditions[1].level + 8, Fish.progress.level);
        Assert.InRange(Fish.progress.curXp, 1, 2);
    }

    private void Enter(string scene, bool areAllowed = true)
    {
        // Has to be written before the scene is loaded. Without it the panels must stay hidden,
        // which Players_never_meet_them relies on.
        if (areAllowed) { Application.Data.WriteText(ServiceSettings.FileName, """{ "cheats": true }"""); }
        // A fixed seed makes the same random choices in each run.
        Dice.Seed(1);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(scene);
        if (scene == GameScenes.Forest) { Clearing.SkipIntroduction(); }
        Frames(120);
        // The counters are attached after the 120 frames, so nothing that happens while the scene
        // settles is counted.
        AdsController.AdStarted += (_, _) => adverts++;
        Quest.Completed += _ => quests++;
        if (areAllowed) { Press("Cheats"); }
    }

    /// <summary>
    /// Takes the values as functions, because reef and forest keep them in different objects while
    /// the buttons and the expected changes are the same.
    /// </summary>
    private void PressCommon(Func<float> health, Func<float> coins, Func<float> speed, Func<float> power)
    {
        // A blow takes about 32 percent of full health, give or take 2.
        Check("Take damage", health, static (before, after) => MathF.Abs(before - after - 0.32f) < 0.02f);
        Press("Immortal");
        // Health stands near 0.68 here. Two more blows of 0.32 leave about 0.04 and a third would
        // kill, so four prove that an immortal player is still hurt but keeps a remainder above 0.
        // The next check demands exactly that before restoring.
        for (int i = 0; i < 4; i++) { Press("Take damage"); }
        Check("Restore", health, static (before, after) => before is > 0 and < 0.1f && after > 0.99f);
        // The second press switches immortality off again for the checks that follow.
        Press("Immortal");
        Check("Coins", coins, static (before, after) => after == before + 100);
        CheckToggle("Fast", speed, 4);
        CheckToggle("Strong", power, 10);
        // The button needs a running quest to finish.
        QuestSpawner.Required.StartNewQuest();
        Check("Quest done", () => quests, static (before, after) => after == before + 1);
    }

    /// <summary>The cards of the tips cover everything, and a cleared save is not to be missed.</summary>
    private void PressProgram()
    {
        // The first press halves the frame rate, the second restores it.
        CheckToggle("30 frames", static () => Screen.TargetFrameRate, 0.5f);
        // The three holds build on each other: up to between 3.5 and 4, down to about 1, then down
        // to a full stop.
        CheckHeld("Faster", static (before, after) => after is >= 3.5f and <= 4);
        CheckHeld("Slower", static (_, after) => after is >= 0.5f and <= 1.5f);
        CheckHeld("Slower", static (_, after) => after == 0);
        // Time stands still at this point, so the panel has to react to taps even at a scale of 0.
        Check("Time scale", static () => Time.Scale, static (_, after) => after == 1);

        SaveManager.Required.SaveToLocal();
        Check("Clear save", CountSaves, static (before, after) => before > 0 && after == 0);
        // The second round also writes the legacy save, and clearing has to remove both.
        SaveManager.Required.SaveToLocal();
        SaveManager_Legacy.Required.SaveToLocal();
        Check("Clear save", CountSaves, static (_, after) => after == 0);
        // Clearing must not stop later saves from being written.
        SaveManager.Required.SaveToLocal();
        Assert.NotEqual(0, CountSaves());

        Check("Tip", () => adverts, static (before, after) => after == before + 1);
        // Enter puts the card away, so that the next tap reaches the button beneath it.
        Press(KeyCode.Enter, after: 30);
        Check("Rewarded tip", () => adverts, static (before, after) => after == before + 1);
        Press(KeyCode.Enter, after: 30);

        static float CountSaves() => Application.Data.List("SaveData").Count;
    }

    /// <summary>For a second of the player's time.</summary>
    private void CheckHeld(string button, Func<float, float, bool> isRight)
    {
        // The button is held for 60 frames, and the scale is read only 30 frames after its
        // release, so the value must stay where the hold left it.
        float before = Time.Scale;
        Pointers.Press(0, PlaceOf(button));
        Frames(60);
        Pointers.Release(0, PlaceOf(button));
        Frames(30);
        if (!isRight(before, Time.Scale)) { failures.Add($"{button}: {before} > {Time.Scale}"); }
    }

    /// <summary>
    /// Presses twice: with a factor of 4, a value of 2 must go to 8 and then back to 2. The second
    /// check starts from the result of the first, so a button that only switches on fails there.
    /// </summary>
    private void CheckToggle(string button, Func<float> value, float factor)
    {
        Check(button, value, (before, after) => MathF.Abs(after - (before * factor)) < 0.01f);
        Check(button, value, (before, after) => MathF.Abs(after - (before / factor)) < 0.01f);
    }

    /// <summary>
    /// Reads the value, taps, lets one frame pass and reads it again. The function is called anew
    /// each time, so it must look up the current value and not return a stored one.
    /// </summary>
    private void Check(string button, Func<float> value, Func<float, float, bool> isRight)
    {
        float before = value();
        Press(button);
        if (!isRight(before, value())) { failures.Add($"{button}: {before} > {value()}"); }
    }

    private static void Press(string button)
    {
        Pointers.Tap(PlaceOf(button));
        Frames(1);
    }

    /// <summary>
    /// The text is the name of a child in the panel, and the tap goes to the middle of its
    /// rectangle on the screen. An unknown name ends in an exception.
    /// </summary>
    private static Vector2 PlaceOf(string button) => GameWindowCheatsPanel.Required.Transform.FindChild(button)!.Rectangle!.ScreenRect.Center;

    /// <summary>
    /// A resource that was never gained has no entry and counts as 0.
    /// </summary>
    private static int Owned(ResourceType type) => ResourceManager_Legacy.Required._accumulatedResources.GetValueOrDefault(type);
}
