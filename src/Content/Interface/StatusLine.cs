/*
 * Shows health, satiety and level by asking the player's model on each update instead of waiting
 * for events. AddTo builds the widgets and stores them in the component. Construct has to supply
 * the player before OnStart, which sets the bars without a transition; from then on OnUpdate
 * passes on only what has changed.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>How the player's creature is: health, satiety and level.</summary>
public sealed class StatusLine : Component
{
    private PlayerModel player = null!;
    private Bar health = null!;
    private Bar satiety = null!;
    private Label level = null!;
    /// <summary>
    /// No level from 0 up equals -1, so the first update writes the text.
    /// </summary>
    private int shownLevel = -1;

    public static void AddTo(SceneObject screen)
    {
        var column = screen.AddRectangle("Status");
        column.PinTo(new Vector2(0, 1), new Vector2(96, -36), new Vector2(460, 170));
        var line = column.SceneObject.Add<StatusLine>();

        line.health = column.SceneObject.AddBar("Health", Theme.Coral, Icons.Heart);
        line.health.BlinkThresholdPerc = 25;
        line.satiety = column.SceneObject.AddBar("Satiety", Theme.Sun, Icons.Fish);
        // Turns a share of 1 into the percentage that the bar expects.
        line.satiety.BlinkThresholdPerc = PlayerTuning.HungryBelow * 100;
        var top = new Vector2(0, 1);
        line.health.SceneObject.Get<Image>().Rectangle.PinTo(top, Vector2.Zero, new Vector2(460, 44));
        line.satiety.SceneObject.Get<Image>().Rectangle.PinTo(top, new Vector2(0, -62), new Vector2(380, 44));

        var badge = column.SceneObject.AddImage("Level", Icons.Star, size: 74);
        badge.Rectangle.PinTo(new Vector2(0, 1), new Vector2(-48, -116), new Vector2(74));
        line.level = column.SceneObject.AddText("Number", 34, style: Theme.OverWater);
        line.level.Font = Fonts.Bold;
        line.level.Alignment = HorizontalAlignment.Left;
        // The star ends at -48 + 74 = 26, so the number starts 8 to the right of it.
        line.level.Rectangle.PinTo(top, new Vector2(34, -130), new Vector2(300, 46));
    }

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnStart()
    {
        // Set at once, so the bars do not run up from their initial state when the screen opens.
        health.SetValueInstantly(player.combat.damageTaker.CurHealth, player.combat.damageTaker.MaxHealth);
        satiety.SetValueInstantly(player.satiety.CurSatiety, player.satiety.maxSatiety);
    }

    protected override void OnUpdate()
    {
        Show(health, player.combat.damageTaker.CurHealth, player.combat.damageTaker.MaxHealth);
        Show(satiety, player.satiety.CurSatiety, player.satiety.maxSatiety);
        // Spares a new string on every frame in which the level stays the same.
        if (shownLevel == player.progress.level) { return; }
        shownLevel = player.progress.level;
        level.Text = $"{shownLevel}";
    }

    private static void Show(Bar bar, float value, float maximum)
    {
        // Compares with the value the bar is heading for, not the one it shows, so a bar on its
        // way is not started anew each frame. The maximum counts too: going from 50 of 100 to 50
        // of 120 changes the fill though the value is the same.
        if (bar.TargetValue != value || bar.MaxValue != maximum) { bar.SetValue(value, maximum); }
    }
}
