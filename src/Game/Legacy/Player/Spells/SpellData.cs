/// <summary>Tuning of one spell, and the level that the player has in it. The object's name is its id.</summary>
public class SpellData : Component
{
    /// <summary>Without them the spell rests, and so does its time.</summary>
    public Spell.SpellCondition conditions;

    /// <summary>Seconds for which it works.</summary>
    public float time = 90;

    /// <summary>0 while the player does not have it.</summary>
    public int levelCurrent;

    public int levelMaximum = 5;

    /// <summary>Stays when the spell has run out.</summary>
    public int lastActiveLevel;

    public string Id => Name;

    /// <summary>Levels that talents add to each scroll.</summary>
    public virtual int BonusLevel => 0;

    /// <summary>How fast the spell's time passes.</summary>
    public float TimerTimeScale => 100 / (Math.Abs((int)SpellManager.Required.addSpellTimePerc) + 100f);

    protected float GetValue(FloatPBI value) => value.GetValue(levelCurrent, levelMaximum, startLevel: 1, overshoot: true);
}
