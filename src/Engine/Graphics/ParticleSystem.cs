namespace Shoalkin.Engine.Graphics;

/// <summary>Where particles are born, around the object, and where they head first.</summary>
public enum EmissionShape
{
    /// <summary>Anywhere in a ball of <see cref="ParticleSystem.ShapeSize"/>'s x as radius, away from its middle.</summary>
    Ball,

    /// <summary>Anywhere in a box, in any direction.</summary>
    Box,

    /// <summary>On a disc across the forward axis, spreading by <see cref="ParticleSystem.ConeAngle"/> around it.</summary>
    Cone,

    /// <summary>On the rim of a disc across the up axis, outwards.</summary>
    Ring,
}

/// <summary>Particles that are born together, some time after the start of each round.</summary>
public readonly record struct Burst(float Time, int Count);

public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Lifetime;
    public float Size;

    /// <summary>In degrees, on the screen.</summary>
    public float Rotation;
    public float Spin;
    public Color Color;
}

/// <summary>
/// A cloud of small pictures that face the camera: bubbles, plankton, sparks. Systems on objects below play, stop and
/// advance along with this one.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    private const float LongestStep = 1 / 20f;

    private static uint seeds;

    private Particle[] particles = [];
    private int count;
    private bool isEmitting;
    private float time;
    private float owed;
    private uint random;
    private Vector3 emitterPosition;
    private Bounds bounds;
    private int version;

    // Emission.

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    public Burst[] Bursts { get; set; } = [];

    /// <summary>Length of a round of emission, in seconds.</summary>
    public float Duration { get; set; } = 5;

    /// <summary>Begins the next round by itself.</summary>
    public bool Loops { get; set; } = true;

    public bool PlaysOnEnable { get; set; }

    /// <summary>Switched off, no particles are born while the system goes on playing.</summary>
    public bool Emits { get; set; } = true;

    /// <summary>No more live at a time; the births beyond are left out.</summary>
    public int Limit { get; set; } = 200;

    public EmissionShape Shape { get; set; }

    public Vector3 ShapeSize { get; set; } = new(0.1f);

    public float ConeAngle { get; set; } = 25;

    // A particle at its birth.

    public Spread Lifetime { get; set; } = 2;

    public Spread Speed { get; set; } = 1;

    /// <summary>Width in metres.</summary>
    public Spread Size { get; set; } = 0.1f;

    public Color Color { get; set; } = Color.White;

    /// <summary>Starts turned any way round.</summary>
    public bool IsTurned { get; set; }

    /// <summary>Degrees a second.</summary>
    public Spread Spin { get; set; }

    // A particle's life.

    /// <summary>Factors on the size, evenly spaced from birth to death.</summary>
    public float[] SizeOverLife { get; set; } = [];

    /// <summary>Factors on the colour, evenly spaced from birth to death.</summary>
    public Color[] ColorOverLife { get; set; } = [];

    /// <summary>Acceleration in the world: bubbles rise, sand falls.</summary>
    public Vector3 Force { get; set; }

    /// <summary>Share of its speed that a particle loses in a second, as a rate.</summary>
    public float Drag { get; set; }

    /// <summary>Speed of the wandering about that the water gives, in metres a second.</summary>
    public float Drift { get; set; }

    /// <summary>Makes a particle longer along its motion, by the way it goes in this many seconds.</summary>
    public float Stretch { get; set; }

    /// <summary>They lie level, as on water, and do not turn to the camera.</summary>
    public bool IsLevel { get; set; }

    // Simulation.

    /// <summary>Particles stay behind in the world when the object moves; otherwise they move with it.</summary>
    public bool IsInWorld { get; set; }

    /// <summary>Plays on while the game is paused.</summary>
    public bool UsesUnscaledTime { get; set; }

    public float SimulationSpeed { get; set; } = 1;

    /// <summary>True from <see cref="Play"/> until emission has ended and the last particle has died.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Those alive, in the space that <see cref="IsInWorld"/> tells.</summary>
    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, count);

    public override Bounds LocalBounds => IsInWorld ? new Bounds(Transform.ToLocal(bounds.Center), bounds.Size) : bounds;

    protected override int ShapeVersion => version;

    /// <summary>Begins to emit. Particles that are still alive stay.</summary>
    public void Play()
    {
        if (IsActiveAndEnabled) { Begin(); }
        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.Find<ParticleSystem>()?.Play();
        }
    }

    /// <summary>Ends the emission; with <paramref name="clear"/> the living particles vanish too.</summary>
    public void Stop(bool clear = false)
    {
        isEmitting = false;
        if (clear)
        {
            count = 0;
            version++;
        }
        IsPlaying &= count > 0;
        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.Find<ParticleSystem>()?.Stop(clear);
        }
    }

    /// <summary>One more, besides those that are born by themselves.</summary>
    /// <param name="place">In the space that <see cref="IsInWorld"/> tells.</param>
    /// <param name="size">In place of <see cref="Size"/>.</param>
    public void Add(Vector3 place, float size)
    {
        if (!IsActiveAndEnabled) { return; }
        Begin();
        if (count < particles.Length) { particles[count++] = Born() with { Position = place, Size = size }; }
    }

    /// <summary>Lets time pass at once, so that a cloud looks settled when it is first seen.</summary>
    public void Advance(float seconds)
    {
        if (IsActiveAndEnabled)
        {
            Begin();
            Simulate(seconds);
        }
        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.Find<ParticleSystem>()?.Advance(seconds);
        }
    }

    /// <summary>Size and colour of a particle as it looks now.</summary>
    public (float Size, Color Color) LookOf(in Particle particle)
    {
        float age = particle.Age / particle.Lifetime;
        float size = particle.Size;
        var color = particle.Color;
        if (SizeOverLife.Length > 0)
        {
            var (from, to, t) = Between(age, SizeOverLife.Length);
            size *= SizeOverLife[from] + ((SizeOverLife[to] - SizeOverLife[from]) * t);
        }
        if (ColorOverLife.Length > 0)
        {
            var (from, to, t) = Between(age, ColorOverLife.Length);
            var factor = Color.Lerp(ColorOverLife[from], ColorOverLife[to], t);
            color = new Color(color.R * factor.R, color.G * factor.G, color.B * factor.B, color.A * factor.A);
        }
        return (size, color);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlaysOnEnable) { Begin(); }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        isEmitting = IsPlaying = false;
        count = 0;
        version++;
    }

    protected override void OnLateUpdate()
    {
        if (!IsPlaying) { return; }
        float seconds = (UsesUnscaledTime ? Time.UnscaledDelta : Time.Delta) * SimulationSpeed;
        if (seconds > 0) { Simulate(seconds); }
    }

    private protected override Bounds FindWorldBounds(Matrix4x4 toWorld) => IsInWorld ? bounds : bounds.Transformed(toWorld);

    private void Begin()
    {
        if (isEmitting) { return; }
        if (random == 0) { random = (++seeds * 2654435761) | 1; }
        if (particles.Length < Limit) { Array.Resize(ref particles, Limit); }
        isEmitting = IsPlaying = true;
        time = owed = 0;
        emitterPosition = Transform.Position;
    }

    private void Simulate(float seconds)
    {
        int steps = Math.Max(1, (int)MathF.Ceiling(seconds / LongestStep));
        for (int i = 0; i < steps && IsPlaying; i++)
        {
            Step(seconds / steps);
        }
        FindBounds();
    }

    private void Step(float seconds)
    {
        Live(seconds);
        if (isEmitting) { Emit(seconds); }
        emitterPosition = Transform.Position;
        IsPlaying = isEmitting || count > 0;
    }

    private void Live(float seconds)
    {
        var force = (IsInWorld ? Force : Transform.DirectionToLocal(Force)) * seconds;
        float keep = MathF.Exp(-Drag * seconds);
        for (int i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
            {
                particle = particles[--count];
                i--;
                continue;
            }
            particle.Velocity = (particle.Velocity + force) * keep;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
            if (Drift > 0)
            {
                // Neighbours drift alike, as in a real current, and each a little by its own size.
                var (x, y, z) = (particle.Position.X, particle.Position.Y, particle.Position.Z);
                float phase = (particle.Age * 0.7f) + (particle.Lifetime * 5);
                particle.Position += new Vector3(MathF.Sin((y * 0.9f) + phase), MathF.Sin((z * 0.8f) + (phase * 1.3f)) * 0.6f, MathF.Sin((x * 0.7f) + (phase * 0.8f)))
                    * (Drift * seconds);
            }
        }
    }

    private void Emit(float seconds)
    {
        float before = time;
        time += seconds;
        if (Emits)
        {
            owed += Rate * seconds;
            int births = (int)owed;
            owed -= births;
            foreach (var burst in Bursts)
            {
                if (burst.Time >= before && burst.Time < time) { births += burst.Count; }
            }
            for (int i = 0; i < births && count < Math.Min(Limit, particles.Length); i++)
            {
                particles[count++] = Born();
            }
        }
        if (time < Duration) { return; }
        if (Loops) { time = 0; }
        else { isEmitting = false; }
    }

    private Particle Born()
    {
        var (place, direction) = PickPlace();
        float size = Pick(Size);
        if (IsInWorld)
        {
            // A fast emitter leaves an even trail, not a clot for each frame.
            var emitter = Vector3.Lerp(emitterPosition, Transform.Position, Pick(new Spread(0, 1)));
            place = emitter + Transform.DirectionToWorld(place * Transform.Scale);
            direction = Transform.DirectionToWorld(direction);
            size *= Transform.Scale.X;
        }
        return new Particle
        {
            Position = place,
            Velocity = direction * Pick(Speed),
            Lifetime = MathF.Max(Pick(Lifetime), 0.001f),
            Size = size,
            Rotation = IsTurned ? Pick(new Spread(0, 360)) : 0,
            Spin = Pick(Spin),
            Color = Color,
        };
    }

    private (Vector3 Place, Vector3 Direction) PickPlace()
    {
        var any = PickDirection();
        switch (Shape)
        {
            case EmissionShape.Box:
                return (new Vector3(Pick(new Spread(-0.5f, 0.5f)), Pick(new Spread(-0.5f, 0.5f)), Pick(new Spread(-0.5f, 0.5f))) * ShapeSize, any);

            case EmissionShape.Cone:
                var across = new Vector3(any.X, any.Y, 0) * Pick(new Spread(0, 1));
                float spread = MathF.Tan(Math.Min(ConeAngle, 89) * Angles.ToRadians);
                return (across * ShapeSize.X, Vector3.Normalize((across * spread) + Vector3.UnitZ));

            case EmissionShape.Ring:
                float angle = Pick(new Spread(0, MathF.Tau));
                var outwards = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
                return (outwards * ShapeSize.X, outwards);

            default:
                return (any * (ShapeSize.X * MathF.Cbrt(Pick(new Spread(0, 1)))), any);
        }
    }

    private Vector3 PickDirection()
    {
        float height = Pick(new Spread(-1, 1));
        float angle = Pick(new Spread(0, MathF.Tau));
        float level = MathF.Sqrt(1 - (height * height));
        return new Vector3(level * MathF.Cos(angle), height, level * MathF.Sin(angle));
    }

    /// <summary>The game's own random numbers stay out of this: what is seen must not change what happens.</summary>
    private float Pick(Spread spread)
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        return spread.Min + ((spread.Max - spread.Min) * ((random >> 8) / 16777216f));
    }

    private void FindBounds()
    {
        version++;
        if (count == 0)
        {
            bounds = new Bounds(IsInWorld ? Transform.Position : Vector3.Zero, Vector3.Zero);
            return;
        }
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        float largest = 0;
        foreach (ref readonly var particle in Particles)
        {
            min = Vector3.Min(min, particle.Position);
            max = Vector3.Max(max, particle.Position);
            largest = MathF.Max(largest, particle.Size + (particle.Velocity.Length() * Stretch));
        }
        bounds = Bounds.Between(min - new Vector3(largest), max + new Vector3(largest));
    }

    private static (int From, int To, float T) Between(float age, int stops)
    {
        float place = Math.Clamp(age, 0, 1) * (stops - 1);
        int from = Math.Min((int)place, Math.Max(0, stops - 2));
        return (from, Math.Min(from + 1, stops - 1), place - from);
    }
}
