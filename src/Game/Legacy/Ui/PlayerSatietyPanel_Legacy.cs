/// <summary>
/// Comes when the last drink of the older generation's player wears off. Before that its buff is there to be seen. Its hunger is
/// that of its wounds.
/// </summary>
public sealed class PlayerSatietyPanel_Legacy : Component
{
    /// <summary>The part of a drink that is left then.</summary>
    private const float shownFrom = 0.25f;

    private bool isShown;

    public required ThirstBar ThirstBar { get; init; }

    public required ThirstObject ThirstObject { get; init; }

    protected override void OnUpdate()
    {
        var drinker = PlayerSpawner_Legacy.Player.OrNull()?.Drinker;
        bool isNew = !isShown;
        isShown = drinker is { SaturationTimer.TimeLeftNormalized: < shownFrom };
        ThirstBar.SceneObject.SetActive(isShown);
        ThirstObject.ThirstBackground.Enabled = drinker is { IsLongingForWater: true };
        if (!isShown) { return; }
        float left = drinker!.SaturationTimer.TimeLeftNormalized / shownFrom * 100;
        if (isNew) { ThirstBar.Bar.SetValueInstantly(left, 100); }
        else { ThirstBar.Bar.SetValue(left, 100); }
    }
}
