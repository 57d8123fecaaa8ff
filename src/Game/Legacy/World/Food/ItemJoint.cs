/// <summary>How a thing lies in relation to one of its anchors.</summary>
public sealed class ItemJoint
{
    private readonly Vector3 position;
    private readonly Quaternion rotation = Quaternion.Identity;
    private readonly Vector3 scale = Vector3.One;
    private readonly JointAngleModifiers? angles;
    private readonly JointScaleOverride? scales;

    /// <param name="anchor">A child of the thing. Without one the thing lies as it was made.</param>
    /// <param name="root">The thing.</param>
    public ItemJoint(Transform? anchor, Transform root)
    {
        if (anchor is null) { return; }
        rotation = root.Rotation * Quaternion.Inverse(anchor.Rotation);
        position = Vector3.Transform(root.Position - anchor.Position, rotation) / anchor.LocalScale;
        scale = Vector3.One / anchor.LocalScale;
        angles = anchor.SceneObject.Find<JointAngleModifiers>();
        scales = anchor.SceneObject.Find<JointScaleOverride>();
    }

    /// <summary>Where the thing is when its anchor is at a place. What is left to chance is drawn anew each time.</summary>
    /// <param name="originPosition">Where the anchor is.</param>
    /// <param name="originRotation">How it is turned.</param>
    /// <param name="startScale">The thing's own size.</param>
    public ItemPose Use(Vector3 originPosition, Quaternion originRotation, Vector3 startScale)
    {
        var turn = rotation;
        if (angles is not null)
        {
            float yaw = Spread(angles.GlobalYSpread);
            var spread = angles.LocalAnglesSpread;
            turn = Angles.FromEuler(0, yaw) * rotation * Angles.FromEuler(Spread(spread.X), Spread(spread.Y), Spread(spread.Z));
        }
        var factor = scales is null ? scale : new Vector3(Dice.Float(scales.Minimum, scales.Maximum));
        return new ItemPose(originPosition + Vector3.Transform(position, originRotation), originRotation * turn, startScale * factor);
    }

    private static float Spread(float limit) => Dice.Float(-limit, limit);
}

/// <param name="Position">In the world.</param>
/// <param name="Rotation">In the world.</param>
/// <param name="Scale">Beside its brothers and sisters.</param>
public readonly record struct ItemPose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public void ApplyTo(Transform transform)
    {
        transform.SetPose(Position, Rotation);
        transform.LocalScale = Scale;
    }
}
