/// <summary>A body of water that one can drink from, unless it is a swamp, and swim in. The object stands at the height of the surface.</summary>
public sealed class Water : Component
{
    public delegate void SpawnHandler(Water water);

    public static event SpawnHandler? spawnEvent;

    public static Dictionary<Collider, Water> ColliderToWater { get; } = [];

    public bool IsSwamp { get; init; }

    public Collider Collider => field ??= SceneObject.Get<Collider>();

    public float SurfaceY => Transform.Position.Y;

    protected override void OnStart()
    {
        ColliderToWater[Collider] = this;
        spawnEvent?.Invoke(this);
    }

    protected override void OnDestroy() => ColliderToWater.Remove(Collider);
}
