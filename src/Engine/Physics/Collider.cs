namespace Shoalkin.Engine;

/// <summary>
/// A shape that rays, casts and other colliders can touch while it is active and enabled. It follows its object's place,
/// rotation and scale in the world, however that is moved, and costs nothing while it stands still.
/// </summary>
public abstract class Collider : Component
{
    // While a touch is announced: the side that has not heard of it yet, and whom it touches.
    private static (Collider? Side, Collider? Other) unaware;

    private readonly List<Collider> touching = [];
    private readonly Action follow;
    private bool isTrigger;

    // What the index remembers of a collider.
    internal const int Nowhere = -1;
    internal int Leaf = Nowhere;
    internal bool IsStale;

    /// <summary>On its way through the air or the water, moved by a <see cref="RigidBody"/>.</summary>
    internal bool IsFlung;

    private protected Collider() => follow = Reshape;

    /// <summary>Told when another trigger comes into touch with this one.</summary>
    public event Action<Collider>? TriggerEntered;

    /// <summary>Told when the touch ends, at once if that is because either side is switched off or destroyed.</summary>
    public event Action<Collider>? TriggerExited;

    /// <summary>Told when this collider, moved by a <see cref="RigidBody"/>, bumps into another.</summary>
    public event Action<Collider>? CollisionStarted;

    public event Action<Collider>? CollisionStopped;

    /// <summary>
    /// A trigger stops nothing. It notices the triggers of other objects that reach into it, and nothing else: what is to
    /// be solid and noticed carries a collider for each. Meshes and terrain have no inside to reach into.
    /// </summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger == value) { return; }
            bool wasLive = Leaf != Nowhere;
            if (wasLive) { Leave(); }
            isTrigger = value;
            if (wasLive) { Join(); }
        }
    }

    /// <summary>Layers whose colliders this one neither notices nor bumps into.</summary>
    public LayerMask ExcludedLayers { get; set; }

    /// <summary>The box around the collider in the world.</summary>
    public Bounds WorldBounds
    {
        get
        {
            Measure(out var min, out var max);
            return Bounds.Between(min, max);
        }
    }

    /// <summary>The point of the collider that is nearest to another; that point itself when it is inside.</summary>
    public abstract Vector3 ClosestPoint(Vector3 point);

    /// <summary>Brings the shape in line with the object's pose.</summary>
    internal abstract void Measure(out Vector3 min, out Vector3 max);

    /// <summary>Where a ray comes into the collider from outside. The direction has length 1.</summary>
    internal abstract bool TryMeetRay(Vector3 origin, Vector3 direction, float length, out Impact impact);

    /// <summary>Where a moving body meets the collider; never, if they touch already and do not come nearer.</summary>
    internal abstract bool TryMeet(in RoundedBox body, Vector3 direction, float length, out Impact impact);

    internal abstract bool Touches(in RoundedBox body);

    /// <summary>The way that takes a body out of this collider, or nothing.</summary>
    internal abstract Vector3 PushOut(in RoundedBox body);

    /// <summary>Two colliders that want nothing of each other by their layers or because they belong to one object.</summary>
    internal bool Ignores(Collider other) =>
        SceneObject == other.SceneObject
        || ExcludedLayers.Contains(other.SceneObject.Layer)
        || other.ExcludedLayers.Contains(SceneObject.Layer);

    protected override void OnEnable() => Join();

    protected override void OnDisable() => Leave();

    private void Join()
    {
        ColliderIndex.Add(this);
        Transform.Moved += follow;
    }

    private void Leave()
    {
        Transform.Moved -= follow;
        ColliderIndex.Remove(this);
        while (touching.Count > 0)
        {
            Part(touching[0]);
        }
    }

    /// <summary>The pose or a size may have changed.</summary>
    private protected void Reshape() => ColliderIndex.Follow(this);

    internal List<Collider> Touching => touching;

    internal void Meet(Collider other)
    {
        touching.Add(other);
        other.touching.Add(this);
        unaware = (other, this);
        Tell(Contact.TriggerEnter, other);
        unaware = default;
        // The listener may have ended the touch by now. Then the other side never hears of it.
        if (other.touching.Contains(this)) { other.Tell(Contact.TriggerEnter, this); }
    }

    internal void Part(Collider other)
    {
        touching.Remove(other);
        other.touching.Remove(this);
        if (unaware != (this, other)) { Tell(Contact.TriggerExit, other); }
        if (unaware != (other, this)) { other.Tell(Contact.TriggerExit, this); }
    }

    internal enum Contact
    {
        TriggerEnter,
        TriggerExit,
        CollisionStart,
        CollisionStop,
    }

    internal void Tell(Contact contact, Collider other)
    {
        try
        {
            var listeners = contact switch
            {
                Contact.TriggerEnter => TriggerEntered,
                Contact.TriggerExit => TriggerExited,
                Contact.CollisionStart => CollisionStarted,
                _ => CollisionStopped,
            };
            listeners?.Invoke(other);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{contact} of {this}");
        }

        var components = SceneObject.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i].IsLive) { Tell(contact, other, components[i]); }
        }
    }

    private static void Tell(Contact contact, Collider other, Component component)
    {
        using var chance = Dice.Of(component);
        try
        {
            switch (contact)
            {
                case Contact.TriggerEnter: (component as ITriggerListener)?.OnTriggerEnter(other); break;
                case Contact.TriggerExit: (component as ITriggerListener)?.OnTriggerExit(other); break;
                case Contact.CollisionStart: (component as ICollisionListener)?.OnCollisionStart(other); break;
                case Contact.CollisionStop: (component as ICollisionListener)?.OnCollisionStop(other); break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{contact} of {component}");
        }
    }
}
