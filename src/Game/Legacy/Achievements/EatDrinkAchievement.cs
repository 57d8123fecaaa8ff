/// <summary>Meals finished.</summary>
public sealed class EatDrinkAchievement : Achievement
{
    /// <summary>Quenching one's thirst counts too.</summary>
    public bool countDrinking;

    private PlayerSatietyModel satiety = null!;

    /// <summary>
    /// Has to run before OnInitializeAchievement, which subscribes to the model without a null
    /// check.
    /// </summary>
    public void Construct(PlayerSatietyModel satiety) => this.satiety = satiety;

    protected override void OnInitializeAchievement()
    {
        PlayerEater_Legacy.ateEvent += OnOlderAte;
        PlayerDrinker.Quenched += OnQuenched;
        satiety.EatingFinished += OnEatingFinished;
    }

    protected override void OnDestroyAchievement()
    {
        PlayerEater_Legacy.ateEvent -= OnOlderAte;
        PlayerDrinker.Quenched -= OnQuenched;
        // Tolerates a model that was never handed over, so tearing down works even if Construct
        // did not run.
        satiety?.EatingFinished -= OnEatingFinished;
    }

    private void OnOlderAte(IFood food, float satietyDelta, float thirstDelta, bool wasCured) => CurProgress++;

    private void OnQuenched()
    {
        // The flag is read at each event and not at subscription, so changing it takes effect from
        // the next drink.
        if (countDrinking) { CurProgress++; }
    }

    private void OnEatingFinished(object? sender, PlayerSatietyModel.EatingFinishedArgs args) => CurProgress++;
}
