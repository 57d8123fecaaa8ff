using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>A card with a talent or a find: its picture, its name and what it does.</summary>
public sealed class EntityViewActionPanel : Component
{
    public required Label TitleText { get; init; }

    public required Label RarityText { get; init; }

    public required Label DescriptionText { get; init; }

    /// <summary>What the description's places stand for.</summary>
    public required TextParameters DescriptionLocParams { get; init; }

    public required Image Image { get; init; }

    /// <summary>They glow in the colour of the quality.</summary>
    public List<Image> QualityGlowBacks { get; init; } = [];

    public Dictionary<Quality, Color> QualityGlowColors { get; init; } = [];

    public void Setup(Quality quality, string title, string description, string rarity, Sprite? icon, bool isTalent)
    {
        TitleText.Text = title;
        DescriptionText.Text = description;
        RarityText.Text = rarity;
        Image.Sprite = icon;
        if (!QualityGlowColors.TryGetValue(quality, out var color)) { return; }
        foreach (var back in QualityGlowBacks)
        {
            back.Color = color;
        }
    }
}
