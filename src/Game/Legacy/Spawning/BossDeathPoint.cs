/// <summary>Where the last boss goes to die.</summary>
public sealed class BossDeathPoint : OwnableObject<SquadSpawnData, BossDeathPoint>
{
    public override Vector3 Position => Transform.Position;
}
