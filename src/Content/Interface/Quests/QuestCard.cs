using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;
using Button = Shoalkin.Engine.Interface.Button;

namespace Shoalkin.Content;

/// <summary>What the player is asked to do: a button below that of the map, and a card that slides out beside it.</summary>
internal static class QuestCard
{
    private const float ButtonSize = 84;
    private const float PictureSize = 104;

    /// <summary>Of the small picture before the way, which says what that leads to.</summary>
    private const float GoalSize = 42;

    private const float GoalLeft = 58;

    /// <summary>From the upper edge of the screen to the button.</summary>
    private const float ButtonTop = 236;

    /// <summary>
    /// From the upper edge of the screen to the card. Nobody looks for animals in the treetops or up in the blue, and the names
    /// of those that the player fights stay below.
    /// </summary>
    private const float Top = 94;

    /// <summary>From the right edge of the screen to the card.</summary>
    private const float Margin = 132;

    private static readonly Color quiet = Color.Hex(0x2F6E94);
    private static readonly Vector2 size = new(520, 206);

    /// <param name="screen">What it lies on.</param>
    /// <param name="signs">Every quest with its sign; one without shows its prey.</param>
    public static void AddTo(SceneObject screen, IEnumerable<(string Name, Sprite? Sign)> signs)
    {
        var celebration = AddCelebration(screen);
        // A closed card waits behind the edge of this window.
        var window = screen.AddRectangle("Quest");
        window.PinTo(Vector2.One, new Vector2(-Margin, -Top), size);
        window.SceneObject.Add<ClipArea>();
        var card = window.SceneObject.AddPanel("Card");
        card.Rectangle.PinTo(new Vector2(1, 0.5f), Vector2.Zero, size);
        (card.Rectangle.Pivot, card.Rectangle.AnchoredPosition) = (new Vector2(0, 0.5f), Vector2.Zero);
        PlacePicture(card.SceneObject.AddImage("Frame", Theme.Inset));

        var folding = card.SceneObject.Add<SlidingPanel>();
        card.SceneObject.Add(new SignFreeArea { IsReadOnTheWay = true });
        var panel = AddPanel(card.SceneObject, screen, celebration, folding);
        window.SceneObject.Add(new QuestFolding { Card = folding, Group = card.SceneObject.Add<CanvasGroup>() });
        AddGoals(card.SceneObject, signs);
        AddSkip(card.SceneObject, folding);
        AddHint(card.SceneObject, panel);
    }

    private static QuestPanel AddPanel(SceneObject card, SceneObject screen, VFXEffect celebration, FoldingPanel folding)
    {
        var name = AddLine(card, "Name", 30, Theme.OverWater, top: 10, height: 68);

        var title = card.AddRectangle("Title").SceneObject;
        var prey = title.AddImage("Prey", null);
        prey.KeepsShape = true;
        PlacePicture(prey);

        var running = card.AddRectangle("Running").SceneObject;
        var bar = running.AddBar("Progress", Theme.Sun, display: Bar.ValueDisplay.None);
        bar.BlinkThresholdPerc = 0;
        PlaceLine(bar.Transform.Rectangle!, top: 80, height: 34);

        var way = running.AddTerm("Quests/Way", Theme.SmallestText, Theme.OverWater).SceneObject;
        // The longest way takes more room than is beside the picture.
        way.Get<Label>().Rectangle.PinTo(new Vector2(0, 1), new Vector2(GoalLeft + GoalSize + 6, -164), new Vector2(size.X - GoalLeft - GoalSize - 8, 36));
        way.Add<TextParameters>();
        var goal = running.AddImage("Goal", null, size: GoalSize);
        goal.KeepsShape = true;
        goal.Rectangle.PinTo(new Vector2(0, 1), new Vector2(GoalLeft, -160), new Vector2(GoalSize));
        var compass = running.AddRectangle("Compass").PinTo(new Vector2(0, 1), new Vector2(GoalLeft - GoalSize, -160), new Vector2(GoalSize));
        var needle = compass.SceneObject.AddImage("Needle", Icons.Needle, Theme.Sun, GoalSize * 0.9f);
        way.Add(new QuestRegion { Card = folding, Sign = goal, Needle = needle });

        var completedTitle = card.AddRectangle("Completed title").SceneObject;
        PlacePicture(completedTitle.AddImage("Check", Icons.Check, Theme.Kelp));

        var completed = card.AddRectangle("Completed").SceneObject;
        var completedName = AddLine(completed, "Name", 30, Theme.Golden, top: 76, height: 76);

        var place = screen.AddRectangle("Quest button").PinTo(Vector2.One, new Vector2(-36, -ButtonTop), new Vector2(ButtonSize)).SceneObject;
        place.Add<SignFreeArea>();
        var open = AddSwitch(place, "Open");
        var icon = open.SceneObject.AddImage("Quest", Icons.Exclamation, size: ButtonSize * 0.58f);
        var news = open.SceneObject.AddRectangle("New quest").SceneObject;
        var glow = news.AddImage("Glow", Theme.Disc, Color.Hex(0xFF9A1F), ButtonSize * 0.84f);
        news.AddImage("Quest", Icons.Exclamation, size: ButtonSize * 0.58f);
        var close = AddSwitch(place, "Close");
        close.SceneObject.AddImage("Close", Icons.Next, size: ButtonSize * 0.58f);

        var panel = card.Add(new QuestPanel
        {
            // It shows the way for as long as that is wanted.
            closeByMoveTime = float.MaxValue,
            Bar = bar,
            NameLoc = name,
            CompleteNameLoc = completedName,
            ArchetypeIcon = prey,
            TitlePanel = title,
            BarPanel = running,
            QuestCompleteTitlePanel = completedTitle,
            QuestCompletePanel = completed,
            ShowPanelButtonGO = open.SceneObject,
            HidePanelButtonGO = close.SceneObject,
            QuestIconGO = icon.SceneObject,
            BlinkingQuestIconGO = news,
            BlinkImage = glow,
            QuestCompleteVfx = celebration,
        });
        open.SceneObject.AddTappingFinger(GuideElementId.QuestFinger);
        open.Clicked += panel.SwitchPanelState;
        close.Clicked += panel.SwitchPanelState;
        return panel;
    }

    /// <summary>Stars that fly out from behind the card, and a chord that goes on when a new level halts the game.</summary>
    private static VFXEffect AddCelebration(SceneObject screen)
    {
        // Waits for the card.
        var effect = screen.AddRectangle("Quest celebration").SceneObject.Add(new VFXEffect { delay = 0.25f });
        var stars = effect.SceneObject.AddChild("Stars").Add(new ParticleImage
        {
            Sprite = Icons.Star,
            Count = 26,
            Lifetime = new Spread(0.8f, 1.5f),
            Speed = new Spread(160, 460),
            Drag = 1.4f,
            Force = new Vector2(0, -260),
            Size = new Spread(24, 52),
        });
        stars.Rectangle.PinTo(Vector2.One, new Vector2(-Margin, -Top), size);
        effect.SceneObject.AddInterfaceSound(Sounds.QuestCompleted);
        return effect;
    }

    /// <summary>The sign and the count of each quest.</summary>
    private static void AddGoals(SceneObject card, IEnumerable<(string Name, Sprite? Sign)> signs)
    {
        foreach (var (name, sign) in signs)
        {
            var goal = card.AddRectangle(name).SceneObject;
            goal.Add(new QuestGoalPanel { QuestName = name });
            if (sign is not null)
            {
                var picture = goal.AddImage("Sign", sign);
                picture.KeepsShape = true;
                PlacePicture(picture);
                picture.SceneObject.Add<QuestInfoAlly>();
            }
            var count = goal.AddText("Count", 28, style: Theme.OnBars);
            count.Font = Fonts.Bold;
            PlaceLine(count.Rectangle, top: 80, height: 34);
            count.SceneObject.Add<QuestInfoProgress>();
        }
    }

    private static void AddSkip(SceneObject card, FoldingPanel folding)
    {
        var row = card.AddRectangle("Skip").SceneObject;
        var bar = row.AddBar("Cooldown", quiet, display: Bar.ValueDisplay.None);
        bar.BlinkThresholdPerc = 0;
        PlaceLine(bar.Transform.Rectangle!, top: 122, height: 34);
        bar.SceneObject.AddTerm("GameWindow/QuestPanel_SkipLater", Theme.SmallestText, Theme.OverWater).SceneObject.Get<Label>().Rectangle.Fill();
        var button = row.AddButton("Skip", "GameWindow/QuestPanel_Skip", static () => { }, Theme.QuietButtonGround);
        PlaceLine(button.Rectangle, top: 119, height: 42);
        var label = button.SceneObject.FindInChildren<Label>()!;
        label.FontSize = Theme.SmallestText;
        label.Rectangle.Fill();
        // Asked for by its name, the manager would look for its quests before there are any.
        label.SceneObject.Add<TextParameters>().Set("minutes", $"{Scenes.FindFirst<QuestManager>()!.SkipQuestCooldown / 60:0}");
        var skip = row.Add(new QuestSkipPanel { SkipCooldownBar = bar, SkipButton = button.SceneObject, FoldingPanel = folding });
        button.Clicked += skip.SkipQuest;
    }

    /// <summary>A golden rim takes its place when there is nothing left to explain.</summary>
    private static void AddHint(SceneObject card, QuestPanel panel)
    {
        var hint = card.AddRoundButton("Hint", Icons.Question, panel.OpenHintWindow, size: 54);
        hint.Rectangle.PinTo(new Vector2(0, 1), new Vector2(8, -8), new Vector2(54));
        hint.Shortcut = KeyCode.H;
        var rim = card.AddImage("Golden rim", Theme.PanelRim, Theme.Sun);
        rim.Rectangle.Fill();
        rim.SceneObject.Add(new QuestCompletePanel { GosToSwitch = [hint.SceneObject] });
    }

    private static LocalisedLabel AddLine(SceneObject parent, string name, float fontSize, TextStyle style, float top, float height)
    {
        var label = parent.AddText(name, fontSize, style: style);
        label.Font = Fonts.Bold;
        PlaceLine(label.Rectangle, top, height);
        label.SceneObject.Add<TextParameters>();
        return label.SceneObject.Add<LocalisedLabel>();
    }

    private static Button AddSwitch(SceneObject place, string name)
    {
        var button = place.AddChild(name, active: false).AddPressable(KeyCode.Tab);
        button.Rectangle.Fill();
        button.SceneObject.Add(new Image { Sprite = Theme.RoundButtonGround });
        return button;
    }

    /// <summary>At the left of the card.</summary>
    private static void PlacePicture(Image picture) => picture.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(16, 0), new Vector2(PictureSize));

    /// <summary>Beside the picture.</summary>
    private static void PlaceLine(RectangleTransform line, float top, float height) =>
        line.PinTo(new Vector2(0, 1), new Vector2(PictureSize + 32, -top), new Vector2(size.X - PictureSize - 50, height));
}
