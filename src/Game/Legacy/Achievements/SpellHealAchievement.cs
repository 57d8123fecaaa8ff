/// <summary>Health given back by the spirits of nature.</summary>
public sealed class SpellHealAchievement : Achievement
{
    protected override void OnInitializeAchievement() => NatureSpiritsSpell.Healed += OnHealed;

    protected override void OnDestroyAchievement() => NatureSpiritsSpell.Healed -= OnHealed;

    private void OnHealed(object sender, DamageTaker_Legacy healed, float health) => CurProgress += health;
}
