/// <summary>Flutters about the place where it was put, and rests there now and then. It is only to be looked at.</summary>
public sealed class Butterfly : Component
{
    /// <summary>Seconds between two thoughts.</summary>
    private const float restlessness = 0.7f;

    private const float agility = 2.5f;

    /// <summary>So near to the ground it may sit down.</summary>
    private const float sittingHeight = 0.12f;

    private Vector3 home;
    private Vector3 goal;
    private Vector3 velocity;
    private float timeToThink;

    /// <summary>Turns of the wings' beat.</summary>
    private float beat;

    /// <summary>Metres that it goes from home.</summary>
    public float Range { get; init; } = 3;

    public float Height { get; init; } = 1.6f;

    public float Speed { get; init; } = 1.4f;

    /// <summary>Hinged at the body, the left one first.</summary>
    public IReadOnlyList<Transform> Wings { get; init; } = [];

    public float BeatsPerSecond { get; init; } = 7;

    private bool IsSitting => goal == home;

    /// <summary>To be called when it stands at its place.</summary>
    public void Spawn()
    {
        home = Transform.Position + new Vector3(0, sittingHeight, 0);
        Transform.Position = home + new Vector3(0, Height / 2, 0);
        velocity = Vector3.Zero;
        timeToThink = 0;
        beat = Dice.Float(0, 1);
    }

    protected override void OnUpdate()
    {
        if (Time.Delta == 0) { return; }
        timeToThink -= Time.Delta;
        if (timeToThink <= 0) { Think(); }
        Fly();
        Flap();
    }

    private void Think()
    {
        timeToThink = restlessness * Dice.Float(0.5f, 1.5f);
        bool sitsDown = !IsSitting && Dice.Float(0, 100) < 6;
        if (sitsDown)
        {
            goal = home;
            timeToThink = Dice.Float(4, 9);
            return;
        }
        var (sin, cos) = MathF.SinCos(Dice.Float(0, MathF.Tau));
        float reach = Dice.Float(0.3f, 1) * Range;
        goal = home + new Vector3(sin * reach, Dice.Float(0.3f, 1) * Height, cos * reach);
    }

    private void Fly()
    {
        var way = goal - Transform.Position;
        float distance = way.Length();
        if (IsSitting && distance < 0.05f)
        {
            velocity = Vector3.Zero;
            return;
        }
        // It slows down where it wants to land.
        float speed = IsSitting ? MathF.Min(Speed, distance * 2) : Speed;
        velocity = Vector3.Lerp(velocity, way * (speed / MathF.Max(distance, 0.01f)), MathF.Min(agility * Time.Delta, 1));
        Transform.Position += velocity * Time.Delta;
        var course = velocity with { Y = 0 };
        if (course.LengthSquared() > 0.01f) { Transform.Rotation = Angles.Look(course); }
    }

    private void Flap()
    {
        // At rest the wings open and close slowly.
        beat = (beat + (Time.Delta * (velocity == Vector3.Zero ? 0.4f : BeatsPerSecond))) % 1;
        float angle = 35 + (45 * MathF.Sin(beat * MathF.Tau));
        for (int i = 0; i < Wings.Count; i++) { Wings[i].LocalRotation = Angles.FromEuler(0, 0, i == 0 ? -angle : angle); }
    }
}
