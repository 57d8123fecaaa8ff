/// <summary>Every so many hits of the player one stuns for sure.</summary>
public sealed class HitsForStunTalent : Talent
{
    /// <summary>0 for never.</summary>
    public int hitsForStun = 7;

    private PlayerCombatConfig combatConfig = null!;
    private DamageDealerModel damageDealer = null!;
    private int curHitsCount;

    public void Construct(PlayerCombatConfig combatConfig, PlayerModel playerModel)
    {
        this.combatConfig = combatConfig;
        damageDealer = playerModel.combat.damageDealer;
    }

    protected override void OnStart() => damageDealer.HitInflicted += OnHitInflicted;

    protected override void OnDestroy() => damageDealer.HitInflicted -= OnHitInflicted;

    protected override void OnCurActiveStateChanged()
    {
        if (IsAcquired) { return; }
        curHitsCount = 0;
        MakeCertain(combatConfig.stunChance, false);
    }

    /// <summary>Hears of a hit before the player's stuns do: they roll for this very hit.</summary>
    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        if (IsAcquired) { curHitsCount++; }
        bool isStunDue = IsAcquired && hitsForStun > 0 && curHitsCount >= hitsForStun;
        if (isStunDue) { curHitsCount = 0; }
        MakeCertain(combatConfig.stunChance, isStunDue);
    }
}
