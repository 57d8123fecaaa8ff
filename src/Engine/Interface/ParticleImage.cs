using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Interface;

/// <summary>When particles on a canvas begin by themselves.</summary>
public enum ParticlePlayMode
{
    None,
    OnEnable,
    OnCreate,
}

/// <summary>
/// Small pictures that fly out of a rectangle on a canvas: stars for something well done. They are counted in the canvas's
/// own units, and may leave the rectangle.
/// </summary>
public sealed class ParticleImage : Graphic
{
    private readonly List<Flake> flakes = [];
    private float untilNext;
    private int unborn;

    public required Sprite Sprite { get; init; }

    /// <summary>How many fly out in all.</summary>
    public int Count { get; set; } = 20;

    /// <summary>Seconds in which they are born, evenly one after the other.</summary>
    public float Duration { get; set; }

    public Spread Lifetime { get; set; } = 1;

    /// <summary>Away from the middle.</summary>
    public Spread Speed { get; set; } = 200;

    public Spread Size { get; set; } = 24;

    /// <summary>Acceleration: upwards is positive.</summary>
    public Vector2 Force { get; set; }

    /// <summary>Share of its speed that a particle loses in a second, as a rate.</summary>
    public float Drag { get; set; }

    /// <summary>Each has one of these colours.</summary>
    public Color[] Colors { get; set; } = [Color.White];

    public ParticlePlayMode PlayMode { get; set; }

    /// <summary>Plays on while the game is paused.</summary>
    public bool UsesUnscaledTime { get; set; }

    /// <summary>True until the last particle is gone.</summary>
    public bool IsPlaying => unborn > 0 || flakes.Count > 0;

    public void Play()
    {
        if (!IsActiveAndEnabled) { return; }
        unborn = Count;
        untilNext = 0;
    }

    /// <summary>All vanish at once.</summary>
    public void Stop()
    {
        unborn = 0;
        flakes.Clear();
    }

    protected internal override void Paint(Painter painter)
    {
        foreach (var flake in flakes)
        {
            float age = flake.Age / flake.Lifetime;
            // They pop up, and shrink and fade towards their end.
            float size = flake.Size * MathF.Min(1, age * 8) * (1 - (age * age * 0.6f));
            var corner = flake.Place - new Vector2(size / 2);
            var color = flake.Color * Color;
            painter.Draw(Sprite, new Rect(corner.X, corner.Y, size, size), color.WithAlpha(color.A * (1 - (age * age * age))));
        }
    }

    protected override void OnCreate()
    {
        if (PlayMode == ParticlePlayMode.OnCreate) { Play(); }
    }

    protected override void OnEnable()
    {
        if (PlayMode == ParticlePlayMode.OnEnable) { Play(); }
    }

    protected override void OnDisable() => Stop();

    protected override void OnUpdate()
    {
        if (!IsPlaying) { return; }
        float seconds = UsesUnscaledTime ? Time.UnscaledDelta : Time.Delta;
        for (int i = flakes.Count - 1; i >= 0; i--)
        {
            var flake = flakes[i];
            flake.Age += seconds;
            flake.Velocity = (flake.Velocity + (Force * seconds)) * MathF.Exp(-Drag * seconds);
            flake.Place += flake.Velocity * seconds;
            if (flake.Age < flake.Lifetime) { flakes[i] = flake; }
            else { flakes.RemoveAt(i); }
        }
        for (untilNext -= seconds; unborn > 0 && untilNext <= 0; unborn--)
        {
            untilNext += Duration / Count;
            flakes.Add(Born());
        }
    }

    private Flake Born()
    {
        var rect = Rectangle.Rect;
        // Each its own direction, so that few of them still make a full ring.
        var (sin, cos) = MathF.SinCos(((unborn + Pick(new Spread(-0.4f, 0.4f))) / Count) * MathF.Tau);
        var direction = new Vector2(cos, sin);
        return new Flake
        {
            Place = rect.Center + (direction * rect.Size / 2 * Pick(new Spread(0.3f, 1))),
            Velocity = direction * Pick(Speed),
            Lifetime = MathF.Max(Pick(Lifetime), 0.001f),
            Size = Pick(Size),
            Color = Colors[unborn % Colors.Length],
        };
    }

    /// <summary>The game's own random numbers stay out of this: what is seen must not change what happens.</summary>
    private static float Pick(Spread spread) => spread.Min + ((spread.Max - spread.Min) * Random.Shared.NextSingle());

    private struct Flake
    {
        public Vector2 Place;
        public Vector2 Velocity;
        public float Age;
        public float Lifetime;
        public float Size;
        public Color Color;
    }
}
