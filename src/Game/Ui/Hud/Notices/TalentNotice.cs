using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Tells of a talent that has gained a level.</summary>
public sealed class TalentNotice : Notice
{
    public required Image Icon { get; init; }

    public required LocalisedLabel Text { get; init; }

    /// <summary>One for each quality; that of the talent is seen.</summary>
    public required List<QualityIcon> QualityIcons { get; init; }

    public void Setup(Talent talent)
    {
        Icon.Sprite = talent.icon;
        Text.Term = $"Talents/{talent.Name}_1Name";
        foreach (var (quality, iconGO) in QualityIcons)
        {
            iconGO.SetActive(quality == talent.Quality);
        }
    }

    public readonly record struct QualityIcon(Quality quality, SceneObject iconGO);
}
