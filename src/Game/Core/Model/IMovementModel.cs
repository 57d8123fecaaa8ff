/// <summary>Anything that has a place in the world.</summary>
public interface IMovementModel
{
    Vector3 Position { get; }

    /// <summary>The point that stands for the middle of the body.</summary>
    Vector3 Center { get; }

    Quaternion Rotation { get; }
}
