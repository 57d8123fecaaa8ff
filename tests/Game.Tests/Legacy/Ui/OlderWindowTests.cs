/*
 * Tests four pieces of the older interface in small scenes: the countdown of the second breath,
 * the map with its legend, the window that reports the end of cheerfulness, and the offer of a
 * cub. Each test builds its objects, sets the fields that matter, then runs frames or shows the
 * legend again and reads back what is displayed. Steps within a test build on the state left by
 * those before, so they cannot be reordered freely. MakeLegend supplies the legend, and the names
 * it gives its objects are read as words by the map test.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using static Shoalkin.Game.Tests.OlderEvents;

namespace Shoalkin.Game.Tests;

public class OlderWindowTests : WorldTest
{
    [Fact]
    public void The_chance_to_get_up_again_passes_while_the_game_stands_still()
    {
        Field.Start(50, static () => { });
        var wolf = new SceneObject("Wolf");
        wolf.Add<PlayerSpellController>();
        wolf.Add<PlayerWaterFinder>();
        var chance = wolf.Add<PlayerSecondBreath>();
        PlayerSpawner_Legacy.Player = wolf.Add<Player_Legacy>();
        int missed = 0;
        PlayerSecondBreath.SecondBreathFailed += (_, _) => missed++;
        var count = new SceneObject("Count").Add(new Label());
        // Made inactive, so the window is set up by hand with OnInitializeUI before the event is
        // to open it.
        var window = new SceneObject("Second breath", active: false).Add(new SecondBreathWindow { CountText = count });
        window.OnInitializeUI();
        PlayerManager_Legacy.Required.secondBreathTime = 5;

        Raise<PlayerSecondBreath>("SecondBreathAttempting", chance, EventArgs.Empty);
        Frames(8, 0.1f);
        // The countdown rounds up and runs on although Time.Scale is 0: after 0.8 of 5 seconds 4.2
        // remain and read 5, after 1.8 they are 3.2 and read 4. The last 6 seconds pass the end,
        // and the failure is reported once.
        Assert.Equal((true, 0f, "5", 0), (window.IsOpened, Time.Scale, count.Text, missed));
        Frames(10, 0.1f);
        Assert.Equal("4", count.Text);
        Frames(60, 0.1f);
        Assert.Equal(1, missed);
    }

    [Fact]
    public void The_map_shows_who_matters_and_what_the_boss_is_at()
    {
        Field.Start(50, static () =>
        {
            new SceneObject("Map box") { Transform = { LocalScale = new Vector3(100) } }.Add<MapBox>();
            new SceneObject("Pictures").Add(new UIManager_Legacy { enemySprites = [new("Bear", Icons.Heart), new("Wolf", Icons.Meat)] });
            var managers = Scenes.FindFirst<EnemyManager_Legacy>()!.SceneObject;
            managers.AddChild("Wolf").Add(new EnemyScheme { archetypeId = "Grey", rank = EnemyRank.MiniBoss });
            Scenes.FindFirst<AllyManager>()!.SceneObject.AddChild("Fox").Add<AllyScheme>();
        });
        var enemies = OlderCreature.AddSpawner();
        (enemies.bossCount, enemies.bossMinUnlockLevel) = (3, 20);
        PlayerManager_Legacy.Required.level = 20;
        var (allies, demands) = (new SceneObject("Allies").Add<AllySpawner>(), new SceneObject("Demands").Add<AllyDemandGenerator>());
        var fox = new SquadSpawnData { allyScheme = Scenes.FindFirst<AllyScheme>(), squadMembersData = [new(null, new Vector3(10, 0, 0))] };
        // Only the fox has an entry in AllyToDemand, so the second squad gets no icon.
        allies.AllySpawnDatas.UnionWith([fox, new SquadSpawnData { squadMembersData = [new(null, Vector3.Zero)] }]);
        demands.AllyToDemand[fox] = ItemTypeId.Berries;
        var wolf = Scenes.FindFirst<EnemyScheme>();
        // The first member has no scheme. The icon must take its names, picture and place from the
        // wolf, the second member and the one ranked MiniBoss.
        enemies.SpawnedMinibossGuidToData[Guid.NewGuid()] = new SquadSpawnData { squadMembersData = [new(null, Vector3.Zero), new(wolf, new Vector3(-20, 0, 30))] };
        var legend = MakeLegend();

        legend.Show(MapWindow.Required);
        var icons = MapWindow.Required.MapImage.SceneObject.FindAllInChildren<MapIcon_Legacy>(inactive: true);
        Assert.Equal([["Berries"], ["Wolf", "Grey"]], icons.ConvertAll(static icon => icon.GuideStrIds.ToArray()));
        Assert.Same(Icons.Meat, icons[1].Face!.Sprite);
        Assert.Equal(MapWindow.Required.WorldToMap(new Vector3(-20, 0, 30)), icons[1].Transform.Rectangle!.AnchoredPosition);
        // Nobody waits for minutes that are over.
        Assert.Equal(("0/3", "", true), (legend.BossWinCountText.Text, State(), legend.BossReturningPanelGO.IsActive));
        // The 40 seconds are shown rounded up, as 1 minute.
        EnemyManager_Legacy.Required.bossRespawnTime = DateTime.Now.AddSeconds(40);
        legend.Show(MapWindow.Required);
        Assert.Equal(("escaped 1 min", false), (State(), legend.BossReturningPanelGO.IsActive));

        // Nor for a boss behind thorns.
        PlayerManager_Legacy.Required.level = 19;
        // Level 19 is below the 20 of bossMinUnlockLevel, and this outweighs the respawn time that
        // is still running.
        legend.Show(MapWindow.Required);
        Assert.Equal("blocked 20 Lv.", State());
        // The record alone does not change the state shown. With bossInjureRegistered false as
        // well, the legend shows one win and reports the boss as escaped, even though the level is
        // still 19.
        enemies.OnBossRecordMade(new SquadSpawnData());
        legend.Show(MapWindow.Required);
        Assert.Equal("blocked 20 Lv.", State());
        // Beaten, and still on its way home.
        EnemyManager_Legacy.Required.bossInjureRegistered = false;
        legend.Show(MapWindow.Required);
        Assert.Equal("1/3", legend.BossWinCountText.Text);
        Assert.StartsWith("escaped", State(), StringComparison.Ordinal);
        // curBossNumber runs one ahead of the wins: 4 reads as 3/3, which is bossCount, so no
        // state text is left and the defeated panel shows.
        EnemyManager_Legacy.Required.curBossNumber = 4;
        legend.Show(MapWindow.Required);
        Assert.Equal(("3/3", "", true), (legend.BossWinCountText.Text, State(), legend.BossDefeatedPanelGO.IsActive));

        // Joins the texts found without asking for inactive ones, so the result names the state as
        // well as its values: in "escaped 1 min" the object's name is followed by {var} and
        // {var1}. An empty string means that no state text is shown.
        string State() => string.Concat(legend.SceneObject.FindAllInChildren<TextParameters>().ConvertAll(static text => text.Apply($"{text.Name} {{var}} {{var1}}")));
    }

    [Fact]
    public void Bad_news_waits_for_a_quiet_moment()
    {
        Field.Start(50, static () => { });
        var wolf = new SceneObject("Wolf");
        wolf.Add<PlayerSpellController>();
        wolf.Add<PlayerWaterFinder>();
        var fight = wolf.Add<PlayerDamageDealer_Legacy>();
        PlayerSpawner_Legacy.Player = wolf.Add<Player_Legacy>();
        var game = new SceneObject("Older game").Add<GameWindow_Legacy>();
        var window = new SceneObject("End of cheerfulness", active: false).Add<CheerfulEndWindow>();
        game.OnInitializeUI();
        window.OnInitializeUI();
        game.Open();
        var buff = new SceneObject("Cheerfulness", active: false).Add<CheerfulBuff>();
        buff.TurnOn();
        // The buff ends during a fight, so the window has to wait. The 5 frames that follow would
        // reveal it opening too early; two frames after the fight it must be there.
        fight.isInCombat = true;
        buff.TurnOff();
        Frames(5);
        Assert.False(window.IsOpened);
        fight.isInCombat = false;
        Frames(2);
        Assert.True(window.IsOpened);

        // Cheerfulness regained closes the window again but leaves the game window open.
        buff.TurnOn();
        Frames(5);
        Assert.Equal((false, true), (window.IsOpened, game.IsOpened));
    }

    [Fact]
    public void A_cub_is_only_offered_to_those_who_are_awake_and_can_pay_and_they_see_the_price()
    {
        Clearing.Start();
        var (player, family, purse) = (PlayerManager_Legacy.Required, FamilyManager_Legacy.Required, ResourceManager_Legacy.Required);
        // The first cub comes by itself.
        Frames(180);
        // The first cub has to be grown before another one can be offered.
        family.AddExperience(10_000, family.GrowingChild!);
        // Both conditions ask for 10 coins, exactly what the purse is given next.
        family.getChildConditions = [new(0, 10), new(0, 10)];
        purse.AddResource(ResourceType.Coin, 10, ResourceOrigin.Other);
        GameWindow_Legacy.Required.Open();
        player.Level++;
        player.isSleeping = true;
        // 600 frames are ten seconds. Sleep holds the offer back but does not lose it: two frames
        // after waking it is there.
        Frames(600);
        Assert.False(ChildOfferWindow.Required.IsOpened);
        player.isSleeping = false;
        Frames(2);
        Assert.True(ChildOfferWindow.Required.IsOpened);
        Assert.Equal("10", ChildOfferWindow.Required.CostText?.Text);

        ChildOfferWindow.Required.Back();
        player.Level++;
        // 9 coins are left, one less than the price, so the new level brings no offer.
        purse.SpendResource(ResourceType.Coin, 1);
        Frames(600);
        Assert.False(ChildOfferWindow.Required.IsOpened);
    }

    /// <summary>
    /// All four kinds of icon share one template, so they differ only in what the legend writes
    /// into them. The names of the three text children are the state words that State returns in
    /// the map test.
    /// </summary>
    private static MapLegend_Legacy MakeLegend()
    {
        var root = new SceneObject("Legend");
        var icon = new Template("Icon", static root =>
        {
            root.Add<RectangleTransform>();
            root.Add(new MapIcon_Legacy { Face = root.AddChild("Face").Add(new Image()), DemandIcon = root.AddChild("Wish").Add(new Image()) });
        });
        return root.Add(new MapLegend_Legacy
        {
            AllyIconTemplate = icon,
            SkirmishIconTemplate = icon,
            MinibossIconTemplate = icon,
            BossIconTemplate = icon,
            BossWinCountText = root.AddChild("Count").Add(new Label()),
            BossDefeatedPanelGO = root.AddChild("defeated"),
            BossBlockedLocParams = root.AddChild("blocked").Add<TextParameters>(),
            BossAvailableLocParams = root.AddChild("available").Add<TextParameters>(),
            BossEscapedLocParams = root.AddChild("escaped").Add<TextParameters>(),
            BossReturningPanelGO = root.AddChild("returning"),
        });
    }
}
