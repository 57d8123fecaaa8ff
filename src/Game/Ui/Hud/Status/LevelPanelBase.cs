using Shoalkin.Engine.Interface;

/// <summary>The player's level. Its ground changes in a fight.</summary>
public abstract class LevelPanelBase : Component, IInitializableUI
{
    public Label? LevelText { get; init; }

    /// <summary>Seen only in a fight.</summary>
    public Image? CombatBack { get; init; }

    protected abstract int Level { get; }

    protected abstract bool IsInCombat { get; }

    public virtual void OnInitializeUI()
    {
        UpdateLevelText();
        UpdateCombatBack();
    }

    protected void UpdateLevelText()
    {
        if (LevelText is not null) { LevelText.Text = $"{Level}"; }
    }

    protected void UpdateCombatBack() => CombatBack?.SceneObject.SetActive(IsInCombat);
}
