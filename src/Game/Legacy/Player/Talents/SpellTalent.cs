/// <summary>A talent of the older generation that makes a spell better.</summary>
public sealed class SpellTalent : Talent_Legacy
{
    public string spellId = "";

    public override bool IsUsable => SpellData is { levelCurrent: > 0 };

    public SpellData? SpellData => field ??= SpellManager.Required.SpellDatas.Find(spell => spell.Id == spellId);
}
