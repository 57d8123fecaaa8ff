/// <summary>Meals brought to the family.</summary>
public sealed class FeedPackAchievement : Achievement
{
    protected override void OnInitializeAchievement() => PlayerFlockFeeder_Legacy.Fed += OnFed;

    protected override void OnDestroyAchievement() => PlayerFlockFeeder_Legacy.Fed -= OnFed;

    /// <summary>
    /// Adds one per event whatever its arguments hold, so progress is a number of feedings, not an
    /// amount of food.
    /// </summary>
    private void OnFed(object? sender, PlayerFlockFeeder_Legacy.FedArgs args) => CurProgress++;
}
