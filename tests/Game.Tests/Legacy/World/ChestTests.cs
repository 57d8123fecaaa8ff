/*
 * Checks chests from their spawning to the loot: where they stand, which one the wolf may open,
 * what it holds, what it costs and when its place is filled again. Start lays out spawn points and
 * adds the spawner, and Clearing.Wolf then finds a chest through its controller. Tests open chests
 * through a window made by MakeWindow, through the controller, or directly on the chest, and draw
 * rewards alone with ChestManager.LootChest. Rewards, spawner and resources are shared static
 * state, so tests set their tuning after Start and before the first chest is opened.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

/// <summary>Chests of the forest, and the wolf that opens them.</summary>
public class ChestTests : WorldTest
{
    private static ChestManager Manager => ChestManager.Required;

    private static ChestSpawner Spawner => ChestSpawner.Required;

    private static PlayerChestController Controller => Clearing.Wolf.ChestController;

    /// <summary>
    /// A resource that was never added has no entry and counts as 0.
    /// </summary>
    private static int Count(ResourceType type) => ResourceManager_Legacy.Required._accumulatedResources.GetValueOrDefault(type);

    [Fact]
    public void A_key_opens_the_nearest_chest_once()
    {
        // The distances from the middle are 2, 2.5 and 9, so the second nearest chest is behind
        // the wolf.
        Start([new(0, 0, 2), new(0, 0, -2.5f), new(0, 0, 9)]);
        // Overrides are keyed by the number of the chest to be opened, which begins at 1; this one
        // fixes the first reward as coins.
        Manager.overrideChests[1] = (Quality.Simple, ChestRewardType.Gem);
        Manager.repeatedLootChance = 0;
        (Spawner.minimum, Spawner.spawnPointsLimitByMaximum) = (0, 0);
        var near = Controller.ChestToOpen!;
        var place = near.SpawnData!.spawnPoint!;
        Assert.Equal(2, near.Transform.Position.Z);
        var window = MakeWindow();
        window.OnInitializeUI();

        window.Open();
        // Without a key the window stays on the chest and shows its note, and nothing is opened.
        window.OpenChestWithKey();
        Assert.Equal((true, true), (window.OpenWithKeyButtonCG.Enabled, window.ChestPanel.IsActive));
        Assert.True(window.NoKeyNote!.IsActive);
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 2, ResourceOrigin.Cheat);
        window.OpenChestWithKey();
        int coins = Manager.chestRewards[0].gems;
        // Of the two keys one is left, and the coins are already paid out before the loot is
        // claimed.
        Assert.Equal(($"Coins (x {coins})", coins, 1), (window.LootViewActionPanel.TitleText.Text, Count(ResourceType.Coin), Count(ResourceType.Key)));
        Frames(5);
        // The opened chest remains the current one until ClaimLoot; only then does the controller
        // turn to the next, at -2.5.
        Assert.Equal(near, Controller.ChestToOpen);
        window.ClaimLoot();
        Frames(2);
        Assert.Equal((true, null, -2.5f), (GameWindow_Legacy.Required.IsOpened, near.SpawnData, Controller.ChestToOpen!.Transform.Position.Z));
        // Its place stays empty as long as there are others.
        Assert.True(place.IsFree);
        // The place is free and yet blocked: its sibling index is kept so that the spawner passes
        // over it.
        Assert.Equal([place.Transform.SiblingIndex], Manager.blockedSpawnPointsHashSet);
    }

    [Fact]
    public void On_a_slope_no_side_of_a_chest_hangs_in_the_air()
    {
        static float Hill(float x, float z) => (x * 0.5f) - (z * 0.2f);
        // The middle of the chest is at 2 - 0.6 = 1.4. As the ground slopes both ways, the chest
        // must tilt about two axes for its corners to touch it.
        Start([new(4, Hill(4, 3), 3)], height: Hill);
        var chest = Assert.Single(Spawner.GOToChest.Values).Transform;
        foreach (var (x, z) in new[] { (1, 1), (1, -1), (-1, 1), (-1, -1) })
        {
            // The corners are taken in the chest's own space and turned into the world, so the
            // tilt moves them sideways too; the hill is therefore asked at the place where each
            // corner ends up.
            var corner = chest.ToWorld(new Vector3(x * ChestMeshes.Width, 0, z * ChestMeshes.Depth) / 2);
            Assert.Equal(Hill(corner.X, corner.Z), corner.Y, 0.02f);
        }
    }

    [Fact]
    public void A_chest_opens_also_for_whoever_runs_past_it()
    {
        Start([new(0, 0, 2)]);
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 1, ResourceOrigin.Cheat);
        var window = MakeWindow();
        window.OnInitializeUI();
        window.Open();
        // Eight metres from the chest. The window was opened beside it, and the key must still
        // work from here.
        Clearing.Wolf.Movement.Teleport(new Vector3(0, 0, -6), Quaternion.Identity);
        Frames(2);
        window.OpenChestWithKey();
        Assert.Equal((true, 0), (window.LootPanel.IsActive, Count(ResourceType.Key)));
    }

    [Fact]
    public void A_scroll_says_what_spell_it_teaches()
    {
        Start([new(0, 0, 2)]);
        Manager.overrideChests[1] = (Quality.Rare, ChestRewardType.Scroll);
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 1, ResourceOrigin.Cheat);
        var window = MakeWindow();
        window.OnInitializeUI();
        window.OpenChestWithKey();
        // A rare scroll teaches two spells. Every spell with a level must be named in the
        // description, so one learned without being told fails the test.
        var learned = Clearing.Wolf.SpellController.Spells.FindAll(static spell => spell.CurLevel > 0);
        Assert.Equal(2, learned.Count);
        Assert.All(learned, spell => Assert.Contains(Texts.Translate($"Effects/{spell.Id}_1Name")!, window.LootViewActionPanel.DescriptionText.Text, StringComparison.Ordinal));
    }

    [Fact]
    public void What_has_come_is_less_likely_until_all_has_come()
    {
        Start([]);
        Manager.rewardTypePriorities = [(ChestRewardType.Scroll, 10), (ChestRewardType.Key, 10)];
        // Key is left out on purpose, as in a save made before that kind existed. If it is drawn
        // first, it must start from its full 10 and drop to 9 just as Scroll would.
        Manager.curRewardTypePriorities = new() { [ChestRewardType.Scroll] = 10 };
        Manager.overrideChests.Clear();
        var first = Manager.LootChest(isRepeatedLoot: false, previousRewardWasRare: false)!.type;
        // A kind that the saved game does not know yet is as likely as any.
        Assert.Equal((9, 2), (Manager.curRewardTypePriorities[first], Manager.chestOpenNumber));
        // Repeated loot after a rare reward is always simple and does not count as another opened
        // chest.
        for (int i = 0; i < 20; i++) { Assert.Equal(Quality.Simple, Manager.LootChest(isRepeatedLoot: true, previousRewardWasRare: true)!.quality); }
        Assert.Equal(2, Manager.chestOpenNumber);

        // Draws until the other kind has come as well. With both kinds seen, the priorities go
        // back to their full 10.
        while (Manager.LootChest(false, false)!.type == first) { }
        Assert.Equal([10, 10], Manager.curRewardTypePriorities.Values);
    }

    [Fact]
    public void What_a_boss_has_guarded_is_of_the_best()
    {
        Start([]);
        PlayerManager_Legacy.Required.level = 20;
        // An override would decide the quality of the first draw, so none may be left.
        Manager.overrideChests.Clear();
        // Eight ordinary draws must include something below the best, or the next line would prove
        // nothing about the hoard.
        Assert.Contains(Draw(isHoard: false), static quality => quality != Quality.Hero);
        Assert.All(Draw(isHoard: true), static quality => Assert.Equal(Quality.Hero, quality));

        static Quality[] Draw(bool isHoard) => [.. Enumerable.Range(0, 8).Select(_ => Manager.LootChest(false, false, isHoard)!.quality)];
    }

    /// <summary>Whatever the player has already, its key was not in vain.</summary>
    [Theory]
    [InlineData(ChestRewardType.TalentHero)]
    [InlineData(ChestRewardType.Experience)]
    [InlineData(null)]
    public void There_is_something_in_every_chest(ChestRewardType? promised)
    {
        Start([new(0, 0, 2)]);
        // The 3 is what a scroll reward gives at each quality, while the other amounts are zero;
        // the check below expects exactly that number.
        Manager.chestRewards = [new(Quality.Simple, 0, 3, 0, 0), new(Quality.Rare, 0, 3, 0, 0), new(Quality.Hero, 0, 3, 0, 0)];
        Manager.rewardTypePriorities = [(ChestRewardType.TalentHero, 10)];
        Manager.overrideChests.Clear();
        // With a promise the override names a kind that cannot be given; without one, the draw has
        // only talents to choose from. Both ways must end at scrolls.
        if (promised is { } type) { Manager.overrideChests[1] = (Quality.Hero, type); }
        foreach (var talent in TalentManager_Legacy.Required.Talents)
        {
            // Raised to the last level, the talents leave no talent reward to hand out.
            while (talent.CurLevel < talent.MaxLevel) { talent.LevelUp(TalentBase.LevelUpCause.Other); }
        }
        Assert.True(TalentManager_Legacy.Required.AreAllTalentsLearned);

        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 1, ResourceOrigin.Cheat);
        ChestManager.Reward? reward = null;
        Controller.OpenChest(withKey: true, (found, _) => reward = found);
        Assert.Equal((ChestRewardType.Scroll, 3), (reward!.type, reward.amount));
        Assert.Equal((0, 3), (Count(ResourceType.Key), Count(ResourceType.Scroll)));
        Assert.True(Clearing.Wolf.SpellController.HasSpell);

        // Nothing at all is no reason to take a key.
        Frames(2);
        // The first chest is spent, so another is needed to try an empty reward table.
        Spawner.SpawnInHeap(Vector3.Zero);
        Frames(2);
        Manager.chestRewards = [];
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 1, ResourceOrigin.Cheat);
        Controller.OpenChest(withKey: true, (found, _) => reward = found);
        // The variable still held the scrolls, so null shows that the callback ran and brought
        // nothing. The key is kept and the chest can still be opened.
        Assert.Equal((null, 1), (reward, Count(ResourceType.Key)));
        Assert.True(Controller.HasChestToOpen);
    }

    [Fact]
    public void The_wounded_eat_before_they_look_at_a_chest_for_which_they_have_no_key()
    {
        Start([new(0, 0, 2)]);
        var wolf = Clearing.Wolf;
        // Wounded, so that food nearby matters more than a locked chest.
        wolf.DamageTaker.SetupCurHealth(20);
        Frames(2);
        var place = new SceneObject("Actions").Add<XORButtonsController>();
        var button = place.SceneObject.AddChild("Open");
        button.Add(new Button());
        button.Add(new CanvasGroup { Enabled = false });
        button.Add(new OpenChestButton()).OnInitializeUI();
        place.OnInitializeUI();
        Assert.True(button.IsActive);
        // One step ahead of the wolf, within its reach.
        Larder.Serve(ItemTypeId.Berries, wolf.Transform.Position + wolf.Transform.Forward);
        Frames(5);
        Assert.False(button.IsActive);
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 1, ResourceOrigin.Cheat);
        // No frame runs in between: the button has to answer to the change of resources itself.
        Assert.True(button.IsActive);
    }

    [Fact]
    public void Coins_come_until_there_is_nothing_left_to_buy()
    {
        Start([]);
        bool HasCoins() => Manager.CheckRewardAvailability(ChestRewardType.Gem, Quality.Simple);
        Assert.True(HasCoins());
        // With every skin owned, coins have no use left and are no longer offered as a reward.
        SkinManager_Legacy.Required.CheatGetAllSkins();
        Assert.False(HasCoins());
    }

    [Fact]
    public void Opened_places_rest_and_the_first_of_them_comes_back()
    {
        // A grid of five columns and four rows, twelve metres apart: place 7 is at x = 2 * 12 - 24
        // = 0 and z = 1 * 12 - 18 = -6. The points are made in this order, so a sibling index is
        // also the place's number.
        Start([.. Enumerable.Range(0, 20).Select(static i => new Vector3(((i % 5) * 12) - 24, 0, ((i / 5) * 12) - 18))]);
        Assert.Equal(15, Spawner.SpawnDatas.Count);
        var opened = new List<int>();
        for (int i = 0; i < 6; i++)
        {
            var chest = Spawner.SpawnedObjects.First(static chest => !Manager.blockedSpawnPointsHashSet.Contains(chest.SpawnData!.spawnPoint!.Transform.SiblingIndex));
            opened.Add(chest.SpawnData!.spawnPoint!.Transform.SiblingIndex);
            chest.OpenAndUnspawn();
        }
        // Five places rest at a time. The sixth opening pushes the first out of the queue, which
        // leaves the last five in order.
        Assert.Equal(opened[1..], Manager.blockedSpawnPointsQueue);
        Assert.Equal(9, Spawner.SpawnDatas.Count);
        // Sixteen seconds bring back one chest, from 9 to 10, and it may not stand at a resting
        // place.
        Frames(60 * 16);
        Assert.Equal(10, Spawner.SpawnDatas.Count);
        Assert.DoesNotContain(Spawner.SpawnDatas, chest => opened[1..].Contains(chest.spawnPoint!.Transform.SiblingIndex));
        // Below the minimum they come at once.
        foreach (var chest in Spawner.SpawnedObjects.Take(6).ToList()) { chest.OpenAndUnspawn(); }
        Frames(1);
        // Six more are opened, which leaves four; a single frame must fill up to the minimum
        // without the usual wait.
        Assert.Equal(Spawner.minimum, Spawner.SpawnDatas.Count);
    }

    [Fact]
    public void A_chest_rises_out_of_a_heap_and_waits_out_of_sight()
    {
        Start([], side: 400);
        // The chest begins below the ground, already turned towards the wolf, and has yet to rise.
        var record = Spawner.SpawnInHeap(new Vector3(0, 0.2f, 6))!;
        var chest = record.spawnedObject!;
        Assert.True(chest.Transform.Position.Y < -0.7f);
        Assert.True(Vector3.Dot(chest.Transform.Forward, -Vector3.UnitZ) > 0.99f);
        // Nobody waits for it.
        Clearing.Wolf.Movement.Teleport(new Vector3(0, 0, 190), Quaternion.Identity);
        // The camera is moved along with the wolf at once, so that it does not keep the chest in
        // sight while catching up.
        Clearing.Wolf.PersonCamera.Teleport();
        Frames(60);
        // Only the visible object is gone. The record remains, so the chest is there again when
        // the wolf returns.
        Assert.Equal((false, 1), (record.IsObjectSpawned, Spawner.SpawnDatas.Count));
        Clearing.Wolf.Movement.Teleport(new Vector3(0, 0, 4), Quaternion.Identity);
        Clearing.Wolf.PersonCamera.Teleport();
        Frames(60);
        Assert.Equal(0, Controller.ChestToOpen!.Transform.Position.Y, 0.01f);
        // Thirty metres up there is no ground to rise from, so no record is made.
        Assert.Null(Spawner.SpawnInHeap(new Vector3(0, 30, 6)));
    }

    [Fact]
    public void No_cub_stands_within_a_chest()
    {
        Start([]);
        new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
        // The cub starts 0.2 metres off the middle of the coming chest on both axes, well inside
        // it.
        var cub = new SceneObject("Cub") { Transform = { Position = new Vector3(0.2f, 0, 5.8f) } }.Add(new NavAgent { Radius = 0.3f });
        Frames(2);
        Spawner.SpawnInHeap(new Vector3(0, 0.2f, 6));
        Frames(60);
        var way = cub.Transform.Position - new Vector3(0, 0, 6);
        // The chest is a box, so being clear of it along one axis is enough.
        Assert.True(MathF.Abs(way.X) > 0.9f || MathF.Abs(way.Z) > 0.7f, $"{way:0.0}");
    }

    /// <summary>It flew through the head of whoever stood at its hinges.</summary>
    /// <param name="ahead">Where it stands before the wolf, metres.</param>
    /// <param name="mate">Where the mate stands behind the chest, if it does.</param>
    /// <param name="heading">Of the mate, degrees.</param>
    /// <param name="side">On which its lid has its hinges: 1 is ahead of the wolf.</param>
    [Theory]
    [InlineData(2, 0, 0, 1)]
    [InlineData(-2, 0, 0, -1)]
    [InlineData(2, 0.9f, 180, -1)]
    [InlineData(2, 1.2f, 0, -1)]
    public void The_lid_of_a_chest_opens_away_from_the_wolves(float ahead, float mate, float heading, int side)
    {
        Start([new(0, 0, ahead)]);
        // A mate distance of 0 means no mate. Otherwise it joins the spawned family by hand,
        // without the family spawner having to create it.
        if (mate > 0)
        {
            var member = new SceneObject("Mate", active: false) { Transform = { Position = new Vector3(0, 0, ahead + mate), Rotation = Angles.FromEuler(0, heading) } };
            new SceneObject("Family").Add<FamilySpawner_Legacy>().SpawnedFamily.Add(member.Add<FamilyMember>());
        }
        Controller.ChestToOpen!.OpenAndUnspawn();
        // Opening swaps the chest for an effect that plays the lid, so it is found among the
        // playing effects by the mesh of its body.
        var chest = Scenes.FindAll<VFXEffect>().Single(static effect => effect.IsPlaying && effect.FindInChildren<MeshRenderer>()?.Mesh == ChestMeshes.Body);
        // The front of the chest is opposite its hinges. With the chest ahead and no mate, side is
        // 1 and the front looks back at the wolf, at -1; with a mate behind, it is turned round.
        Assert.Equal(-side, chest.Transform.Forward.Z, 0.1f);
    }

    /// <summary>The window closes by itself when something happens to the wolf.</summary>
    [Fact]
    public void A_chest_whose_window_was_closed_is_not_looted_twice()
    {
        Start([new(0, 0, 2)]);
        // Two keys, so that a refusal at the end cannot come from lacking one.
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 2, ResourceOrigin.Cheat);
        var chest = Controller.ChestToOpen!;
        // The callback does nothing, as when the window has gone before the loot was claimed; the
        // chest must be used up all the same.
        Controller.OpenChest(withKey: true, static (_, _) => { });
        Frames(2);
        Assert.Equal((null, false, false), (chest.SpawnData, Controller.CanLootAgain, Controller.CanOpenChest(withKey: true)));
    }

    /// <summary>
    /// Points are created in the order given, under one parent, so the index in the array is the
    /// sibling index that the manager blocks. The two frames at the end let the spawner place its
    /// chests and the wolf find the nearest.
    /// </summary>
    private static void Start(Vector3[] places, float side = 100, Func<float, float, float>? height = null)
    {
        Clearing.Start(height, side: side, fill: () =>
        {
            var points = new SceneObject("Chest points").Transform;
            foreach (var place in places) { new SceneObject("Point", points) { Transform = { Position = place } }.Add<ChestSpawnPoint>(); }
            ForestChests.AddSpawner();
            Larder.Add([]);
        });
        Frames(2);
    }

    /// <summary>
    /// Holds the parts that the tests touch or read, on an inactive root. It is returned
    /// uninitialised: callers must run OnInitializeUI before they open a chest with it.
    /// </summary>
    private static ChestWindow MakeWindow()
    {
        var root = new SceneObject("Chest window", active: false);
        var magic = root.AddChild("Magic");
        magic.Add(new CanvasGroup());
        var card = root.AddChild("Card");
        return root.Add(new ChestWindow
        {
            OpenWithKeyButtonCG = root.AddChild("Key").Add(new CanvasGroup()),
            OpenWithMagicButton = magic.Add<Tovik.UI.Button>(),
            NoKeyNote = root.AddChild("No key"),
            LootViewActionPanel = card.Add(new EntityViewActionPanel
            {
                TitleText = AddText(),
                RarityText = AddText(),
                DescriptionText = AddText(),
                DescriptionLocParams = card.Add<TextParameters>(),
                Image = card.AddChild("Picture").Add(new Image()),
            }),
            ChestRewardPanel = root.AddChild("From a chest"),
            VictoryRewardPanel = root.AddChild("For a victory"),
            ChestPanel = root.AddChild("Chest"),
            LootPanel = root.AddChild("Loot"),
            MoreRewardPanel = root.AddChild("More"),
            BackButtonGO = root.AddChild("Back"),
        });

        Label AddText() => card.AddChild("Text").Add(new Label());
    }
}
