/*
 * Keeps the player's contacts up to date around each move iteration. When an iteration starts, the
 * current ground contact is set aside as the previous one; when it ends, a sphere cast down looks
 * for ground anew, the two lists are compared to decide which events to raise, and a longer cast
 * refills the jump colliders. Triggers take a separate path, following the body's enter and exit
 * events as they come. Listeners read the public lists, which are refilled in place.
 */
using System.Linq;

/// <summary>What the player's body touches: the ground after each move, what it could jump off, and the triggers that it is in.</summary>
public sealed class PlayerCollider : Component, IInitializable
{
    /// <summary>Ground this far below the skin still counts as touched.</summary>
    private const float contactReach = 0.1f;

    private const float jumpReach = 0.3f;

    private static readonly CollisionComparer collisionComparer = new();

    /// <summary>
    /// Shared by both casts, so the ground hit must be read before the jump cast overwrites it. It
    /// has room for five hits.
    /// </summary>
    private readonly CastHit[] tempHits = new CastHit[5];
    private IPlayerBody body = null!;

    public delegate void AddCollisionHandler(Collision collision);

    public static event Action? CollisionsUpdated;

    /// <summary>The player touches something else than before, and not just another side of it.</summary>
    public static event EventHandler? CollisionCollidersChanged;

    public static event AddCollisionHandler? addCollisionEvent;

    public static event Action? updateJumpCollidersEvent;

    public static event EventHandler? TriggersUpdated;

    /// <summary>The ground below the body, or nothing.</summary>
    public List<Collision> Collisions { get; } = [];

    /// <summary>Before the last move.</summary>
    public List<Collision> PrevCollisions { get; } = [];

    public List<Collider> JumpColliders { get; } = [];

    public List<Collider> Triggers { get; } = [];

    public bool HasCollisions => Collisions.Count > 0;

    public bool PrevHasCollisions => PrevCollisions.Count > 0;

    public bool HasJumpColliders => JumpColliders.Count > 0;

    /// <summary>When the body last lost the ground.</summary>
    public float LastCollisionTime { get; private set; } = float.MinValue;

    /// <summary>
    /// The body is fetched first because the handlers cast from it. A second call would subscribe
    /// them twice.
    /// </summary>
    public void Initialize()
    {
        body = SceneObject.Get<IPlayerBody>();
        PlayerMovement.moveIterationStartEvent += OnMoveIterationStart;
        PlayerMovement.moveIterationEndEvent += OnMoveIterationEnd;
        body.TriggerEvents.TriggerEntered += OnTriggerEntered;
        body.TriggerEvents.TriggerExited += OnTriggerExited;
    }

    protected override void OnDestroy()
    {
        PlayerMovement.moveIterationStartEvent -= OnMoveIterationStart;
        PlayerMovement.moveIterationEndEvent -= OnMoveIterationEnd;
        // The static events above are released in any case, since they would keep this component
        // referenced; the body's own only while it exists.
        if (!body.Exists()) { return; }
        body.TriggerEvents.TriggerEntered -= OnTriggerEntered;
        body.TriggerEvents.TriggerExited -= OnTriggerExited;
    }

    private void OnMoveIterationStart()
    {
        PrevCollisions.Clear();
        PrevCollisions.AddRange(Collisions);
        // From here until the iteration ends, HasCollisions is false.
        Collisions.Clear();
    }

    private void OnMoveIterationEnd(bool hasMoved)
    {
        FindGround();
        // Who rests does not lose the ground.
        if (!hasMoved && !HasCollisions) { Collisions.AddRange(PrevCollisions); }
        // Comes after the contacts of a resting player are restored, so that rest does not count
        // as losing the ground.
        if (!HasCollisions && PrevHasCollisions) { LastCollisionTime = Time.Now; }

        // A changed normal on the same collider raises this event but not the next. Both come
        // before the jump colliders are renewed, so their listeners still see the former ones.
        if (!Collisions.SequenceEqual(PrevCollisions, collisionComparer)) { CollisionsUpdated?.Invoke(); }
        if (GroundOf(Collisions) != GroundOf(PrevCollisions)) { CollisionCollidersChanged?.Invoke(this, EventArgs.Empty); }
        FindJumpColliders();
    }

    private void FindGround()
    {
        if (CastDown(contactReach, PlayerManager_Legacy.Required.ColliderLayerMask) == 0) { return; }
        var collision = new Collision(tempHits[0].Collider, tempHits[0].Normal);
        Collisions.Add(collision);
        addCollisionEvent?.Invoke(collision);
    }

    private void FindJumpColliders()
    {
        JumpColliders.Clear();
        int count = CastDown(jumpReach, PlayerManager_Legacy.Required.JumpLayerMask);
        for (int i = 0; i < count; i++)
        {
            JumpColliders.Add(tempHits[i].Collider);
        }
        // Raised after each iteration, even if the list is the same as before.
        updateJumpCollidersEvent?.Invoke();
    }

    /// <summary>Nearest first.</summary>
    private int CastDown(float reach, LayerMask mask)
    {
        var movement = body.Movement;
        // The skin width is added to the reach: with a skin of 0.08, ground is sought 0.18 down
        // and jump colliders 0.38.
        return Physics.CastSphere(
            movement.CharControllerCenter, movement.CharControllerScaledRadius, -Vector3.UnitY, movement.CharControllerSkinWidth + reach, mask, tempHits);
    }

    private static Collider? GroundOf(List<Collision> collisions) => collisions.Count > 0 ? collisions[0].collider : null;

    private void OnTriggerEntered(object? sender, TriggerEventArgs args)
    {
        Triggers.Add(args.OtherCollider);
        TriggersUpdated?.Invoke(this, EventArgs.Empty);
    }

    private void OnTriggerExited(object? sender, TriggerEventArgs args)
    {
        // Removes one entry, and stays silent if the collider was not listed.
        if (Triggers.Remove(args.OtherCollider)) { TriggersUpdated?.Invoke(this, EventArgs.Empty); }
    }

    public readonly record struct Collision(Collider collider, Vector3 normal);

    /// <summary>Takes normals that hardly differ as the same.</summary>
    public sealed class CollisionComparer : IEqualityComparer<Collision>
    {
        /// <summary>
        /// The limit is on the squared length: normals 0.000005 apart give 2.5e-11 and are equal,
        /// 0.00002 apart give 4e-10 and are not.
        /// </summary>
        public bool Equals(Collision x, Collision y) => x.collider == y.collider && (x.normal - y.normal).LengthSquared() < 1e-10f;

        /// <summary>
        /// Leaves the normal out, because contacts that count as equal may differ slightly in it
        /// and must still share a hash.
        /// </summary>
        public int GetHashCode(Collision collision) => collision.collider.GetHashCode();
    }
}
