/// <summary>Turns an object all the time, about the axes that have a speed.</summary>
public sealed class Rotator_XYZ : Component
{
    /// <summary>Degrees a second about each axis.</summary>
    public Vector3 AngularSpeed { get; set; } = new(0, 0, 360);

    /// <summary>About the axes of the world instead of the object's own.</summary>
    public bool WorldRotation { get; set; }

    /// <summary>Turns on while the game is paused.</summary>
    public bool UseUnscaledDeltaTime { get; set; }

    protected override void OnUpdate()
    {
        var turn = Angles.FromEuler(AngularSpeed * (UseUnscaledDeltaTime ? Time.UnscaledDelta : Time.Delta));
        Transform.Rotation = WorldRotation ? turn * Transform.Rotation : Transform.Rotation * turn;
    }
}
