/*
 * Checks the row of active buffs and spells, the window that explains a new effect, and the panel
 * that tells how cheerful the wolf is. The constructor starts a field and builds three buffs and
 * the row, which all tests share. Buffs are switched directly, while spell levels are written into
 * their data and announced by a raised event. The tests then let frames pass and read the labels,
 * terms and active parts.
 */
using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;
using static Shoalkin.Game.Tests.OlderEvents;

namespace Shoalkin.Game.Tests;

/// <summary>What works on the older generation's player is shown in a row, and explained when it comes for the first time.</summary>
public class OlderEffectTests : WorldTest
{
    /// <summary>
    /// The parts are made while the argument is evaluated, so they already hang under the root when
    /// the panel itself is added.
    /// </summary>
    private static readonly Template item = new("Effect", static root => root.Add(MakeItem(root)));

    private static readonly Template spellItem = new("Spell", static root => root.Add(MakeItem(root)));

    private readonly BuffsAndSpellsPanel row;
    private readonly List<PlayerBuff> buffs = [];

    public OlderEffectTests()
    {
        Field.Start(50, () => new SceneObject("Pictures").Add<UIManager_Legacy>());
        // This buff would otherwise stand in the row as well, and the row is expected to start
        // empty.
        CheerfulBuff.Required.TurnOff();
        foreach (string name in (ReadOnlySpan<string>)["Fed", "Rested", "Loved"]) { buffs.Add(new SceneObject(name).Add<PlayerBuff>()); }
        row = new SceneObject("Effects").Add(new BuffsAndSpellsPanel { BuffItemTemplate = item, SpellItemTemplate = spellItem });
        Frames(1);
    }

    /// <summary>
    /// Joins the level and the guide's names of each panel in row order: a spell of level 1 that
    /// the guide points to reads "1RightSpellPanel", one without a name just "1".
    /// </summary>
    private string[] Shown => [.. row.SceneObject.FindAllInChildren<EffectPanel>().Select(static panel => $"{panel.LevelText!.Text}{string.Concat(panel.GuideStrIds)}")];

    [Fact]
    public void The_latest_spell_stands_first_and_is_known_to_the_guide()
    {
        Assert.Empty(Shown);
        buffs.ForEach(static buff => buff.TurnOn());
        Assert.Equal(3, Shown.Length);
        var (fireball, wings) = (new FireballSpell(AddData<FireballData>()), new WingsOfLightSpell(AddData<WingsOfLightData>()));
        LevelUp(fireball, 1);
        LevelUp(wings, 1);
        Frames(2);
        // The wings came last and so stand first with the guide's name, and the fireball follows
        // as a plain "1".
        Assert.Equal(["1RightSpellPanel", "1"], Shown.Take(2));

        LevelUp(fireball, 2);
        // A new level counts as the latest news too: the fireball moves to the front with its 2,
        // and the guide's name passes from the wings to it.
        Assert.Equal(["2RightSpellPanel", "1"], Shown.Take(2));
        LevelUp(fireball, 0);
        buffs.ForEach(static buff => buff.TurnOff());
        // Level 0 takes a spell out of the row. The wings are left alone and get the guide's name
        // back.
        Assert.Equal(["1RightSpellPanel"], Shown);

        static T AddData<T>() where T : SpellData, new() => new SceneObject(typeof(T).Name).Add<T>();

        static void LevelUp(Spell spell, int level)
        {
            // The old level has to be read before the data is overwritten, because the event
            // carries both.
            int before = spell.CurLevel;
            spell.SpellData.levelCurrent = level;
            Raise<Spell>("LevelChanged", null, new Spell.LevelChangedArgs(spell, before, level, ResourceOrigin.Other));
        }
    }

    [Fact]
    public void News_is_explained_once_and_one_thing_at_a_time()
    {
        var game = new SceneObject("Older game").Add(new GameWindow_Legacy { PauseTimeWhileOpen = false });
        var window = AddWindow();
        game.OnInitializeUI();
        window.OnInitializeUI();
        game.Open();
        // Both begin in the same frame, so one explanation has to wait for the other.
        buffs[0].TurnOn();
        buffs[1].TurnOn();
        Frames(50);
        // The explanation does not come at once: after 50 frames it is still closed, after 65 it
        // is open.
        Assert.False(window.IsOpened);
        Frames(15);
        Assert.Equal((true, "Effects/Fed_1Name"), (window.IsOpened, window.EffectTitleLoc.Term));
        Frames(60);
        Assert.Equal("Effects/Fed_1Name", window.EffectTitleLoc.Term);

        Press(KeyCode.Escape);
        // The second effect was waiting and follows as soon as the first is dismissed, without
        // another delay.
        Assert.Equal("Effects/Rested_1Name", window.EffectTitleLoc.Term);
        Press(KeyCode.Escape);
        buffs[0].TurnOff();
        // An effect that has been explained is turned on afresh. Ninety frames are more than the
        // 65 that sufficed before, so a second explanation would have shown by now.
        buffs[0].TurnOn();
        Frames(90);
        Assert.True(game.IsOpened);
    }

    [Fact]
    public void Whoever_is_no_longer_cheerful_reads_how_much_rest_is_missing()
    {
        var root = new SceneObject("Cheerfulness");
        var panel = root.Add(new CheerfulPanel
        {
            CheerfulTextPanel = root.AddChild("Text"),
            BonusTextPanel = root.AddChild("Bonus"),
            CheerfulUpPanel = root.AddChild("Offer"),
            NoBonusPanel = root.AddChild("No bonus"),
            CheerfulIcon = root.AddChild("Awake"),
            CheerfulEndIcon = root.AddChild("Tired"),
            NoBonusLocParams = root.AddChild("Rest").Add<TextParameters>(),
            BonusLocParams = root.AddChild("Percent").Add<TextParameters>(),
        });
        // The fraction shows that the bonus is cut and not rounded: 30.9 must read as 30 %.
        PlayerManager_Legacy.Required.experienceBonusPerc.StartValue = 30.9f;
        // While this timer runs the offer to cheer up stays hidden; setting it to 0 further down
        // brings the offer out.
        AdManager_Legacy.Required.cheerUpCooldownTimer = 100;
        panel.OnInitializeUI();
        CheerfulBuff.Required.TurnOn();
        Frames(2);
        Assert.Equal((true, false, "30 %"), (panel.BonusTextPanel.IsActive, panel.CheerfulEndIcon.IsActive, panel.BonusLocParams.Apply("{var} %")));

        CheerfulBuff.Required.TurnOff();
        CheerfulBuff.Required.cheerfulTimeRec = 300;
        PlayerManager_Legacy.Required.curRestTime = 90 * 60;
        Frames(2);
        // The recovery takes 300 minutes and 90 are done, which leaves 210, or 3:30. The two
        // frames add a moment of rest, so the whole minutes left are 3:29.
        Assert.Equal((false, false, "3:29"), (panel.BonusTextPanel.IsActive, panel.CheerfulUpPanel.IsActive, panel.NoBonusLocParams.Apply("{var}:{var1}")));
        AdManager_Legacy.Required.cheerUpCooldownTimer = 0;
        Frames(2);
        // The offer takes the place of the text, so the two are not seen together.
        Assert.Equal((true, false), (panel.CheerfulUpPanel.IsActive, panel.CheerfulTextPanel.IsActive));
    }

    private static EffectWindow AddWindow()
    {
        // Inactive until the test initialises and opens it, so that the window does not start
        // while its parts are still being made.
        var root = new SceneObject("Effect window", active: false);
        return root.Add(new EffectWindow
        {
            WindowTitleLoc = AddText(),
            EffectTitleLoc = AddText(),
            DescriptionLoc = AddText(),
            UpgradeLoc = AddText(),
            UpgradePanel = root.AddChild("Upgrade"),
            BuffIcon = item.Create(root.Transform).Get<EffectPanel>(),
            CompanionIcon = item.Create(root.Transform).Get<EffectPanel>(),
            SpellIcon = item.Create(root.Transform).Get<EffectPanel>(),
            ReleaseButton = root.AddChild("Release"),
            ReturnButton = root.AddChild("Return"),
            ResumeButton = root.AddChild("Resume"),
        });

        LocalisedLabel AddText()
        {
            var text = root.AddChild("Text");
            text.Add(new Label());
            return text.Add(new LocalisedLabel());
        }
    }

    private static EffectPanel MakeItem(SceneObject root) => new()
    {
        Icon = root.AddChild("Icon").Add(new Image()),
        Bar = root.AddChild("Bar").Add(new Bar { MainMask = root.AddChild("Left").Add(new Image()) }),
        LevelText = root.AddChild("Level").Add(new Label()),
    };
}
