using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Whoever had spells when it was beaten is told that they are gone.</summary>
/// <param name="text">Of the window that tells of the defeat. It sleeps until then, and hears of nothing.</param>
internal sealed class LostMagic(LocalisedLabel text) : Component
{
    protected override void OnCreate()
    {
        Spell.LevelChanged += OnSpellLevelChanged;
        PlayerSpawner_Legacy.PlayerRespawning += OnPlayerRespawning;
    }

    protected override void OnDestroy()
    {
        Spell.LevelChanged -= OnSpellLevelChanged;
        PlayerSpawner_Legacy.PlayerRespawning -= OnPlayerRespawning;
    }

    private void OnPlayerRespawning() => text.Term = "ForestDeath/Text";

    private void OnSpellLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        if (args.IsLostByDefeat) { text.Term = "ForestDeath/TextWithMagic"; }
    }
}
