/*
 * Checks when the guide points at things, shows a finger, and opens hints or effect windows. The
 * tests change the state of the game, through damage, a cub's demand, a spell's level or a fight,
 * let frames run where the guide needs them, and ask GuideSystem which marks are active. Where a
 * test writes data directly or plays a boss's part, it raises the event itself, as the guide would
 * not hear of it otherwise. The later tests follow windows that have to wait for a fight or
 * another window to end.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class ForestGuideTests : WorldTest
{
    private static GuideManager_Legacy Guide => GuideManager_Legacy.Required;

    /// <summary>
    /// Without a kind, null is passed on instead of a list, and the question is about the mark as
    /// such. The tests use this to see that it has gone altogether.
    /// </summary>
    private static bool IsShown(GuideElementId id, string? kind = null) => GuideSystem.Required.IsActive(id, kind is null ? null : [kind]);

    [Fact]
    public void Wounds_point_at_what_heals_them_until_they_have_healed()
    {
        var wolf = Clearing.Start();
        Frames(2);
        wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, 70, null);
        Frames(2);
        // Food is marked by kind: the edible mushroom is pointed at, the inedible one is not.
        Assert.Equal((true, true, false), (IsShown(GuideElementId.Eat, "Berries"), IsShown(GuideElementId.Food, "Mushroom"), IsShown(GuideElementId.Food, "InedibleMushroom")));
        wolf.DamageTaker.HealFully();
        Frames(2);
        Assert.Equal((false, false), (IsShown(GuideElementId.Eat), IsShown(GuideElementId.Food)));
    }

    [Theory]
    [InlineData("Mushroom", GuideElementId.Food)]
    [InlineData("AWeak", GuideElementId.Enemy)]
    [InlineData("Dig", GuideElementId.Heap)]
    public void What_a_cub_asks_for_is_pointed_at_until_it_has_it(string demand, GuideElementId mark)
    {
        Clearing.Start();
        var cub = new FamilyManager_Legacy.FamilyMemberData { CurDemand = demand };
        FamilyManager_Legacy.Required.familySaveData.Add(cub);
        OlderEvents.Raise<FamilyMemberDemandsController>("DemandChanged", null, EventArgs.Empty);
        // The mark for a heap also answers to a name that nobody asked for, while food and enemies
        // are marked only for the kind demanded.
        Assert.Equal((true, mark == GuideElementId.Heap), (IsShown(mark, demand), IsShown(mark, "Something else")));
        cub.CurDemand = null;
        OlderEvents.Raise<FamilyMemberDemandsController>("DemandChanged", null, EventArgs.Empty);
        Assert.False(IsShown(mark));
    }

    [Fact]
    public void One_finger_at_a_time_and_none_at_what_the_player_knows()
    {
        var wolf = Clearing.Start();
        wolf.SpellController.Spells[0].LevelUp(1, ResourceOrigin.Other);
        Keys.Press(KeyCode.W);
        Frames(5);
        Assert.Equal((true, false), (IsShown(GuideElementId.SpellEffectFinger), IsShown(GuideElementId.SwipeFinger)));
        // Opening the effects of that spell is what ends its finger, and only then does the one
        // for swiping get its turn.
        EffectWindow.Required.OpenBySpell(wolf.SpellController.Spells[0], isOpeningByPlayer: true);
        EffectWindow.Required.Back();
        Frames(5);
        Assert.Equal((false, true), (IsShown(GuideElementId.SpellEffectFinger), IsShown(GuideElementId.SwipeFinger)));
    }

    /// <summary>A hand tapped on a sign for the rest of its time, which the player had read long ago.</summary>
    [Fact]
    public void No_finger_that_was_noticed_comes_back_with_the_next_run()
    {
        Assert.Equal((true, false), Learn());
        // The stick is used for 90 frames and let go for another 90, after which the finger for
        // the spell takes over.
        Press(KeyCode.W, 90, after: 90);
        Assert.True(IsShown(GuideElementId.SpellEffectFinger));
        // Saved before the program ends, so that the second run can know which fingers were
        // noticed. Both are gone then, although Learn raises the spell's level again.
        SaveManager_Legacy.Required.SaveToLocal();
        EndProgram();
        Assert.Equal((false, false), Learn());

        static (bool Stick, bool Spell) Learn()
        {
            var wolf = Clearing.Start();
            wolf.SpellController.Spells[0].LevelUp(1, ResourceOrigin.Other);
            Frames(5);
            return (IsShown(GuideElementId.JoystickFinger), IsShown(GuideElementId.SpellEffectFinger));
        }
    }

    [Fact]
    public void Nobody_has_to_read_in_a_fight()
    {
        // Least and most are the same, so the number of squads does not vary from run to run.
        Wilds.Start([new(0, 0, 20)], static (enemies, _) => (enemies.squadCountMin, enemies.squadCountMax) = (new(1, 1), new(1, 1)));
        Wilds.Run(0.5f);
        var enemy = Wilds.Enemies.SpawnedNPCs.First();
        Wilds.Go(enemy.Position + (enemy.Forward * 2));
        Assert.True(Wilds.Until(static () => PlayerSpawner_Legacy.Player!.DamageDealer.IsInCombat, longest: 5));
        new SceneObject("Fed").Add<PlayerBuff>().TurnOn();
        Frames(90);
        // The new buff has an effect to explain, but its window must stay shut for as long as the
        // fight lasts.
        Assert.Equal((true, false), (PlayerSpawner_Legacy.Player!.DamageDealer.IsInCombat, EffectWindow.Required.IsOpened));

        // ToList walks over a copy, so a death may change the spawner's own collection meanwhile.
        Wilds.Enemies.SpawnedNPCs.ToList().ForEach(static npc => npc.DamageTaker.Die(withAnimation: false));
        // Waits up to 20 seconds, but no longer than until the window opens.
        for (int i = 0; i < 1200 && !EffectWindow.Required.IsOpened; i++) { Frames(1); }
        Assert.True(EffectWindow.Required.IsOpened);
    }

    [Fact]
    public void Hints_wait_for_the_game_and_come_one_after_the_other()
    {
        Clearing.Start();
        foreach (string name in (string[])["First win", "Last win"])
        {
            Guide.NameToHint[name] = Guide.SceneObject.AddChild(name).Add(new Hint { Sprites = [], HintLoc = Guide.SceneObject.AddTerm("WolfSteps/Hunt") });
        }
        (Guide.bossFirstWinHint, Guide.bossLastHint) = ("First win", "Last win");
        EnemyManager_Legacy.Required.curBossNumber = 1;
        MapWindow.Required.Close();
        SettingsWindow.Required.Open();
        OlderEvents.Raise<Squad_Legacy>("BossEscaped", null, EventArgs.Empty);
        // The same event a second time must not bring another hint: after the two below are
        // closed, the game is back.
        OlderEvents.Raise<Squad_Legacy>("BossEscaped", null, EventArgs.Empty);
        OlderEvents.Raise<EnemySpawner_Legacy>("BossDied", null, EventArgs.Empty);
        Frames(3);
        // With the settings open, the hints are held back although their events have already come.
        Assert.False(HintsWindow.Required.IsOpened);
        GameWindow_Legacy.Required.Open();
        // What the last boss leaves to learn comes first.
        if (ChestWindow.Required.IsOpened) { GameWindow_Legacy.Required.Open(); }
        Frames(3);
        Assert.Equal((true, true, false), (HintsWindow.Required.IsOpened, Guide.shownHints.Contains("First win"), Guide.shownHints.Contains("Last win")));
        HintsWindow.Required.CloseWindow();
        Frames(3);
        Assert.Equal((true, true), (HintsWindow.Required.IsOpened, Guide.shownHints.Contains("Last win")));
        HintsWindow.Required.CloseWindow();
        Frames(3);
        Assert.True(GameWindow_Legacy.Required.IsOpened);
    }
}
