/*
 * Checks which one of several action buttons gets the single place on the screen as the wolf's
 * situation changes. The constructor builds the buttons and their shared controller for both
 * tests; one then spawns a bare player and feeds it state and events by hand, the other uses a
 * whole clearing with real food. Shown reads the outcome after each step.
 */
using Shoalkin.Engine.Interface;
using static Shoalkin.Game.Tests.OlderEvents;

namespace Shoalkin.Game.Tests;

public class OlderActionTests : WorldTest
{
    private readonly SceneObject place = new("Actions");
    private readonly SceneObject wolf = new("Wolf");

    public OlderActionTests()
    {
        new SceneObject("Pictures").Add(new UIManager_Legacy { itemSprites = [new(ItemTypeId.Berries, Sprite.Plain)] });
        Add(new GiveGiftButton());
        Add(new DrinkButton());
        Add(new DigButton());
        Add(new DropButton { ItemIcon = new Image() });
        Add(new PickButton { ItemIcon = AddImage(), ButtonIconShadow = AddImage(), PickActiveSprite = Sprite.Plain, PickInactiveSprite = Sprite.Plain });
        var controller = place.Add<XORButtonsController>();
        // The buttons are initialised before the controller that chooses among them, including
        // those still inactive.
        foreach (var button in place.FindAllInChildren<XORButton_Legacy>(inactive: true)) { button.OnInitializeUI(); }
        controller.OnInitializeUI();
    }

    /// <summary>
    /// Fails unless exactly one button is active, so each reading also proves that no two share the
    /// place. The constructor's search asks for inactive ones too; this one does not.
    /// </summary>
    private string Shown => Assert.Single(place.FindAllInChildren<XORButton_Legacy>()).GetType().Name;

    [Fact]
    public void The_first_thing_that_can_be_done_has_the_place()
    {
        // Nobody else wants it.
        Assert.Equal("GiveGiftButton", Shown);
        var player = Spawn();
        Assert.Equal("PickButton", Shown);

        player.WaterFinder.NearWater.Add(new SceneObject("Pond").Add(new BoxCollider { Size = new Vector3(9) }).SceneObject.Add<Water>());
        player.Drinker.Initialize();
        player.Drinker.UpdateDrinkAbility();
        Assert.Equal("DrinkButton", Shown);

        player.DamageDealer.isInCombat = true;
        // Setting the field tells nobody, so the event is raised by hand to make the buttons
        // choose again. Drinking then gives way to picking.
        Raise<PlayerDamageDealer_Legacy>("InCombatStateChanged", null, new PlayerDamageDealer_Legacy.InCombatStateChangedArgs());
        Assert.Equal("PickButton", Shown);
    }

    [Fact]
    public void Only_who_is_well_thinks_of_gifts_first()
    {
        var player = Clearing.Start(fill: static () => Larder.Add([]));
        Larder.Serve(ItemTypeId.Berries, new Vector3(0, 0, 1));
        Frames(5);
        Assert.Equal("PickButton", Shown);
        Tovik.Input.OnPick();
        Assert.Equal("GiveGiftButton", Shown);

        // Half of the full health is taken while the berries are still in the mouth, so the choice
        // falls from giving to dropping.
        player.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.Physical, player.DamageTaker.MaxHealth / 2, null);
        Assert.Equal("DropButton", Shown);
    }

    private Player_Legacy Spawn()
    {
        new SceneObject("Numbers").Add<PlayerManager_Legacy>();
        wolf.Add<PlayerDamageDealer_Legacy>();
        wolf.Add<PlayerDamageTaker_Legacy>();
        wolf.Add<PlayerDrinker>();
        wolf.Add<PlayerWaterFinder>();
        wolf.Add<PlayerDigger>();
        var picker = wolf.Add<PlayerItemPicker>();
        wolf.Add<PlayerItemFinder>();
        wolf.Add<PlayerGiftGiver>();
        // The static player has to be set, and the picker initialised, before the event announces
        // the spawn to its listeners.
        PlayerSpawner_Legacy.Player = wolf.Add<Player_Legacy>();
        picker.Initialize();
        Raise<PlayerSpawner_Legacy>("PlayerSpawned");
        return PlayerSpawner_Legacy.Player;
    }

    private void Add(XORButton_Legacy button)
    {
        var part = place.AddChild(button.GetType().Name);
        part.Add(new Button());
        part.Add(new CanvasGroup { Enabled = false });
        part.Add(button);
    }

    private static Image AddImage() => new SceneObject("Picture").Add(new Image());
}
