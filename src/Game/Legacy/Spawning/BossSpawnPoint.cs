/// <summary>Where the boss stands, with places for its convoy to both sides.</summary>
public sealed class BossSpawnPoint : OwnableObject<SquadSpawnData, BossSpawnPoint>
{
    /// <summary>Children of the point. Each stands for its mirror image, too.</summary>
    public List<SceneObject> ConvoyPointGOs { get; init; } = [];

    public override Vector3 Position => Transform.Position;

    public int ConvoyPointsCount => ConvoyPointGOs.Count * 2;

    public (Vector3 Position, Quaternion Rotation) GetConvoyPoint(int index) => throw new NotImplementedException();
}
