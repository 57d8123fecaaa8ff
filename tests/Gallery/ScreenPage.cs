using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Localisation;
using Shoalkin.Game.Tests;

namespace Shoalkin.Gallery;

/// <summary>The screen of the game at moments that take a while to come by when playing.</summary>
internal static class ScreenPage
{
    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        Add("meal", static language => new Meal { Language = language });
        Add("fight", static language => new Fight { Language = language });
        Add("gains", static language => new Gains { Language = language });
        Add("quest", static language => new Errand { Language = language, QuestName = "GreatHunt" });
        Add("find", static language => new Errand { Language = language, QuestName = "Purse" });
        foreach (var kind in Cast.Wild)
        {
            string name = kind.Id.ToLowerInvariant();
            Add($"duel-{name}", language => new Duel { Language = language, Kind = kind.Id });
            Add($"duel-{name}-champion", language => new Duel { Language = language, Kind = kind.Id, Rank = NpcRank.MiniBoss });
        }

        void Add(string name, Func<string, Moment> begin) =>
            scenes.AddInEachLanguage($"screen-{name}", (scene, language) => Build(scene, begin(language)));
    }

    private static void Build(Scene scene, Moment moment)
    {
        FrameOrder.Apply();
        MainScene.Build(scene);
        new SceneObject("Moment").Add(moment);
    }

    /// <summary>Begins as soon as the player is in the sea, and goes on once a second.</summary>
    private abstract class Moment : Component
    {
        private float nextSecond;
        private int second;

        public required string Language { get; init; }

        protected static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

        protected override void OnUpdate()
        {
            if (second == 0)
            {
                if (Time.Frame < 5) { return; }
                GameStarter.InitializeMainScene().Forget();
                GameWindow.Instance.Open();
                Texts.Language = Language;
            }
            if (Time.Now < nextSecond) { return; }
            nextSecond = Time.Now + 1;
            Act(second++);
        }

        protected abstract void Act(int second);

        /// <summary>Puts the player on a free place, looking north.</summary>
        protected static Vector3 GoToTheSand()
        {
            var place = new Vector3(-6, 0, -24);
            place.Y = Scenes.FindFirst<Terrain>()!.HeightAt(place);
            GoTo(place, 20);
            return place;
        }

        protected static void GoTo(Vector3 place, float yaw)
        {
            var player = PlayerSpawner.Player!;
            player.Movement.TeleportAndGround(place + new Vector3(0, 3, 0), Angles.FromEuler(0, yaw));
            player.Graphic.UpdateTransformInstantly();
            player.PersonCamera.Teleport();
        }
    }

    private sealed class Meal : Moment
    {
        protected override void Act(int second)
        {
            if (second == 1)
            {
                Model.player.satiety.CurSatiety = 20;
                var start = GoToTheSand();
                var food = Model.foodSystem.Food.MinBy(food => Vector3.DistanceSquared(food.Position, start))!;
                GoTo(food.Position - new Vector3(0, 0, 1.5f), 0);
            }
            if (second == 4) { Tovik.Input.OnEat(); }
        }
    }

    private sealed class Fight : Moment
    {
        protected override void Act(int second)
        {
            if (second > 1) { Tovik.Input.OnAttack(); }
            if (second == 1)
            {
                var place = GoToTheSand();
                var ahead = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, 20));
                Newcomer.Add("Barracuda", place + (ahead * 3), reinforceLevel: 2);
                Newcomer.Add("Turtle", place + (ahead * 9) + new Vector3(5, 1, 0));
                Newcomer.Add("Shark", place + (ahead * 16) - new Vector3(9, -2, 0), NpcRank.MiniBoss);
            }
        }
    }

    /// <summary>A real one, to be fought with the keys.</summary>
    private sealed class Duel : Moment
    {
        public required string Kind { get; init; }

        public NpcRank Rank { get; init; }

        protected override void Act(int second)
        {
            if (second != 1) { return; }
            var place = GoToTheSand() + (Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, 20)) * 11);
            var scheme = new NpcScheme(Kind, Rank, 0, Rank == NpcRank.MiniBoss ? MightManager.Instance.minibossReinforceCoeff : 1);
            var npc = Newcomer.Container.Resolve<NpcModelFactory>().Create(scheme, place, Angles.FromEuler(0, 200));
            var squad = Newcomer.Container.Resolve<SquadModelFactory>().Create([npc], [scheme], Rank);
            Newcomer.Container.Resolve<SquadFactory>().Create(EnemySquads.Squad, squad, HabitatArea.Instances[0], Transform, null);
        }
    }

    private sealed class Gains : Moment
    {
        protected override void Act(int second)
        {
            if (second == 1) { GoToTheSand(); }
            if (second == 2) { ProjectContext.Container!.Resolve<PlayerLevelController>().AddXp(250, allowBonusXp: false, XpOrigin.Food); }
            if (second == 3) { Model.currencySystem.AddCurrency(ResourceType.Coin, 12, ResourceOrigin.Forest); }
            if (second == 4) { Scenes.FindFirst<Talent>(inactive: true)!.LevelUp(Talent.LevelUpCause.PlayerLevelUp); }
        }
    }

    /// <summary>The card is opened after three seconds, and the quest is done after six.</summary>
    private sealed class Errand : Moment
    {
        public required string QuestName { get; init; }

        protected override void OnStart() => QuestManager.Instance.FirstQuestDelay = 1;

        protected override void Act(int second)
        {
            var quest = QuestManager.Instance.NameToQuest[QuestName];
            if (second == 1) { GoToTheSand(); }
            if (second == 2)
            {
                QuestSpawner.Instance.SkipQuest(restartSkipTimer: false);
                quest.minLevel = 1;
                QuestSpawner.Instance.StartNewQuest(quest);
            }
            if (second == 3) { QuestPanel.Instance.SwitchPanelState(); }
            if (second == 4) { quest.CurProgress++; }
            if (second == 6) { quest.CompleteQuest(); }
        }
    }
}
