/*
 * Puts the wolf's controls on a screen. AddTo is the entry: it takes the steering from
 * SwimControls, then adds the jump button, the attack button and one place where four needs take
 * turns. The buttons come from SwimControls; the code here places them and ties jump and needs to
 * their components.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What steers the wolf, and all that it can do. Keys act through it.</summary>
internal static class WalkControls
{
    private static readonly Vector2 lowerRight = new(1, 0);

    public static void AddTo(SceneObject screen)
    {
        SwimControls.AddSteering(screen);
        AddJump(screen);
        var actions = screen.AddRectangle("Actions").SceneObject;
        actions.Add(new MainActionsPanel { CanvasGroup = actions.Add<CanvasGroup>() });
        SwimControls.AddAction<AttackButton_Legacy>(AddPlace(actions, "Attack", new Vector2(-166, 100), 132), "Attack", Icons.Teeth);
        AddNeeds(AddPlace(actions, "Needs", new Vector2(-322, 62), 108));
    }

    private static void AddJump(SceneObject screen)
    {
        var button = SwimControls.AddControl(screen, "Jump", Icons.Arrow, "Keys/Rise", KeyCode.Space);
        button.Rectangle.PinTo(lowerRight, new Vector2(-44, 178), new Vector2(92));
        // The faded, unpressable state is prepared here but switched off; JumpButton gets the
        // group together with the count and the button.
        var group = button.SceneObject.Add(new CanvasGroup { Alpha = 0.35f, Interactable = false, Enabled = false });
        var count = button.SceneObject.AddText("Count", 24, style: Theme.OverWater);
        count.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, 12), new Vector2(60, 30));
        var jump = button.SceneObject.Add(new JumpButton { JumpCountText = count, Button = button, CanvasGroup = group });
        // Down and not Clicked, so that the wolf leaps as the button is touched, without waiting
        // for the release.
        button.Down += _ => jump.Jump();
    }

    /// <summary>Shows one of its buttons at a time.</summary>
    private static SceneObject AddPlace(SceneObject actions, string name, Vector2 corner, float size)
    {
        var place = actions.AddRectangle(name).PinTo(lowerRight, corner, new Vector2(size)).SceneObject;
        place.Add<XORButtonsController>();
        return place;
    }

    /// <summary>Rarer things come before the meal, which can wait.</summary>
    private static void AddNeeds(SceneObject place)
    {
        Add<OpenChestButton>("Open chest", ForestIcons.Chest);
        Add<DigButton>("Dig", ForestIcons.Paw);
        Add<DrinkButton>("Drink", ForestIcons.Water);
        Add<EatButton_Legacy>("Eat", Icons.Meat);

        void Add<T>(string name, Sprite sign) where T : XORButton_Legacy, new()
        {
            // The four needs share one key, which works because only one button of the place is
            // shown at a time.
            var button = SwimControls.AddAction(place, name, sign, "Keys/Use", KeyCode.E);
            // Add<T> runs once, here; each click then calls Press on that same component.
            button.Clicked += button.SceneObject.Add<T>().Press;
        }
    }
}
