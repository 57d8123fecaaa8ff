/// <summary>Spells brought to their highest level.</summary>
public sealed class MaximizeAnySpellAchievement : Achievement
{
    protected override void OnInitializeAchievement() => Spell.LevelChanged += OnLevelChanged;

    protected override void OnDestroyAchievement() => Spell.LevelChanged -= OnLevelChanged;

    private void OnLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        // Counts only the step onto the maximum: with a maximum of 5, going from 4 to 5 counts,
        // while a report of 5 to 5 does not.
        if (args.spell.CurLevel == args.spell.SpellData.levelMaximum && args.prevLevel != args.spell.CurLevel) { CurProgress++; }
    }
}
