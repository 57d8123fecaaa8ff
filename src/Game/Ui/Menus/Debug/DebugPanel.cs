using Shoalkin.Engine.Interface;

/// <summary>How strong the fish and its family are, and how full.</summary>
public sealed class DebugPanel : DebugPanelBase
{
    private FamilyModel familyModel = null!;
    private (float Player, float Family, float Satiety, float MaxSatiety) shown = (-1, -1, -1, -1);

    public required Label PlayerMightText { get; init; }

    public required Label PlayerAndFamilyMightText { get; init; }

    public required Label FamilySatietyText { get; init; }

    public void Construct(FamilyModel familyModel) => this.familyModel = familyModel;

    protected override void UpdateReadouts()
    {
        var might = MightManager.Instance;
        var current = (might.PlayerMight, might.PlayerFamilyMight, MathF.Round(familyModel.CurSatiety), familyModel.MaxSatiety);
        if (shown == current) { return; }
        shown = current;
        PlayerMightText.Text = FormattableString.Invariant($"Player {MathF.Round(shown.Player)}");
        PlayerAndFamilyMightText.Text = FormattableString.Invariant($"Player+Family {MathF.Round(shown.Player + shown.Family)}");
        float percent = MathF.Round(familyModel.CurSatiety / shown.MaxSatiety * 100);
        FamilySatietyText.Text = FormattableString.Invariant($"Family Satiety {shown.Satiety}/{shown.MaxSatiety} ({percent}%)");
    }
}
