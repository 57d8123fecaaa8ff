/// <summary>Something that the older generation's player can do for a while, the better the higher its level.</summary>
public abstract class Spell(SpellData spellData) : IEffect
{
    public static event EventHandler<StateChangedArgs>? ActiveStateChanged;

    public static event EventHandler<LevelChangedArgs>? LevelChanged;

    public SpellData SpellData { get; } = spellData;

    /// <summary>0 while the player does not have it.</summary>
    public int CurLevel => SpellData.levelCurrent;

    /// <summary>It works now.</summary>
    public bool IsEnabled { get; set; }

    /// <summary>What is left of its time.</summary>
    public Timer Timer { get; } = new(90);

    public float NormalizedBuffValue => Timer.TimeLeftNormalized;

    public readonly record struct StateChangedArgs(Spell spell);

    public readonly record struct LevelChangedArgs(Spell spell, int prevLevel, int curLevel);
}
