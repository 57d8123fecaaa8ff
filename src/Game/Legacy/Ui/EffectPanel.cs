using System.Globalization;
using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>One thing that works on the older generation's player: its picture, and a bar for what is left of it.</summary>
public sealed class EffectPanel : Component, IGuideIdContainer
{
    /// <summary>What the guide calls the first of the spells.</summary>
    internal const string rightSpellId = "RightSpellPanel";

    public event EventHandler? GuideStrIdsChanged;

    public required Image Icon { get; init; }

    public required Bar Bar { get; init; }

    /// <summary>The bar while the spell works.</summary>
    public Image? Fill { get; init; }

    /// <summary>The bar while it waits.</summary>
    public Image? DisabledFill { get; init; }

    /// <summary>Stands around the level.</summary>
    public SceneObject? LevelPanel { get; init; }

    public Label? LevelText { get; init; }

    /// <summary>What a companion is good for.</summary>
    public Image? BuffIcon { get; init; }

    /// <summary>What a talent adds to that.</summary>
    public Image? ImproveBuffIcon { get; init; }

    public List<string> GuideStrIds { get; } = [];

    public void OpenDescription()
    {
        if (Transform.Parent == BuffsAndSpellsPanel.Required.Transform) { BuffsAndSpellsPanel.Required.OpenEffectDescription(this); }
        else { CompanionsPanel.Required.OpenEffectDescription(this); }
    }

    /// <summary>The first level needs no number.</summary>
    public void ShowLevel(int level)
    {
        LevelPanel?.SetActive(level > 1);
        if (LevelText is not null) { LevelText.Text = level.ToString(CultureInfo.InvariantCulture); }
    }

    public void ShowState(bool isEnabled)
    {
        Fill?.SceneObject.SetActive(isEnabled);
        DisabledFill?.SceneObject.SetActive(!isEnabled);
    }

    public void ShowCompanion(AllyScheme scheme)
    {
        var pictures = UIManager_Legacy.Required;
        Icon.Sprite = pictures.GetAllySprite(scheme);
        if (BuffIcon is not null) { BuffIcon.Sprite = pictures.GetAllyEffectSprite(scheme, improved: false); }
        if (ImproveBuffIcon is null) { return; }
        ImproveBuffIcon.Sprite = pictures.GetAllyEffectSprite(scheme, improved: true);
        ImproveBuffIcon.SceneObject.SetActive(TalentManager_Legacy.Required.FindCompanionTalent(scheme) is { IsAcquired: true });
    }

    protected override void OnStart()
    {
        BuffsAndSpellsPanel.RightSpellPanelChanged += OnRightSpellPanelChanged;
        OnRightSpellPanelChanged(this, EventArgs.Empty);
    }

    protected override void OnDestroy() => BuffsAndSpellsPanel.RightSpellPanelChanged -= OnRightSpellPanelChanged;

    private void OnRightSpellPanelChanged(object? sender, EventArgs args)
    {
        bool isRight = BuffsAndSpellsPanel.Instance?.RightSpellPanel == this;
        if (isRight == GuideStrIds.Count > 0) { return; }
        if (isRight) { GuideStrIds.Add(rightSpellId); }
        else { GuideStrIds.Clear(); }
        GuideStrIdsChanged?.Invoke(this, EventArgs.Empty);
    }
}
