/// <summary>While the companion is there, some kinds of enemies leave more coins behind.</summary>
public sealed class ExtraGemsPerKillCompanionBuff : CompanionBuff
{
    public List<ExtraGems> archetypesExtraGems = [];

    protected override void OnTurnOn()
    {
        foreach (var extra in archetypesExtraGems)
        {
            Find(extra)?.SetModifier(ModifierName, ModChar.ModLevel.Cur, ModChar.ValueType.Unit, extra.gemsCount);
        }
    }

    protected override void OnTurnOff()
    {
        foreach (var extra in archetypesExtraGems)
        {
            Find(extra)?.RemoveModifier(ModifierName, ModChar.ModLevel.Cur);
        }
    }

    private static ModChar? Find(ExtraGems extra) =>
        EnemyManager_Legacy.Required.archetypesExtraGems.Find(entry => entry.archetypeId == extra.archetypeId)?.extraGems;

    /// <summary>Coins for each kill of such an enemy.</summary>
    public sealed record ExtraGems(string archetypeId, int gemsCount);
}
