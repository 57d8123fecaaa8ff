/// <summary>Ends all spells of the wolf.</summary>
public sealed class Cheat_ResetSpells : Component
{
    public void ResetSpells()
    {
        // With no player, or one without a spell controller, there is nothing to stop and the call
        // ends quietly.
        if (PlayerSpawner_Legacy.Player.OrNull() is not { SpellController: { } controller }) { return; }
        foreach (var spell in controller.Spells)
        {
            spell.Stop();
        }
    }
}
