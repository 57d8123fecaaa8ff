/// <summary>Whoever strikes at the player and misses gets its tail, and is stunned for a moment.</summary>
public sealed class StunByDodgeTalent : Talent
{
    private const float seconds = 1.2f;

    private DamageTakerModel damageTaker = null!;

    public void Construct(PlayerModel playerModel) => damageTaker = playerModel.combat.damageTaker;

    protected override void OnStart() => damageTaker.Dodged += OnDodged;

    protected override void OnDestroy() => damageTaker.Dodged -= OnDodged;

    private void OnDodged(object? sender, DamageTakerModel.DodgedArgs args)
    {
        if (IsAcquired) { PlayerSpawner.Player.OrNull()?.Find<PlayerStunController>()?.InflictStun(args.attacker, StunModel.StunType.Standard, seconds); }
    }
}
