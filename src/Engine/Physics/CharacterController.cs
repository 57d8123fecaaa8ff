namespace Shoalkin.Engine;

/// <summary>On which sides a character ran into something.</summary>
[Flags]
public enum CollisionFlags
{
    None = 0,
    Sides = 1,
    Above = 2,
    Below = 4,
}

/// <summary>
/// Moves its object as an upright capsule that slides along whatever is solid. It does nothing by itself: no gravity, no
/// steps, no turning. Nothing else notices it; what is to be noticed carries a collider. All sizes follow the object's
/// scale along x.
/// </summary>
public sealed class CharacterController : Component
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>The whole height, both round ends included; never less than a ball of the radius.</summary>
    public float Height { get; set; } = 2;

    /// <summary>The middle of the capsule, seen from the object.</summary>
    public Vector3 Center { get; set; }

    /// <summary>The distance that the capsule keeps from everything.</summary>
    public float SkinWidth { get; set; } = 0.08f;

    /// <summary>Shorter moves are not made.</summary>
    public float MinMoveDistance { get; set; } = 0.001f;

    /// <summary>Ground steeper than this, in degrees, counts as a side.</summary>
    public float SlopeLimit { get; set; } = 45;

    /// <summary>Layers that the character passes through.</summary>
    public LayerMask ExcludedLayers { get; set; }

    /// <summary>What the last move ran into.</summary>
    public CollisionFlags CollisionFlags { get; private set; }

    public bool IsGrounded => (CollisionFlags & CollisionFlags.Below) != 0;

    /// <summary>Moves the object as far as the world lets it. While the controller is off nothing happens.</summary>
    public CollisionFlags Move(Vector3 way)
    {
        CollisionFlags = CollisionFlags.None;
        if (!IsActiveAndEnabled || way.Length() < MinMoveDistance) { return CollisionFlags; }

        float scale = MathF.Abs(Transform.Scale.X);
        float reach = (Radius + SkinWidth) * scale;
        float straight = MathF.Max((Height / 2) - Radius, 0) * scale;
        var start = Transform.Position + (Center * scale);
        var body = new RoundedBox(start, new Vector3(0, straight, 0), Quaternion.Identity, reach);

        float steepest = MathF.Cos(SlopeLimit * Angles.ToRadians);
        foreach (var wall in Slide.Move(ref body, way, Transform, ExcludedLayers))
        {
            CollisionFlags |= wall.Y >= steepest ? CollisionFlags.Below : wall.Y <= -steepest ? CollisionFlags.Above : CollisionFlags.Sides;
        }
        Transform.Position += body.Center - start;
        return CollisionFlags;
    }
}
