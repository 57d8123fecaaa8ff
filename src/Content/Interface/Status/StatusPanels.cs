/*
 * Lays out the readouts of the player's creature, the coins and the warning of a tip card. The
 * builders that return widgets only place them; the private methods around them add the panel
 * component that feeds them, so another screen can reuse the layout with panels of its own. Within
 * the corner, Place lines the bars up right of the level badge. The order in AddTo and the order
 * of Place before AddSign both matter.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>How the player's creature is, in the upper left: level, health, satiety and the way to the next level.</summary>
internal static class StatusPanels
{
    /// <summary>
    /// Offsets from here go down with a negative y.
    /// </summary>
    private static readonly Vector2 upperLeft = new(0, 1);

    public static void AddTo(SceneObject screen)
    {
        // Comes first so that the flash lies below the readouts, as later children are drawn over
        // earlier ones.
        AddHealthFlash(screen, new ChangeHealthPanel());
        var corner = AddCorner(screen);
        AddHealth(corner);
        AddSatiety(corner);
        AddProgress(corner);
        // Comes after the bars because the badge, 104 wide, covers their first 12 units: they
        // start at 92.
        AddLevel(corner);
        AddCoins(screen);
        AddTipWarning(screen);
    }

    public static SceneObject AddCorner(SceneObject screen)
    {
        // Wide enough for the longest bar with its claws, which end at 92 + 340 + 20 = 452.
        var corner = screen.AddRectangle("Status").PinTo(upperLeft, new Vector2(36, -32), new Vector2(480, 130)).SceneObject;
        corner.Add<SignFreeArea>();
        return corner;
    }

    /// <summary>Wounds and meals light up the edges of the screen. The little that each bite heals would tint a whole fight.</summary>
    public static void AddHealthFlash(SceneObject screen, ChangeHealthPanelBase flash)
    {
        var edges = screen.AddImage("Health flash", Theme.ScreenEdges);
        // The sprite is 192 by 108; keeping that shape would leave parts of a wider or taller
        // screen without edges.
        edges.KeepsShape = false;
        edges.Rectangle.Fill();
        (flash.damageColor, flash.healColor) = (Theme.Coral, Theme.Kelp);
        (flash.animationTime, flash.minAlpha, flash.maxAlpha) = (0.8f, 0, 0.6f);
        flash.healThreshold = 6;
        edges.SceneObject.Add(flash);
    }

    private static void AddHealth(SceneObject corner)
    {
        var (bar, claws) = AddHealthBar(corner);
        bar.SceneObject.Add(new PlayerHealthPanel { HealthBar = bar, ChamferCombatFills = [claws] });
    }

    /// <summary>
    /// Returns the claws too, since the panel that the caller adds has to know them to show a
    /// fight.
    /// </summary>
    public static (Bar Bar, Image Claws) AddHealthBar(SceneObject corner)
    {
        var bar = corner.AddBar("Health", Theme.Coral);
        bar.BlinkThresholdPerc = 25;
        // Has to come before AddSign, which reads the height set here: 38 gives a sign of 44.
        Place(bar, top: 0, width: 340, height: 38);
        AddSign(bar, Icons.Heart);
        var claws = bar.SceneObject.AddImage("In a fight", Icons.Teeth);
        // Sticks out 20 beyond the right end of the bar.
        claws.Rectangle.PinTo(new Vector2(1, 0.5f), new Vector2(20, 0), new Vector2(46));
        return (bar, claws);
    }

    private static void AddSatiety(SceneObject corner)
    {
        // Right below that of the health.
        var bar = corner.AddBar("Satiety", Theme.Sun);
        // Health ends at 38, so 46 leaves a gap of 8. This bar ends at 78, and the progress at 86
        // keeps the same gap.
        Place(bar, top: 46, width: 280, height: 32);
        AddSign(bar, Icons.Fish);
        // The tuning value is a share of 1 and the threshold a percentage: a share of 0.3 would
        // give 30.
        bar.BlinkThresholdPerc = PlayerTuning.HungryBelow * 100;
        // A stomach grows with the levels, and 101 would look like a mistake.
        bar.valueDisplay = Bar.ValueDisplay.Percent;
        bar.SceneObject.Add(new PlayerSatietyPanel { Bar = bar });
    }

    /// <summary>The way to the next level, or the meal while there is one.</summary>
    private static void AddProgress(SceneObject corner)
    {
        var (group, experience, meal) = AddProgressBars(corner);
        // Gets both bars, which lie on the same spot, and with them the choice of which one is
        // seen. The one entry ties the meal bar to the command to eat.
        group.Add(new PlayerProgressBar
        {
            ExperienceBar = experience,
            ProgressBar = meal,
            ProgressBarFill = meal.MainMask,
            ActionsSettings = [new(PlayerCommandId.Eat, inverseTime: false, Theme.Kelp)],
        });
    }

    public static (SceneObject Group, Bar Experience, Bar Action) AddProgressBars(SceneObject corner, float top = 86)
    {
        var group = corner.AddRectangle("Progress").SceneObject;
        var experience = group.AddBar("Experience", Theme.Sky, display: Bar.ValueDisplay.None);
        var meal = group.AddBar("Meal", Theme.Kelp, display: Bar.ValueDisplay.None);
        foreach (var bar in (ReadOnlySpan<Bar>)[experience, meal])
        {
            // A low value is no danger here, so the threshold of 0 leaves no share of the bar in
            // which it would blink.
            bar.BlinkThresholdPerc = 0;
            Place(bar, top, width: 220, height: 16);
        }
        return (group, experience, meal);
    }

    private static void AddLevel(SceneObject corner)
    {
        var (badge, number, fight) = AddLevelBadge(corner);
        badge.Add(new PlayerLevelPanel { LevelText = number, CombatBack = fight });
    }

    public static (SceneObject Badge, Label Number, Image Fight) AddLevelBadge(SceneObject corner)
    {
        var badge = corner.AddImage("Level", Theme.GlassDisc);
        // Reaches from 4 above the corner to 100 below it, level with the three bars, which end at
        // 102.
        badge.Rectangle.PinTo(upperLeft, new Vector2(0, 4), new Vector2(104));
        var fight = badge.SceneObject.AddImage("In a fight", Theme.Ring, Theme.Coral);
        fight.Rectangle.Fill(new Edges(-4));
        var number = badge.SceneObject.AddText("Number", 50, style: Theme.Title);
        number.Font = Fonts.Bold;
        // Leaves a square of 76 for the number, so that it keeps clear of the ring.
        number.Rectangle.Fill(new Edges(14));
        return (badge.SceneObject, number, fight);
    }

    /// <summary>In the upper right, beside the way to the menu.</summary>
    private static void AddCoins(SceneObject screen)
    {
        var count = AddCounter(screen, "Coins", Icons.Coin);
        // AddCounter returns the label alone. Its parent is the row, which surely exists because
        // the label was made as its child, and there the panel is attached.
        count.Transform.Parent!.SceneObject.Add(new CoinsCountPanel { CountText = count });
    }

    /// <summary>How much of something the player has, above the card of the quest.</summary>
    /// <param name="aside">From the right edge of the screen.</param>
    public static Label AddCounter(SceneObject screen, string name, Sprite sign, float aside = 148)
    {
        var row = screen.AddRectangle(name);
        row.PinTo(Vector2.One, new Vector2(-aside, -34), new Vector2(180, 52));
        row.SceneObject.Add<SignFreeArea>();
        // Packed against the right end with the sign last, so the sign keeps its place and a
        // longer number grows to the left.
        row.SceneObject.Add(new HorizontalLayout { Spacing = 12, Alignment = new Vector2(1, 0.5f) });
        var count = row.SceneObject.AddText("Count", 40, style: Theme.OverWater);
        (count.Font, count.Wraps) = (Fonts.Bold, false);
        row.SceneObject.AddImage("Sign", sign, size: 52);
        return count;
    }

    /// <summary>A tip card is about to lie over the game.</summary>
    public static void AddTipWarning(SceneObject screen)
    {
        var bar = screen.AddBar("Tip warning", Theme.Sky, display: Bar.ValueDisplay.None);
        bar.BlinkThresholdPerc = 0;
        // Below what an achievement says.
        bar.Transform.Rectangle!.PinTo(new Vector2(0.5f, 1), new Vector2(0, -160), new Vector2(420, 40));
        // The text is stretched over the whole bar and so lies on its fill.
        bar.SceneObject.AddTerm("TipCard/Coming", 26, Theme.OverWater).SceneObject.Get<Label>().Rectangle.Fill();
        bar.SceneObject.Add(new AdWarningPanel { Bar = bar });
        bar.SceneObject.Add<SignFreeArea>();
    }

    /// <summary>
    /// Takes the distance from the top as a positive number and turns it round. The 92 is shared by
    /// the bars so that their left ends line up under the badge.
    /// </summary>
    private static void Place(Bar bar, float top, float width, float height) =>
        bar.Transform.Rectangle!.PinTo(upperLeft, new Vector2(92, -top), new Vector2(width, height));

    /// <summary>
    /// The sign is 6 higher than its bar and stands out 3 above and below. Its offset of 14 puts it
    /// at 106, just clear of the badge's edge at 104.
    /// </summary>
    private static void AddSign(Bar bar, Sprite sign) =>
        bar.SceneObject.AddImage("Sign", sign).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(14, 0), new Vector2(bar.Transform.Rectangle!.Rect.Height + 6));
}
