/// <summary>Meals finished.</summary>
public sealed class EatDrinkAchievement : Achievement
{
    /// <summary>Quenching one's thirst counts too.</summary>
    public bool countDrinking;

    private PlayerSatietyModel satiety = null!;

    public void Construct(PlayerSatietyModel satiety) => this.satiety = satiety;

    /// <summary>
    /// Counts on from the loaded progress, one for each event.
    /// </summary>
    protected override void OnInitializeAchievement() => satiety.EatingFinished += OnEatingFinished;

    /// <summary>
    /// If Construct has not run, satiety is null and there is nothing to unsubscribe from.
    /// </summary>
    protected override void OnDestroyAchievement() => satiety?.EatingFinished -= OnEatingFinished;

    private void OnEatingFinished(object? sender, PlayerSatietyModel.EatingFinishedArgs args) => CurProgress++;
}
