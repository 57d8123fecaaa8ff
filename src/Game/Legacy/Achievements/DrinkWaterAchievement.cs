/// <summary>How often the player has quenched its thirst.</summary>
public sealed class DrinkWaterAchievement : Achievement
{
    protected override void OnInitializeAchievement() => PlayerDrinker.SaturatedStateChanged += OnSaturatedStateChanged;

    protected override void OnDestroyAchievement() => PlayerDrinker.SaturatedStateChanged -= OnSaturatedStateChanged;

    private void OnSaturatedStateChanged(object? sender, EventArgs args)
    {
        if (sender is PlayerDrinker { IsSaturated: true }) { CurProgress++; }
    }
}
