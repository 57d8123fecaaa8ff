using System.Runtime.InteropServices;

namespace Shoalkin.Engine;

/// <summary>
/// All chance in the game. The same seed gives the same game, frame by frame; until it is seeded, the program always
/// plays out alike. Each component draws from a stream of its own while one of its callbacks runs, so that whoever begins
/// to draw more changes nobody else's luck. What others call in between opens the stream with <see cref="Of"/>.
/// </summary>
public static class Dice
{
    private const int FloatSteps = 1 << 24;

    /// <summary>How far a stream moves on with each draw: an odd number that is spread over all bits.</summary>
    private const ulong Stride = 0x9E3779B97F4A7C15;

    /// <summary>How many components of one type and name have drawn: each has a stream of its own.</summary>
    private static readonly Dictionary<ulong, ulong> namesakes = new(1024);

    private static ulong seed = 1;

    /// <summary>For what runs outside of any component, such as services and tests.</summary>
    private static ulong commonStream;

    /// <summary>Whose stream is open.</summary>
    internal static Component? Drawer;

    public static void Seed(int seed)
    {
        Dice.seed = Mix((ulong)seed);
        commonStream = 0;
    }

    /// <summary>All that is drawn until the result is disposed of comes from this component's stream.</summary>
    public static Turn Of(Component drawer)
    {
        var turn = new Turn(Drawer);
        Drawer = drawer;
        return turn;
    }

    public readonly struct Turn(Component? last) : IDisposable
    {
        public void Dispose() => Drawer = last;
    }

    /// <summary>A whole number from <paramref name="min"/> up to, but not including, <paramref name="end"/>.</summary>
    public static int Int(int min, int end)
    {
        ulong count = checked((ulong)((long)end - min));
        return (int)(min + (long)(((Draw() >> 32) * count) >> 32));
    }

    /// <summary>Any number between two, both included.</summary>
    public static float Float(float min, float max) => min + ((max - min) * Int(0, FloatSteps + 1) / FloatSteps);

    /// <summary>A point within the circle of radius 1, everywhere as likely.</summary>
    public static Vector2 PointInCircle()
    {
        var (sin, cos) = MathF.SinCos(Float(0, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(Float(0, 1));
    }

    private static ulong Draw()
    {
        if (Drawer is not { } drawer) { return Mix(seed ^ (commonStream += Stride)); }
        if (drawer.Chance == 0) { drawer.Chance = BeginStream(drawer); }
        return Mix(seed ^ (drawer.Chance += Stride));
    }

    private static ulong BeginStream(Component drawer)
    {
        ulong name = Mix(HashOf(drawer.GetType().Name) + Mix(HashOf(drawer.Name)));
        ulong number = ++CollectionsMarshal.GetValueRefOrAddDefault(namesakes, name, out _);
        return Mix(name + number);
    }

    /// <summary>The runtime's own would be another one in each run.</summary>
    private static ulong HashOf(string text)
    {
        ulong hash = 14695981039346656037;
        foreach (char letter in text) { hash = (hash ^ letter) * 1099511628211; }
        return hash;
    }

    /// <summary>Lets each bit depend on all others.</summary>
    private static ulong Mix(ulong value)
    {
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
        return value ^ (value >> 31);
    }
}
