/// <summary>An area in which heaps may lie. Half its largest side is its radius.</summary>
public sealed class HeapSpawnPoint : OwnableObject<HeapSpawner.HeapSpawnData, HeapSpawnPoint>
{
    public HeapType AllowedHeapsMask { get; init; }

    public override Vector3 Position => Transform.Position;
}
