/// <summary>Whoever comes down from a leap in a fight dazes all enemies around it.</summary>
public sealed class StunByLandingTalent : Talent_Legacy
{
    /// <summary>Seconds for which they are dazed.</summary>
    public float duration = 1.6f;

    /// <summary>Metres, and how many more there are for each further level.</summary>
    public (float First, float More) reach = (3, 0.6f);

    /// <summary>Seconds after which it works again: nobody is held down by leaping up and down.</summary>
    public Timer Cooldown { get; } = new(8, Timer.StartState.Expired);

    public Template? vfxTemplate;

    protected override void OnStart() => PlayerMovement.Landed += OnLanded;

    protected override void OnDestroy() => PlayerMovement.Landed -= OnLanded;

    protected override void OnUpdate() => Cooldown.Tick(Time.Delta);

    private void OnLanded(object? sender, PlayerMovement.LandedArgs args)
    {
        if (!IsAcquired || !Cooldown.Expired || args.byTeleport || PlayerSpawner_Legacy.Player.OrNull() is not { DamageDealer.IsInCombat: true } player) { return; }
        if (!player.StunController.StunAround(reach.First + (reach.More * (CurLevel - 1)), duration)) { return; }
        Cooldown.Restart();
        player.VfxTarget.Apply(vfxTemplate);
    }
}
