/*
 * Checks the life of a Singleton: found on first request, initialised once, guarded against a
 * second instance, and gone with its object. Beacon records what its hooks see, Panel counts how
 * often the interface initialises it. The constructor collects log messages, so that the tests can
 * tell a silent path from a reported one.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class SingletonTests : WorldTest
{
    private readonly List<string> errors = [];

    public SingletonTests() => Log.Written += entry => errors.Add(entry.Message);

    [Fact]
    public void The_first_to_ask_initialises_it_even_on_an_inactive_object()
    {
        // Asking in vain gives null and writes nothing, as the empty list of errors at the end
        // shows.
        Assert.Null(Beacon.Instance);
        var beacon = new SceneObject("Beacon", active: false).Add(new Beacon());
        var announced = new List<object?>();
        Beacon.Initialized += (sender, _) => announced.Add(sender);

        Assert.Same(beacon, Beacon.Instance);
        beacon.SceneObject.SetActive(true);
        Frames(1);

        // Instance is set before OnSingletonInitialize runs, so code called from there can already
        // use it.
        Assert.Same(beacon, beacon.SeenWhileInitialising);
        // Initialized is raised by the first request and not again when the object becomes active.
        Assert.Equal([beacon], announced);
        Assert.Empty(errors);
    }

    [Fact]
    public void A_second_one_destroys_its_object_and_the_first_goes_on()
    {
        var first = new SceneObject("First").Add(new Beacon());
        Frames(1);
        var second = new SceneObject("Second").Add(new Beacon());
        Frames(1);

        // The whole object goes, not just the component, so whatever else sits on it is lost too.
        Assert.True(second.SceneObject.IsDestroyed);
        Assert.Null(second.SeenWhileInitialising);
        // OnSingletonDestroy also runs on the rejected one, which was never initialised, so an
        // override must not count on what OnSingletonInitialize sets up.
        Assert.True(second.HasSaidGoodbye);
        Assert.Same(first, Beacon.Instance);
        Assert.Equal(["Multiple instances of singleton. First (Beacon)"], errors);
    }

    [Fact]
    public void Whoever_cannot_do_without_it_learns_what_is_missing()
    {
        // Required throws where Instance would return null.
        Assert.Equal("There is no Beacon.", Assert.Throws<MissingException>(static () => Beacon.Required).Message);
        var beacon = new SceneObject("Beacon").Add(new Beacon());
        Assert.Same(beacon, Beacon.Required);
        beacon.SceneObject.DestroyNow();
        Assert.Throws<MissingException>(static () => Beacon.Required);
        // DestroyNow takes effect at once: no frame passes before Instance is null.
        Assert.Null(Beacon.Instance);
    }

    [Fact]
    public void The_interface_initialises_a_panel_once()
    {
        var panel = new SceneObject("Panel", active: false).Add(new Panel());

        ((IInitializableUI)panel).OnInitializeUI();
        ((IInitializableUI)panel).OnInitializeUI();

        Assert.Same(panel, Panel.Instance);
        // The object stays inactive throughout, so the count comes from the two interface calls,
        // the second of which does nothing.
        Assert.Equal(1, panel.Initialisations);
    }

    private sealed class Beacon : Singleton<Beacon>
    {
        public Beacon? SeenWhileInitialising { get; private set; }

        public bool HasSaidGoodbye { get; private set; }

        protected override void OnSingletonInitialize() => SeenWhileInitialising = Instance;

        protected override void OnSingletonDestroy() => HasSaidGoodbye = true;
    }

    private sealed class Panel : UISingleton<Panel>
    {
        public int Initialisations { get; private set; }

        protected override void OnSingletonInitialize() => Initialisations++;

        protected override void OnSingletonDestroy() { }
    }
}
