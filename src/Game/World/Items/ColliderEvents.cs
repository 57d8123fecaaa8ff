/// <summary>Tells others what the collider of its object bumps into.</summary>
public sealed class ColliderEvents : Component, ICollisionListener
{
    public delegate void CollisionHandler(ColliderEvents sender, Collider other);

    public event CollisionHandler? CollisionStarted;

    public event CollisionHandler? CollisionStopped;

    public void OnCollisionStart(Collider other) => CollisionStarted?.Invoke(this, other);

    public void OnCollisionStop(Collider other) => CollisionStopped?.Invoke(this, other);
}
