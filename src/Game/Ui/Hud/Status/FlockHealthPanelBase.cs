using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>How those who fight beside the player are together: their health and their number, in a fight also how many can still fight.</summary>
public abstract class FlockHealthPanelBase : Component, IInitializableUI
{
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

    protected abstract float FlockCurHealth { get; }

    protected abstract float FlockMaxHealth { get; }

    /// <summary>What their health will be when they have eaten.</summary>
    protected abstract float FlockPotentialHealth { get; }

    protected abstract bool IsInCombat { get; }

    /// <summary>How many there are, and how many of them are out of the fight.</summary>
    protected abstract (int All, int Incapacitated) Count { get; }

    public virtual void OnInitializeUI() => FlockHealthBar.SetValueInstantly(FlockCurHealth, FlockMaxHealth);

    protected override void OnUpdate()
    {
        UpdateHealthBar();
        UpdateFlockCountPanels();
    }

    protected void ShowAtOnce()
    {
        FlockHealthBar.SetValueInstantly(FlockCurHealth, FlockMaxHealth);
        UpdateFlockCountPanels();
    }

    private void UpdateHealthBar()
    {
        FlockHealthBar.SetValue(FlockCurHealth, FlockMaxHealth);
        float potential = FlockPotentialHealth;
        if (potential != FlockCurHealth) { FlockHealthBar.SetPotentialValue(potential); }
        else { FlockHealthBar.RemovePotentialValue(); }
    }

    private void UpdateFlockCountPanels()
    {
        bool isInCombat = IsInCombat;
        FlockCountText.SceneObject.SetActive(!isInCombat);
        FlockCountIcon.SceneObject.SetActive(!isInCombat);
        CombatFlockCountText.SceneObject.SetActive(isInCombat);

        var (all, incapacitated) = Count;
        if (shownCount == (all - incapacitated, all)) { return; }
        shownCount = (all - incapacitated, all);
        FlockCountText.Text = $"{all}";
        CombatFlockCountText.Text = $"{shownCount.Ready}/{all}";
        CombatFlockCountText.Style = all / 2f > incapacitated ? SimpleFontMaterial : NegativeFontMaterial;
    }
}
