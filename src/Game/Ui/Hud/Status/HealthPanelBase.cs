using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>The player's health. In a fight its bar is decorated.</summary>
public abstract class HealthPanelBase : Component, IInitializableUI
{
    public required Bar HealthBar { get; init; }

    /// <summary>Seen only in a fight.</summary>
    public List<Image> ChamferCombatFills { get; init; } = [];

    protected abstract float CurHealth { get; }

    protected abstract float MaxHealth { get; }

    protected abstract bool IsInCombat { get; }

    public virtual void OnInitializeUI()
    {
        ShowAtOnce();
        UpdatePanelCombatState();
    }

    /// <summary>Every frame, because a talent may change the maximum without a word.</summary>
    protected override void OnUpdate() => HealthBar.SetValue(CurHealth, MaxHealth);

    protected void ShowAtOnce() => HealthBar.SetValueInstantly(CurHealth, MaxHealth);

    protected void UpdatePanelCombatState()
    {
        foreach (var fill in ChamferCombatFills)
        {
            fill.SceneObject.SetActive(IsInCombat);
        }
    }
}
