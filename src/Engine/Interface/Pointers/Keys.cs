namespace Shoalkin.Engine.Interface;

/// <summary>
/// The keyboard as it is in this frame. The window tells of keys as they move; tests do the same in its place.
/// </summary>
public static class Keys
{
    // How quickly the stick leans over and comes back, in lengths a second.
    private const float LeanRate = 10;
    private const float ReturnRate = 5;

    private static readonly HashSet<KeyCode> held = [];
    private static readonly HashSet<KeyCode> wentDown = [];
    private static readonly HashSet<KeyCode> wentUp = [];
    private static readonly HashSet<KeyCode> used = [];
    // When keys went down that no button has answered to yet.
    private static readonly Dictionary<KeyCode, float> unanswered = [];
    private static readonly List<(KeyCode Key, bool IsDown)> news = [];

    public static bool AreAnyHeld => held.Count > 0;

    public static bool IsHeld(KeyCode key) => held.Contains(key);

    public static bool WentDown(KeyCode key) => wentDown.Contains(key);

    /// <summary>Went down, and no button on the screen has taken it as its own.</summary>
    public static bool WentDownUnused(KeyCode key) => WentDown(key) && !used.Contains(key);

    public static bool WentUp(KeyCode key) => wentUp.Contains(key);

    /// <summary>-1, 0 or 1: right against left, by the arrows or A and D.</summary>
    public static float Horizontal => Axis(KeyCode.Left, KeyCode.A, KeyCode.Right, KeyCode.D);

    /// <summary>-1, 0 or 1: forward against back, by the arrows or W and S.</summary>
    public static float Vertical => Axis(KeyCode.Down, KeyCode.S, KeyCode.Up, KeyCode.W);

    /// <summary>
    /// The same two axes as a stick would have them: within the circle of radius 1, on its way to where the keys say. It is
    /// back at rest a moment after the last key was let go.
    /// </summary>
    public static Vector2 Stick { get; private set; }

    /// <summary>The key goes down with the next frame.</summary>
    public static void Press(KeyCode key) => news.Add((key, true));

    public static void Release(KeyCode key) => news.Add((key, false));

    /// <summary>A button answers to the key in this frame.</summary>
    internal static void Use(KeyCode key)
    {
        used.Add(key);
        unanswered.Remove(key);
    }

    /// <summary>Whoever has not answered by now does not hear of the keys of this frame.</summary>
    internal static void UseAll() => used.UnionWith(wentDown);

    /// <summary>Went down within the last so many seconds, and no button has answered.</summary>
    internal static bool IsUnanswered(KeyCode key, float seconds) =>
        unanswered.TryGetValue(key, out float pressedAt) && Time.UnscaledNow - pressedAt <= seconds;

    /// <summary>Makes what was told since the last frame true for this one. A key that was only tapped went down and up.</summary>
    internal static void BeginFrame()
    {
        wentDown.Clear();
        wentUp.Clear();
        used.Clear();
        foreach (var (key, isDown) in news)
        {
            if (isDown && held.Add(key))
            {
                wentDown.Add(key);
                unanswered[key] = Time.UnscaledNow;
            }
            if (!isDown && held.Remove(key)) { wentUp.Add(key); }
        }
        news.Clear();
        MoveStick();
    }

    private static void MoveStick()
    {
        var wanted = new Vector2(Horizontal, Vertical);
        bool isHeld = wanted != Vector2.Zero;
        if (isHeld) { wanted = Vector2.Normalize(wanted); }
        var way = wanted - Stick;
        float step = (isHeld ? LeanRate : ReturnRate) * Time.UnscaledDelta;
        Stick = way.Length() <= step ? wanted : Stick + (Vector2.Normalize(way) * step);
    }

    private static float Axis(KeyCode less, KeyCode orLess, KeyCode more, KeyCode orMore) =>
        (IsHeld(more) || IsHeld(orMore) ? 1 : 0) - (IsHeld(less) || IsHeld(orLess) ? 1 : 0);
}
