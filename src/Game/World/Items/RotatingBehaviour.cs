/// <summary>Spins a thing evenly about its own axes. The owner advances it every frame.</summary>
public sealed class RotatingBehaviour
{
    /// <summary>Degrees per second about each axis.</summary>
    private Vector3 rotationSpeed = new(90);

    private SceneObject? spinning;

    /// <param name="item">What turns.</param>
    /// <param name="angularSpeed">Degrees per second about each axis.</param>
    /// <param name="eulerOffset">Degrees by which it is turned at once.</param>
    /// <param name="timeOffset">Seconds that count as passed already.</param>
    public void Setup(SceneObject item, Vector3 angularSpeed, Vector3 eulerOffset = default, float timeOffset = 0)
    {
        spinning = item;
        rotationSpeed = angularSpeed;
        Rotate(eulerOffset);
        Rotate(angularSpeed * timeOffset);
    }

    public void Rotate(Vector3 eulerAngles)
    {
        if (spinning is null || eulerAngles == Vector3.Zero) { return; }
        spinning.Transform.LocalRotation *= Angles.FromEuler(eulerAngles);
    }

    public void Update(float deltaTime) => Rotate(rotationSpeed * deltaTime);
}
