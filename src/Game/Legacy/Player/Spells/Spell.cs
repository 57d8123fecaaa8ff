/// <summary>Something that the older generation's player can do for a while, the better the higher its level.</summary>
public abstract class Spell(SpellData spellData) : IEffect
{
    public static event EventHandler<StateChangedArgs>? ActiveStateChanged;

    public static event EventHandler<LevelChangedArgs>? LevelChanged;

    [Flags]
    public enum SpellCondition
    {
        None = 0,
        InCombat = 1,
        OutOfCombat = 2,

        /// <summary>The player, or somebody who is with it, is not in full health.</summary>
        PlayerSquadInjured = 4,

        Running = 8,
        OutOfWater = 16,
    }

    public enum AppearSituation
    {
        ByScroll = 0,
        ByConditions = 1,
        ByScrollAndConditions = 2,
    }

    public SpellData SpellData { get; } = spellData;

    public string Id => SpellData.Id;

    /// <summary>0 while the player does not have it.</summary>
    public int CurLevel => SpellData.levelCurrent;

    /// <summary>It works now.</summary>
    public bool IsEnabled { get; internal set; }

    /// <summary>What is left of its time.</summary>
    public Timer Timer { get; } = new(spellData.time, Timer.StartState.Expired);

    public float NormalizedBuffValue => Timer.TimeLeftNormalized;

    /// <summary>The spell shows itself at a new level.</summary>
    public bool IsDemonstrationActive => throw new NotImplementedException();

    public void Initialize() => throw new NotImplementedException();

    /// <summary>Takes what was saved.</summary>
    public void Load(int level, float timeLeft) => throw new NotImplementedException();

    public void LevelUp(int targetLevel, ResourceOrigin scrollOrigin) => throw new NotImplementedException();

    public void Extend(float seconds) => throw new NotImplementedException();

    public void Update(float deltaTime) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    /// <summary>Seconds that one more scroll adds.</summary>
    public float GetExtraTime(int curLevel) => throw new NotImplementedException();

    public readonly record struct StateChangedArgs(Spell spell);

    public readonly record struct LevelChangedArgs(Spell spell, int prevLevel, int curLevel, ResourceOrigin scrollOrigin);
}
