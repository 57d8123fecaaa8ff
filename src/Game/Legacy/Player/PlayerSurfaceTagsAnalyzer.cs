/// <summary>Knows what the player stands on, walks through and could jump from.</summary>
public sealed class PlayerSurfaceTagsAnalyzer : Component, IInitializable
{
    public enum TagType
    {
        Collision = 0,
        Trigger = 1,
        JumpCollider = 2,
    }

    /// <summary>The body lies along the surface.</summary>
    public bool Align { get; private set; }

    /// <summary>Up to this slope, degrees.</summary>
    public float AlignMaxAngle { get; private set; }

    public float CurSlopeLimit { get; private set; }

    public bool Slowing { get; private set; }

    // Parts of the speed that are lost.
    public float MovementSlowingPart { get; private set; }

    public float RotationSlowingPart { get; private set; }

    public bool Slide { get; private set; }

    public float SlideSpeed { get; private set; }

    /// <summary>Degrees.</summary>
    public float SlideAngleMinimum { get; private set; } = 360;

    public bool HasSlipperyJumpSurface { get; private set; }

    public float AllowedJumpAngle { get; private set; }

    public void Initialize() => throw new NotImplementedException();

    public bool CheckIsSlippery(Collider collider, Vector3 normal) => throw new NotImplementedException();

    public bool HasSurfaceTag(Collider collider) => throw new NotImplementedException();

    public SurfaceTag? TryGetSurfaceTag(Collider collider) => throw new NotImplementedException();

    public void UpdateSurfaceTags() => throw new NotImplementedException();
}
