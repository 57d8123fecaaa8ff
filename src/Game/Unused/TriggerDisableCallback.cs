public delegate void TriggerExitHandler(Collider trigger);

/// <summary>Announces that a trigger on its object or below it was switched off.</summary>
public sealed class TriggerDisableCallback : Component
{
    private Collider? trigger;

    public static event TriggerExitHandler? triggerDisableEvent;

    protected override void OnDisable()
    {
        trigger ??= FindInChildren<Collider>(inactive: true);
        if (trigger is not null) { triggerDisableEvent?.Invoke(trigger); }
    }
}
