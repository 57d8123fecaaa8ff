/// <summary>How the finds of one generation fly, drop and look, and what the dead and the quests yield.</summary>
public abstract class ResourceManagerBase<T> : ManagerSingleton<T>, IResourceManager where T : ResourceManagerBase<T>
{
    /// <summary>Talents raise the pick-up distance by this.</summary>
    public ModChar resourcePickExtraDistance = new(0);

    /// <summary>Coins credited for one coin found in the world.</summary>
    public ModChar forestGemAmount = new(1);

    public bool appearDisappearScaleEffect;
    public float scaleEffectDuration = 0.5f;
    public float dropGravity = -9.8f;

    /// <summary>The distance at which a find starts flying to the player.</summary>
    public float PickStartDistance { get; set; } = 5;

    public float PickCompleteDistance { get; set; } = 1;

    public float PickStartSpeed { get; set; } = 5;

    public float PickAcceleration { get; set; }

    /// <summary>Scale of a find at the end of its flight.</summary>
    public float PickEndScale { get; set; } = 1;

    public float DropMinRadius { get; set; } = 1;

    public float DropMaxRadius { get; set; } = 2;

    /// <summary>Height of the arc in which a drop flies.</summary>
    public float DropMaxHeight { get; set; } = 1;

    /// <summary>Degrees of the sector in which drops land.</summary>
    public float DropSectorAngle { get; set; } = 90;

    public float DropTimeScale { get; set; } = 1;

    /// <summary>Seconds in which a drop grows to its size.</summary>
    public float DropScalingDuration { get; set; } = 0.6f;

    public float DropYOffset { get; set; } = 2;

    public float DropGravity => dropGravity * DropTimeScale;

    /// <summary>Seconds.</summary>
    public float DroppedResourceLifetime { get; set; } = 120;

    public bool Hovering { get; set; } = true;

    public bool Rotation { get; set; } = true;

    /// <summary>Degrees per second.</summary>
    public float RotationSpeed { get; set; } = 90;

    /// <summary>The distance within which finds are in the world.</summary>
    public float GraphicRange { get; set; } = 50;

    public abstract IPlayerBody? Picker { get; }

    public float PickExtraDistance => resourcePickExtraDistance;

    public int ForestGemAmount => (int)forestGemAmount;

    public float ScaleEffectDuration => appearDisappearScaleEffect ? scaleEffectDuration : 0;

    /// <summary>Rolls each row of a drop table by itself. Types that won nothing are absent.</summary>
    public Dictionary<ResourceType, int> CalculateAmount(List<DropResource> dropResourcesTemplate)
    {
        var amounts = new Dictionary<ResourceType, int>();
        foreach (var drop in dropResourcesTemplate)
        {
            if (Dice.Float(0, 100) >= ApplyLuck(drop.Chance)) { continue; }
            amounts[drop.Type] = amounts.GetValueOrDefault(drop.Type) + drop.Amount;
        }
        return amounts;
    }

    protected override void OnManagerInitialize() => Quest.Completed += OnQuestCompleted;

    protected override void OnManagerDestroy() => Quest.Completed -= OnQuestCompleted;

    protected abstract float ApplyLuck(float chance);

    protected abstract void AddCoins(int amount, ResourceOrigin origin);

    private void OnQuestCompleted(Quest quest)
    {
        if (quest.Reward.Coins > 0) { AddCoins(quest.Reward.Coins, ResourceOrigin.Quest); }
    }
}
