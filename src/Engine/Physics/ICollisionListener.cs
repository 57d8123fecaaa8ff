namespace Shoalkin.Engine;

/// <summary>A component that is told what the collider of its object, moved by a <see cref="RigidBody"/>, bumps into.</summary>
public interface ICollisionListener
{
    void OnCollisionStart(Collider other);

    void OnCollisionStop(Collider other);
}
