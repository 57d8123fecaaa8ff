using static DamageTaker_Legacy;

/// <summary>Raises a number from each hit of the older generation's player, and of its pack on the same target.</summary>
public sealed class DamageTextSpawner2 : DamageTextSpawnerBase
{
    private NPC_Legacy? npc;

    private static UIManager_Legacy Tuning => UIManager_Legacy.Required;

    public void Enable(NPC_Legacy npc)
    {
        Disable();
        this.npc = npc;
        npc.DamageTaker.DamageTaken += OnDamageTaken;
    }

    public override void Disable()
    {
        npc?.DamageTaker.DamageTaken -= OnDamageTaken;
        npc = null;
    }

    private void OnDamageTaken(object? sender, DamageTakenEventArgs hit)
    {
        if (IsShown(hit)) { SpawnText(hit.damage, Convert(hit.damageTypes)); }
    }

    private static bool IsShown(DamageTakenEventArgs hit) => hit.damageDealer switch
    {
        PlayerDamageDealer_Legacy => true,
        { IsOfPlayersPack: true } when Tuning.addFamilyAndAlliesDamage =>
            !Tuning.onlyPlayerTargetDamage || PlayerSpawner_Legacy.Player.OrNull()?.DamageDealer.AttackTarget == hit.damageTaker,
        _ => false,
    };

    /// <summary>Both generations name what they have in common alike.</summary>
    private static DamageType Convert(DamageTypes types) => (DamageType)types;
}
