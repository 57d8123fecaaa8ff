using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Gallery;

/// <summary>The windows around the game, each as it opens, over the scene of the menu.</summary>
internal static class WindowPage
{
    private static readonly Dictionary<string, Action> windows = new()
    {
        ["menu"] = static () => MenuWindow.Instance.Open(),
        ["settings"] = static () => SettingsWindow.Instance.Open(),
        ["privacy"] = static () => PrivacyPolicyWindow.Instance.Open(),
        ["level"] = static () => OfferTalents(2),
        ["level-hero"] = static () => OfferTalents(7),
        ["skin"] = static () => SkinWindow.Instance.Open(),
        ["skin-locked"] = static () => ShowSkin("Dragonfish", level: 1),
        ["skin-dear"] = static () => ShowSkin("Lionfish", level: 12),
        ["skin-buy"] = static () => ShowSkin("Sailfish", level: 30, coins: 3000),
        ["talents"] = static () => ShowTalents(Quality.Simple),
        ["talents-rare"] = static () => ShowTalents(Quality.Rare),
        ["achievements"] = ShowAchievements,
        ["achievement-note"] = static () =>
        {
            AchievementManager.Instance.Achievements[0].CurProgress = 1;
            GameWindow.Instance.Open();
        },
        ["hints"] = static () => ExplainQuest(1),
        ["hints-two"] = static () => ExplainQuest(2),
        ["error"] = static () => throw new InvalidOperationException("A shark swam through the wall."),
        ["debug"] = static () =>
        {
            DebugManager.Instance.ChangeDebugState(DebugManager.Mode.Development);
            Logger.Instance.ShowErrorPanel();
            Log.Info("Cheat: Map teleport");
            Log.Error("Talent ThickHide. ModChar maxHealth not found in managers");
            GameWindow.Instance.Open();
        },
        ["new-child"] = static () => Tovik.Input.OnMakeChildPressed(),
        ["tip"] = static () => ShowTip(isRewarded: false),
        ["tip-rewarded"] = static () => ShowTip(isRewarded: true),
        ["death"] = static () => DeathWindow.Instance.Open(),
    };

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        foreach (var (name, open) in windows)
        {
            scenes.AddInEachLanguage($"window-{name}", (scene, language) =>
            {
                MenuScene.Build(scene);
                new SceneObject("Opener").Add(new Opener(open, language));
            });
        }
    }

    private static void ShowTip(bool isRewarded)
    {
        MenuWindow.Instance.Open();
        TipCard.Open(new SceneObject("Tip").Transform, isRewarded);
    }

    private static void OfferTalents(int level)
    {
        ProjectContext.Container!.Resolve<PlayerProgressModel>().level = level;
        TalentManager.Instance.lastTalentChooseLevel = level - 1;
        // The window of the level opens by itself.
        GameWindow.Instance.Open();
    }

    private static void ShowSkin(string id, int level, int coins = 0)
    {
        ProjectContext.Container!.Resolve<PlayerProgressModel>().level = level;
        ProjectContext.Container.Resolve<CurrencySystemModel>().AddCurrency(ResourceType.Coin, coins, ResourceOrigin.Cheat);
        SkinWindow.Instance.Open();
        SkinWindow.Instance.ShowSkin(SkinManager.Instance.IdToSkin[id]);
    }

    private static void ShowAchievements()
    {
        foreach (var (index, achievement) in AchievementManager.Instance.Achievements.Index())
        {
            achievement.CurProgress = achievement.targetProgress * ((index * 5 % 7) + 1) / 5;
        }
        AchievementsWindow.Instance.Open();
    }

    private static void ExplainQuest(int pictures)
    {
        var quest = QuestManager.Instance.Quests.Find(quest => quest.HintSprites.Count == pictures)!;
        new SceneObject("Quests").Add<QuestSpawner>();
        ProjectContext.Container!.Resolve<PlayerProgressModel>().level = 9;
        QuestSpawner.Instance.StartNewQuest(quest);
        Tovik.Input.OnQuestHintPressed();
    }

    private static void ShowTalents(Quality quality)
    {
        foreach (var (index, talent) in TalentManager.Instance.Talents.Index())
        {
            for (int level = index % 7; level > 0; level--) { talent.LevelUp(Talent.LevelUpCause.Other); }
        }
        TalentsWindow.Instance.Open();
        TalentsWindow.Instance.TalentTypeButtons.Find(entry => entry.quality == quality)!.talentTypeButton.Select();
    }

    private sealed class Opener(Action open, string language) : Component
    {
        protected override void OnUpdate()
        {
            // The interface has begun by then.
            if (Time.Frame < 5) { return; }
            Texts.Language = language;
            Destroy();
            open();
        }
    }
}
