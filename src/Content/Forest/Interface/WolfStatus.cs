/*
 * Puts together the wolf's status display: health, water, experience, level and armour in one
 * corner, rows for the pack and the mate below, and the purse. StatusPanels and FamilyStatus make
 * the bars, rows and labels; the methods here place them and hand them to the panel components
 * that use them. Nothing is kept in this class, so whatever a panel needs has to be given to it
 * when it is made.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>How the wolf and its pack are, in the upper left, and what is in its purse, in the upper right.</summary>
internal static class WolfStatus
{
    public static void AddTo(SceneObject screen)
    {
        StatusPanels.AddHealthFlash(screen, new ChangeHealthPanel_Legacy());
        HealNumber.AddTo(screen);
        AddWolf(StatusPanels.AddCorner(screen));
        // The rows of the pack and the mate stand 64 apart, at 172 and 236: a taller row has to
        // move the one below it.
        AddPack(FamilyStatus.AddRow(screen, "Pack", top: 172));
        AddMate(FamilyStatus.AddRow(screen, "Mate", top: 236));
        AddPurse(screen);
        StatusPanels.AddTipWarning(screen);
    }

    private static void AddWolf(SceneObject corner)
    {
        var (health, claws) = StatusPanels.AddHealthBar(corner);
        health.SceneObject.Add(new PlayerHealthPanel_Legacy { HealthBar = health, ChamferCombatFills = [claws] });

        // Small: whoever has drunk sees it on the wolf itself, and whoever has not lacks nothing.
        var water = corner.AddBar("Water", Theme.Sky, display: Bar.ValueDisplay.None);
        // No share of water is less than zero, so a low bar does not fall below the threshold for
        // blinking.
        water.BlinkThresholdPerc = 0;
        water.Transform.Rectangle!.PinTo(new Vector2(0, 1), new Vector2(112, -76), new Vector2(90, 14));
        var thirst = water.SceneObject.AddImage("Thirsty", Theme.Glow, Theme.Sky.WithAlpha(0.9f));
        // Pinned by its left edge, the glow has its middle at -36 + 32 = -4, and the sign at -18 +
        // 14 = -4: they stay concentric only if offset and size change together. It is added
        // before the sign, which thereby comes later among the children.
        thirst.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-36, 0), new Vector2(64));
        water.SceneObject.AddImage("Sign", ForestIcons.Water).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-18, 0), new Vector2(28));
        corner.Add(new PlayerSatietyPanel_Legacy
        {
            ThirstBar = water.SceneObject.Add(new ThirstBar { Bar = water }),
            ThirstObject = water.SceneObject.Add(new ThirstObject { ThirstBackground = thirst }),
        });

        var (group, experience, action) = StatusPanels.AddProgressBars(corner, top: 48);
        // Eating, drinking and digging share the one action bar, and the colour tells which of
        // them is going on.
        group.Add(new PlayerExperiencePanel
        {
            ExperienceBar = experience,
            ProgressBar = action,
            ProgressBarFill = action.MainMask,
            ActionsSettings =
            [
                new(PlayerCommandId.Eat, inverseTime: false, Theme.Kelp),
                new(PlayerCommandId.Drink, inverseTime: false, Theme.Sky),
                new(PlayerCommandId.Dig, inverseTime: false, Theme.Sun),
            ],
        });
        var (badge, number, fight) = StatusPanels.AddLevelBadge(corner);
        badge.Add(new PlayerLevelPanel_Legacy { LevelText = number, CombatBack = fight });
        AddArmor(corner);
    }

    /// <summary>Beside the health that it protects.</summary>
    private static void AddArmor(SceneObject corner)
    {
        var shield = corner.AddImage("Armour", SpellIcons.Shield);
        shield.Rectangle.PinTo(new Vector2(0, 1), new Vector2(380, -44), new Vector2(40));
        var percent = shield.SceneObject.AddText("Percent", 26, style: Theme.OverWater);
        (percent.Font, percent.Wraps, percent.Alignment) = (Fonts.Bold, false, HorizontalAlignment.Left);
        // The shield is 40 wide, so a text that begins at 46 leaves a gap of 6 beside it.
        percent.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(46, 0), new Vector2(70, 34));
        shield.SceneObject.Add(new ArmorPanel { ArmorText = percent });
    }

    /// <summary>
    /// The sign of the heads at 286 and the number of those ready to fight at 290 take nearly the
    /// same place, so they cannot both be read at once. The plain count stands further right, at
    /// 328.
    /// </summary>
    private static void AddPack(SceneObject row) => row.Add(new FlockHealthPanel_Legacy
    {
        FlockHealthBar = FamilyStatus.AddHealthBar(row, ForestIcons.Pack),
        FlockCountText = FamilyStatus.AddNumber(row, "Count", 328),
        FlockCountIcon = FamilyStatus.Place(row.AddImage("Heads", ForestIcons.Wolf), 286, 36),
        CombatFlockCountText = FamilyStatus.AddNumber(row, "Ready to fight", 290),
        SimpleFontMaterial = Theme.OverWater,
        NegativeFontMaterial = Theme.Danger,
    });

    /// <summary>She is the first who is missed in a fight.</summary>
    private static void AddMate(SceneObject row)
    {
        var health = FamilyStatus.AddHealthBar(row, ForestIcons.Mate);
        var number = FamilyStatus.AddNumber(row, "Number", 290);
        row.Add(new SpouseHealthPanel { Bar = health, HealthText = number });
    }

    /// <summary>Beside the ways to the menu and to the map.</summary>
    private static void AddPurse(SceneObject screen)
    {
        var purse = screen.AddRectangle("Purse").SceneObject;
        Add("Coins", ForestIcons.Coin, 288, static count => new GemNotice_Legacy { CountText = count });
        Add("Keys", ForestIcons.Key, 148, static count => new KeyNotice_Legacy { CountText = count });
        purse.Add<MainNoticesPanel_Legacy>();

        // Makes a counter and its notice together. The notice needs its label when it is created,
        // so the caller passes a function that makes it from the label and not a finished notice.
        void Add(string name, Sprite sign, float aside, Func<Label, MainNotice_Legacy> make)
        {
            var count = StatusPanels.AddCounter(purse, name, sign, aside);
            // The notice sits on the label's parent, not on the label, so it belongs to the whole
            // counter.
            count.Transform.Parent!.SceneObject.Add(make(count));
        }
    }
}
