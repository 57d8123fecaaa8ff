using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class ForestWindowTests : WorldTest
{
    /// <summary>Each with whatever makes it say the most.</summary>
    private static readonly Dictionary<string, Action> windows = new()
    {
        ["game"] = static () => GameWindow_Legacy.Instance.Open(),
        ["settings"] = static () => SettingsWindow.Instance.Open(),
        ["death"] = static () => DeathWindow.Instance.Open(),
        ["second breath"] = static () => SecondBreathWindow.Instance.Open(),
        ["chest"] = static () => ChestWindow.Instance.Open(),
        ["map"] = static () => MapWindow.Instance.Open(),
        ["child offer"] = static () => ChildOfferWindow.Instance.Open(),
        ["extra child"] = static () => ExtraChildWindow.Instance.Open(),
        ["menu"] = static () => MenuWindow_Legacy.Instance.Open(),
        ["coats"] = static () => SkinWindow.Instance.Open(),
        ["talents"] = static () => TalentsWindow.Instance.Open(),
        ["achievements"] = static () => AchievementsWindow.Instance.Open(),
        ["privacy"] = static () => PrivacyPolicyWindow.Instance.Open(),
        ["introduction"] = static () => HintsWindow.Instance.Open("Introduction"),
        ["companions"] = static () => HintsWindow.Instance.Open("Companions"),
        ["first victory"] = static () => HintsWindow.Instance.Open("FirstVictory"),
        ["last victory"] = static () => HintsWindow.Instance.Open("LastVictory"),
        ["level"] = static () =>
        {
            GameWindow_Legacy.Instance.Open();
            TalentManager_Legacy.Instance.lastTalentChooseLevel = PlayerManager_Legacy.Instance.level;
            PlayerManager_Legacy.Instance.AddExperiencePercent(100, PlayerManager_Legacy.ExperienceOrigin.Other, allowBonusExperience: false);
            Frames(60, 0.1f);
            Assert.True(LevelWindow.Instance.IsOpened);
        },
        ["cheerfulness"] = static () => CheerfulEndWindow.Instance.Open(),
        ["tiredness"] = static () =>
        {
            CheerfulBuff.Instance!.TurnOff();
            GameWindow_Legacy.Instance.Open();
            CheerfulEndWindow.Instance.Open();
        },
    };

    [Theory]
    [MemberData(nameof(Readability.Screens), MemberType = typeof(Readability))]
    public void Everything_on_the_screen_can_be_read(string language, int width, int height)
    {
        Screen.Resize(width, height);
        Clearing.Start(fill: static () =>
        {
            new SceneObject("Map box") { Transform = { LocalScale = new Vector3(60) } }.Add<MapBox>();
            ForestLife.AddSpawners();
            ForestQuests.AddSpawner();
        });
        Texts.Language = language;
        var faults = new List<string>();
        // So that every quest can be given.
        PlayerManager_Legacy.Instance.level = 8;
        AllyManager.Instance.playerGiftsCount = 10;
        AllySpawner.Instance.HungryAllySpawnDatas.Add(new SquadSpawnData());
        foreach (var quest in QuestManager.Instance.Quests)
        {
            GameWindow_Legacy.Instance.Open();
            QuestSpawner.Instance.StartNewQuest(quest);
            Assert.True(quest.IsInProgress, quest.Name);
            Look(quest.Name, static () => QuestPanel.Instance.FoldingPanel.SetState(FoldingPanel.State.Opened));
            Look($"{quest.Name}, explained", QuestPanel.Instance.OpenHintWindow);
            QuestSpawner.Instance.SkipQuest(restartSkipTimer: false);
        }
        foreach (var (name, open) in windows) { Look(name, open); }
        foreach (var spell in Clearing.Wolf.SpellController.Spells)
        {
            TalentManager_Legacy.Instance.FindSpellTalent(spell.SpellData)!.LevelUp(TalentBase.LevelUpCause.Other);
            Look(spell.SpellData.Id, () => EffectWindow.Instance.OpenBySpell(spell, isOpeningByPlayer: true));
        }
        MapWindow.Instance.Open();
        Frames(40);
        faults.AddRange(Readability.FindFaultsOnMap());
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        void Look(string name, Action open)
        {
            open();
            Frames(40);
            foreach (string fault in Readability.FindFaults()) { faults.Add($"{name}: {fault}"); }
        }
    }

    [Fact]
    public void The_arrow_on_the_map_points_where_the_wolf_goes()
    {
        var wolf = Clearing.Start(fill: static () =>
        {
            new SceneObject("Map box") { Transform = { LocalScale = new Vector3(60) } }.Add<MapBox>();
            ForestLife.AddSpawners();
        });
        wolf.Movement.Rotation = Angles.FromEuler(0, 90, 0);
        MapWindow.Instance.Open();
        var arrow = MapWindow.Instance.MapImage.SceneObject.FindInChildren<PlayerMapIcon>()!.Transform;
        Assert.Equal(0, Angles.Delta(-90, Angles.ToEuler(arrow.Rotation).Z), 0.1f);
    }
}
