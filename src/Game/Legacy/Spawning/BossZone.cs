/// <summary>The land of the boss, made of the triggers on and below its object, and who is inside it.</summary>
public sealed class BossZone : Singleton<BossZone>
{
    /// <summary>Metres around the land in which its boss fights on: one gets there by running out of the way of its longest run.</summary>
    private const float pursuit = 18;

    private readonly Dictionary<Collider, int> colliderToTriggerCount = [];
    private List<TriggerEvents> triggers = [];

    public static event EventHandler? PlayerInsideStateChanged;

    public bool IsPlayerInside => PlayerSpawner_Legacy.Player.OrNull()?.Trigger is { } trigger && colliderToTriggerCount.ContainsKey(trigger);

    /// <param name="place">In the world.</param>
    /// <param name="margin">Metres around the land that count, too. It lies at an angle, so a place within it comes back a hair aside.</param>
    public bool Contains(Vector3 place, float margin = 0.01f)
    {
        foreach (var trigger in triggers)
        {
            if (trigger.Find<Collider>() is { } land && (land.ClosestPoint(place) - place).IsShorter(margin)) { return true; }
        }
        return false;
    }

    /// <summary>A fight that has begun in the land goes on there.</summary>
    public bool IsWithinPursuit(Vector3 place) => Contains(place, pursuit);

    protected override void OnSingletonInitialize()
    {
        triggers = SceneObject.FindAllInChildren<TriggerEvents>();
        foreach (var trigger in triggers)
        {
            trigger.TriggerEntered += OnTriggerEntered;
            trigger.TriggerExited += OnTriggerExited;
        }
    }

    protected override void OnSingletonDestroy()
    {
        foreach (var trigger in triggers)
        {
            trigger.TriggerEntered -= OnTriggerEntered;
            trigger.TriggerExited -= OnTriggerExited;
        }
    }

    private void OnTriggerEntered(object? sender, TriggerEventArgs args) => Count(args.OtherCollider, 1);

    private void OnTriggerExited(object? sender, TriggerEventArgs args) => Count(args.OtherCollider, -1);

    /// <summary>Whoever leaves one trigger for another is still inside.</summary>
    private void Count(Collider collider, int change)
    {
        bool wasPlayerInside = IsPlayerInside;
        int count = colliderToTriggerCount.GetValueOrDefault(collider) + change;
        if (count > 0) { colliderToTriggerCount[collider] = count; }
        else { colliderToTriggerCount.Remove(collider); }
        if (IsPlayerInside != wasPlayerInside) { PlayerInsideStateChanged?.Invoke(this, EventArgs.Empty); }
    }
}
