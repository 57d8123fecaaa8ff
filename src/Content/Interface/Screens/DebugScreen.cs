/*
 * Builds the readouts and the log along the lower edge, in one variant for DebugPanel and one for
 * DebugPanel_Legacy. Both let a Lines hand out the labels, the frame counter first, and give them
 * to their panel component. Frames and log are also passed on together as PublicTestObjects.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What developers read while they play, along the lower edge: frames a second, how strong everybody is, and the log.</summary>
internal static class DebugScreen
{
    private static readonly Template logEntry = new("Log entry", static root =>
    {
        var text = root.Add(new Label { FontSize = 20, Alignment = HorizontalAlignment.Left });
        text.Color = Theme.Mist;
    });

    public static void AddTo(SceneObject canvas)
    {
        var panel = canvas.AddRectangle("Debug").SceneObject;
        var lines = new Lines(panel, columns: 4);
        var frames = AddFrames(lines);
        // Initialisers run from top to bottom, so the order of the lines.Add calls decides where
        // each readout stands. With the frames they are four, which fills one row.
        panel.Add(new DebugPanel
        {
            PlayerMightText = lines.Add("Might"),
            PlayerAndFamilyMightText = lines.Add("Might of all"),
            FamilySatietyText = lines.Add("Satiety"),
            PublicTestObjects = [frames, AddLog(panel)],
        });
    }

    public static void AddToForest(SceneObject canvas)
    {
        var panel = canvas.AddRectangle("Debug").SceneObject;
        // Twelve readouts with the frames: two full rows of six.
        var lines = new Lines(panel, columns: 6);
        var frames = AddFrames(lines);
        panel.Add(new DebugPanel_Legacy
        {
            PlayerMightText = lines.Add("Might"),
            SimpleMightText = lines.Add("Might of squads"),
            MinibossMightText = lines.Add("Might of minibosses"),
            CurSquadSizeMaxText = lines.Add("Squad size"),
            CurReinforceMaxText = lines.Add("Reinforcement"),
            GameTimeText = lines.Add("Game time"),
            LevelTimeText = lines.Add("Level time"),
            PrevLevelTimeText = lines.Add("Time of the level before"),
            TimeScaleText = lines.Add("Time scale"),
            CheerfulText = lines.Add("Cheerfulness"),
            CoinsCountText = lines.Add("Coins"),
            PublicTestObjects = [frames, AddLog(panel)],
        });
    }

    private static SceneObject AddFrames(Lines lines)
    {
        var frames = lines.Add("Frames a second").SceneObject;
        frames.Add<DG_FPS>();
        return frames;
    }

    private static SceneObject AddLog(SceneObject panel)
    {
        var log = panel.AddRectangle("Log").SceneObject;
        // The button does nothing yet, since the logger that it is to open needs the button itself
        // to be made; its handler is added below. The text stays empty because its label becomes
        // the logger's ErrorCountTXT.
        var open = log.AddButton("Open", "", static () => { }, Theme.QuietButtonGround);
        // 110 wide around 590, it begins 535 from the middle, just beyond the readouts, which end
        // within 520.
        open.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(590, 6), new Vector2(110, 44));

        var ground = log.AddPanel("List", Theme.Panel);
        ground.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 40), new Vector2(1000, 300));
        var view = ground.SceneObject.AddScrollView("View", spacing: 4);
        view.Rectangle.Fill(new Edges(24, 20, 80, 20));

        var count = open.SceneObject.FindInChildren<Label>()!;
        count.FontSize = 24;
        var logger = log.Add(new Logger { ScrollViewGO = ground.SceneObject, ScrollView = view, ErrorCountTXT = count, OpenPanelBTN = open, ErrorMessageTemplate = logEntry });
        open.Clicked += logger.ShowErrorPanel;
        var close = ground.SceneObject.AddRoundButton("Close", Icons.Close, logger.CloseErrorPanel, size: 48);
        close.Rectangle.PinTo(Vector2.One, new Vector2(-14, -14), new Vector2(48));
        return log;
    }

    /// <summary>Readouts side by side, the first ones lowest.</summary>
    private sealed class Lines(SceneObject panel, int columns)
    {
        private const float Width = 1040;
        private int count;

        /// <summary>
        /// Places the next label by the count so far. With six columns the eighth has a count of 7:
        /// column 1 less 2.5 is -1.5, so it stands 260 left of the middle, and 7 / 6 is 1 in whole
        /// numbers, so it stands one row up, at 4 + 26 = 30.
        /// </summary>
        public Label Add(string name)
        {
            float column = (count % columns) - ((columns - 1) / 2f);
            var text = panel.AddText(name, 20, style: Theme.OverWater);
            text.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(column * Width / columns, 4 + (count / columns * 26)), new Vector2((Width / columns) - 10, 26));
            count++;
            return text;
        }
    }
}
