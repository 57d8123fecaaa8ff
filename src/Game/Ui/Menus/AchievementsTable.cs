/*
 * Builds one row for each achievement when first enabled, then refills those same rows on this and
 * each later enabling. Nothing refreshes them in between, so progress made while the list is open
 * shows only after it is enabled again.
 */
using System.Globalization;
using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Lists all achievements and how far the player has come with each, as it is whenever the list is shown.</summary>
public sealed class AchievementsTable : Component
{
    private readonly List<AchievementRow> rows = [];
    private bool isInitialized;

    /// <summary>Has an <see cref="AchievementRow"/>.</summary>
    public required Template RowTemplate { get; init; }

    /// <summary>Holds the lines.</summary>
    public required Transform ContentTransform { get; init; }

    public required TextStyle SimpleFontMaterial { get; init; }

    /// <summary>For what is done.</summary>
    public required TextStyle PositiveFontMaterial { get; init; }

    private static List<Achievement> Achievements => AchievementManager.Required.Achievements;

    protected override void OnEnable()
    {
        if (!isInitialized) { CreateRows(); }
        // Rows and achievements are paired by position: if the list grew after the rows were made,
        // the index would run out of range.
        foreach (var (index, achievement) in Achievements.Index()) { Fill(rows[index], achievement); }
    }

    private void CreateRows()
    {
        // Hides what already lies in the container; done before the loop, or the new rows would
        // vanish too.
        foreach (var child in ContentTransform.Children) { child.SceneObject.SetActive(false); }
        for (int i = 0; i < Achievements.Count; i++)
        {
            var row = RowTemplate.Create(ContentTransform);
            row.SetActive(true);
            rows.Add(row.Get<AchievementRow>());
        }
        isInitialized = true;
    }

    private void Fill(AchievementRow row, Achievement achievement)
    {
        row.Achievement = achievement;
        string target = achievement.targetProgress.ToString(CultureInfo.InvariantCulture);
        // The cast cuts off fractions, so 2.9 of 3 reads 2/3 and not 3/3.
        row.CountText.Text = $"{(int)achievement.CurProgress}/{target}";
        row.CountText.Style = achievement.IsMaxProgress ? PositiveFontMaterial : SimpleFontMaterial;
        row.NameText.Text = Texts.Translate($"Achievements/{achievement.Name}") ?? achievement.Name;
        // The number goes in after translation, so the translated text and the fallback can both
        // carry the placeholder.
        row.DescriptionText.Text = (Texts.Translate(achievement.description) ?? achievement.description).Replace("{target}", target, StringComparison.Ordinal);
    }
}
