using Tovik.UI;

/// <summary>Raises numbers over a creature. All spawners share the numbers that have done their work.</summary>
public abstract class DamageTextSpawnerBase : Component
{
    private static readonly List<DamageText> pool = [];

    private readonly List<DamageText> spawned = [];
    private readonly Action<DamageText> pushToPool;
    private UIManager uiManager = null!;
    private DamageTextFactory damageTextFactory = null!;

    protected DamageTextSpawnerBase() => pushToPool = PushToPool;

    public enum PositionType
    {
        /// <summary>Numbers appear where the spawner is.</summary>
        Simple = 0,

        /// <summary>Numbers appear above the part of the bar that is being lost.</summary>
        AboveFallValue = 1,
    }

    public PositionType positionType;

    public required Template TextTemplate { get; init; }

    public Bar? HealthBar { get; init; }

    public void Construct(UIManager uiManager, DamageTextFactory damageTextFactory)
    {
        this.uiManager = uiManager;
        this.damageTextFactory = damageTextFactory;
    }

    /// <summary>Numbers that are on their way stay until their end.</summary>
    public abstract void Disable();

    protected override void OnDestroy() => Disable();

    protected void SpawnText(float damage, DamageType damageTypes)
    {
        foreach (var shown in spawned)
        {
            if (shown.DamageTypes != damageTypes || shown.SpawnTime + uiManager.DamageAddTime <= Time.Now) { continue; }
            shown.IncreaseAmount(damage);
            return;
        }
        var text = PullFromPool();
        text.Transform.SiblingIndex = int.MaxValue;
        text.Transform.Position = FindPlace();
        text.Spawn(damage, damageTypes, pushToPool);
        spawned.Add(text);
    }

    private Vector3 FindPlace()
    {
        if (positionType == PositionType.Simple || HealthBar is null) { return Transform.Position; }
        var bar = HealthBar.Transform.Rectangle!.Rect;
        float middle = (HealthBar.CurValuePart + HealthBar.TargetValuePart) / 2;
        return HealthBar.Transform.ToWorld(new Vector3(bar.X + (bar.Width * middle), bar.Top, 0));
    }

    private DamageText PullFromPool()
    {
        // A number that rests goes with the panel that it was last shown on.
        pool.RemoveAll(static resting => resting.IsDestroyed);
        if (pool.Count == 0) { return damageTextFactory.Create(TextTemplate, Transform); }
        var text = pool[^1];
        pool.RemoveAt(pool.Count - 1);
        text.Transform.SetParent(Transform);
        text.SceneObject.SetActive(true);
        return text;
    }

    private void PushToPool(DamageText text)
    {
        spawned.Remove(text);
        text.SceneObject.SetActive(false);
        pool.Add(text);
    }
}
