/// <summary>Gives a thing a random size as it is placed by the anchor.</summary>
public sealed class JointScaleOverride : Component
{
    public float Minimum { get; init; } = 1;

    public float Maximum { get; init; } = 2;
}
