/// <summary>
/// Whom the older generation's player fights: at first whoever stands before it, then whoever it has bitten last, also while it
/// darts off past others and comes back. Only who is beaten, gone or far away is let go, or who is left for another that the
/// player goes up to.
/// </summary>
public sealed class PlayerRival(PlayerDamageDealer_Legacy dealer, Player_Legacy player)
{
    /// <summary>Seconds of going straight up to another after which the player does not just run past it.</summary>
    private const float resolve = 0.3f;

    private DamageTaker_Legacy? other;
    private float approach;
    private bool isDodging;

    public DamageTaker_Legacy? Current { get; private set; }

    /// <summary>Somebody attacks who is about as near as the easy prey that it has set out for.</summary>
    public bool ComesBefore(DamageTaker_Legacy prey) =>
        (Current ?? FindDanger()?.DamageTaker) is { } attacker && dealer.IsFightingNear(attacker) && IsPreyBeside(prey, attacker)
        && DistanceOf(attacker) < DistanceOf(prey) + PlayerDamageDealer_Legacy.LastStride;

    private Vector2 Push => player.InputHandler.attackCommand.Steering;

    /// <summary>To be called when it is known whom the player faces.</summary>
    public void Update(float deltaTime)
    {
        if (dealer.LastAttackTarget is not { } last || !dealer.IsFightingNear(last))
        {
            (Current, other) = (FindAhead(), null);
            return;
        }
        var faced = dealer.PriorityTarget;
        if (faced == last || IsPreyBeside(faced, last)) { faced = null; }
        if (faced != other) { (other, approach) = (faced, 0); }
        // Whoever gets out of the way of a blow does not choose where to.
        isDodging = Push != Vector2.Zero && (isDodging || IsStrikingPlayer(last));
        if (faced is not null && IsGoingTo(faced) && !isDodging) { approach += deltaTime; }
        Current = approach > resolve && dealer.AttackTarget == other ? other : last;
    }

    /// <summary>Whoever begins a fight bites whom it looks at, whoever else is about. Only prey waits until nobody else fights.</summary>
    private DamageTaker_Legacy? FindAhead()
    {
        PlayerDamageDealer_Legacy.TargetInfo? ahead = null;
        foreach (var info in dealer.AttackBoxTargetInfos)
        {
            if (info.InStartAttackSector && (ahead is null || info.Priority > ahead.Priority)) { ahead = info; }
        }
        var nearest = ahead ?? (dealer.PriorityTarget is { } beside ? dealer.DamageTakerToInfo[beside] : null);
        return ((nearest is { NPC.IsPrey: true } ? FindDanger() : null) ?? ahead)?.DamageTaker;
    }

    private PlayerDamageDealer_Legacy.TargetInfo? FindDanger()
    {
        PlayerDamageDealer_Legacy.TargetInfo? nearest = null;
        foreach (var info in dealer.DamageTakerToInfo.Values)
        {
            if (!info.NPC.IsPrey && info.SqrDistance < (nearest?.SqrDistance ?? float.MaxValue) && dealer.IsFightingNear(info.DamageTaker)) { nearest = info; }
        }
        return nearest;
    }

    /// <summary>Nobody leaves one that bites back for a hare.</summary>
    private bool IsPreyBeside(DamageTaker_Legacy? target, DamageTaker_Legacy attacker) =>
        target is not null && dealer.DamageTakerToInfo[target].NPC.IsPrey && !dealer.DamageTakerToInfo[attacker].NPC.IsPrey;

    private float DistanceOf(DamageTaker_Legacy target) => MathF.Sqrt(dealer.DamageTakerToInfo[target].SqrDistance);

    private bool IsGoingTo(DamageTaker_Legacy target) => dealer.DamageTakerToInfo[target].InStartAttackSector && Push != Vector2.Zero;

    private bool IsStrikingPlayer(DamageTaker_Legacy attacker) =>
        dealer.DamageTakerToInfo[attacker].NPC.DamageDealer.DelayedHitData is { target: PlayerDamageTaker_Legacy };
}
