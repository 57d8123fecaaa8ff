/// <summary>Where the player comes into the world: on the ground below.</summary>
public sealed class PlayerSpawnPoint : OwnableObject<Player_Legacy, PlayerSpawnPoint>
{
    public override Vector3 Position => Transform.Position;
}
