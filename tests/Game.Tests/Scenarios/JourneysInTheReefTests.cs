using System.Globalization;
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// Somebody who swims where the quest's card says, and looks at it every few seconds. Each way is printed:
/// SEEDS=12 ./test --filter JourneysInTheReef --logger "console;verbosity=detailed"
/// </summary>
public class JourneysInTheReefTests(ITestOutputHelper output) : WorldTest
{
    private const int FramesPerSecond = 20;

    /// <summary>Metres a second.</summary>
    private const float Speed = 6;

    /// <summary>Seconds from one look at the card to the next, unless it is near.</summary>
    private float glance = 0.5f;

    private readonly List<string> slow = [];
    private Errand errand = null!;
    private int turns;

    /// <summary>Looks at the card at which the whole way was longer than at the last one.</summary>
    private int growths;

    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static Vector3 Place => Model.player.movement.Position;

    /// <summary>It swam to and fro there, or against a wall, for as long as it was let.</summary>
    [Fact]
    public void Whoever_goes_by_the_card_gets_round_the_walls_of_the_canyon()
    {
        var line = Begin(seed: 1);
        Travel(line, new(89, 76), new(197, 112));
        Travel(line, new(165, 8), new(183, -86));
        Travel(line, new(95, -117), new(162, 98));
        Travel(line, new(151, 119), new(145, 35));
        Travel(line, new(109, 45), new(141, 16));
        Travel(line, new(210, -55), new(187, -22));
        Assert.Equal([], slow);
        Assert.InRange(turns, 0, 4);
    }

    [Theory, Seeds(2)]
    public void Whoever_looks_at_the_card_now_and_then_gets_nearly_everywhere_in_and_around_the_canyon(int seed)
    {
        var line = Begin(seed);
        glance = 2;
        var random = new Random(seed);
        int journeys = 0;
        while (journeys < 20) { journeys += Travel(line, Choose(), Choose()) ? 1 : 0; }
        Assert.True(slow.Count <= 2, string.Join('\n', slow));
        Assert.InRange(turns, 0, 6);
        // At each turn the card told of more metres than before, as if one had gone astray.
        Assert.InRange(growths, 0, 5);

        Vector2 Choose() => new(random.Next(60, 215), random.Next(-130, 130));
    }

    /// <summary>Returns the line of the quest's card that tells the way.</summary>
    private Label Begin(int seed)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        while (!QuestSpawner.Required.HasActiveQuest) { Frames(1, 1f / FramesPerSecond); }
        PlayerManager.Required.deadpool = true;
        // A fight would close the card.
        Model.player.combat.detectability = 0;
        QuestSpawner.Required.SkipQuest(restartSkipTimer: false);
        errand = new SceneObject("Glitter").Add(new Errand());
        QuestSpawner.Required.StartNewQuest(errand);
        Frames(60);
        return Errand.OpenCard();
    }

    /// <summary>False if there is no way, or hardly any.</summary>
    private bool Travel(Label line, Vector2 from, Vector2 to)
    {
        var way = new NavPath();
        if (!Navigation.FindNearest(new Vector3(from.X, 44, from.Y), 20, out var start) || !Navigation.FindNearest(new Vector3(to.X, 44, to.Y), 20, out var end)
            || !Navigation.FindPath(start.Position, end.Position, NavAreas.All, way) || way.Length < 40) { return false; }
        errand.Goal = end.Position + new Vector3(0, 2, 0);
        PlayerSpawner.Player!.Movement.Teleport(start.Position + Vector3.UnitY, Angles.Look((errand.Goal - start.Position) with { Y = 0 }));
        PlayerSpawner.Player.PersonCamera.Teleport();
        Frames(40);
        float least = way.Length / Speed;
        int before = turns;
        float time = Follow(line, most: 10 + (least * 2));
        string story = $"{from:0} to {to:0}: {time:0} s for {way.Length:0} m, sent back {turns - before} times, {growths} growths so far, ends at {Place:0}, {line.Text}";
        output.WriteLine(story);
        if (time > 5 + (least * 1.5f)) { slow.Add(story); }
        return true;
    }

    /// <summary>Returns the seconds that it takes.</summary>
    private float Follow(Label line, float most)
    {
        var trail = new List<Vector3>();
        var (words, course) = ("", Vector3.Zero);
        int lastTurn = 0, nextLook = 0;
        float whole = float.MaxValue;
        while (trail.Count < most * FramesPerSecond && !IsThere())
        {
            var view = (Model.player.movement.cameraForward with { Y = 0 }).Normalized();
            if (trail.Count >= nextLook)
            {
                words = line.Text;
                float metres = float.Parse(words.Split(' ')[0], CultureInfo.InvariantCulture);
                growths += metres > whole + 5 ? 1 : 0;
                whole = metres;
                nextLook = trail.Count + (int)(FramesPerSecond * Math.Clamp(metres / Speed, 0.5f, glance));
                var side = new Vector2((Says("right") ? 1 : 0) - (Says("left") ? 1 : 0), (Says("ahead") ? 1 : 0) - (Says("behind") ? 1 : 0));
                course = side == Vector2.Zero ? Vector3.Zero : view.Rotate(float.RadiansToDegrees(MathF.Atan2(side.X, side.Y)), Vector3.UnitY);
            }
            var right = new Vector3(view.Z, 0, -view.X);
            Tovik.Input.MoveInput = new Vector2(Vector3.Dot(course, right), Vector3.Dot(course, view));
            Tovik.Input.isDescending = Says("below");
            // Over low rocks one swims without being told.
            Tovik.Input.isAscending = Says("above") || (trail.Count > FramesPerSecond && !(Place - trail[^(FramesPerSecond / 2)]).IsLonger(0.5f));
            Model.player.satiety.CurSatiety = Model.player.satiety.maxSatiety;
            trail.Add(Place);
            Frames(1, 1f / FramesPerSecond);
            bool Says(string word) => words.Contains(word, StringComparison.Ordinal);
            if (trail.Count < lastTurn + (3 * FramesPerSecond)) { continue; }
            // A second and a half leads back along the one before.
            var (first, middle) = (trail[^(3 * FramesPerSecond)], trail[^(3 * FramesPerSecond / 2)]);
            if (Vector3.Dot(middle - first, Place - middle) < -25) { (turns, lastTurn) = (turns + 1, trail.Count); }
        }
        Tovik.Input.MoveInput = Vector2.Zero;
        Tovik.Input.isAscending = Tovik.Input.isDescending = false;
        return (float)trail.Count / FramesPerSecond;
    }

    /// <summary>It sees its goal close by.</summary>
    private bool IsThere()
    {
        var way = errand.Goal - Place;
        return !(way with { Y = 0 }).IsLonger(4) && !Physics.CastRay(Place, way.Normalized(), way.Length() - 1, Layers.Solid, out _);
    }
}
