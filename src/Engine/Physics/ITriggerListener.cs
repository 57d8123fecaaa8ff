namespace Shoalkin.Engine;

/// <summary>A component that is told what comes into touch with the colliders of its object, where one of the two is a trigger.</summary>
public interface ITriggerListener
{
    void OnTriggerEnter(Collider other);

    /// <summary>Called at once when either side is switched off, pooled or destroyed: its components still hold their data.</summary>
    void OnTriggerExit(Collider other);
}
