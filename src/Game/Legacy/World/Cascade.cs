/// <summary>
/// Falling water: it carries whoever gets into it down to the pool, and nobody runs up it. The object stands where it begins
/// and looks the way that it falls.
/// </summary>
public sealed class Cascade : Component
{
    /// <summary>Metres per second at which it takes along whoever stands there.</summary>
    private const float pace = 2.5f;

    /// <summary>How many times as fast as somebody runs up it takes that one down.</summary>
    private const float strength = 1.4f;

    /// <summary>Metres in which it gains that strength: whoever has leapt nearly up gets over the edge.</summary>
    private const float brink = 1.2f;

    /// <summary>Metres before its end and its sides over which it calms down.</summary>
    private const float calm = 0.5f;

    private static readonly List<Cascade> instances = [];

    public required float Width { get; init; }

    /// <summary>Metres from where it begins to where it lets go, over the ground.</summary>
    public required float Length { get; init; }

    /// <summary>Height of the water above it.</summary>
    public float Top => Transform.Position.Y;

    /// <summary>The falling water at a place, if there is any.</summary>
    public static Cascade? At(Vector3 place)
    {
        foreach (var fall in instances)
        {
            var (fallen, aside) = fall.Locate(place);
            if (fallen > 0 && fallen < fall.Length && MathF.Abs(aside) < fall.Width / 2) { return fall; }
        }
        return null;
    }

    /// <summary>How it carries off whoever is at a place in it, metres per second.</summary>
    /// <param name="velocity">With which that one walks.</param>
    public Vector3 PullAt(Vector3 place, Vector3 velocity)
    {
        var (fallen, aside) = Locate(place);
        float left = Length - fallen, beside = (Width / 2) - MathF.Abs(aside);
        float speed = Vector3.Dot(velocity, Transform.Forward);
        // Whoever climbs the bank beside it gets up there.
        if (speed < 0 && beside < calm) { return Transform.Right * (MathF.Sign(aside) * pace * beside / calm); }
        float resistance = strength * MathF.Min(fallen * fallen / (brink * brink), 1);
        float pull = MathF.Max(pace - MathF.Abs(speed), 0) + (MathF.Max(-speed, 0) * resistance);
        return Transform.Forward * (pull * MathF.Min(left / calm, 1));
    }

    protected override void OnStart() => instances.Add(this);

    protected override void OnDestroy() => instances.Remove(this);

    /// <summary>Metres from where it begins, and from its middle to the right.</summary>
    private (float Fallen, float Aside) Locate(Vector3 place)
    {
        var way = place - Transform.Position;
        return (Vector3.Dot(way, Transform.Forward), Vector3.Dot(way, Transform.Right));
    }
}
