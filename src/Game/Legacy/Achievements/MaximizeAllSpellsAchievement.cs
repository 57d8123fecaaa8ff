/// <summary>How often the player has had all spells at their highest level at once.</summary>
public sealed class MaximizeAllSpellsAchievement : Achievement
{
    protected override void OnInitializeAchievement() => Spell.LevelChanged += OnLevelChanged;

    protected override void OnDestroyAchievement() => Spell.LevelChanged -= OnLevelChanged;

    private void OnLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        if (args.prevLevel == args.spell.CurLevel || PlayerSpawner_Legacy.Player is not { } player) { return; }
        if (player.SpellController.Spells.TrueForAll(static spell => spell.CurLevel >= spell.SpellData.levelMaximum)) { CurProgress++; }
    }
}
