using Shoalkin.Engine.Graphics;

/// <summary>The camera of the menu. Whoever takes it elsewhere sees it glide back to its place.</summary>
public sealed class MenuCamera : Singleton<MenuCamera>
{
    private Vector3 defaultPosition;
    private Quaternion defaultRotation;

    /// <summary>Without it the camera is left where it is.</summary>
    public Transform? WatchSkinJoint { get; init; }

    /// <summary>How it steps to show all whom it sees beside cards, which need more room than buttons: to the right, up and ahead, metres.</summary>
    public Vector3 RoomForCards { get; init; } = new(-0.35f, 0, 0);

    public Camera Camera { get; private set; } = null!;

    protected override void OnSingletonInitialize()
    {
        Camera = SceneObject.Get<Camera>();
        (defaultPosition, defaultRotation) = (Transform.Position, Transform.Rotation);
    }

    protected override void OnSingletonDestroy() { }

    protected override void OnUpdate()
    {
        if (!WatchSkinJoint.Exists()) { return; }
        float part = Math.Clamp(Time.UnscaledDelta, 0, 1);
        Transform.SetPose(Vector3.Lerp(Transform.Position, defaultPosition, part), Quaternion.Slerp(Transform.Rotation, defaultRotation, part));
    }
}
