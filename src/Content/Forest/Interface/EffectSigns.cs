/*
 * Makes the round signs of effects, for two rows on the screen and for the window that explains
 * one of them. The rows get templates whose builder, AddItem, makes a pressable sign of fixed
 * size; AddFace then draws the picture, ring and level and returns the EffectPanel that drives
 * them. A click on a sign calls OpenDescription on its own panel. BuildWindow uses AddFace again
 * for three larger pictures, one for each kind of effect, and gives them to EffectWindow with the
 * texts and buttons.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;

namespace Shoalkin.Content;

/// <summary>The spells and buffs of the wolf and those who go with it, each with what is left of it, and what they mean.</summary>
internal static class EffectSigns
{
    /// <summary>
    /// Width and height of a sign, and the height of a row. The rows in AddTo are 78 apart, which
    /// leaves 16 between them; a larger sign needs a larger step there.
    /// </summary>
    private const float Size = 62;

    /// <summary>
    /// The ring's colour tells the kind of effect: BuildWindow repeats the three colours for its
    /// pictures, so change them in both places.
    /// </summary>
    private static readonly Template buff = new("Buff", static root => AddItem(root, Theme.Sun));

    private static readonly Template spell = new("Spell", static root => AddItem(root, Theme.Violet, GuideElementId.SpellEffectFinger));

    private static readonly Template companion = new("Companion", static root => AddItem(root, Theme.Kelp, GuideElementId.CompanionEffectFinger, isCompanion: true));

    public static void AddTo(SceneObject screen)
    {
        AddRow(screen, "Spells", new Vector2(560, -28)).Add(new BuffsAndSpellsPanel { BuffItemTemplate = buff, SpellItemTemplate = spell });
        AddRow(screen, "Companions", new Vector2(560, -106)).Add(new CompanionsPanel { CompanionItemTemplate = companion });
    }

    public static void BuildWindow(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Effect window").SceneObject;
        var card = MenuView.AddTo(screen).AddCard("EffectWindow/Title_NewEffect", new Vector2(900, 700));
        // Looked up while the other texts are not on the card yet, otherwise the search might
        // return one of them instead of the title.
        var isNew = card.FindInChildren<LocalisedLabel>()!;
        var top = new Vector2(0.5f, 1);

        var name = card.AddTerm("", 42, Theme.Golden);
        name.SceneObject.Get<Label>().Font = Fonts.Bold;
        name.SceneObject.Get<Label>().Rectangle.PinTo(top, new Vector2(0, -262), new Vector2(780, 56));
        var description = card.AddTerm("", 30);
        description.SceneObject.Get<Label>().Rectangle.PinTo(top, new Vector2(0, -326), new Vector2(760, 120));
        // The text sits in a rectangle of its own, which the window gets as UpgradePanel, so the
        // line can be switched as a whole.
        var upgrade = card.AddRectangle("Upgrade");
        upgrade.PinTo(top, new Vector2(0, -448), new Vector2(760, 84));
        var upgradeText = upgrade.SceneObject.AddTerm("", 26, Theme.Golden);
        upgradeText.SceneObject.Get<Label>().Rectangle.Fill();
        upgradeText.SceneObject.Add<TextParameters>();

        // There is room for two buttons at a time: 350 + 30 + 350 makes 730 of the 800, while all
        // three would take 1110.
        var buttons = card.AddChild("Buttons").Add(new HorizontalLayout { Spacing = 30, Alignment = new Vector2(0.5f), FillsAcross = false });
        buttons.Transform.Rectangle!.PinTo(new Vector2(0.5f, 0), new Vector2(0, 36), new Vector2(800, 84));
        var release = AddButton("Release", Theme.QuietButtonGround);
        var back = AddButton("Return");
        var resume = AddButton("Resume");
        var window = screen.Add(new EffectWindow
        {
            WindowTitleLoc = isNew,
            EffectTitleLoc = name,
            DescriptionLoc = description,
            UpgradeLoc = upgradeText,
            UpgradePanel = upgrade.SceneObject,
            BuffIcon = AddPicture("Buff", Theme.Sun),
            CompanionIcon = AddPicture("Companion", Theme.Kelp, isCompanion: true),
            SpellIcon = AddPicture("Spell", Theme.Violet),
            ReleaseButton = release.SceneObject,
            ReturnButton = back.SceneObject,
            ResumeButton = resume.SceneObject,
        });
        release.Clicked += window.ReleaseCompanion;
        back.Clicked += window.Back;
        // Return and Resume do the same and share Enter; they differ in what they say, and the
        // window gets each by itself.
        resume.Clicked += window.Back;
        back.Shortcut = resume.Shortcut = KeyCode.Enter;

        // The type is written in full because Tovik.UI has a Button as well. The name passed in
        // also completes the term, so "Release" reads EffectWindow/Release.
        Shoalkin.Engine.Interface.Button AddButton(string what, Sprite? ground = null)
        {
            var button = buttons.SceneObject.AddButton(what, $"EffectWindow/{what}", static () => { }, ground);
            button.SceneObject.Add(new LayoutElement { Width = 350, Height = 84 });
            return button;
        }

        // All three pictures lie on the same spot under the title, so only the one for the shown
        // effect should be active.
        EffectPanel AddPicture(string what, Color color, bool isCompanion = false)
        {
            var place = card.AddRectangle(what).PinTo(top, new Vector2(0, -116), new Vector2(130)).SceneObject;
            return AddFace(place, color, isCompanion);
        }
    }

    private static SceneObject AddRow(SceneObject screen, string name, Vector2 place)
    {
        var row = screen.AddRectangle(name).PinTo(new Vector2(0, 1), place, new Vector2(420, Size)).SceneObject;
        row.Add(new HorizontalLayout { Spacing = 12, Alignment = new Vector2(0, 0.5f), FillsAcross = false });
        return row;
    }

    /// <summary>
    /// The size has to be set before AddFace, which measures the companion's small signs by it. The
    /// LayoutElement repeats it for the row, which places its children by their layout.
    /// </summary>
    private static void AddItem(SceneObject root, Color color, GuideElementId finger = GuideElementId.None, bool isCompanion = false)
    {
        var button = root.AddPressable();
        button.Rectangle.SizeDelta = new Vector2(Size);
        root.Add(new LayoutElement { Width = Size, Height = Size });
        root.Add<SignFreeArea>();
        button.Clicked += AddFace(root, color, isCompanion).OpenDescription;
        if (finger != GuideElementId.None) { root.AddTappingFinger(finger); }
    }

    /// <summary>The ring around the picture is what is left.</summary>
    /// <param name="root">Its place.</param>
    /// <param name="color">Of the ring.</param>
    /// <param name="isCompanion">Signs at its feet say what it is good for, and what a talent adds to that.</param>
    private static EffectPanel AddFace(SceneObject root, Color color, bool isCompanion)
    {
        // Later images lie over earlier ones: ground, picture, ring, then the shade for resting
        // and the level. The last two start inactive. With a side of 62 the picture is 42 wide,
        // and the ring's negative edges let it stand out to 68.
        root.AddImage("Ground", Theme.GlassDisc).Rectangle.Fill();
        var icon = root.AddImage("Icon", Icons.Star);
        icon.Rectangle.Fill(new Edges(10));
        var ring = root.AddImage("Left", Theme.Ring, color);
        ring.Rectangle.Fill(new Edges(-3));
        ring.Fill = ImageFill.Clockwise;
        var resting = root.AddImage("Resting", Theme.Disc, Theme.Ink.WithAlpha(0.5f));
        resting.Rectangle.Fill();
        resting.SceneObject.SetActive(false);
        var level = root.AddText("Level", Theme.SmallestText, style: Theme.OverWater);
        level.Font = Fonts.Bold;
        level.Rectangle.PinTo(new Vector2(1, 0), new Vector2(4, -4), new Vector2(28));
        level.SceneObject.SetActive(false);
        // Buffs and spells leave BuffIcon and ImproveBuffIcon null, so code that uses an
        // EffectPanel must allow for that.
        return root.Add(new EffectPanel
        {
            Icon = icon,
            // Nothing ends without notice.
            Bar = ring.SceneObject.Add(new Bar { MainMask = ring, BlinkThresholdPerc = 20, blinkImage = ring, blinkColor = Theme.Foam }),
            DisabledFill = resting,
            LevelPanel = level.SceneObject,
            LevelText = level,
            BuffIcon = isCompanion ? AddSign("Helps", side: 0) : null,
            ImproveBuffIcon = isCompanion ? AddSign("Helps more", side: 1) : null,
        });

        // Side 0 is the lower left corner and 1 the lower right. The size follows the root: about
        // 27 on a sign of 62 in a row, about 57 on the 130 of the window.
        Image AddSign(string name, float side)
        {
            var sign = root.AddImage(name, Icons.Star);
            sign.Rectangle.PinTo(new Vector2(side, 0), Vector2.Zero, root.Transform.Rectangle!.SizeDelta * 0.44f);
            return sign;
        }
    }
}
