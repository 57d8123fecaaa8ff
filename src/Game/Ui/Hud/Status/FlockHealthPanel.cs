/// <summary>How the grown-ups of the family are together.</summary>
public sealed class FlockHealthPanel : FlockHealthPanelBase
{
    private FamilyModel familyModel = null!;
    private PlayerCombatModel playerCombatModel = null!;

    protected override float FlockCurHealth => familyModel.AdultCurHealth;

    protected override float FlockMaxHealth => familyModel.AdultMaxHealth;

    protected override float FlockPotentialHealth => familyModel.AdultPotentialHealth;

    protected override bool IsInCombat => playerCombatModel.IsInCombat;

    /// <summary>
    /// The order matters, as the base takes the second from the first: 5 adults with 2
    /// incapacitated read "3/5" in a fight.
    /// </summary>
    protected override (int All, int Incapacitated) Count => (familyModel.AdultCount, familyModel.IncapacitatedCount);

    public void Construct(PlayerModel playerModel)
    {
        familyModel = playerModel.family;
        playerCombatModel = playerModel.combat;
    }

    public override void OnInitializeUI()
    {
        // Reads the health through familyModel, so Construct has to come first.
        base.OnInitializeUI();
        // After a respawn the bar jumps to the new health, where OnUpdate would use SetValue.
        PlayerSpawner.PlayerRespawned += ShowAtOnce;
    }

    protected override void OnDestroy() => PlayerSpawner.PlayerRespawned -= ShowAtOnce;
}
