/*
 * Registers gallery scenes for each window in each language. A scene builds the menu and adds an
 * Opener, which waits for the interface to start, sets the language and then runs the entry's
 * action from the windows table. Actions that need a certain state, such as a level, coins or
 * progress, put it into the shared models and managers before they open their window, so that the
 * window shows it.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Gallery;

/// <summary>The windows around the game, each as it opens, over the scene of the menu.</summary>
internal static class WindowPage
{
    private static readonly Dictionary<string, Action> windows = new()
    {
        ["menu"] = static () => MenuWindow.Required.Open(),
        ["settings"] = static () => SettingsWindow.Required.Open(),
        ["privacy"] = static () => PrivacyPolicyWindow.Required.Open(),
        ["level"] = static () => OfferTalents(2),
        ["level-hero"] = static () => OfferTalents(7),
        ["skin"] = static () => SkinWindow.Required.Open(),
        ["skin-locked"] = static () => ShowSkin("Dragonfish", level: 1),
        ["skin-dear"] = static () => ShowSkin("Lionfish", level: 12),
        ["skin-buy"] = static () => ShowSkin("Sailfish", level: 30, coins: 3000),
        ["talents"] = static () => ShowTalents(Quality.Simple),
        ["talents-rare"] = static () => ShowTalents(Quality.Rare),
        ["achievements"] = ShowAchievements,
        ["achievement-note"] = static () =>
        {
            AchievementManager.Required.Achievements[0].CurProgress = 1;
            GameWindow.Required.Open();
        },
        ["hints"] = static () => ExplainQuest(1),
        ["hints-two"] = static () => ExplainQuest(2),
        ["error"] = static () => throw new InvalidOperationException("A shark swam through the wall."),
        ["debug"] = static () =>
        {
            DebugManager.Required.ChangeDebugState(DebugManager.Mode.Development);
            Logger.Required.ShowErrorPanel();
            Log.Info("Cheat: Map teleport");
            Log.Error("Talent ThickHide. ModChar maxHealth not found in managers");
            GameWindow.Required.Open();
        },
        ["new-child"] = static () => Tovik.Input.OnMakeChildPressed(),
        ["tip"] = ShowTip,
        ["death"] = static () => DeathWindow.Required.Open(),
    };

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        foreach (var (name, open) in windows)
        {
            // Each round of the loop has its own open, so a scene runs the action that belongs to
            // its name.
            scenes.AddInEachLanguage($"window-{name}", (scene, language) =>
            {
                MenuScene.Build(scene);
                new SceneObject("Opener").Add(new Opener(open, language));
            });
        }
    }

    private static void ShowTip()
    {
        MenuWindow.Required.Open();
        TipCard.Open(new SceneObject("Tip").Transform);
    }

    private static void OfferTalents(int level)
    {
        ProjectContext.Container!.Resolve<PlayerProgressModel>().level = level;
        // The last choice lies one level back, so a talent is due as soon as the game opens: 7
        // against 6 for level-hero.
        TalentManager.Required.lastTalentChooseLevel = level - 1;
        // The window of the level opens by itself.
        GameWindow.Required.Open();
    }

    private static void ShowSkin(string id, int level, int coins = 0)
    {
        ProjectContext.Container!.Resolve<PlayerProgressModel>().level = level;
        ProjectContext.Container.Resolve<CurrencySystemModel>().AddCurrency(ResourceType.Coin, coins, ResourceOrigin.Cheat);
        SkinWindow.Required.Open();
        SkinWindow.Required.ShowSkin(SkinManager.Required.IdToSkin[id]);
    }

    private static void ShowAchievements()
    {
        foreach (var (index, achievement) in AchievementManager.Required.Achievements.Index())
        {
            // Spreads progress over one to seven fifths of the target: the first achievement gets
            // 1/5, the second 6/5, which is past its target, and the sixth exactly 5/5.
            achievement.CurProgress = achievement.targetProgress * ((index * 5 % 7) + 1) / 5;
        }
        AchievementsWindow.Required.Open();
    }

    private static void ExplainQuest(int pictures)
    {
        // At least one quest must have exactly this many pictures; the first such quest is taken.
        var quest = QuestManager.Required.Quests.Find(quest => quest.HintSprites.Count == pictures)!;
        // QuestSpawner.Required is used below, so a spawner has to be in the scene first.
        new SceneObject("Quests").Add<QuestSpawner>();
        ProjectContext.Container!.Resolve<PlayerProgressModel>().level = 9;
        QuestSpawner.Required.StartNewQuest(quest);
        Tovik.Input.OnQuestHintPressed();
    }

    private static void ShowTalents(Quality quality)
    {
        foreach (var (index, talent) in TalentManager.Required.Talents.Index())
        {
            // Levels run from 0 to 6 and repeat after seven talents, so untouched and raised ones
            // stand side by side.
            for (int level = index % 7; level > 0; level--) { talent.LevelUp(Talent.LevelUpCause.Other); }
        }
        TalentsWindow.Required.Open();
        TalentsWindow.Required.TalentTypeButtons.Find(entry => entry.quality == quality)!.talentTypeButton.Select();
    }

    private sealed class Opener(Action open, string language) : Component
    {
        protected override void OnUpdate()
        {
            // The interface has begun by then.
            if (Time.Frame < 5) { return; }
            // Set before the window opens, so that it opens in this language.
            Texts.Language = language;
            // Comes before open, since an action may throw, as error does. Placed after it,
            // Destroy would not be reached and the action would run again in the next frame.
            Destroy();
            open();
        }
    }
}
