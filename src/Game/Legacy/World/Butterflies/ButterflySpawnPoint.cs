/// <summary>An area with butterflies.</summary>
public sealed class ButterflySpawnPoint : OwnableObject<ButterflySpawner.ButterflySpawnData, ButterflySpawnPoint>
{
    /// <summary>
    /// The spawner looks for ground around it, within the point's radius.
    /// </summary>
    public override Vector3 Position => Transform.Position;
}
