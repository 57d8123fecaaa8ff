namespace Shoalkin.Engine;

/// <summary>A component that is told which triggers come into touch with those of its object.</summary>
public interface ITriggerListener
{
    void OnTriggerEnter(Collider other);

    /// <summary>Called at once when either side is switched off, pooled or destroyed: its components still hold their data.</summary>
    void OnTriggerExit(Collider other);
}
