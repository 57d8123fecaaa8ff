/// <summary>How long the last drink of the older generation's player still lasts. Its hunger is that of its wounds.</summary>
public sealed class PlayerSatietyPanel_Legacy : Component
{
    private bool isShown;

    public required ThirstBar ThirstBar { get; init; }

    public required ThirstObject ThirstObject { get; init; }

    protected override void OnUpdate()
    {
        var drinker = PlayerSpawner_Legacy.Player.OrNull()?.Drinker;
        bool isNew = !isShown;
        isShown = drinker is not null;
        ThirstBar.SceneObject.SetActive(isShown);
        ThirstObject.ThirstBackground.Enabled = drinker is { IsThirsty: true };
        if (drinker is null) { return; }
        float left = drinker.SaturationTimer.TimeLeftNormalized * 100;
        if (isNew) { ThirstBar.Bar.SetValueInstantly(left, 100); }
        else { ThirstBar.Bar.SetValue(left, 100); }
    }
}
