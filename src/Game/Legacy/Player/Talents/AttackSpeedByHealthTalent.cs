/// <summary>The weaker the player, the faster it strikes, in company.</summary>
public sealed class AttackSpeedByHealthTalent : CompanionTalent
{
    /// <summary>
    /// Health at the last recalculation, so that OnUpdate skips frames in which nothing changed.
    /// </summary>
    private float prevHealthPart;
    private float prevSpeedModifier;

    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    protected override void OnStart()
    {
        base.OnStart();
        prevHealthPart = Manager.CurHealthPart;
        if (IsAcquired) { UpdateModifier(); }
    }

    protected override void OnUpdate()
    {
        // While the talent is inactive this value goes stale, which does no harm: activation runs
        // UpdateModifier, which reads the current health itself.
        if (!CurActiveState || Manager.CurHealthPart.NearlyEqual(prevHealthPart)) { return; }
        prevHealthPart = Manager.CurHealthPart;
        UpdateModifier();
    }

    protected override void OnCurActiveStateChanged() => UpdateModifier();

    private void UpdateModifier()
    {
        if (!CurActiveState)
        {
            Manager.attackSpeed.RemoveModifier(Name, ModChar.ModLevel.Base);
            // Without this reset, a return to the same percentage would count as unchanged below
            // and the removed modifier would stay away.
            prevSpeedModifier = 0;
            return;
        }
        // Whole percents: a setting of 50 with 0.7 of health left gives 50 * 0.3 = 15, full health
        // gives 0.
        float modifier = MathF.Round(TalentManager_Legacy.Required.attackSpeedByHealth * (1 - Manager.CurHealthPart));
        if (modifier.NearlyEqual(prevSpeedModifier)) { return; }
        Manager.attackSpeed.SetModifier(Name, ModChar.ModLevel.Base, ModChar.ValueType.PercFromSource, modifier);
        prevSpeedModifier = modifier;
    }
}
