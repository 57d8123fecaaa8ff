/// <summary>Turns a thing at random as it is placed by the anchor.</summary>
public sealed class JointAngleModifiers : Component
{
    /// <summary>Degrees to either side, for each axis of the thing.</summary>
    public Vector3 LocalAnglesSpread { get; init; }

    /// <summary>Degrees to either side around the vertical.</summary>
    public float GlobalYSpread { get; init; }
}
