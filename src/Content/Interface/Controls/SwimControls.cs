using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// What steers the creature: a stick, buttons to rise and sink, one for what can be done at the moment, and the sea itself,
/// which turns with a drag. Keys act through them.
/// </summary>
internal static class SwimControls
{
    /// <summary>How much is seen of a button that can do nothing at the moment.</summary>
    public const float UnavailableAlpha = 0.35f;

    private const float StickSize = 200;
    private static readonly Vector2 lowerRight = new(1, 0);

    public static void AddTo(SceneObject screen)
    {
        AddSteering(screen);
        AddActions(screen);
        var depth = screen.AddRectangle("Depth").SceneObject;
        var rise = AddDepthButton(depth, "Rise", "Keys/Rise", new Vector2(-44, 178), isAscendButton: true);
        var sink = AddDepthButton(depth, "Sink", "Keys/Sink", new Vector2(-44, 62), isAscendButton: false);
        (rise.OtherShortcut, sink.OtherShortcut) = (KeyCode.E, KeyCode.Q);
        var limits = depth.FindAllInChildren<DepthLimit>();
        // Whoever holds a key would wonder why nothing happens, and whoever is sent up or down which key that was.
        depth.Add(new KeyedControl { Group = depth.Add<CanvasGroup>(), Areas = [rise, sink], IsTelling = () => QuestRegion.IsLeadingUpOrDown || limits.Exists(static limit => limit.IsHeldInVain) });
    }

    /// <summary>The names of the one that stands still, and of the one that comes to the finger.</summary>
    public static string[] Sticks { get; } = ["Fixed stick", "Mobile stick"];

    /// <summary>To be called before other things to press are put on the screen: the world lies below all of them.</summary>
    public static void AddSteering(SceneObject screen)
    {
        var world = screen.AddRectangle("Look around").SceneObject;
        world.Add<TouchRotatePanel>();
        world.AddSwipingFinger(GuideElementId.SwipeFinger, new Vector2(420, 60));
        AddSticks(screen);
    }

    private static void AddSticks(SceneObject screen)
    {
        var fixedStick = AddStick(screen, Sticks[0]);
        fixedStick.Transform.Rectangle!.PinTo(Vector2.Zero, new Vector2(60, 60), new Vector2(StickSize));
        var area = fixedStick.SceneObject.Add<PointerArea>();
        area.Down += fixedStick.PointerDown;
        area.Drag += fixedStick.OnDrag;
        area.Up += fixedStick.PointerUp;
        LetFade(fixedStick, area);

        var ground = screen.AddChild("Stick area").Add<PointerArea>();
        ground.Rectangle.PinTo(Vector2.Zero, Vector2.Zero, new Vector2(360));
        var mobileStick = AddStick(ground.SceneObject, Sticks[1]);
        mobileStick.Transform.Rectangle!.PinTo(new Vector2(0.5f), new Vector2(-5, -5), new Vector2(StickSize));
        var switcher = ground.SceneObject.Add(new JoystickPanelsSwitcher { FixedJoystick = fixedStick, MobileJoystick = mobileStick });
        ground.Down += switcher.PointerDown;
        ground.Drag += switcher.OnDrag;
        ground.Up += switcher.PointerUp;
        LetFade(mobileStick, ground);

        static void LetFade(Joystick stick, PointerArea area) =>
            stick.SceneObject.Add(new KeyedControl { Group = stick.SceneObject.Add<CanvasGroup>(), Areas = [area], RestingAlpha = 0.5f });
    }

    private static Joystick AddStick(SceneObject parent, string name)
    {
        var stick = parent.AddRectangle(name).SceneObject;
        var ground = stick.AddImage("Ground", Theme.StickGround);
        ground.Rectangle.Fill();
        ground.SceneObject.Add<KeyStick>();
        var knob = stick.AddImage("Knob", Theme.StickKnob, size: StickSize * 0.4f);
        stick.AddCirclingFinger(GuideElementId.JoystickFinger, StickSize * 0.3f);
        return stick.Add(new Joystick { BaseRect = ground.Rectangle, PointerTransform = knob.Rectangle });
    }

    /// <summary>One place for everything that can be done: to strike comes before to eat.</summary>
    private static void AddActions(SceneObject screen)
    {
        var place = screen.AddRectangle("Actions");
        place.PinTo(lowerRight, new Vector2(-166, 100), new Vector2(132));
        place.SceneObject.Add<XORButtonsController>();
        place.SceneObject.Add<StrayBite>();

        AddAction<AttackButton>(place.SceneObject, "Attack", Icons.Teeth).AddGuideRing(GuideElementId.Defend);
        AddAction<FirstBiteButton>(place.SceneObject, "First bite", Icons.Teeth);
        AddAction<EatButton>(place.SceneObject, "Eat", Icons.Fish).AddGuideRing(GuideElementId.Eat);
    }

    /// <summary>Does its work from the press on.</summary>
    public static SceneObject AddAction<T>(SceneObject place, string name, Sprite sign) where T : HeldButton, new()
    {
        var button = AddAction(place, name, sign, "Keys/Act", KeyCode.F);
        var action = button.SceneObject.Add<T>();
        button.Down += _ => action.OnPointerDown();
        button.Up += _ => action.OnPointerUp();
        return button.SceneObject;
    }

    /// <summary>Fills a place that it may share with others, and can be greyed out.</summary>
    /// <param name="unavailable">How much is seen of it then.</param>
    public static Button AddAction(SceneObject place, string name, Sprite sign, string key, KeyCode shortcut, float unavailable = UnavailableAlpha)
    {
        var button = AddControl(place, name, sign, key, shortcut);
        // Food and foes come within reach a moment after one has seen them coming.
        button.Patience = 0.4f;
        button.Rectangle.Fill();
        button.SceneObject.Add(new CanvasGroup { Alpha = unavailable, Interactable = false, Enabled = false });
        return button;
    }

    private static Button AddDepthButton(SceneObject screen, string name, string key, Vector2 place, bool isAscendButton)
    {
        var button = AddControl(screen, name, Icons.Arrow, key, isAscendButton ? KeyCode.Space : KeyCode.LeftControl);
        button.Rectangle.PinTo(lowerRight, place, new Vector2(92));
        var arrow = button.Transform.Children[0].SceneObject.Get<Image>();
        if (!isAscendButton) { arrow.Transform.LocalRotation = Angles.FromEuler(0, 0, 180); }
        var depth = button.SceneObject.Add(new ChangeDepthButton { IsAscendButton = isAscendButton });
        // Above both buttons, where no finger covers it.
        var reason = screen.AddPanel("Limit");
        reason.CatchesPointers = false;
        reason.SceneObject.Add(new VerticalLayout { Padding = new Edges(26, 14) });
        reason.SceneObject.Add<SignFreeArea>();
        reason.SceneObject.Add(new SizeFitter { FitsWidth = true });
        reason.SceneObject.AddTerm(isAscendButton ? "Keys/NoHigher" : "Keys/NoDeeper", 32, Theme.OverWater);
        reason.Rectangle.PinTo(lowerRight, new Vector2(-44, 286), new Vector2(620, 72));
        button.SceneObject.Add(new DepthLimit
        {
            IsForRise = isAscendButton,
            Arrow = arrow,
            Group = button.SceneObject.Add<CanvasGroup>(),
            Reason = reason.SceneObject.Add(new CanvasGroup { Alpha = 0 }),
        });
        button.Down += _ => depth.StartDepthChanging();
        button.Up += _ => depth.StopDepthChanging();
        return button;
    }

    public static Button AddControl(SceneObject parent, string name, Sprite sign, string key, KeyCode shortcut)
    {
        var button = parent.AddChild(name).Add(new Button { Shortcut = shortcut });
        button.SceneObject.Add(new Image { Sprite = Theme.GlassDisc });
        button.SceneObject.AddImage("Sign", sign).Rectangle.Fill(new Edges(20));
        button.SceneObject.AddKeyCap(key, new Vector2(0.5f, 0.02f));
        button.SceneObject.Add<SignFreeArea>();
        return button;
    }
}
