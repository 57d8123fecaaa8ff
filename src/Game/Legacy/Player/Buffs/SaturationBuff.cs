/// <summary>The older generation's player has drunk, and is not thirsty again yet.</summary>
public sealed class SaturationBuff : PlayerBuff
{
    public static bool IsSaturated => Drinker is { IsSaturated: true };

    /// <summary>
    /// Read from the drinker's timer at each call; with no player in the world it is 0.
    /// </summary>
    public override float NormalizedBuffValue => Drinker?.SaturationTimer.TimeLeftNormalized ?? 0;

    private static PlayerDrinker? Drinker => PlayerSpawner_Legacy.Player.OrNull()?.Drinker;

    protected override void OnStart()
    {
        PlayerDrinker.SaturatedStateChanged += OnSaturatedStateChanged;
        // The event tells only of changes, so a player who is saturated already has to be looked
        // at here.
        if (IsSaturated) { TurnOn(); }
    }

    protected override void OnDestroy() => PlayerDrinker.SaturatedStateChanged -= OnSaturatedStateChanged;

    private void OnSaturatedStateChanged(object? sender, EventArgs args)
    {
        // The state is read afresh, not taken from the event. TurnOff does nothing if the buff is
        // off already, whereas TurnOn applies the modifiers again.
        if (IsSaturated) { TurnOn(); }
        else { TurnOff(); }
    }
}
