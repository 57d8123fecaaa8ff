/*
 * Plays a scene for some minutes, quits, plays it again with another seed, and asserts that
 * nothing learnt in the first life is said or shown in the second. Each test hands
 * AssertNothingIsSaidAgain a scene and a factory; Live calls the factory once the scene is loaded,
 * and what it returns once a frame. Live gathers what was met in said and fingers, which have to
 * be emptied between the two lives.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody lives in the reef or in the forest, reads what it is told, quits, and plays on.</summary>
public class KnownHintsTests : WorldTest
{
    private const int Minutes = 4;

    private const int FramesPerSecond = 30;

    /// <summary>Each time something else has happened, or is urgent once more.</summary>
    private static readonly string[] news =
    [
        "Hints/Joining", "Hints/Prize", "Hints/GrownUp", "Hints/Hungry", "Hints/Starving", "Hints/Noticed", "Hints/Steady", "Hints/Hurt", "Hints/NoMatch",
        "Hints/LostFind",
        "WolfSteps/GrownUp", "WolfSteps/GrownUpAndNext", "WolfSteps/Farewell", "WolfSteps/FriendBeaten", "WolfSteps/Fled", "WolfSteps/LostMagic", "WolfSteps/SpellOver",
        "WolfSteps/Closer", "WolfSteps/Withdraw", "WolfSteps/Recover", "WolfSteps/Join",
    ];

    /// <summary>
    /// Terms that were on the lesson card while it was more than half visible.
    /// </summary>
    private readonly HashSet<string> said = [];

    /// <summary>
    /// Flags of the finger guides seen so far, joined with a bitwise or, so one frame is enough to
    /// count.
    /// </summary>
    private GuideElementId fingers;

    /// <summary>
    /// The forest has a guide manager of its own, so which one is asked depends on whether the
    /// forest's player spawner exists.
    /// </summary>
    private static HashSet<string> Known => PlayerSpawner_Legacy.Instance is null ? GuideManager.Required.shownHints : GuideManager_Legacy.Required.shownHints;

    [Theory, Seeds(1)]
    public void Whoever_comes_back_to_the_reef_is_told_and_shown_nothing_that_it_knows(int seed) => AssertNothingIsSaidAgain(GameScenes.Main, seed, static () =>
    {
        var model = ProjectContext.Container!.Resolve<RootModel>();
        var somebody = new Adventurer(model, Adventurer.Skill.Human);
        return () =>
        {
            // Time that stands still means a window waits for an answer, so Enter closes it, but
            // not while the level window is open.
            if (model.player.combat.damageTaker.CurLifeState == EntityLifeState.Destroyed || (Time.Scale == 0 && !LevelWindow.Required.IsOpened)) { Press(KeyCode.Enter, 1, after: 0); }
            somebody.Act();
            Frames(1, 1f / FramesPerSecond);
        };
    });

    /// <summary>It runs past all that it could dig, pick up or drink, and never does.</summary>
    [Theory, Seeds(1)]
    public void Whoever_comes_back_to_the_forest_is_told_and_shown_nothing_that_it_knows(int seed) => AssertNothingIsSaidAgain(GameScenes.Forest, seed, static () =>
    {
        PlayerManager_Legacy.Required.deadpool = true;
        var walker = new WolfWalker();
        // Sorted once, by the distance from where the wolf is at the beginning.
        var places = new Queue<Vector3>(HeapSpawner.Required.SpawnDatas.Select(static heap => heap.spawnPosition).OrderBy(static place => Vector3.Distance(place, PlayerSpawner_Legacy.Player!.Transform.Position)));
        float since = Time.Now;
        return () =>
        {
            // A place that isn't reached within 30 seconds is given up, so one bad spot can't use
            // up the whole life.
            if (walker.GoTo(places.Peek()) || Time.Now - since > 30)
            {
                places.Enqueue(places.Dequeue());
                since = Time.Now;
            }
            Wilds.Run(1f / FramesPerSecond);
        };
    });

    private void AssertNothingIsSaidAgain(string scene, int seed, Func<Action> begin)
    {
        Live(scene, seed, begin);
        Loop.Quit();
        // Copied before EndProgram, while the managers still hold what the first life taught. The
        // terms in news may come again and don't count.
        var (known, seen) = (Known.Except(news).ToHashSet(), fingers);
        // Without this the test would also pass if the first life had shown nothing.
        Assert.True(known.Intersect(said).Count() > 5 && seen != GuideElementId.None);
        EndProgram();
        said.Clear();
        fingers = GuideElementId.None;
        // Another seed makes the second life differ from the first.
        Live(scene, seed + 1000, begin);
        Assert.Empty(said.Intersect(known));
        Assert.Equal(GuideElementId.None, fingers & seen);
    }

    private void Live(string scene, int seed, Func<Action> begin)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(scene);
        Wilds.Run(1);
        Press(KeyCode.W, 90);
        var play = begin();
        var card = Scenes.FindAll<LessonCard>().Single().SceneObject;
        var (visibility, hint) = (card.Get<CanvasGroup>(), card.FindInChildren<LocalisedLabel>()!);
        // 4 minutes of 60 seconds at 30 frames are 7200 frames.
        for (int frame = 0; frame < Minutes * 60 * FramesPerSecond; frame++)
        {
            play();
            if (visibility.Alpha > 0.5f) { said.Add(hint.Term); }
            foreach (var element in GuideElement.Instances)
            {
                if (element.IsActive && element.SceneObject.IsActive) { fingers |= element.Id & GuideElementId.FingerMask; }
            }
        }
        WolfPilot.Stop();
    }
}
