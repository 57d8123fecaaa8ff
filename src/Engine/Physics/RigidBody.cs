namespace Shoalkin.Engine;

/// <summary>
/// Flings its object about: a coin from a chest, say. The object flies at its velocity, stops at whatever is solid,
/// does not bounce, rubs and comes to rest. It never turns, and flung things pass through each other. It moves once a
/// frame, so that its way looks smooth at any rate. Gravity is the game's business.
/// </summary>
public sealed class RigidBody : Component
{
    /// <summary>The distance that a flung thing keeps from what it lies on.</summary>
    private const float Gap = 0.01f;

    /// <summary>How far up the surface must face that carries a thing: at the top of its way it would come to rest against a wall.</summary>
    private const float LeastSupport = 0.3f;

    private static readonly List<RigidBody> active = [];
    private static readonly List<VolumeCollider> shapes = [];
    private static readonly List<Collider> touched = [];

    private readonly List<Collider> touching = [];
    private VolumeCollider? shape;

    /// <summary>A kinematic body stays wherever its object is put.</summary>
    public bool IsKinematic { get; set; }

    /// <summary>In units a second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Something solid carried it in its last move.</summary>
    public bool IsSupported { get; private set; }

    /// <summary>How much of the push against a surface slows the way along it. With 1 a thing rests on slopes up to 45 degrees.</summary>
    public float Friction { get; set; } = 1;

    internal static void MoveAll(float seconds)
    {
        if (seconds == 0) { return; }
        // From the end, because listeners may switch bodies off.
        for (int i = active.Count - 1; i >= 0; i--)
        {
            if (i < active.Count) { active[i].Move(seconds); }
        }
    }

    protected override void OnEnable() => active.Add(this);

    protected override void OnDisable()
    {
        active.Remove(this);
        Take(null);
    }

    private void Move(float seconds)
    {
        Take(IsKinematic ? null : FindShape());
        IsSupported = false;
        if (IsKinematic) { return; }
        if (shape is null)
        {
            Transform.Position += Velocity * seconds;
            return;
        }

        shape.Measure(out _, out _);
        var body = shape.Body;
        body.Radius += Gap;
        var start = body.Center;
        foreach (var wall in Slide.Move(ref body, Velocity * seconds, Transform, shape.ExcludedLayers))
        {
            IsSupported |= wall.Y > LeastSupport;
            Rub(wall);
        }
        Transform.Position += body.Center - start;

        body.Radius += Gap;
        UpdateContacts(body);
    }

    private void Rub(Vector3 wall)
    {
        float push = -Vector3.Dot(Velocity, wall);
        if (push <= 0) { return; }
        var along = Velocity + (wall * push);
        float speed = along.Length();
        Velocity = speed <= push * Friction ? Vector3.Zero : along * (1 - (push * Friction / speed));
    }

    private void UpdateContacts(in RoundedBox body)
    {
        touched.Clear();
        Slide.FindTouched(body, Transform, shape!.ExcludedLayers, touched);
        for (int i = touching.Count - 1; i >= 0; i--)
        {
            if (i < touching.Count && !touched.Contains(touching[i])) { Part(touching[i]); }
        }
        foreach (var collider in touched)
        {
            // A listener may have switched the body off.
            if (shape is null) { return; }
            if (touching.Contains(collider)) { continue; }
            touching.Add(collider);
            shape.Tell(Collider.Contact.CollisionStart, collider);
        }
    }

    private void Part(Collider other)
    {
        touching.Remove(other);
        shape?.Tell(Collider.Contact.CollisionStop, other);
    }

    /// <summary>The first solid collider of the object that is switched on. Without one it flies through everything.</summary>
    private VolumeCollider? FindShape()
    {
        shapes.Clear();
        SceneObject.FindAllInChildren(shapes);
        foreach (var candidate in shapes)
        {
            if (candidate.Enabled && !candidate.IsTrigger) { return candidate; }
        }
        return null;
    }

    private void Take(VolumeCollider? next)
    {
        if (next == shape) { return; }
        while (shape is not null && touching.Count > 0)
        {
            Part(touching[^1]);
        }
        if (shape is not null) { shape.IsFlung = false; }
        shape = next;
        if (shape is not null) { shape.IsFlung = true; }
    }
}
