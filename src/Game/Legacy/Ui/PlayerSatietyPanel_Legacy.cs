using Tovik.UI;

/// <summary>How long the last drink of the older generation's player still lasts. Its hunger is that of its wounds.</summary>
public sealed class PlayerSatietyPanel_Legacy : Component
{
    public required Bar Bar { get; init; }

    protected override void OnUpdate()
    {
        var drinker = PlayerSpawner_Legacy.Player.OrNull()?.Drinker;
        Bar.SceneObject.SetActive(drinker is not null);
        if (drinker is not null) { Bar.SetValue(drinker.SaturationTimer.TimeLeftNormalized * 100, 100); }
    }
}
