/*
 * Checks how windows replace one another, what they do to time and sound, and how they get
 * registered. Make puts a window on an inactive object and initializes it, after which Open and
 * Close can be called. The current window, the list of instances and the Opened event are static,
 * so the windows of a test act on each other through them.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class WindowTests : WorldTest
{
    [Fact]
    public void An_open_window_closes_the_others_and_stops_time_and_sound()
    {
        var map = Make(new MapWindow(), "Map");
        var bag = Make(new BagWindow { PauseTimeWhileOpen = false }, "Bag");
        var told = new List<Window?>();
        Window.Opened += told.Add;

        map.Open();
        // Opening an open window does nothing: the event list below holds one entry for the map,
        // not two.
        map.Open();
        Assert.Equal((true, 0f, true), (map.SceneObject.IsActive, Time.Scale, AudioListener.IsPaused));

        bag.Open();
        Assert.Equal((false, false), (map.IsOpened, map.SceneObject.IsActive));
        Assert.Equal((1f, false), (Time.Scale, AudioListener.IsPaused));
        Assert.Same(bag, Window.CurWindow);
        // The event hands over the window that was open before: none for the map, the map for the
        // bag.
        Assert.Equal([null, map], told);
    }

    [Fact]
    public void Closing_leaves_time_and_the_current_window_as_they_are()
    {
        var map = Make(new MapWindow(), "Map");
        map.Open();
        map.Close();
        map.Close();

        // Close does not start time again, and the map stays the current window, which is why it
        // becomes its own predecessor when reopened.
        Assert.Equal(0, Time.Scale);
        Assert.Equal(1, map.Closings);

        map.Open();
        Assert.Same(map, map.PrevWindow);
    }

    [Fact]
    public void Only_the_interface_registers_a_window_and_only_the_first_of_a_name()
    {
        var map = new SceneObject("Window", active: false).Add(new MapWindow());
        Assert.Null(MapWindow.Instance);

        map.OnInitializeUI();
        // The name decides, not the type: the bag's object is also called "Window", so it is
        // turned away.
        new SceneObject("Window", active: false).Add(new BagWindow()).OnInitializeUI();

        Assert.Same(map, MapWindow.Instance);
        Assert.Null(BagWindow.Instance);
        Assert.Equal([map], Window.Instances);
    }

    private static T Make<T>(T window, string name) where T : Window
    {
        new SceneObject(name, active: false).Add(window).OnInitializeUI();
        return window;
    }

    private sealed class MapWindow : WindowSingleton<MapWindow>
    {
        public int Closings { get; private set; }

        protected override void OnWindowInitialize() { }

        protected override void OnWindowDestroy() { }

        protected override void OnClose() => Closings++;
    }

    private sealed class BagWindow : WindowSingleton<BagWindow>
    {
        protected override void OnWindowInitialize() { }

        protected override void OnWindowDestroy() { }
    }
}
