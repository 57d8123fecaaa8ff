/*
 * Builds the player's readouts once and leaves their upkeep to the panel components added along
 * the way. AddTo makes the flash, then a corner with three bars and the level badge, then the
 * coins and the tip warning on the screen itself. Each method creates its widgets, places them and
 * hands them to its panel. Place and AddSign keep the bars alike, and Place has to run first.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>How the player's creature is, in the upper left: level, health, satiety and the way to the next level.</summary>
internal static class StatusPanels
{
    private static readonly Vector2 upperLeft = new(0, 1);

    public static void AddTo(SceneObject screen)
    {
        // The flash covers the whole screen, so it is added before the readouts and lies below
        // them.
        AddHealthFlash(screen);
        var corner = screen.AddRectangle("Status");
        corner.PinTo(upperLeft, new Vector2(36, -32), new Vector2(480, 130));
        AddHealth(corner.SceneObject);
        AddSatiety(corner.SceneObject);
        AddProgress(corner.SceneObject);
        // Last in the corner, so that the badge lies over the left ends of the bars, which begin
        // 12 units within its width of 104.
        AddLevel(corner.SceneObject);
        AddCoins(screen);
        AddTipWarning(screen);
    }

    /// <summary>Wounds and healing light up the edges of the screen.</summary>
    private static void AddHealthFlash(SceneObject screen)
    {
        var edges = screen.AddImage("Health flash", Theme.ScreenEdges);
        // Lets the 192 by 108 sprite stretch to a screen of any proportions, so that the tint
        // meets all four edges.
        edges.KeepsShape = false;
        edges.Rectangle.Fill();
        // The alpha limits bound the tint: at most 0.6, so the game can still be seen through it,
        // and 0 at rest.
        edges.SceneObject.Add(new ChangeHealthPanel
        {
            damageColor = Theme.Coral,
            healColor = Theme.Kelp,
            animationTime = 0.8f,
            minAlpha = 0,
            maxAlpha = 0.6f,
        });
    }

    private static void AddHealth(SceneObject corner)
    {
        var bar = corner.AddBar("Health", Theme.Coral);
        bar.BlinkThresholdPerc = 25;
        // Sets the height that AddSign reads on the next line; the other way round the sign would
        // be sized from the bar's earlier height.
        Place(bar, top: 0, width: 340, height: 38);
        AddSign(bar, Icons.Heart);
        var claws = bar.SceneObject.AddImage("In a fight", Icons.Teeth);
        claws.Rectangle.PinTo(new Vector2(1, 0.5f), new Vector2(20, 0), new Vector2(46));
        // The claws go in as a list of one, the sign of a fight on this bar.
        bar.SceneObject.Add(new PlayerHealthPanel { HealthBar = bar, ChamferCombatFills = [claws] });
    }

    private static void AddSatiety(SceneObject corner)
    {
        var bar = corner.AddBar("Satiety", Theme.Sun);
        // HungryBelow is a share of 1, the threshold a percentage, hence the factor of 100.
        bar.BlinkThresholdPerc = PlayerTuning.HungryBelow * 100;
        // Starts 8 below the health bar, which is 38 high, and ends at 78, 8 above the progress.
        Place(bar, top: 46, width: 280, height: 32);
        AddSign(bar, Icons.Fish);
        bar.SceneObject.Add(new PlayerSatietyPanel { Bar = bar });
    }

    /// <summary>The way to the next level, or the meal while there is one.</summary>
    private static void AddProgress(SceneObject corner)
    {
        var group = corner.AddRectangle("Progress").SceneObject;
        var experience = group.AddBar("Experience", Theme.Sky, display: Bar.ValueDisplay.None);
        var meal = group.AddBar("Meal", Theme.Kelp, display: Bar.ValueDisplay.None);
        // Both bars get the same place and size, so one can take over from the other without a
        // jump. The panel on the group decides between them.
        foreach (var bar in (ReadOnlySpan<Bar>)[experience, meal])
        {
            // With 0 neither bar blinks when it is nearly empty, as each is at its start.
            bar.BlinkThresholdPerc = 0;
            Place(bar, top: 86, width: 220, height: 16);
        }
        group.Add(new PlayerProgressBar
        {
            ExperienceBar = experience,
            ProgressBar = meal,
            ProgressBarFill = meal.MainMask,
            ActionsSettings = [new(PlayerCommandId.Eat, inverseTime: false, Theme.Kelp)],
        });
    }

    private static void AddLevel(SceneObject corner)
    {
        var badge = corner.AddImage("Level", Theme.GlassDisc);
        // The offset of 4 lifts the badge above the top of the bars, so that it spans 4 above to
        // 100 below.
        badge.Rectangle.PinTo(upperLeft, new Vector2(0, 4), new Vector2(104));
        var fight = badge.SceneObject.AddImage("In a fight", Theme.Ring, Theme.Coral);
        // Negative edges make the ring reach 4 beyond the badge on each side.
        fight.Rectangle.Fill(new Edges(-4));
        var number = badge.SceneObject.AddText("Number", 50, style: Theme.Title);
        number.Font = Fonts.Bold;
        // Keeps 14 free on each side, which leaves 76 of 104 for the digits.
        number.Rectangle.Fill(new Edges(14));
        badge.SceneObject.Add(new PlayerLevelPanel { LevelText = number, CombatBack = fight });
    }

    /// <summary>In the upper right, beside the way to the menu.</summary>
    private static void AddCoins(SceneObject screen)
    {
        var row = screen.AddRectangle("Coins");
        row.PinTo(Vector2.One, new Vector2(-148, -52), new Vector2(260, 52));
        // Contents gather at the right end. The coin is added after the number and so stays put,
        // while more digits push to the left.
        row.SceneObject.Add(new HorizontalLayout { Spacing = 12, Alignment = new Vector2(1, 0.5f) });
        var count = row.SceneObject.AddText("Count", 40, style: Theme.OverWater);
        (count.Font, count.Wraps) = (Fonts.Bold, false);
        row.SceneObject.AddImage("Coin", Icons.Coin, size: 52);
        // Sits on the row, so it shares the lifetime of the label that it writes to.
        row.SceneObject.Add(new CoinsCountPanel { CountText = count });
    }

    /// <summary>A tip card is about to lie over the game.</summary>
    private static void AddTipWarning(SceneObject screen)
    {
        var bar = screen.AddBar("Tip warning", Theme.Sky, display: Bar.ValueDisplay.None);
        bar.BlinkThresholdPerc = 0;
        bar.Transform.Rectangle!.PinTo(new Vector2(0.5f, 1), new Vector2(0, -36), new Vector2(420, 40));
        // Fills the bar, so the words lie over the part that is still empty as well as the part
        // that is full.
        bar.SceneObject.AddTerm("TipCard/Coming", 26, Theme.OverWater).SceneObject.Get<Label>().Rectangle.Fill();
        bar.SceneObject.Add(new AdWarningPanel { Bar = bar });
    }

    /// <summary>
    /// Top is a positive distance downwards, negated here because y points up. A bar placed with 46
    /// lands at -46.
    /// </summary>
    private static void Place(Bar bar, float top, float width, float height) =>
        bar.Transform.Rectangle!.PinTo(upperLeft, new Vector2(92, -top), new Vector2(width, height));

    /// <summary>
    /// Height is read from the bar's rectangle, so the bar must have its size by now: 32 gives a
    /// sign of 38, which stands out 3 above and below.
    /// </summary>
    private static void AddSign(Bar bar, Sprite sign) =>
        bar.SceneObject.AddImage("Sign", sign).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(14, 0), new Vector2(bar.Transform.Rectangle!.Rect.Height + 6));
}
