using System.Runtime.InteropServices;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine;

/// <summary>
/// Where a scene object is, and its place in the hierarchy. X points right, Y up, Z forward; positive yaw turns
/// right. Angles are in degrees.
/// </summary>
public sealed class Transform : ILifetime
{
    private readonly List<Transform> children = [];
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Vector3 position;
    private Quaternion rotation = Quaternion.Identity;
    private Vector3 scale = Vector3.One;
    private bool isStale;

    /// <summary>Neither turned nor stretched, like most that only hold others together: what is below is found more quickly.</summary>
    private bool isPlain;

    /// <summary>Raised when the pose in the world may have changed, also by a parent's move; not again until somebody has looked at it.</summary>
    internal event Action? Moved;

    internal Transform(SceneObject owner, Transform? parent)
    {
        SceneObject = owner;
        Parent = parent;
        isStale = parent is not null;
        Siblings.Add(this);
    }

    public SceneObject SceneObject { get; }

    public string Name => SceneObject.Name;

    public bool IsDestroyed => SceneObject.IsDestroyed;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => children;

    /// <summary>The rectangle of something on a canvas; null for things in the world.</summary>
    public RectangleTransform? Rectangle { get; internal set; }

    public Transform Root => Parent is null ? this : Parent.Root;

    /// <summary>Has grown if the pose in the world may have changed since somebody last looked at it: a cheap way to see that something moved.</summary>
    public int Version { get; private set; }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set { localPosition = value; Touch(); }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set { localRotation = value; Touch(); }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set { localScale = value; Touch(); }
    }

    public Vector3 Position
    {
        get { Refresh(); return position; }
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get { Refresh(); return rotation; }
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The scale in the world, axis by axis; shear of turned and stretched parents is left out.</summary>
    public Vector3 Scale
    {
        get { Refresh(); return scale; }
    }

    /// <summary>Pitch, yaw and roll of the rotation in the world, each within 0..360.</summary>
    public Vector3 EulerAngles
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The Y of <see cref="EulerAngles"/>, without the work for the others.</summary>
    public float Yaw => Angles.YawOf(Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 Matrix
    {
        get
        {
            Refresh();
            return Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);
        }
    }

    public void SetPose(Vector3 newPosition, Quaternion newRotation)
    {
        localPosition = Parent is null ? newPosition : Parent.ToLocal(newPosition);
        localRotation = Parent is null ? newRotation : Quaternion.Inverse(Parent.Rotation) * newRotation;
        Touch();
    }

    /// <summary>A point of this object's space, in the world.</summary>
    public Vector3 ToWorld(Vector3 point)
    {
        Refresh();
        return position + Vector3.Transform(point * scale, rotation);
    }

    /// <summary>A point of the world, in this object's space. An axis of scale 0 gives 0.</summary>
    public Vector3 ToLocal(Vector3 point)
    {
        Refresh();
        if (isPlain) { return point - position; }
        var turned = Vector3.Transform(point - position, Quaternion.Inverse(rotation));
        return new Vector3(
            scale.X == 0 ? 0 : turned.X / scale.X,
            scale.Y == 0 ? 0 : turned.Y / scale.Y,
            scale.Z == 0 ? 0 : turned.Z / scale.Z);
    }

    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Rotation));

    public void LookAt(Vector3 target) => Rotation = Angles.Look(target - Position);

    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(axis, degrees * Angles.ToRadians);
        SetPose(point + Vector3.Transform(Position - point, turn), turn * Rotation);
    }

    /// <summary>
    /// Moves the object below another, or to the top of its scene. The pose in the world stays unless told otherwise.
    /// A destroyed object has left the hierarchy and never comes back.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorldPose = true)
    {
        if (parent == Parent || IsDestroyed) { return; }
        if (parent is not null && parent.IsWithin(this))
        {
            throw new InvalidOperationException($"{Name} cannot go below {parent.Name}, which is part of it.");
        }

        Refresh();
        var (oldPosition, oldRotation, oldScale) = (position, rotation, scale);
        bool wasActive = SceneObject.IsActive;

        (Parent is null ? SceneObject.Scene.RootList : Parent.children).Remove(this);
        Parent = parent;
        if (parent is not null) { SceneObject.SetScene(parent.SceneObject.Scene); }
        (parent is null ? SceneObject.Scene.RootList : parent.children).Add(this);

        if (keepWorldPose)
        {
            var parentScale = parent?.Scale ?? Vector3.One;
            localPosition = parent is null ? oldPosition : parent.ToLocal(oldPosition);
            localRotation = parent is null ? oldRotation : Quaternion.Inverse(parent.Rotation) * oldRotation;
            localScale = new Vector3(
                parentScale.X == 0 ? localScale.X : oldScale.X / parentScale.X,
                parentScale.Y == 0 ? localScale.Y : oldScale.Y / parentScale.Y,
                parentScale.Z == 0 ? localScale.Z : oldScale.Z / parentScale.Z);
        }
        Touch();
        Rectangle?.Reparent(keepWorldPose);
        SceneObject.RefreshActivity(wasActive);
    }

    /// <summary>The place among the siblings; on a canvas, later ones are drawn on top.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            int current = siblings.IndexOf(this);
            int index = Math.Clamp(value, 0, siblings.Count - 1);
            if (index == current) { return; }
            siblings.RemoveAt(current);
            siblings.Insert(index, this);
        }
    }

    public bool IsWithin(Transform ancestor)
    {
        for (var candidate = this; candidate is not null; candidate = candidate.Parent)
        {
            if (candidate == ancestor) { return true; }
        }
        return false;
    }

    /// <summary>The first direct child of that name.</summary>
    public Transform? FindChild(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name) { return child; }
        }
        return null;
    }

    internal List<Transform> ChildList => children;

    private List<Transform> Siblings => Parent is null ? SceneObject.Scene.RootList : Parent.children;

    internal void Detach() => Siblings.Remove(this);

    private void Touch()
    {
        // Nobody has looked since the last time, neither here nor at what is below: who looks there refreshes all above it.
        if (isStale) { return; }
        Version++;
        isStale = true;
        Moved?.Invoke();
        foreach (var child in CollectionsMarshal.AsSpan(children))
        {
            child.Touch();
        }
    }

    private void Refresh()
    {
        if (!isStale) { return; }
        isStale = false;

        Parent?.Refresh();
        if (Parent is null or { isPlain: true })
        {
            (position, rotation, scale) = (localPosition, localRotation, localScale);
            if (Parent is not null) { position += Parent.position; }
        }
        else
        {
            position = Parent.position + Vector3.Transform(localPosition * Parent.scale, Parent.rotation);
            rotation = Parent.rotation * localRotation;
            scale = Parent.scale * localScale;
        }
        isPlain = rotation.IsIdentity && scale == Vector3.One;
    }
}
