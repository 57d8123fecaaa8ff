/// <summary>How the pack of the older generation's player is: the family that can fight, and the companions.</summary>
public sealed class FlockHealthPanel_Legacy : FlockHealthPanelBase
{
    protected override float FlockCurHealth => NPCManager_Legacy.Required.PlayerFlockCurHealth;

    protected override float FlockMaxHealth => NPCManager_Legacy.Required.PlayerFlockMaxHealth;

    protected override float FlockPotentialHealth => NPCManager_Legacy.Required.PlayerFlockPotentialHealth;

    protected override bool IsInCombat => PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    protected override (int All, int Incapacitated) Count
    {
        get
        {
            // Without a family spawner the adults are counted from the saved data, and none of
            // them is taken for injured.
            if (FamilySpawner_Legacy.Instance is not { } family) { return (SavedAdults, 0); }
            int all = 0, injured = 0;
            foreach (var member in family.SpawnedFamily)
            {
                // Members that cannot take damage are left out of both numbers.
                if (!member.DamageTaker.CanTakeDamage) { continue; }
                all++;
                if (member.DamageTaker.IsInjured) { injured++; }
            }
            if (AllySpawner.Instance is not { } allies) { return (all, injured); }
            // A companion squad counts as one, and its first living member decides whether it is
            // injured; with nobody alive it counts as uninjured. Three family members, of whom one
            // cannot take damage and one is injured, and two healthy squads give (4, 1).
            foreach (var squad in allies.CompanionSquadTimers.Keys)
            {
                all++;
                if (squad.AliveMembers is [{ DamageTaker.IsInjured: true }, ..]) { injured++; }
            }
            return (all, injured);
        }
    }

    private static int SavedAdults
    {
        // Reads the saved family, so it needs nobody to be spawned.
        get
        {
            int count = 0;
            foreach (var member in FamilyManager_Legacy.Required.familySaveData)
            {
                if (member.IsAdult) { count++; }
            }
            return count;
        }
    }

    public override void OnInitializeUI()
    {
        base.OnInitializeUI();
        PlayerSpawner_Legacy.PlayerRespawned += ShowAtOnce;
    }

    protected override void OnDestroy() => PlayerSpawner_Legacy.PlayerRespawned -= ShowAtOnce;
}
