using Shoalkin.Engine.Interface;

/// <summary>One line of the achievements' list.</summary>
public sealed class AchievementRow : Component
{
    public required Label NameText { get; init; }

    public required Label CountText { get; init; }

    public required Label DescriptionText { get; init; }

    /// <summary>What the line is about.</summary>
    public Achievement Achievement { get; set; } = null!;
}
