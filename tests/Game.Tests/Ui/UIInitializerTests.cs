/*
 * Checks how UIInitializer sets up what lies below it: a window before the plain parts, an
 * inactive part included, and a part that throws reported without stopping the others. The helpers
 * log to one static list, which the constructor empties because it outlives each test's instance.
 */
namespace Shoalkin.Game.Tests;

public class UIInitializerTests : WorldTest
{
    private static readonly List<string> diary = [];

    public UIInitializerTests() => diary.Clear();

    [Fact]
    public void Windows_come_first_and_a_part_that_fails_keeps_nobody_else_out()
    {
        var root = new SceneObject("Interface", active: false);
        root.Add<UIInitializer>();
        root.AddChild("Early").Add<Part>();
        root.AddChild("Faulty").Add<FaultyPart>();
        root.AddChild("Window").Add<SomeWindow>().SceneObject.AddChild("Hidden", active: false).Add<Part>();
        root.SetActive(true);
        // Activation alone closes the window; the setup itself waits for the next frame.
        Assert.Equal(["Window closed"], diary);
        Frames(1);
        Assert.Equal(["Window closed", "Window", "Early", "Hidden"], diary);
        Assert.Single(TakeFaults());

        // A second initializer removes itself, so the diary stays at four entries.
        var second = new SceneObject("Second").Add<UIInitializer>();
        Frames(1);
        Assert.True(second.IsDestroyed);
        Assert.Equal(4, diary.Count);
    }

    private sealed class Part : Component, IInitializableUI
    {
        public void OnInitializeUI() => diary.Add(Name);
    }

    private sealed class FaultyPart : Component, IInitializableUI
    {
        public void OnInitializeUI() => throw new InvalidOperationException();
    }

    private sealed class SomeWindow : Window
    {
        protected override void Initialze() => diary.Add(Name);

        protected override void OnClose() => diary.Add($"{Name} closed");
    }
}
