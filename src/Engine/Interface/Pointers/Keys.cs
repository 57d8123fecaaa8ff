namespace Shoalkin.Engine.Interface;

/// <summary>
/// The keyboard as it is in this frame. The window tells of keys as they move; tests do the same in its place.
/// </summary>
public static class Keys
{
    private static readonly HashSet<KeyCode> held = [];
    private static readonly HashSet<KeyCode> wentDown = [];
    private static readonly HashSet<KeyCode> wentUp = [];
    private static readonly List<(KeyCode Key, bool IsDown)> news = [];

    public static bool IsHeld(KeyCode key) => held.Contains(key);

    public static bool WentDown(KeyCode key) => wentDown.Contains(key);

    public static bool WentUp(KeyCode key) => wentUp.Contains(key);

    /// <summary>-1, 0 or 1: right against left, by the arrows or A and D.</summary>
    public static float Horizontal => Axis(KeyCode.Left, KeyCode.A, KeyCode.Right, KeyCode.D);

    /// <summary>-1, 0 or 1: forward against back, by the arrows or W and S.</summary>
    public static float Vertical => Axis(KeyCode.Down, KeyCode.S, KeyCode.Up, KeyCode.W);

    /// <summary>The key goes down with the next frame.</summary>
    public static void Press(KeyCode key) => news.Add((key, true));

    public static void Release(KeyCode key) => news.Add((key, false));

    /// <summary>Makes what was told since the last frame true for this one. A key that was only tapped went down and up.</summary>
    internal static void BeginFrame()
    {
        wentDown.Clear();
        wentUp.Clear();
        foreach (var (key, isDown) in news)
        {
            if (isDown && held.Add(key)) { wentDown.Add(key); }
            if (!isDown && held.Remove(key)) { wentUp.Add(key); }
        }
        news.Clear();
    }

    private static float Axis(KeyCode less, KeyCode orLess, KeyCode more, KeyCode orMore) =>
        (IsHeld(more) || IsHeld(orMore) ? 1 : 0) - (IsHeld(less) || IsHeld(orLess) ? 1 : 0);
}
