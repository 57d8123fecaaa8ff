/// <summary>The companion draws enemies away from the player, and gives up sooner or later than others.</summary>
public sealed class DistractCompanionBuff : CompanionBuff
{
    /// <summary>Enemies.</summary>
    public int distractCount = 1;

    /// <summary>Percentage of its health at which it gives up.</summary>
    public float surrenderHealthOverride = 20;

    private AllyScheme Scheme => SceneObject.Get<AllyScheme>();

    protected override void OnTurnOn()
    {
        var counts = AllyManager.Required.allySchemeToDistractCount;
        if (!counts.TryGetValue(Scheme, out var count)) { count = counts[Scheme] = new ModChar(0); }
        count.SetModifier(ModifierName, ModChar.ModLevel.Cur, ModChar.ValueType.Unit, distractCount);
        AllyManager.Required.companionSurrenderHealthOverrides[Scheme] = surrenderHealthOverride;
    }

    protected override void OnTurnOff()
    {
        AllyManager.Required.allySchemeToDistractCount.GetValueOrDefault(Scheme)?.RemoveModifier(ModifierName, ModChar.ModLevel.Cur);
        AllyManager.Required.companionSurrenderHealthOverrides.Remove(Scheme);
    }
}
