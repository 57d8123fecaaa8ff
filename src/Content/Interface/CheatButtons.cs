/*
 * Builds a panel of cheat buttons for one of three screens: reef, forest or menu. Each entry
 * method makes the panel first and then adds groups of buttons, of which AddProgress and
 * AddProgram are shared by all three. A button carries its own cheat component on the same object,
 * and its events call that component. Buttons start inactive except the head one, which is there
 * to unfold the rest.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The developers' cheats, folded behind one button in the middle of the upper edge. They are written in English only.</summary>
internal static class CheatButtons
{
    private static readonly Vector2 cell = new(174, 40);

    public static void AddToReef(SceneObject screen) => AddCommon(AddPanel<GameWindowCheatsPanel>(screen));

    public static void AddToForest(SceneObject screen)
    {
        var panel = AddPanel<GameWindowCheatsPanel>(screen);
        AddCommon(panel);
        Add<Cheat_Chest>(panel, "Key and chest", static cheat => cheat.GetKeyAndChest());
        Add<Cheat_SleepTimerToZeroButton>(panel, "Sleepy", static cheat => cheat.SleepTimerToZero());
        Add<Cheat_NextBoss>(panel, "Boss before", static cheat => cheat.ChangeBoss(next: false));
        Add<Cheat_NextBoss>(panel, "Next boss", static cheat => cheat.ChangeBoss(next: true));
        foreach (string spell in (ReadOnlySpan<string>)["Fireball", "Lightning", "Shield", "NatureSpirits", "WingsOfLight"])
        {
            // Add returns the component, so the spell is set after the click is wired; the press
            // needs it only later.
            Add<Cheat_Spell>(panel, spell, static cheat => cheat.LevelUp()).spellName = spell;
        }
        Add<Cheat_ResetSpells>(panel, "End spells", static cheat => cheat.ResetSpells());
    }

    /// <summary>
    /// Leaves out the cheats for quest, damage, enemies and time that AddCommon brings.
    /// </summary>
    public static void AddToMenu(SceneObject page)
    {
        var panel = AddPanel<MenuCheatsPanel>(page);
        AddProgress(panel);
        AddProgram(panel);
    }

    private static void AddCommon(SceneObject panel)
    {
        AddProgress(panel);
        Add<Cheat_ChildExp>(panel, "Child grows", static cheat => cheat.AddExperience());
        Add<Cheat_CompleteQuest>(panel, "Quest done", static cheat => cheat.CompleteQuest());
        Add<Cheat_FullRestore>(panel, "Restore", static cheat => cheat.FullRestore());
        Add<Cheat_TakeDamage>(panel, "Take damage", static cheat => cheat.TakeDamage());
        Add<Cheat_RespawnEnemies>(panel, "New enemies", static cheat => cheat.RespawnEnemies());
        AddToggle<Cheat_Deadpool>(panel, "Immortal");
        AddToggle<Cheat_SpeedToggle>(panel, "Fast");
        AddToggle<Cheat_HitPowerToggle>(panel, "Strong");
        AddProgram(panel);
        AddTimeScale(panel);
    }

    private static void AddProgress(SceneObject panel)
    {
        Add<Cheat_LevelUp>(panel, "Level up", static cheat => cheat.LevelUp());
        Add<Cheat_AddCoins>(panel, "Coins", static cheat => cheat.AddCoins());
        Add<Cheat_GetAllSkins>(panel, "All looks", static cheat => cheat.GetAllSkins());
        Add<Cheat_TalentsToPriorityLevel>(panel, "Talents", static cheat => cheat.GetPriorityLevels());
    }

    private static void AddProgram(SceneObject panel)
    {
        Add<Cheat_ShowAd>(panel, "Tip", static cheat => cheat.ShowAd());
        // Both tips use the same cheat; only this flag tells them apart.
        Add<Cheat_ShowAd>(panel, "Rewarded tip", static cheat => cheat.ShowAd()).rewarded = true;
        AddToggle<Cheat_LimitFPS>(panel, "30 frames");
        AddToggle<Cheat_ClearSave>(panel, "Clear save");
    }

    private static void AddTimeScale(SceneObject panel)
    {
        var button = AddButton(panel, "Time scale");
        // AddButton has already switched the button off, so a search without inactive objects
        // could miss the label.
        var scale = button.SceneObject.Add(new Cheat_TimeScale { text = button.SceneObject.FindInChildren<Label>(inactive: true)! });
        button.Clicked += scale.ResetTimeScale;
        AddHeld("Slower", increase: false);
        AddHeld("Faster", increase: true);

        void AddHeld(string text, bool increase)
        {
            var held = AddButton(panel, text);
            // The scale changes from Down until Up; a Clicked handler would know only the finished
            // press.
            held.Down += _ => scale.StartChangeTimeScale(increase);
            held.Up += _ => scale.EndChangeTimeScale();
        }
    }

    private static SceneObject AddPanel<T>(SceneObject screen) where T : CheatsPanel<T>, new()
    {
        // Five cells of 174 and four gaps of 5 make the width of 890. The forest's thirty buttons
        // take six rows, 6 * 40 + 5 * 5 = 265 of the height of 300; a seventh row would need 310.
        var panel = screen.AddRectangle("Cheats").PinTo(new Vector2(0.5f, 1), new Vector2(0, -20), new Vector2(890, 300)).SceneObject;
        panel.Add(new GridLayout { CellSize = cell, Spacing = 5, Columns = 5, Alignment = new Vector2(0, 1) });
        panel.Add<T>();
        // AddButton leaves it inactive like the others; without SetActive there would be nothing
        // to unfold them with.
        Add<Cheat_HideCheats>(panel, "Cheats", static cheat => cheat.HideCheats()).SceneObject.SetActive(true);
        return panel;
    }

    /// <summary>
    /// The press gets the new component as its argument, so callers can pass static lambdas that
    /// capture nothing.
    /// </summary>
    private static T Add<T>(SceneObject panel, string text, Action<T> press) where T : Component, new()
    {
        var button = AddButton(panel, text);
        var cheat = button.SceneObject.Add<T>();
        button.Clicked += () => press(cheat);
        return cheat;
    }

    private static void AddToggle<T>(SceneObject panel, string text) where T : CheatToggle, new()
    {
        var button = AddButton(panel, text);
        // The toggle recolours the Image that AddButton put on this same object, so the ground
        // must stay there and not move to a child.
        var cheat = button.SceneObject.Add<T>();
        (cheat.onSprite, cheat.offSprite, cheat.toggleImage) = (Theme.ButtonGround, Theme.QuietButtonGround, button.SceneObject.Get<Image>());
        button.Clicked += cheat.Switch;
    }

    /// <summary>Hidden until the cheats are unfolded.</summary>
    private static Button AddButton(SceneObject panel, string text)
    {
        var button = panel.AddChild(text).AddPressable();
        button.SceneObject.Add(new Image { Sprite = Theme.QuietButtonGround });
        var label = button.SceneObject.AddText("Text", 20, text, Theme.OverWater);
        label.SmallestFontSize = 12;
        label.Rectangle.Fill(new Edges(10, 2));
        button.SceneObject.SetActive(false);
        return button;
    }
}
