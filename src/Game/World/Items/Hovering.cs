/// <summary>
/// Lets a thing bob above the place where it was put. It runs by itself; an owner that wants to drive it switches it off
/// and calls <see cref="Update"/>.
/// </summary>
public sealed class Hovering : Component
{
    public Type type = Type.Sinusoidal;

    /// <summary>Seconds of one way up and down.</summary>
    public float cycleTime = 3;

    /// <summary>Lowest height above the place.</summary>
    public float minimum;

    public float maximum = 1;

    /// <summary>All such things bob in step.</summary>
    public bool synchronize;

    private float curTime;

    public enum Type
    {
        FixedSpeed = 0,
        Sinusoidal = 1,
    }

    /// <summary>The height that the thing has now.</summary>
    public float CurHoveringHeight { get; private set; }

    public float TimeOfCurCycle => cycleTime > 0 ? (synchronize ? Time.Now : curTime) % cycleTime : 0;

    public void SetToStartPosition() => SetTime(0);

    public void Update(float deltaTime) => SetTime(curTime + deltaTime);

    protected override void OnStart() => SetToStartPosition();

    protected override void OnUpdate() => Update(Time.Delta);

    private void SetTime(float time)
    {
        curTime = time;
        float part = cycleTime > 0 ? TimeOfCurCycle / cycleTime : 0;
        float rise = part < 0.5f ? Shape(2 * part) : 1 - Shape(2 * (part - 0.5f));
        float height = minimum + (rise * (maximum - minimum));
        Transform.Position += Vector3.UnitY * (height - CurHoveringHeight);
        CurHoveringHeight = height;
    }

    private float Shape(float part) => type == Type.Sinusoidal ? MathUtils.SinSmoothing(part) : part;
}
