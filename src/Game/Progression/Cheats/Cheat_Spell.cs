/// <summary>Raises one spell of the wolf, as a scroll would.</summary>
public sealed class Cheat_Spell : Component
{
    public string spellName = "";

    public void LevelUp()
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { SpellController: { } controller }) { return; }
        if (controller.Spells.Find(spell => spell.SpellData.Id == spellName) is { } found) { found.LevelUp(found.CurLevel + 1, ResourceOrigin.Heap); }
    }
}
