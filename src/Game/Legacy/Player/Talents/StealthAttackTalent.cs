/// <summary>Shows that a strike came unnoticed.</summary>
public sealed class StealthAttackTalent : Talent_Legacy
{
    public Template? stealthHitVfxTemplate;
    public Template? stealthCritVfxTemplate;
}
