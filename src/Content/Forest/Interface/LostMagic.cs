using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Whoever had spells when it was beaten is told that they are gone.</summary>
public sealed class LostMagic : Component
{
    private bool hasLost;

    protected override void OnCreate() => Spell.LevelChanged += OnSpellLevelChanged;

    protected override void OnDestroy() => Spell.LevelChanged -= OnSpellLevelChanged;

    protected override void OnEnable() => SceneObject.Get<LocalisedLabel>().Term = hasLost ? "ForestDeath/TextWithMagic" : "ForestDeath/Text";

    protected override void OnDisable() => hasLost = false;

    private void OnSpellLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        if (args.curLevel == 0 && PlayerSpawner_Legacy.Player.OrNull() is { IsAlive: false }) { hasLost = true; }
    }
}
