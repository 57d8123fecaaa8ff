/// <summary>Who swims at a height above the ground.</summary>
public interface IGroundOffsetModel
{
    float CurGroundOffset { get; }

    float TargetGroundOffset { get; }
}
