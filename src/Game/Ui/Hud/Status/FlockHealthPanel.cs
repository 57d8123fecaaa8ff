using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>How the grown-ups of the family are together: their health and their number, in a fight also how many can still fight.</summary>
public sealed class FlockHealthPanel : Component, IInitializableUI
{
    private FamilyModel familyModel = null!;
    private PlayerCombatModel playerCombatModel = null!;
    private (int Ready, int All) shownCount = (-1, -1);

    public required Bar FlockHealthBar { get; init; }

    /// <summary>In peace, with an icon beside it.</summary>
    public required Label FlockCountText { get; init; }

    public required Image FlockCountIcon { get; init; }

    /// <summary>In a fight.</summary>
    public required Label CombatFlockCountText { get; init; }

    public required TextStyle SimpleFontMaterial { get; init; }

    /// <summary>When at least half of them are out of the fight.</summary>
    public required TextStyle NegativeFontMaterial { get; init; }

    private float FlockCurHealth => familyModel.AdultCurHealth;

    private float FlockMaxHealth => familyModel.AdultMaxHealth;

    public void Construct(PlayerModel playerModel)
    {
        familyModel = playerModel.family;
        playerCombatModel = playerModel.combat;
    }

    public void OnInitializeUI()
    {
        FlockHealthBar.SetValueInstantly(FlockCurHealth, FlockMaxHealth);
        PlayerSpawner.PlayerRespawned += OnPlayerRespawned;
    }

    protected override void OnUpdate()
    {
        UpdateHealthBar();
        UpdateFlockCountPanels();
    }

    protected override void OnDestroy() => PlayerSpawner.PlayerRespawned -= OnPlayerRespawned;

    private void OnPlayerRespawned()
    {
        FlockHealthBar.SetValueInstantly(FlockCurHealth, FlockMaxHealth);
        UpdateFlockCountPanels();
    }

    private void UpdateHealthBar()
    {
        FlockHealthBar.SetValue(FlockCurHealth, FlockMaxHealth);
        float potential = familyModel.AdultPotentialHealth;
        if (potential != FlockCurHealth) { FlockHealthBar.SetPotentialValue(potential); }
        else { FlockHealthBar.RemovePotentialValue(); }
    }

    private void UpdateFlockCountPanels()
    {
        bool isInCombat = playerCombatModel.IsInCombat;
        FlockCountText.SceneObject.SetActive(!isInCombat);
        FlockCountIcon.SceneObject.SetActive(!isInCombat);
        CombatFlockCountText.SceneObject.SetActive(isInCombat);

        int all = familyModel.AdultCount, incapacitated = familyModel.IncapacitatedCount;
        if (shownCount == (all - incapacitated, all)) { return; }
        shownCount = (all - incapacitated, all);
        FlockCountText.Text = $"{all}";
        CombatFlockCountText.Text = $"{shownCount.Ready}/{all}";
        CombatFlockCountText.Style = all / 2f > incapacitated ? SimpleFontMaterial : NegativeFontMaterial;
    }
}
