using Shoalkin.Engine.Interface;

namespace Shoalkin.Benchmarks;

/// <summary>
/// Looks, every other minute, into all that the keys lead to, for a second each. Whatever is made only when it is first seen
/// holds up a picture here.
/// </summary>
internal sealed class Curiosity
{
    private const int Start = 40;
    private const int Interval = 120;

    /// <summary>The map; then the menu with the looks, of which it tries on another one, the talents, the achievements and the settings; and back.</summary>
    private static readonly KeyCode[] keys =
    [
        KeyCode.M, KeyCode.M, KeyCode.Escape, KeyCode.D1, KeyCode.Right, KeyCode.Escape, KeyCode.D2, KeyCode.Escape,
        KeyCode.D3, KeyCode.Escape, KeyCode.D4, KeyCode.Escape, KeyCode.Enter,
    ];

    private int next;
    private KeyCode? held;

    public bool IsLooking => next > 0;

    /// <summary>To be called before each frame.</summary>
    /// <param name="seconds">Since play began.</param>
    public void GoOn(double seconds)
    {
        if (held is { } key)
        {
            Keys.Release(key);
            held = null;
            if (next == keys.Length) { next = 0; }
        }
        else if (seconds >= Start && (int)(seconds - Start) % Interval == next && (next > 0 || Time.Scale > 0))
        {
            held = keys[next++];
            Keys.Press(held.Value);
        }
    }
}
