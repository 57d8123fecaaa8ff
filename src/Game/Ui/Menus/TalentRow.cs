/*
 * Fills one line of the talent list and switches it between its open and its secret look.
 * TalentsWindow reuses lines for different talents, so TurnOn sets both halves of each pair of
 * objects every time, whatever the line showed before.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>One line of the talents' list. What has not been learned yet keeps its secret.</summary>
public sealed class TalentRow : Component
{
    public required Label LevelText { get; init; }

    public required Image TalentIcon { get; init; }

    public required SceneObject HiddenIconGO { get; init; }

    public required LocalisedLabel NameLoc { get; init; }

    public required SceneObject HiddenNameGO { get; init; }

    public required Label DescriptionText { get; init; }

    public required TextParameters DescriptionLocParams { get; init; }

    public required SceneObject DescriptionPanel { get; init; }

    public required SceneObject HiddenDescriptionPanel { get; init; }

    /// <summary>For the level of a talent that has all its first levels.</summary>
    public required TextStyle PositiveFontMaterial { get; init; }

    public required TextStyle SimpleFontMaterial { get; init; }

    public void TurnOn(TalentBase talent)
    {
        // With a priorityCount of 3, level 2 still has the simple style and level 3 the positive
        // one.
        LevelText.Style = talent.CurLevel < talent.priorityCount ? SimpleFontMaterial : PositiveFontMaterial;
        if (talent.IsAcquired)
        {
            TalentIcon.Sprite = talent.icon;
            NameLoc.Term = talent.NameTerm;
            LevelText.Text = talent.LevelText;
            DescriptionText.Text = talent.Describe(DescriptionLocParams);
        }
        else { LevelText.Text = "0/1"; }

        TalentIcon.SceneObject.SetActive(talent.IsAcquired);
        NameLoc.SceneObject.SetActive(talent.IsAcquired);
        DescriptionPanel.SetActive(talent.IsAcquired);
        HiddenIconGO.SetActive(!talent.IsAcquired);
        HiddenNameGO.SetActive(!talent.IsAcquired);
        HiddenDescriptionPanel.SetActive(!talent.IsAcquired);
        SceneObject.SetActive(true);
    }

    public void TurnOff() => SceneObject.SetActive(false);
}
