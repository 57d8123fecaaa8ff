public readonly record struct TriggerEventArgs(Collider OtherCollider);

/// <summary>Tells others what comes into and leaves the trigger on the same object. Switched off, it parts from all that is inside.</summary>
public sealed class TriggerEvents : Component, ITriggerListener
{
    private readonly List<Collider> enteredTriggers = [];

    public event EventHandler<TriggerEventArgs>? TriggerEntered;

    public event EventHandler<TriggerEventArgs>? TriggerExited;

    public void OnTriggerEnter(Collider other)
    {
        if (!enteredTriggers.Contains(other)) { enteredTriggers.Add(other); }
        TriggerEntered?.Invoke(this, new TriggerEventArgs(other));
    }

    public void OnTriggerExit(Collider other)
    {
        enteredTriggers.Remove(other);
        TriggerExited?.Invoke(this, new TriggerEventArgs(other));
    }

    protected override void OnDisable()
    {
        if (ApplicationQuittingChecker.IsQuitting) { return; }
        while (enteredTriggers.Count > 0)
        {
            OnTriggerExit(enteredTriggers[0]);
        }
    }
}
