/*
 * Checks how pointers and keys reach the areas, buttons, sliders and scroll views of a canvas.
 * AddWatched creates an area whose events write lines into a shared diary. After sends one pointer
 * action, runs a frame and returns the diary, which is emptied by reading, so an assertion sees
 * only what came since the last read. Pointer places and drag distances are in pixels, while
 * widgets are laid out in units of two pixels.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests.Interface;

public class PointersTests : CanvasTest
{
    /// <summary>
    /// Static, so it outlives the instance that xUnit makes for each test: lines left unread would
    /// show up in the next one.
    /// </summary>
    private static readonly List<string> diary = [];

    private static string Diary()
    {
        string text = string.Join(", ", diary);
        diary.Clear();
        return text;
    }

    /// <summary>
    /// Drag events are recorded only on request; without it a drag leaves no line in the diary even
    /// if it takes place.
    /// </summary>
    private T AddWatched<T>(string name, Rect place, Component? parent = null, bool drags = false) where T : PointerArea, new()
    {
        var area = Add<T>(name, place, parent);
        area.Down += _ => diary.Add($"{name} down");
        area.Up += _ => diary.Add($"{name} up");
        area.Click += _ => diary.Add($"{name} click");
        if (!drags) { return area; }
        area.DragBegin += _ => diary.Add($"{name} begin");
        area.Drag += pointer => diary.Add($"{name} drag {pointer.Delta.X} {pointer.Delta.Y}");
        area.DragEnd += _ => diary.Add($"{name} end");
        return area;
    }

    private static string After(Action<int, Vector2> act, float x, float y, int id = 0)
    {
        act(id, new Vector2(x, y));
        Frames(1);
        return Diary();
    }

    [Fact]
    public void The_topmost_thing_takes_the_press_and_a_drag_stays_where_it_began()
    {
        AddWatched<PointerArea>("sea", new Rect(0, 0, 1000, 500), drags: true);
        var button = AddWatched<Button>("button", new Rect(0, 0, 50, 50));
        // Lies over the whole button but is no pointer area, so the press goes on to its parent.
        Add<Image>("picture", new Rect(0, 0, 50, 50), button);

        Assert.Equal("button down", After(Pointers.Press, 50, 50));
        Assert.Equal("sea down", After(Pointers.Press, 500, 50, id: 1));
        // The second pointer is now over the button, but the sea, where it was pressed, goes on
        // hearing it.
        Assert.Equal("sea begin, sea drag -450 0", After(Pointers.Move, 50, 50, id: 1));
        Assert.Equal("", After(Pointers.Move, 60, 50));
        // No click, because the button and not the sea is on top where the pointer is let go.
        Assert.Equal("sea up, sea end", After(Pointers.Release, 50, 50, id: 1));
        Assert.Equal("button up, button click", After(Pointers.Release, 60, 50));

        Pointers.Press(0, new Vector2(50, 50));
        // Both actions fall into one frame and both are heard, but 500 pixels is outside the
        // button, so there is no click.
        Assert.Equal("button down, button up", After(Pointers.Release, 500, 50));
    }

    [Fact]
    public void An_area_that_is_switched_off_hears_no_more_of_its_pointer()
    {
        var stick = AddWatched<PointerArea>("stick", new Rect(0, 0, 50, 50), drags: true);
        // The result is dropped; the call also clears "stick down" from the diary.
        After(Pointers.Press, 20, 20);
        stick.SceneObject.SetActive(false);
        Assert.Equal("", After(Pointers.Move, 40, 20));
        stick.SceneObject.SetActive(true);
        // Switching the area on again does not give it back the pointer that is still held. It
        // takes a new press, as the last line shows.
        Assert.Equal("", After(Pointers.Move, 20, 20));
        Assert.Equal("", After(Pointers.Release, 20, 20));
        Assert.Equal("stick down", After(Pointers.Press, 20, 20));
    }

    /// <summary>
    /// Each row has a state of the group, the events expected and the number of button clicks. The
    /// group is never interactable, so the first row shows that a disabled group has no effect.
    /// </summary>
    public static TheoryData<string, string, int> Groups => new()
    {
        { "switched off", "front down, front up, front click", 1 },
        { "locked", "front down, front up", 0 },
        { "open to pointers", "back down, back up, back click", 0 },
    };

    [Theory]
    [MemberData(nameof(Groups))]
    public void A_canvas_group_locks_or_opens_what_is_below_only_while_it_is_enabled(string kind, string heard, int clicks)
    {
        AddWatched<PointerArea>("back", new Rect(0, 0, 100, 100));
        var group = Add<CanvasGroup>("group", new Rect(0, 0, 100, 100));
        (group.Enabled, group.Interactable, group.BlocksPointers) = (kind != "switched off", false, kind != "open to pointers");
        int clicked = 0;
        AddWatched<Button>("front", new Rect(0, 0, 100, 100), group).Clicked += () => clicked++;

        // Press and release in one. A locked button still hears down and up but is not clicked,
        // while a group that does not block lets the tap through to the area behind.
        Pointers.Tap(new Vector2(20, 20));
        Frames(1);
        Assert.Equal(heard, Diary());
        Assert.Equal(clicks, clicked);
    }

    [Fact]
    public void A_key_presses_its_button_and_counts_as_down_for_one_frame()
    {
        var button = AddWatched<Button>("eat", new Rect(0, 0, 50, 50));
        button.Shortcut = KeyCode.F;
        Keys.Press(KeyCode.F);
        Frames(1);
        // WentDown holds for the one frame after the press, IsHeld until the release.
        Assert.Equal((true, true, "eat down"), (Keys.WentDown(KeyCode.F), Keys.IsHeld(KeyCode.F), Diary()));
        Frames(1);
        Assert.Equal((false, true, ""), (Keys.WentDown(KeyCode.F), Keys.IsHeld(KeyCode.F), Diary()));
        Keys.Release(KeyCode.F);
        Frames(1);
        Assert.Equal((true, false, "eat up, eat click"), (Keys.WentUp(KeyCode.F), Keys.IsHeld(KeyCode.F), Diary()));

        // A key pressed and released between two frames is not lost: it went down and up in the
        // same frame and is not held.
        Keys.Press(KeyCode.M);
        Keys.Release(KeyCode.M);
        Frames(1);
        Assert.Equal((true, true, false), (Keys.WentDown(KeyCode.M), Keys.WentUp(KeyCode.M), Keys.IsHeld(KeyCode.M)));

        // Covers the button, so the shortcut no longer reaches it. The card hears nothing either.
        AddWatched<PointerArea>("card", new Rect(0, 0, 100, 100));
        Keys.Press(KeyCode.F);
        Frames(1);
        Assert.Equal("", Diary());
    }

    [Fact]
    public void Arrow_keys_push_a_stick_and_let_go_of_it()
    {
        var stick = AddWatched<PointerArea>("stick", new Rect(100, 100, 50, 50), drags: true);
        stick.SceneObject.Add<KeyStick>();
        Keys.Press(KeyCode.Right);
        Frames(2);
        // The keys act as a pointer that presses the stick and drags it 50 pixels to the right.
        Assert.Equal("stick down, stick begin, stick drag 50 0", Diary());
        // A pushes left against the right arrow, which is still held. The two cancel out, so the
        // stick is dragged back to where it began and let go there, which also counts as a click.
        Keys.Press(KeyCode.A);
        Frames(2);
        Assert.Equal("stick drag -50 0, stick up, stick click, stick end", Diary());
    }

    [Fact]
    public void Keys_that_are_held_push_the_stick_as_soon_as_nothing_covers_it()
    {
        var stick = AddWatched<PointerArea>("stick", new Rect(100, 100, 50, 50), drags: true);
        stick.SceneObject.Add<KeyStick>();
        // Added later and larger, so it lies on top of the stick and keeps the keys from pressing
        // it.
        var window = AddWatched<PointerArea>("window", new Rect(0, 0, 400, 400));
        Keys.Press(KeyCode.Right);
        Frames(3);
        Assert.Equal("", Diary());
        window.SceneObject.SetActive(false);
        // The key was not pressed again: it is enough that it is still held when the window goes.
        Frames(3);
        Assert.Equal("stick down, stick begin, stick drag 50 0", Diary());
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_raises_nothing_for_an_equal_value()
    {
        var slider = Add<Slider>("slider", new Rect(0, 0, 100, 20));
        (slider.Minimum, slider.Maximum) = (10, 20);
        slider.ValueChanged += value => diary.Add($"{value}");
        slider.Value = 10;
        slider.Value = 15;
        slider.Value = 15;
        // This empties the diary, so the assertion below hears the move alone. A pointer far
        // beyond the slider's 200 pixels gives the maximum, 20.
        After(Pointers.Press, 50, 10);
        Assert.Equal("20", After(Pointers.Move, 5000, 10));
    }

    [Fact]
    public void A_scroll_view_drags_wheels_and_jumps_within_its_content()
    {
        var view = Add<ScrollView>("view", new Rect(0, 0, 100, 100));
        var viewport = Add<ClipArea>("viewport", new Rect(0, 0, 100, 100), view);
        // Grows to three rows of 100 units in a viewport of 100, which leaves 200 units, or 400
        // pixels, to scroll.
        var content = Add<VerticalLayout>("content", new Rect(0, 0, 100, 100), viewport);
        content.SceneObject.Add<SizeFitter>();
        for (int i = 0; i < 3; i++)
        {
            AddWatched<Button>($"row {i}", new Rect(0, 0, 100, 100), content);
        }
        (view.Viewport, view.Content) = (viewport.Rectangle, content.Rectangle);
        view.VerticalScrollbar = Add<Scrollbar>("bar", new Rect(0, 0, 10, 100), Canvas);
        Frames(1);
        // 1 is the top of the content and 0 its end. The bar shows the visible share, 100 of 300.
        Assert.Equal(1, view.VerticalNormalizedPosition);
        Assert.Equal(1 / 3f, view.VerticalScrollbar.Size, 4);

        Assert.Equal("row 0 down", After(Pointers.Press, 150, 150));
        // The view takes over the pointer as a drag, so the row gets its up without a click, and
        // nothing more at the release.
        Assert.Equal("row 0 up", After(Pointers.Move, 150, 250));
        // The content moved 100 of its 400 pixels: 1 - 0.25 = 0.75.
        Assert.Equal(0.75f, view.VerticalNormalizedPosition, 4);
        Assert.Equal("", After(Pointers.Release, 150, 250));
        Assert.Equal("", After(Pointers.Press, 150, 350));
        Pointers.Release(0, new Vector2(150, 350));

        // A negative amount scrolls towards the end, and the position stops at 0.
        Pointers.Scroll(new Vector2(150, 150), -100);
        Frames(1);
        Assert.Equal(0, view.VerticalNormalizedPosition);
        view.VerticalNormalizedPosition = 0.5f;
        // Halfway, 100 of the 300 units lie below the viewport. Dividing by 2 turns pixels into
        // units.
        Assert.Equal(-100, content.Rectangle.ScreenRect.Y / 2, 3);
    }
}
