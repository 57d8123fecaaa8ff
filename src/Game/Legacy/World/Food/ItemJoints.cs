/// <summary>The three anchors of a thing: where it grows, where it is carried and where it is dropped.</summary>
public sealed class ItemJoints(Transform root)
{
    public const string spawnJointName = "Spawn_J";
    public const string pickJointName = "Pick_J";
    public const string dropJointName = "Drop_J";

    public ItemJoint Spawn { get; } = new(root.FindChild(spawnJointName), root);

    public ItemJoint Pick { get; } = new(root.FindChild(pickJointName), root);

    public ItemJoint Drop { get; } = new(root.FindChild(dropJointName), root);
}
