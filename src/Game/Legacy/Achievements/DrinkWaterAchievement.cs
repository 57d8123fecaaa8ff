/// <summary>How often the player has quenched its thirst.</summary>
public sealed class DrinkWaterAchievement : Achievement
{
    protected override void OnInitializeAchievement() => PlayerDrinker.Quenched += OnQuenched;

    protected override void OnDestroyAchievement() => PlayerDrinker.Quenched -= OnQuenched;

    private void OnQuenched() => CurProgress++;
}
