/*
 * Collects what the mouse, fingers and KeyStick report and turns it once a frame into messages to
 * pointer areas. Press, Move, Release, Scroll and Tap only queue news; BeginFrame works through
 * it, after it has dropped areas that were switched off and dealt with shortcut keys and waiting
 * pointers. FindTop picks the topmost thing at a place, AreaAbove climbs from there to the area
 * that answers, and Tell delivers the message. Keys.BeginFrame must have run before BeginFrame in
 * the same frame, since shortcuts read its state.
 */
namespace Shoalkin.Engine.Interface;

/// <summary>
/// Mouse and fingers on the canvases. The window tells what they do, in pixels from the lower left; tests do the same in
/// its place. Areas hear of it at the start of the next frame.
/// </summary>
public static class Pointers
{
    private enum Act
    {
        Press,
        Move,
        Release,
        Scroll,
    }

    private enum Message
    {
        Down,
        Up,
        Click,
        DragBegin,
        Drag,
        DragEnd,
    }

    /// <summary>
    /// Notches counts only for Scroll, which uses Id 0 and so also moves the mouse's place.
    /// </summary>
    private readonly record struct News(Act Act, int Id, Vector2 Position, float Notches = 0);

    /// <summary>One mouse, finger or key that is down, and the areas that it began on.</summary>
    private sealed class Pointer(int id, Vector2 position)
    {
        public readonly PointerEvent Event = new() { PointerId = id, Position = position, PressPosition = position };
        public PointerArea? Pressed;
        public PointerArea? Dragged;
        public bool IsDragging;

        /// <summary>What it pressed went away and may have a successor.</summary>
        public bool IsWaiting;
    }

    private static readonly List<News> news = [];
    private static readonly List<Pointer> pointers = [];
    private static readonly List<PointerArea> areas = [];
    /// <summary>
    /// Null until something reports with id 0, so nothing is hovered before that.
    /// </summary>
    private static Vector2? mouse;

    /// <summary>The area under the mouse while no button is held.</summary>
    public static PointerArea? Hovered { get; private set; }

    public static void Press(int id, Vector2 position) => news.Add(new News(Act.Press, id, position));

    public static void Move(int id, Vector2 position) => news.Add(new News(Act.Move, id, position));

    public static void Release(int id, Vector2 position) => news.Add(new News(Act.Release, id, position));

    /// <summary>The mouse wheel turns; one notch away from the player is 1.</summary>
    public static void Scroll(Vector2 position, float notches) => news.Add(new News(Act.Scroll, 0, position, notches));

    /// <summary>Down and up at one place within the next frame.</summary>
    public static void Tap(Vector2 position, int id = 0)
    {
        Press(id, position);
        Release(id, position);
    }

    /// <summary>A finger or a mouse button is down, or the key of a button.</summary>
    public static bool AreDown => pointers.Count > 0;

    /// <summary>The area that would get a press at a place: the topmost thing there decides.</summary>
    public static PointerArea? AreaAt(Vector2 position) => AreaAbove(FindTop(position));

    internal static void Join(PointerArea area) => areas.Add(area);

    internal static void Leave(PointerArea area) => areas.Remove(area);

    internal static void BeginFrame()
    {
        foreach (var pointer in pointers)
        {
            // An area that was switched off gets no Up. Only one with Patience leaves its pointer
            // waiting for a successor.
            if (pointer.Pressed is { IsActiveAndEnabled: false } gone)
            {
                pointer.Pressed = null;
                pointer.IsWaiting = gone.Patience > 0;
            }
            if (pointer.Dragged is { IsActiveAndEnabled: false }) { pointer.Dragged = null; }
        }
        FollowShortcuts();
        // Comes before the news, so that a finger lifted in this very frame still presses the
        // successor, and clicks it if it is let go there.
        PressSuccessors();
        // Listeners may queue more news while this runs. Counting by index takes it in within the
        // same frame, where a foreach would throw.
        for (int i = 0; i < news.Count; i++)
        {
            Follow(news[i]);
        }
        news.Clear();
        Hovered = mouse is { } place && pointers.Count == 0 ? AreaAt(place) : null;
    }

    private static void Follow(News report)
    {
        if (report.Id == 0) { mouse = report.Position; }
        var pointer = Find(report.Id);
        switch (report.Act)
        {
            // A second press of an id that is already down is ignored. The press goes to the
            // nearest area, the drag to the nearest one that takes drags: for a plain button in a
            // scroll view, these are the button and the view.
            case Act.Press when pointer is null:
                var top = FindTop(report.Position);
                Press(new Pointer(report.Id, report.Position), AreaAbove(top), AreaAbove(top, forDrags: true));
                break;
            case Act.Move when pointer is not null:
                Move(pointer, report.Position);
                break;
            case Act.Release when pointer is not null:
                // The last stretch still counts as a drag. It may also take Pressed away, so the
                // comparison for the click has to come after it.
                Move(pointer, report.Position);
                Release(pointer, isOnArea: AreaAt(report.Position) == pointer.Pressed);
                break;
            case Act.Scroll:
                Scroll(AreaAt(report.Position), report.Notches);
                break;
        }
    }

    private static Pointer? Find(int id)
    {
        foreach (var pointer in pointers)
        {
            if (pointer.Event.PointerId == id) { return pointer; }
        }
        return null;
    }

    private static void Press(Pointer pointer, PointerArea? area, PointerArea? draggedArea)
    {
        pointers.Add(pointer);
        (pointer.Pressed, pointer.Dragged) = (area, draggedArea);
        Tell(area, Message.Down, pointer.Event);
    }

    private static void Move(Pointer pointer, Vector2 position)
    {
        var happening = pointer.Event;
        if (position == happening.Position) { return; }
        happening.Delta = position - happening.Position;
        happening.Position = position;
        if (pointer.Dragged is not { } area) { return; }

        if (!pointer.IsDragging)
        {
            // The threshold is in canvas units and positions are in pixels: 10 units at a scale of
            // 2 make 20 pixels. The way up to there is not made up for, as Delta holds only the
            // latest step.
            float threshold = area.DragThreshold * area.Transform.Scale.X;
            if (Vector2.Distance(position, happening.PressPosition) < threshold) { return; }
            pointer.IsDragging = true;
            if (pointer.Pressed != area)
            {
                // The press turned out to be the beginning of something else.
                Tell(pointer.Pressed, Message.Up, happening);
                // Without a pressed area the release brings no click. If the same area takes both
                // press and drag, it stays pressed and can still be clicked after a drag.
                pointer.Pressed = null;
            }
            Tell(area, Message.DragBegin, happening);
        }
        Tell(area, Message.Drag, happening);
    }

    private static void Release(Pointer pointer, bool isOnArea)
    {
        // Removed before anyone is told, so that listeners no longer find this pointer counted in
        // AreDown.
        pointers.Remove(pointer);
        pointer.Event.Delta = Vector2.Zero;
        Tell(pointer.Pressed, Message.Up, pointer.Event);
        if (isOnArea) { Tell(pointer.Pressed, Message.Click, pointer.Event); }
        if (pointer.IsDragging) { Tell(pointer.Dragged, Message.DragEnd, pointer.Event); }
    }

    private static void Scroll(PointerArea? area, float notches)
    {
        // A view with nothing to scroll returns false from Turn, and the notches go on to the next
        // view further up.
        for (var candidate = area?.Transform; candidate is not null; candidate = candidate.Parent)
        {
            if (candidate.Rectangle?.PointerArea is ScrollView { IsActiveAndEnabled: true } view && view.Turn(notches)) { return; }
        }
    }

    /// <summary>Buttons that share a place take turns, and a finger that stays there means each of them.</summary>
    private static void PressSuccessors()
    {
        foreach (var pointer in pointers)
        {
            // Keys have negative ids and are left out here, because FollowShortcut presses their
            // successors. A pointer that finds no patient area keeps waiting in later frames.
            if (!pointer.IsWaiting || pointer.Event.PointerId < 0 || AreaAt(pointer.Event.Position) is not { Patience: > 0 } area) { continue; }
            (pointer.Pressed, pointer.IsWaiting, pointer.Event.IsStillDown) = (area, false, true);
            Tell(area, Message.Down, pointer.Event);
        }
    }

    private static void FollowShortcuts()
    {
        for (int i = areas.Count - 1; i >= 0; i--)
        {
            // Listeners may switch areas off, which shortens the list.
            if (i >= areas.Count) { continue; }
            var area = areas[i];
            FollowShortcut(area, area.Shortcut);
            FollowShortcut(area, area.OtherShortcut);
        }
        if (Canvas.Active is [.., { TakesAllKeys: true }]) { Keys.UseAll(); }
        for (int i = pointers.Count - 1; i >= 0; i--)
        {
            // Keys are let go here and not through the news. A key tapped within one frame is
            // pressed above and released here at once, so its area still gets Down, Up and Click.
            // Going backwards allows for the removal in Release.
            if (pointers[i].Event.PointerId < 0 && !Keys.IsHeld((KeyCode)(-pointers[i].Event.PointerId))) { Release(pointers[i], isOnArea: true); }
        }
    }

    /// <summary>Whatever lies over a button keeps its key away from it as well.</summary>
    private static void FollowShortcut(PointerArea area, KeyCode key)
    {
        if (key == KeyCode.None || !(Keys.WentDown(key) || IsWaitedFor(area, key)) || AreaAt(area.Rectangle.ScreenRect.Center) != area) { return; }
        Keys.Use(key);
        // The negated key code serves as id: Space, 32, becomes -32. None would give 0, the id of
        // the mouse, and is turned away above.
        var pointer = new Pointer(-(int)key, area.Rectangle.ScreenRect.Center);
        if (Find(-(int)key) is { } old)
        {
            // The old pointer of this key makes room, so that an id stands in the list only once.
            // IsStillDown tells the area that the key was held from before.
            pointers.Remove(old);
            pointer.Event.IsStillDown = !Keys.WentDown(key);
        }
        Press(pointer, area, null);
    }

    private static bool IsWaitedFor(PointerArea area, KeyCode key)
    {
        if (area.Patience <= 0) { return false; }
        // A held key counts unless its pointer still has a pressed area. A key already let go
        // counts if it went down at most Patience seconds ago and nobody answered: with 0.3, a tap
        // 0.2 seconds old still presses.
        return Keys.IsHeld(key) ? Find(-(int)key) is not { Pressed: not null } : Keys.IsUnanswered(key, area.Patience);
    }

    private static void Tell(PointerArea? area, Message message, PointerEvent happening)
    {
        // Asked anew for each message, since a listener to the one before, such as Up before
        // Click, may have switched the area off.
        if (area is not { IsActiveAndEnabled: true }) { return; }
        try
        {
            switch (message)
            {
                case Message.Down: area.OnDown(happening); break;
                case Message.Up: area.OnUp(happening); break;
                case Message.Click: area.OnClick(happening); break;
                case Message.DragBegin: area.OnDragBegin(happening); break;
                case Message.Drag: area.OnDrag(happening); break;
                case Message.DragEnd: area.OnDragEnd(happening); break;
            }
        }
        catch (Exception exception)
        {
            // An exception in a listener ends here, so that the other pointers and the rest of the
            // news still get their turn.
            Log.Exception(exception, $"{message} on {area}");
        }
    }

    private static PointerArea? AreaAbove(Transform? transform, bool forDrags = false)
    {
        for (var candidate = transform; candidate is not null; candidate = candidate.Parent)
        {
            // The search begins with the transform itself. Areas that are switched off are passed
            // over, and their parents are asked instead.
            if (candidate.Rectangle?.PointerArea is { IsActiveAndEnabled: true } area && (!forDrags || area.TakesDrags)) { return area; }
        }
        return null;
    }

    private static Transform? FindTop(Vector2 position)
    {
        for (int i = Canvas.Active.Count - 1; i >= 0; i--)
        {
            if (FindTop(Canvas.Active[i].Transform, position) is { } found) { return found; }
        }
        return null;
    }

    /// <summary>Searches against the drawing order, so that the first find is the topmost.</summary>
    private static Transform? FindTop(Transform transform, Vector2 position)
    {
        var rectangle = transform.Rectangle;
        // Leaves out everything below as well, whatever the children's own settings are.
        if (!transform.SceneObject.IsActiveSelf || rectangle?.Group is { Enabled: true, BlocksPointers: false }) { return null; }

        // Outside the opening only the children are out of reach; the transform itself can still
        // be hit.
        bool isClosed = rectangle?.ClipArea is { Enabled: true } clipArea && !rectangle.ToScreen(clipArea.Opening).Contains(position);
        for (int i = transform.ChildList.Count - 1; i >= 0 && !isClosed; i--)
        {
            if (FindTop(transform.ChildList[i], position) is { } found) { return found; }
        }
        // A graphic that catches pointers ends the search even without an area of its own. If no
        // area lies above it either, it swallows the press for whatever is beneath.
        bool isSolid = rectangle?.PointerArea is { Enabled: true } || rectangle?.Graphic is { Enabled: true, CatchesPointers: true };
        return isSolid && rectangle!.Contains(position) ? transform : null;
    }
}
