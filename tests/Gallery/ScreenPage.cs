/*
 * Registers scenes that play short scripts in the main game scene, in each language, to bring
 * about a certain state of the screen. A Moment hands each script the current second, and the
 * script does what belongs to that second and nothing otherwise. The scripts hold no state: they
 * change the game's own model and managers, so later seconds build on what earlier ones left
 * there. Most start by placing the player through GoToTheSand, whose yaw of 20 degrees the enemy
 * positions count on.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Game.Tests;

namespace Shoalkin.Gallery;

/// <summary>The screen of the reef at moments that take a while to come by when playing.</summary>
internal static class ScreenPage
{
    /// <summary>
    /// Looked up anew at each use. The container has to exist by then, so this works inside a
    /// script but not while scenes are being registered.
    /// </summary>
    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        Add("meal", Eat);
        Add("fight", Fight);
        Add("ambush", static second =>
        {
            // Each call puts the player on the same spot again before it adds its enemy. The three
            // end up to the right and slightly behind, behind, and to the left.
            Meet(second, "Barracuda", NpcRank.Simple, bearing: 115);
            Meet(second, "Stingray", NpcRank.Simple, bearing: 200);
            Meet(second, "Triggerfish", NpcRank.Simple, bearing: 290);
        });
        Add("anemones", static second => Meet(second, "Triggerfish", NpcRank.Simple, start: ReefMap.AnemoneMeadow));
        Add("gains", Gain);
        Add("quest", static second => Ask(second, "GreatHunt"));
        Add("find", static second => Ask(second, "Purse"));
        Add("journey", static second =>
        {
            Ask(second, "Columns");
            // Ask has moved the player by now. The child must be made before its experience is
            // set, because GrowingChild may be null until then.
            if (second != 1) { return; }
            ProjectContext.Container!.Resolve<ChildBirthController>().MakeChild();
            Model.player.family.GrowingChild!.xp = 350;
        });
        Add("birth", static second => BeginFamily(second));
        Add("birth-lanterns", static second => BeginFamily(second, ReefMap.DeepLanterns));
        Add("map", static second =>
        {
            // Ask runs first, so at second 3 the quest card is switched before the map opens.
            Ask(second, "GreatHunt");
            if (second == 3) { MapWindow.Required.Open(); }
        });
        foreach (var kind in Cast.Wild)
        {
            string name = kind.Id.ToLowerInvariant();
            Add($"duel-{name}", second => Duel(second, kind.Id, NpcRank.Simple), level: 4);
            Add($"duel-{name}-champion", second => Duel(second, kind.Id, NpcRank.MiniBoss), level: 7);
        }

        void Add(string name, Action<int> act, int level = 1) => scenes.AddInEachLanguage($"screen-{name}", (_, language) =>
        {
            // Set after loading, since a load that ended later would put the saved level over it.
            // Level 1 leaves the progress as it is.
            if (level > 1) { SaveManager.LoadEnded += (_, _) => Model.player.progress.level = TalentManager.Required.lastTalentChooseLevel = level; }
            new SceneObject("Moment").Add(new Moment(GameScenes.Main, act, language));
        });
    }

    private static void BeginFamily(int second, Vector2? place = null)
    {
        if (second == 1)
        {
            // Level, coins and place are set one second before the request for a child, so that
            // they are there when it is handled.
            Model.player.progress.level = TalentManager.Required.lastTalentChooseLevel = 2;
            Model.currencySystem.AddCurrency(ResourceType.Coin, 100, ResourceOrigin.Other);
            GoToTheSand(place);
        }
        if (second == 2) { Tovik.Input.OnMakeChildPressed(); }
    }

    private static void Eat(int second)
    {
        if (second == 1)
        {
            Model.player.satiety.CurSatiety = 20;
            // The first move gives the point from which the nearest food is sought. The second
            // puts the player 1.5 before that food with yaw 0, looking along z straight at it.
            // There must be at least one piece of food.
            var start = GoToTheSand();
            var food = Model.foodSystem.Food.MinBy(food => Vector3.DistanceSquared(food.Position, start))!;
            GoTo(food.Position - new Vector3(0, 0, 1.5f), 0);
        }
        if (second == 4) { Tovik.Input.OnEat(); }
    }

    private static void Fight(int second)
    {
        if (second > 1) { Tovik.Input.OnAttack(); }
        if (second == 1)
        {
            var place = GoToTheSand();
            // Uses the yaw that GoToTheSand gave the player, so the three newcomers stand 3, 9 and
            // 16 ahead. Subtracting (9, -2, 0) moves the shark aside and raises it by 2.
            var ahead = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, 20));
            Newcomer.Add("Barracuda", place + (ahead * 3), reinforceLevel: 2);
            Newcomer.Add("Turtle", place + (ahead * 9) + new Vector3(5, 1, 0));
            Newcomer.Add("Shark", place + (ahead * 16) - new Vector3(9, -2, 0), NpcRank.MiniBoss);
        }
    }

    /// <summary>Somebody who fights back, to be fought with the keys.</summary>
    /// <param name="bearing">Degrees from ahead, to the right.</param>
    /// <param name="start">Where the player is, on the sand unless given.</param>
    private static void Meet(int second, string kind, NpcRank rank, float bearing = 0, Vector2? start = null)
    {
        if (second == 1) { Bring(kind, rank, GoToTheSand(start), bearing, distance: 11); }
    }

    /// <summary>Somebody is about to strike, and the player darts off. It has fought before, and needs no advice.</summary>
    private static void Duel(int second, string kind, NpcRank rank)
    {
        // This script begins at second 0, so that the enemy is there before D is held from second
        // 1 to second 2.
        if (second == 0)
        {
            GuideManager.Required.Enabled = false;
            // What it has learnt is no news.
            Scenes.FindFirst<AchievementNote>()!.SceneObject.SetActive(false);
            // The level was set directly, so no talents came with it. At level 4 this loop gives
            // three, for levels 2, 3 and 4.
            for (int level = 2; level <= Model.player.progress.level; level++)
            {
                // Of two, one may have been learned already.
                var (talent, other) = TalentManager.Required.CombineTalents(level);
                (talent ?? other)!.LevelUp(TalentBase.LevelUpCause.Other);
            }
            Bring(kind, rank, GoToTheSand(), bearing: -38, distance: 4.2f);
        }
        if (second == 1) { Keys.Press(KeyCode.D); }
        if (second == 2) { Keys.Release(KeyCode.D); }
    }

    /// <summary>
    /// Expects the player to look along 20 degrees. With a bearing of 115 the enemy stands in
    /// direction 135 and faces 315, which is back towards the player.
    /// </summary>
    private static void Bring(string kind, NpcRank rank, Vector3 player, float bearing, float distance)
    {
        var place = player + (Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, 20 + bearing)) * distance);
        // A champion gets the manager's factor for its strength, the others a plain 1.
        var scheme = new NpcScheme(kind, rank, 0, rank == NpcRank.MiniBoss ? MightManager.Required.minibossReinforceCoeff : 1);
        var npc = Newcomer.Container.Resolve<NpcModelFactory>().Create(scheme, place, Angles.FromEuler(0, 200 + bearing));
        // The squad model needs the finished creature model, and the squad needs that model, so
        // the order is fixed. The first habitat must exist already.
        var squad = Newcomer.Container.Resolve<SquadModelFactory>().Create([npc], [scheme], rank);
        Newcomer.Container.Resolve<SquadFactory>().Create(EnemySquads.Squad, squad, HabitatArea.Instances[0], PlayerSpawner.Required.Transform, null);
    }

    /// <summary>
    /// One gain a second: experience, coins, then a talent, which is also searched for among
    /// inactive objects.
    /// </summary>
    private static void Gain(int second)
    {
        if (second == 1) { GoToTheSand(); }
        if (second == 2) { ProjectContext.Container!.Resolve<PlayerLevelController>().AddXp(250, allowBonusXp: false, XpOrigin.Food); }
        if (second == 3) { Model.currencySystem.AddCurrency(ResourceType.Coin, 12, ResourceOrigin.Forest); }
        if (second == 4) { Scenes.FindFirst<Talent>(inactive: true)!.LevelUp(Talent.LevelUpCause.PlayerLevelUp); }
    }

    /// <summary>The card is opened after three seconds, and the quest is done after six.</summary>
    private static void Ask(int second, string name)
    {
        var quest = QuestManager.Required.NameToQuest[name];
        if (second == 1) { GoToTheSand(); }
        if (second == 2)
        {
            // The running quest has to go before another starts. The lowered minimum level lets a
            // new player have this one.
            QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
            quest.minLevel = 1;
            QuestSpawner.Required.StartNewQuest(quest);
        }
        if (second == 3) { QuestPanel.Required.SwitchPanelState(); }
        if (second == 4) { quest.CurProgress++; }
        if (second == 6) { quest.CompleteQuest(); }
    }

    /// <summary>Puts the player on a free place, looking north.</summary>
    private static Vector3 GoToTheSand(Vector2? start = null)
    {
        // The two numbers are x and z: the vector's Y becomes depth, and the height is read from
        // the terrain afterwards.
        var place = start is { } wanted ? new Vector3(wanted.X, 0, wanted.Y) : new Vector3(-6, 0, -24);
        place.Y = Scenes.FindFirst<Terrain>()!.HeightAt(place);
        GoTo(place, 20);
        // This is the point on the ground itself, not the raised one that GoTo starts from, so
        // callers can measure from it.
        return place;
    }

    private static void GoTo(Vector3 place, float yaw)
    {
        var player = PlayerSpawner.Player!;
        // Starts 3 above the wanted place so that the player is brought down onto the ground from
        // above. Graphic and camera are then moved too, in calls of their own.
        player.Movement.TeleportAndGround(place + new Vector3(0, 3, 0), Angles.FromEuler(0, yaw));
        player.Graphic.UpdateTransformInstantly();
        player.PersonCamera.Teleport();
    }
}
