/*
 * Shows the might of the player and the family, and the family's satiety, on three labels.
 * Construct has to supply the model before the first UpdateReadouts, which the base calls only
 * outside release mode. OnInitialize wraps each label in a readout that skips unchanged values.
 */
using Shoalkin.Engine.Interface;

/// <summary>How strong the fish and its family are, and how full.</summary>
public sealed class DebugPanel : DebugPanelBase
{
    private FamilyModel familyModel = null!;
    private Readout<float> playerMight = null!;
    private Readout<float> playerAndFamilyMight = null!;
    private Readout<(float Now, float Most, float Percent)> familySatiety = null!;

    public required Label PlayerMightText { get; init; }

    public required Label PlayerAndFamilyMightText { get; init; }

    public required Label FamilySatietyText { get; init; }

    public void Construct(FamilyModel familyModel) => this.familyModel = familyModel;

    protected override void OnInitialize()
    {
        playerMight = new(PlayerMightText, static might => $"Player {might}");
        playerAndFamilyMight = new(PlayerAndFamilyMightText, static might => $"Player+Family {might}");
        familySatiety = new(FamilySatietyText, static satiety => $"Family Satiety {satiety.Now}/{satiety.Most} ({satiety.Percent}%)");
    }

    protected override void UpdateReadouts()
    {
        var might = MightManager.Required;
        playerMight.Show(MathF.Round(might.PlayerMight));
        // Adds before rounding: 10.4 and 5.4 show 16, not 10 + 5.
        playerAndFamilyMight.Show(MathF.Round(might.PlayerMight + might.PlayerFamilyMight));
        float satiety = familyModel.CurSatiety, most = familyModel.MaxSatiety;
        // The percentage uses the unrounded satiety: 12.4 of 50 shows 12/50 (25%), where 12 would
        // give 24.
        familySatiety.Show((MathF.Round(satiety), most, MathF.Round(satiety / most * 100)));
    }
}
