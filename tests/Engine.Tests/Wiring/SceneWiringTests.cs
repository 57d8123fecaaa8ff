/*
 * Checks how a loaded scene is wired: the order in which components get what their Construct asks
 * for, services start and components wake, and when services end. The nested components, services
 * and installers are the cast, and BuildShip puts them into a scene in an order that does not suit
 * their needs. Wakings, starts and endings go into the shared diary, which the tests compare line
 * by line. Clumsy and Stowaway fail in that scene, so a test that builds the ship has to call
 * TakeFaults before WorldTest is disposed.
 */
namespace Shoalkin.Engine.Tests;

public class SceneWiringTests : WorldTest
{
    private static readonly List<string> diary = [];

    private sealed class Atlas : Component
    {
        public string Map = "blank";

        /// <summary>
        /// Quotes the colour at the moment of construction, so Ink has to be constructed first:
        /// otherwise the map would read "drawn in nothing".
        /// </summary>
        private void Construct(Ink ink) => Map = $"drawn in {ink.Colour}";

        protected override void OnCreate() => diary.Add("atlas wakes");
    }

    private sealed class Ink : Component
    {
        public string Colour = "nothing";

        private void Construct() => Colour = "blue";
    }

    private sealed class Reader : Component
    {
        public string? Seen;

        /// <summary>
        /// Copies the text instead of keeping the atlas, so Seen tells when it was handed over:
        /// "blank" if the atlas was not yet constructed, null if this never ran.
        /// </summary>
        private void Construct(Atlas atlas) => Seen = atlas.Map;

        protected override void OnCreate() => diary.Add("reader wakes");
    }

    private sealed class Clumsy : Component
    {
        private void Construct(Atlas atlas) => throw new InvalidOperationException($"dropped the {atlas.Name}");
    }

    /// <summary>
    /// Takes a component of the scene through its constructor, so its line in the diary also shows
    /// that the atlas was complete before services started.
    /// </summary>
    private sealed class Captain(Atlas atlas) : IInitializedService, IDisposable
    {
        public void Initialize() => diary.Add($"captain reads a map {atlas.Map}");
        public void Dispose() => diary.Add("captain leaves");
    }

    private sealed class Mate : IInitializedService, IDisposable
    {
        public void Initialize() => diary.Add("mate");
        public void Dispose() => diary.Add("mate leaves");
    }

    /// <summary>
    /// No installer here binds Missing, so this service cannot be made and its line must not turn
    /// up in the diary.
    /// </summary>
    private sealed class Stowaway(Missing missing) : IInitializedService
    {
        public void Initialize() => diary.Add($"never {missing}");
    }

    private sealed class Missing;

    private sealed class ShipInstaller : Installer
    {
        public override void InstallBindings()
        {
            // Mate is bound before Captain but has to start after it, which is what this order
            // brings about.
            Container.SetOrder<Mate>(1);
            Container.Bind<Mate>().WithInterfaces();
            Container.Bind<Stowaway>().WithInterfaces();
            Container.Bind<Captain>().WithInterfaces();
            Container.Bind<Ink>().FromScenes();
            Container.Bind<Atlas>().FromScenes();
        }
    }

    private sealed class PortInstaller : Installer
    {
        public override void InstallBindings()
        {
            diary.Add("port");
            Container.Bind<Mate>().WithInterfaces();
        }
    }

    /// <summary>Two of its crew fail, whatever else a test is about.</summary>
    private static void BuildShip()
    {
        // Reader needs Atlas and Atlas needs Ink, yet they are added in just that order, so going
        // down the list without fetching needs first would give wrong texts.
        new SceneObject("clumsy").Add<Clumsy>();
        new SceneObject("reader").Add<Reader>();
        new SceneObject("atlas").Add<Atlas>();
        new SceneObject("ink").Add<Ink>();
        var context = new SceneObject("project");
        context.Add<ProjectContext>();
        context.Add<ShipInstaller>();
    }

    [Fact]
    public void The_first_scene_is_injected_on_demand_then_services_start_and_only_then_anything_wakes()
    {
        Scenes.Register("ship", _ => BuildShip());
        var ship = Scenes.Load("ship");

        Assert.Same(ship, Scenes.Active);
        Assert.Equal("drawn in blue", Scenes.FindFirst<Reader>()!.Seen);
        Assert.Equal(["captain reads a map drawn in blue", "mate", "reader wakes", "atlas wakes"], diary);

        string[] faults = TakeFaults();
        Assert.Equal(2, faults.Length);
        Assert.Contains("clumsy (Clumsy): InvalidOperationException: dropped the atlas", faults[0]);
        Assert.Contains("Stowaway needs Missing", faults[1]);
    }

    [Fact]
    public void A_later_scene_adds_its_own_services_which_end_with_it_while_the_projects_stay()
    {
        Scenes.Register("ship", _ => BuildShip());
        Scenes.Register("port", _ =>
        {
            BuildShip();
            var context = new SceneObject("scene");
            context.Add<SceneContext>();
            context.Add<PortInstaller>();
        });
        // The cove has neither an atlas nor a context of its own, so its reader can only be served
        // by what the project has bound.
        Scenes.Register("cove", _ => new SceneObject("reader").Add<Reader>());
        Scenes.Load("ship");
        Scenes.Load("cove");
        Assert.Equal("drawn in blue", Scenes.Find("cove")!.Roots[0].SceneObject.Get<Reader>().Seen);
        diary.Clear();

        var port = Scenes.Load("port");
        // The port builds a second ship with another ProjectContext, yet no captain speaks again:
        // the one mate here comes from PortInstaller.
        Assert.Equal(["port", "mate", "reader wakes", "atlas wakes"], diary);
        diary.Clear();

        Scenes.Unload(port);
        Assert.Equal(["mate leaves"], diary);
        Loop.Quit();
        // The first line is still the port's mate. Quitting adds the project's two, the captain
        // before the mate, as they had started.
        Assert.Equal(["mate leaves", "captain leaves", "mate leaves"], diary);
        TakeFaults();
    }

    [Fact]
    public void Whatever_comes_to_life_later_gets_what_it_asks_for_before_it_wakes()
    {
        Scenes.Register("ship", static _ => BuildShip());
        Scenes.Active = Scenes.Load("ship");
        TakeFaults();
        diary.Clear();

        var cabin = new SceneObject("cabin", active: false);
        var sleeper = cabin.AddChild("berth").Add<Reader>();
        Assert.Equal("drawn in blue", new SceneObject("late").Add<Reader>().Seen);
        // The one entry is from the reader called "late". The sleeper under the inactive cabin has
        // been neither injected nor woken.
        Assert.Equal((null, 1), (sleeper.Seen, diary.Count));
        cabin.SetActive(true);
        Assert.Equal("drawn in blue", sleeper.Seen);

        var template = new Template("reader", static root => root.AddChild("hand").Add<Reader>());
        Assert.Null(template.Original.FindInChildren<Reader>(inactive: true)!.Seen);
        Assert.Equal("drawn in blue", template.Create().FindInChildren<Reader>()!.Seen);
    }
}
