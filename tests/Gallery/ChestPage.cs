/*
 * Registers scenes that play a visit to a chest up to a given stage. Each one adds a Visit, which
 * loads the forest, waits for the player and then calls Do with one step after the other. The
 * steps build on each other, from fetching keys to leaving the window.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Gallery;

/// <summary>The wolf at a chest: before it, with the window open, and with what was in it.</summary>
internal static class ChestPage
{
    /// <summary>
    /// The index is the last step that Do performs, so the order must match its cases: "loot"
    /// stands third and ends after step 2.
    /// </summary>
    private static readonly string[] stages = ["found", "closed", "loot", "more", "opens"];

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        for (int i = 0; i < stages.Length; i++)
        {
            // A copy for the lambda, which runs when the loop's own variable has moved on.
            int stage = i;
            scenes.AddInEachLanguage($"chest-{stages[i]}", (_, language) => new SceneObject("Visit").Add(new Visit(stage, language)));
        }
    }

    private static void Do(int step)
    {
        switch (step)
        {
            case 0:
                ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 3, ResourceOrigin.Cheat);
                ChestManager.Required.repeatedLootChance = 100;
                // The squared distance gives the same nearest chest without a root.
                var chest = ChestSpawner.Required.SpawnDatas.MinBy(static chest => Vector3.DistanceSquared(chest.spawnPosition, Wolf.Transform.Position))!;
                var ahead = Vector3.Transform(Vector3.UnitZ, chest.spawnRotation);
                // Puts the wolf 2.4 before the chest's front, facing it, and 2 above, from where
                // it is grounded.
                Wolf.Movement.TeleportAndGround(chest.spawnPosition + (ahead * 2.4f) + new Vector3(0, 2, 0), Angles.Look(-ahead));
                Wolf.Graphic.UpdateTransformInstantly();
                Wolf.PersonCamera.Teleport();
                break;
            case 1: ChestWindow.Required.Open(); break;
            case 2: ChestWindow.Required.OpenChestWithKey(); break;
            case 3: ChestWindow.Required.ClaimLoot(); break;
            case 4: ChestWindow.Required.Back(); break;
        }
    }

    /// <summary>Goes on twice a second, as far as the stage.</summary>
    private sealed class Visit(int stage, string language) : Component
    {
        private const float Pause = 0.5f;

        private float wait = 1;
        private int step;

        protected override void OnStart()
        {
            GameScenes.Register();
            Scenes.Active = Scenes.Load(GameScenes.Forest);
        }

        protected override void OnUpdate()
        {
            // The wolf is used only in Do, so nothing may happen before it has spawned.
            if (!PlayerSpawner_Legacy.IsPlayerSpawned || step > stage) { return; }
            Texts.Language = language;
            if (HintsWindow.Instance is { IsOpened: true } hint) { hint.CloseWindow(); }
            // Unscaled time goes on even if Time.Scale is 0.
            wait -= Time.UnscaledDelta;
            if (wait > 0) { return; }
            wait = Pause;
            // The step is raised before Do runs, so one that throws is not repeated.
            Do(step++);
        }
    }
}
