namespace Tovik;

/// <summary>Something to be proud of. Each kind watches for its own deed; what has been reached is never lost.</summary>
public abstract class Achievement : Component
{
    public float targetProgress = 1;

    /// <summary>The term of what there is to do.</summary>
    public string description = "";

    /// <summary>What the player's platform calls it. The progress is saved under the same name.</summary>
    public string androidId = "";

    private float curProgress;

    public float CurProgress
    {
        get => curProgress;
        set
        {
            curProgress = Math.Max(curProgress, Math.Min(value, targetProgress));
            AchievementManager.Required.UpdateProgress(this);
        }
    }

    public float CurProgressPerc => curProgress / targetProgress * 100;

    public bool IsMaxProgress => curProgress >= targetProgress || curProgress.NearlyEqual(targetProgress);

    public string Id => androidId;

    /// <summary>Takes the progress that is known from elsewhere. Nobody is told.</summary>
    public void Load(float progress) => curProgress = Math.Clamp(progress, 0, targetProgress);

    /// <summary>Finds out how far the player has come already, and begins to watch.</summary>
    protected abstract void OnInitializeAchievement();

    protected abstract void OnDestroyAchievement();

    protected void Complete() => CurProgress = targetProgress;

    protected sealed override void OnStart() => OnInitializeAchievement();

    protected sealed override void OnDestroy() => OnDestroyAchievement();
}
