/// <summary>Where the boss stands, with places for its convoy to both sides.</summary>
public sealed class BossSpawnPoint : OwnableObject<SquadSpawnData, BossSpawnPoint>
{
    public override Vector3 Position => Transform.Position;
}
