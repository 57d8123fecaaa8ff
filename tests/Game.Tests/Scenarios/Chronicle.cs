using System.Globalization;
using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>What happens to somebody new, minute by minute: the pace of both games is tuned by it.</summary>
internal sealed class Chronicle
{
    private readonly List<(float Minute, string What)> events = [];
    private readonly float start = Time.Now;

    /// <summary>For which the game stood still.</summary>
    private readonly List<string> windows = [];

    public Chronicle() => Window.Opened += _ =>
    {
        // Those who play in tests hold a key down before a chest that they cannot open.
        if (Window.CurWindow is { PauseTimeWhileOpen: true } and not ChestWindow) { windows.Add($"{(Time.Now - start) / 60:0.0} {Window.CurWindow.GetType().Name}"); }
    };

    public void Note(string what) => events.Add(((Time.Now - start) / 60, what));

    /// <param name="what">A part of what was noted.</param>
    /// <param name="until">Minutes.</param>
    public int Count(string what, float until = float.MaxValue) => events.Count(one => one.Minute < until && one.What.Contains(what, StringComparison.Ordinal));

    public int Count(Func<string, bool> isMeant) => events.Count(one => isMeant(one.What));

    public float MinuteOf(string what) => events.Find(one => one.What.StartsWith(what, StringComparison.Ordinal)) is { What: not null } found ? found.Minute : float.MaxValue;

    /// <summary>Minutes in which nothing happened.</summary>
    /// <param name="minutes">How long was played.</param>
    /// <param name="isMeant">What counts, if not all does.</param>
    public float LongestPause(int minutes, Func<string, bool>? isMeant = null)
    {
        float last = 0, longest = 0;
        foreach (var (minute, _) in events.Where(one => isMeant?.Invoke(one.What) ?? true).Append((minutes, "end")))
        {
            longest = MathF.Max(longest, minute - last);
            last = minute;
        }
        return longest;
    }

    public override string ToString() =>
        $"{windows.Count} windows stopped the game: {string.Join(", ", windows)}\n{string.Join('\n', events.Select(static one => $"  {one.Minute,5:0.0}  {one.What}"))}";

    /// <summary>How long, and how often, somebody wants to look.</summary>
    public static int ReadNumber(string name, int otherwise) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), CultureInfo.InvariantCulture, out int number) ? number : otherwise;
}
