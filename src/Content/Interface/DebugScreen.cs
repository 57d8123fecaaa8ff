/*
 * Puts a row of four readouts and a log that opens on demand at the bottom of the canvas. The code
 * only builds and wires: the labels are handed to DG_FPS, DebugPanel and Logger, and nothing here
 * writes values into them. AddTo is the way in, and calls AddLog while it fills the DebugPanel, so
 * the log's object can be listed there beside the frame readout.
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
        var frames = AddReadout(panel, "Frames a second", 0);
        frames.SceneObject.Add<DG_FPS>();
        panel.Add(new DebugPanel
        {
            PlayerMightText = AddReadout(panel, "Might", 1),
            PlayerAndFamilyMightText = AddReadout(panel, "Might of all", 2),
            FamilySatietyText = AddReadout(panel, "Satiety", 3),
            PublicTestObjects = [frames.SceneObject, AddLog(panel)],
        });
    }

    private static Label AddReadout(SceneObject panel, string name, int place)
    {
        var text = panel.AddText(name, 20, style: Theme.OverWater);
        // Places 0 to 3 lie evenly around the middle, at -390, -130, 130 and 390. With 260 from
        // one to the next and a width of 250, 10 stay free between neighbours; a fifth readout
        // would need another offset than 1.5 to keep the row centred.
        text.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2((place - 1.5f) * 260, 6), new Vector2(250, 28));
        return text;
    }

    private static SceneObject AddLog(SceneObject panel)
    {
        var log = panel.AddRectangle("Log").SceneObject;
        // Gets an empty action, because the logger that is to answer the press needs this button
        // first; its handler is added to Clicked below.
        var open = log.AddButton("Open", "", static () => { }, Theme.QuietButtonGround);
        open.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 40), new Vector2(130, 44));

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
}
