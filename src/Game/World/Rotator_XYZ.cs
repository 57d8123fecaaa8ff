/// <summary>Turns an object all the time.</summary>
public sealed class Rotator_XYZ : Component
{
    /// <summary>About the axes of the world instead of the object's own.</summary>
    public bool WorldRotation { get; set; }

    /// <summary>Turns on while the game is paused.</summary>
    public bool UseUnscaledDeltaTime { get; set; }

    /// <summary>Degrees per second, as the other two.</summary>
    public float XAngularSpeed { get; set; } = 360;

    public float YAngularSpeed { get; set; } = 360;

    public float ZAngularSpeed { get; set; } = 360;

    /// <summary>Whether it turns about this axis at all.</summary>
    public bool XRotation { get; set; }

    public bool YRotation { get; set; }

    public bool ZRotation { get; set; } = true;

    protected override void OnUpdate()
    {
        float deltaTime = UseUnscaledDeltaTime ? Time.UnscaledDelta : Time.Delta;
        var speed = new Vector3(XRotation ? XAngularSpeed : 0, YRotation ? YAngularSpeed : 0, ZRotation ? ZAngularSpeed : 0);
        var turn = Angles.FromEuler(speed * deltaTime);
        Transform.Rotation = WorldRotation ? turn * Transform.Rotation : Transform.Rotation * turn;
    }
}
