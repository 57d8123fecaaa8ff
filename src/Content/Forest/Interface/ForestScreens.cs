/*
 * Builds everything that the forest shows on its canvas. Build calls one builder after another,
 * beginning with the game window, whose panels, marks, status and buttons BuildGame adds. The
 * window of defeat gets two listeners of its own in BuildDefeat.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>The windows of the older generation's game.</summary>
internal static class ForestScreens
{
    public static void Build(SceneObject canvas)
    {
        BuildGame(canvas);
        ForestMenuScreen.Build(canvas);
        ForestMapScreen.Build(canvas);
        ChestScreen.Build(canvas);
        // The level screen is built first, as the price of a rescue is added to what it returns.
        ChestScreen.AddRescuePrice(LevelScreen.Build(canvas, "ForestLevel/Title", WolfGrowth.Measure), 64, 64);
        EffectSigns.BuildWindow(canvas);
        PackOffers.Build(canvas);
        CheerfulScreen.Build(canvas);
        SecondBreathScreen.Build(canvas);
        BuildDefeat(canvas);
        HintsScreen.Build(canvas).Add<MenuView>();
        SettingsScreen.Build(canvas);
        // Below the effects.
        AchievementNote.AddTo(canvas, top: 196);
        SaveWarning.AddTo(canvas);
        LoadingScreen.Build(canvas, "ForestLoading/Title", Opening.Forest);
        DebugScreen.AddToForest(canvas);
        ErrorScreen.Build(canvas);
    }

    /// <summary>
    /// Both listeners go on the canvas, which is awake during play. On the window itself they would
    /// miss the events that decide its text.
    /// </summary>
    private static void BuildDefeat(SceneObject canvas)
    {
        var text = DeathScreen.Build(canvas, "ForestDeath");
        canvas.Add(new LostMagic(text.Get<LocalisedLabel>()));
        DeathScreen.AddAdvice(text, "ForestBlows/Bite").Add<DeathAdvice>();
        var refusal = DeathScreen.AddAdvice(text, "ForestDeath/NoHelpYet", line: 1);
        refusal.Add<TextParameters>();
        canvas.Add(new NoSecondBreath(refusal));
    }

    private static void BuildGame(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Game window").SceneObject;
        // The game is played in this window, so time has to go on while it is open.
        screen.Add(new GameWindow_Legacy { PauseTimeWhileOpen = false });
        ForestPanels.AddTo(screen);
        OwnMark.AddTo(screen);
        ThreatMarks.AddTo(screen);
        WaterMark.AddTo(screen);
        BeatenSign.AddTo(screen);
        WalkControls.AddTo(screen);
        WolfStatus.AddTo(screen);
        FamilyStatus.AddChild(screen, new ChildPanel_Legacy(), ForestIcons.Cub, ForestIcons.Cub, top: 300, ForestIcons.Coin);
        EffectSigns.AddTo(screen);
        FindSigns.AddTo(screen);
        LessonCard.AddTo(screen, new WolfSteps(), new Vector2(360, WalkControls.Width + 20));
        NoticeList.AddTo(screen, top: 376, ForestIcons.Coin);
        QuestCard.AddTo(screen, ForestQuests.Signs);
        GameScreen.AddMenuButton(screen).AddGuideRing(GuideElementId.MenuButton);
        CheatButtons.AddToForest(screen);
        GameScreen.AddMapButton(screen);
    }
}
