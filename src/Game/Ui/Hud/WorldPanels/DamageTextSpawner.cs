using Tovik.UI;

/// <summary>Raises a number from each hit that one creature takes. All spawners share the numbers that have done their work.</summary>
public sealed class DamageTextSpawner : Component
{
    private static readonly List<DamageText> pool = [];

    private readonly List<DamageText> spawned = [];
    private UIManager uiManager = null!;
    private DamageTextFactory damageTextFactory = null!;
    private NpcModel? npcModel;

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

    public void Enable(NpcModel npc)
    {
        Disable();
        npcModel = npc;
        npc.combat.damageTaker.DamageTaken += OnDamageTaken;
    }

    /// <summary>Numbers that are on their way stay until their end.</summary>
    public void Disable()
    {
        if (npcModel is null) { return; }
        npcModel.combat.damageTaker.DamageTaken -= OnDamageTaken;
        npcModel = null;
    }

    protected override void OnDestroy() => Disable();

    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args) => SpawnText(args.actualDamage, args.damageInfo.damageTypeFlags);

    private void SpawnText(float damage, DamageType damageTypes)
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
        text.Spawn(damage, damageTypes, PushToPool);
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
