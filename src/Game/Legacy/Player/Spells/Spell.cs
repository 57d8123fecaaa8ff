/// <summary>Something that the older generation's player can do for a while, the better the higher its level.</summary>
public abstract class Spell(SpellData spellData)
{
    public static event EventHandler<LevelChangedArgs>? LevelChanged;

    public SpellData SpellData { get; } = spellData;

    /// <summary>0 while the player does not have it.</summary>
    public int CurLevel => SpellData.levelCurrent;

    /// <summary>It works now.</summary>
    public bool IsEnabled { get; set; }

    public readonly record struct LevelChangedArgs(Spell spell, int prevLevel, int curLevel);
}
