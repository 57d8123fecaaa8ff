/// <summary>Where a creature is, written by its components every frame.</summary>
public sealed class NpcMovementModel : IMovementModel, IGroundOffsetModel
{
    public Vector3 Position { get; set; }

    public Vector3 Center { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public float CurGroundOffset { get; set; } = 1;

    public float TargetGroundOffset { get; set; } = 1;
}
