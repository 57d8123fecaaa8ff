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

    /// <summary>How it carries off whoever is at a place, metres per second. Outside of all falling water it is zero.</summary>
    /// <param name="velocity">With which that one walks.</param>
    public static Vector3 PullAt(Vector3 place, Vector3 velocity)
    {
        foreach (var fall in instances)
        {
            var (way, along, right) = (place - fall.Transform.Position, fall.Transform.Forward, fall.Transform.Right);
            float fallen = Vector3.Dot(way, along), left = fall.Length - fallen;
            float aside = Vector3.Dot(way, right), beside = (fall.Width / 2) - MathF.Abs(aside);
            if (fallen <= 0 || left <= 0 || beside <= 0) { continue; }
            float speed = Vector3.Dot(velocity, along);
            // Whoever climbs the bank beside it gets up there.
            if (speed < 0 && beside < calm) { return right * (MathF.Sign(aside) * pace * beside / calm); }
            float resistance = strength * MathF.Min(fallen * fallen / (brink * brink), 1);
            float pull = MathF.Max(pace - MathF.Abs(speed), 0) + (MathF.Max(-speed, 0) * resistance);
            return along * (pull * MathF.Min(left / calm, 1));
        }
        return Vector3.Zero;
    }

    protected override void OnStart() => instances.Add(this);

    protected override void OnDestroy() => instances.Remove(this);
}
