/*
 * Checks chests from finding one to claiming its loot, and the draw that decides what is in them.
 * The constructor starts the field with small fixed reward tables and builds the wolf from the
 * components that the chest window relies on. One test goes through the window with a key; the
 * other calls LootChest directly and watches the priorities change.
 */
using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class ChestTests : WorldTest
{
    private readonly SceneObject wolf = new("Wolf");

    public ChestTests()
    {
        Field.Start(50, static () =>
        {
            var chests = Scenes.FindFirst<ChestManager>()!;
            chests.chestRewards = [new(Quality.Simple, gems: 5, scrolls: 1, keys: 1, experience: 120), new(Quality.Rare, 10, 2, 2, 240)];
            chests.rewardQualityPriorities = [(Quality.Simple, 1), (Quality.Rare, 1)];
            chests.rewardTypePriorities = [(ChestRewardType.Scroll, 10), (ChestRewardType.Key, 10)];
            // The draw uses this running copy, which starts out equal to the list above.
            chests.curRewardTypePriorities = new() { [ChestRewardType.Scroll] = 10, [ChestRewardType.Key] = 10 };
            // Chest number 1 skips the draw, so the test with the window can expect exactly 5
            // gems.
            chests.overrideChests[1] = (Quality.Simple, ChestRewardType.Gem);
            chests.repeatedLootChance = 0;
        });
        wolf.Add<PlayerSpellController>();
        wolf.Add<PlayerWaterFinder>();
        wolf.Add<PlayerChestController>();
        PlayerSpawner_Legacy.Player = wolf.Add<Player_Legacy>();
    }

    private static ChestManager Manager => ChestManager.Instance;

    private static int Count(ResourceType type) => ResourceManager_Legacy.Instance._accumulatedResources.GetValueOrDefault(type);

    [Fact]
    public void A_key_opens_the_nearest_chest_once()
    {
        var near = AddChest(2);
        AddChest(4);
        AddChest(9);
        var game = new SceneObject("Older game").Add(new GameWindow_Legacy { PauseTimeWhileOpen = false });
        var window = MakeWindow();
        // The game window is initialized as well, since claiming the loot has to lead back to it.
        game.OnInitializeUI();
        window.OnInitializeUI();
        Frames(1);
        Assert.Equal(near, PlayerSpawner_Legacy.Player!.ChestController.ChestToOpen);

        window.Open();
        // Without a key nothing happens: the chest is still shown and the button still works.
        window.OpenChestWithKey();
        Assert.Equal((true, true), (window.OpenWithKeyButtonCG.Enabled, window.ChestPanel.IsActive));
        ResourceManager_Legacy.Instance.AddResource(ResourceType.Key, 2, ResourceOrigin.Cheat);
        window.OpenChestWithKey();
        // The 5 gems of the simple reward arrive as 5 coins, and one of the two keys is spent.
        Assert.Equal(("Gem (x 5)", 5, 1), (window.LootViewActionPanel.TitleText.Text, Count(ResourceType.Coin), Count(ResourceType.Key)));
        window.ClaimLoot();
        Frames(1);
        Assert.Equal((true, true, 2), (game.IsOpened, near.IsDestroyed, Chest.Spawned.Count));
        Assert.Empty(Faults);

        static Chest AddChest(float distance) => new SceneObject("Chest") { Transform = { Position = new Vector3(distance, 0, 0) } }.Add<Chest>();
    }

    [Fact]
    public void What_has_come_is_less_likely_until_all_has_come()
    {
        // Past the chest with the fixed reward, so that the type is really drawn.
        Manager.chestOpenNumber = 2;
        var first = Manager.LootChest(isRepeatedLoot: false, previousRewardWasRare: false)!.type;
        var other = first == ChestRewardType.Key ? ChestRewardType.Scroll : ChestRewardType.Key;
        // The type that came falls from 10 to 9, the other keeps its 10, and the count of chests
        // goes from 2 to 3.
        Assert.Equal((9, 10, 3), (Manager.curRewardTypePriorities[first], Manager.curRewardTypePriorities[other], Manager.chestOpenNumber));
        // After a rare reward only simple ones follow, although both qualities have the same
        // priority. Repeated loot does not count as another chest.
        for (int i = 0; i < 20; i++) { Assert.Equal(Quality.Simple, Manager.LootChest(isRepeatedLoot: true, previousRewardWasRare: true)!.quality); }
        Assert.Equal(3, Manager.chestOpenNumber);

        // Draws until the other type comes too; with that the round is complete and both return to
        // 10.
        while (Manager.LootChest(false, false)!.type != other) { }
        Assert.Equal([10, 10], Manager.curRewardTypePriorities.Values);
        // With no type left to draw from there is no reward, and the result is null.
        Manager.curRewardTypePriorities.Clear();
        Assert.Null(Manager.LootChest(false, false));
    }

    /// <summary>
    /// Builds the window with the parts that it shows, hides or fills in. The root is inactive
    /// until the window is opened, and the button for magic shares its object with a canvas group.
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
