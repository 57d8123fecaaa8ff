using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// What steers the wolf, and all that it can do. Keys act through it. The buttons keep to the edges of the screen: a fight is
/// to be seen all around the wolf.
/// </summary>
internal static class WalkControls
{
    /// <summary>From the right edge of the screen to the end of the buttons along the lower one.</summary>
    public const float Width = 604;

    private static readonly Vector2 lowerRight = new(1, 0);

    public static void AddTo(SceneObject screen)
    {
        SwimControls.AddSteering(screen);
        AddJump(screen);
        var actions = screen.AddRectangle("Actions").SceneObject;
        actions.Add(new MainActionsPanel { CanvasGroup = actions.Add<CanvasGroup>() });
        SwimControls.AddAction<AttackButton_Legacy>(AddPlace(actions, "Attack", new Vector2(-160, 56), 124), "Attack", Icons.Teeth);
        AddNeeds(AddPlace(actions, "Needs", new Vector2(-300, 62), 100));
        AddCarrying(AddPlace(actions, "Carrying", new Vector2(-416, 62), 86));
        AddFeeding(AddPlace(actions, "Feeding", new Vector2(-518, 62), 86));
        AddUse<SleepButton>(AddPlace(actions, "Rest", new Vector2(-44, 62), 92), "Sleep", ForestIcons.Moon, "Keys/Sleep", KeyCode.Z);
    }

    private static void AddJump(SceneObject screen)
    {
        var place = screen.AddRectangle("Leap").SceneObject;
        var button = SwimControls.AddControl(place, "Jump", Icons.Arrow, "Keys/Rise", KeyCode.Space);
        place.Add(new KeyedControl { Group = place.Add<CanvasGroup>(), Areas = [button] });
        button.Rectangle.PinTo(lowerRight, new Vector2(-44, 178), new Vector2(92));
        var group = button.SceneObject.Add(new CanvasGroup { Alpha = 0.35f, Interactable = false, Enabled = false });
        var count = button.SceneObject.AddText("Count", Theme.SmallestText, style: Theme.OverWater);
        count.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, 12), new Vector2(60, 30));
        var jump = button.SceneObject.Add(new JumpButton { JumpCountText = count, Button = button, CanvasGroup = group });
        button.Down += _ => jump.Jump();
    }

    /// <summary>Shows one of its buttons at a time.</summary>
    private static SceneObject AddPlace(SceneObject actions, string name, Vector2 corner, float size)
    {
        var place = actions.AddRectangle(name).PinTo(lowerRight, corner, new Vector2(size)).SceneObject;
        place.Add<XORButtonsController>();
        return place;
    }

    /// <summary>Rarer things come before the meal, which can wait. In a fight there is time for none of them.</summary>
    private static void AddNeeds(SceneObject place)
    {
        Add<GiveGiftButton>("Give", Icons.Gift, GuideElementId.GiveGift).isMainButton = false;
        Add<OpenChestButton>("Open chest", ForestIcons.Chest, GuideElementId.OpenChest);
        Add<DigButton>("Dig", ForestIcons.Paw, GuideElementId.Dig);
        Add<DrinkButton>("Drink", ForestIcons.Water, GuideElementId.Drink);
        var eat = Add<EatButton_Legacy>("Eat", Icons.Meat, GuideElementId.Eat);
        eat.Sign = eat.Transform.FindChild("Sign")!.SceneObject.Get<Image>();
        var fight = place.AddImage("In a fight", Theme.GlassDisc);
        fight.Rectangle.Fill();
        fight.SceneObject.AddImage("Sign", ForestIcons.Paw, Color.White.WithAlpha(0.5f), 60);
        fight.SceneObject.AddImage("Crossed out", ForestIcons.Forbidden, Theme.Coral, 96);
        AddReason(fight.SceneObject, "Keys/AfterFight", new Vector2(0.5f, 0), -30);
        fight.SceneObject.Add<CombatStateIcon>();
        fight.SceneObject.Add<FightRefusal>();
        // The name of the key is below.
        AddReason(place, "Keys/NotThirsty", new Vector2(0.5f, 1), 34).Add<DrinkRefusal>();

        T Add<T>(string name, Sprite sign, GuideElementId ring) where T : XORButton_Legacy, new() => AddUse<T>(place, name, sign, "Keys/Use", KeyCode.E, ring);
    }

    /// <summary>Why a button cannot be used.</summary>
    private static SceneObject AddReason(SceneObject button, string term, Vector2 edge, float height)
    {
        var why = button.AddTerm(term, Theme.SmallestText, Theme.OverWater).SceneObject.Get<Label>();
        (why.Font, why.Wraps) = (Fonts.Bold, false);
        why.Rectangle.PinTo(edge, new Vector2(0, height), new Vector2(200, 36));
        return why.SceneObject;
    }

    /// <summary>Both show the thing that they are for.</summary>
    private static void AddCarrying(SceneObject place)
    {
        var pick = AddAction(place, "Pick", ForestIcons.Pick, "Keys/Carry", KeyCode.R);
        var pickButton = pick.SceneObject.Add(new PickButton
        {
            PickActiveSprite = Theme.Glow,
            PickInactiveSprite = ForestIcons.Pick,
            ButtonIconShadow = pick.Transform.Children[0].SceneObject.Get<Image>(),
            ItemIcon = pick.SceneObject.AddImage("Thing", ForestIcons.Berries, size: 58),
        });
        pick.Clicked += pickButton.Press;

        var drop = AddAction(place, "Drop", ForestIcons.Drop, "Keys/Carry", KeyCode.R);
        drop.Transform.Children[0].Rectangle!.PinTo(new Vector2(0.5f, 0), new Vector2(0, 8), new Vector2(34));
        var thing = drop.SceneObject.AddImage("Thing", ForestIcons.Berries);
        thing.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -8), new Vector2(50));
        drop.Clicked += drop.SceneObject.Add(new DropButton { ItemIcon = thing }).Press;
    }

    private static void AddFeeding(SceneObject place)
    {
        AddUse<FeedChildButton>(place, "Feed a cub", ForestIcons.Cub, "Keys/Feed", KeyCode.G, GuideElementId.FeedChild);
        AddUse<FeedFlockButton>(place, "Feed the pack", ForestIcons.Pack, "Keys/Feed", KeyCode.G, GuideElementId.FeedFlock);
    }

    private static T AddUse<T>(SceneObject place, string name, Sprite sign, string key, KeyCode shortcut, GuideElementId ring = GuideElementId.None) where T : XORButton_Legacy, new()
    {
        var button = AddAction(place, name, sign, key, shortcut);
        var use = button.SceneObject.Add<T>();
        HeldUse.AddTo(button, use.Press);
        if (ring != GuideElementId.None) { button.SceneObject.AddGuideRing(ring); }
        return use;
    }

    /// <summary>Seen only while it can be used: the wolf can do so much that half the corner would always be grey.</summary>
    private static Button AddAction(SceneObject place, string name, Sprite sign, string key, KeyCode shortcut) =>
        SwimControls.AddAction(place, name, sign, key, shortcut, unavailable: 0);
}
