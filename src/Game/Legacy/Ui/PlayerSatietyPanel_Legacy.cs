/// <summary>How long the last drink of the older generation's player still lasts. Its hunger is that of its wounds.</summary>
public sealed class PlayerSatietyPanel_Legacy : Component
{
    public required ThirstBar ThirstBar { get; init; }

    public required ThirstObject ThirstObject { get; init; }

    protected override void OnUpdate()
    {
        var drinker = PlayerSpawner_Legacy.Player.OrNull()?.Drinker;
        ThirstBar.SceneObject.SetActive(drinker is not null);
        ThirstObject.ThirstBackground.Enabled = drinker is { IsThirsty: true };
        if (drinker is not null) { ThirstBar.Bar.SetValue(drinker.SaturationTimer.TimeLeftNormalized * 100, 100); }
    }
}
