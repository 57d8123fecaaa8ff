using Shoalkin.Engine.Interface;

/// <summary>
/// Something the player learns in levels; it changes values of the managers by modifiers. The object's name tells talents
/// apart, those of skins included.
/// </summary>
public class Talent : Component
{
    public List<Modifier> modifiers = [];

    /// <summary>A modifier's value is what <see cref="priorityCount"/> levels amount to, and not what each of them adds.</summary>
    public bool useEndValues;

    /// <summary>The player's level from which the talent is offered.</summary>
    public int playerMinLevel = 1;

    /// <summary>Levels that are offered first.</summary>
    public int priorityCount = 1;

    /// <summary>Levels that are offered when little else is left.</summary>
    public int extraCount;

    public float mightPerLevel;

    public Sprite? icon;

    private TalentManager talentManager = null!;

    public static event EventHandler<LevelChangedEventArgs>? LevelChanged;

    public static event EventHandler<LevelUpEventArgs>? LevelUpOccurred;

    /// <summary>Raised when a talent gets its first level.</summary>
    public static event EventHandler? Acquired;

    public enum LevelUpCause
    {
        PlayerLevelUp = 0,
        ChestLoot = 1,
        Other = 2,
    }

    public int CurLevel { get; private set; }

    public int MaxLevel => priorityCount + extraCount;

    public bool IsAcquired => CurLevel > 0;

    public Quality Quality => talentManager.TalentToQuality.GetValueOrDefault(this);

    /// <summary>Might that the talent gives the player.</summary>
    public float CurMight => mightPerLevel * CurLevel;

    /// <summary>The modifiers are in force.</summary>
    public bool CurActiveState { get; private set; }

    private string ModifierName => field ??= Name + " Talent";

    public void Construct(TalentManager talentManager) => this.talentManager = talentManager;

    public void LevelUp(LevelUpCause cause)
    {
        if (CurLevel >= MaxLevel) { return; }
        ChangeLevel(CurLevel + 1);
        if (CurLevel == 1) { Acquired?.Invoke(this, EventArgs.Empty); }
        LevelChanged?.Invoke(this, new LevelChangedEventArgs(CurLevel - 1, CurLevel));
        LevelUpOccurred?.Invoke(this, new LevelUpEventArgs(cause));
        UpdateActiveState();
    }

    public void LevelDown()
    {
        if (CurLevel <= 0) { return; }
        ChangeLevel(CurLevel - 1);
        LevelChanged?.Invoke(this, new LevelChangedEventArgs(CurLevel + 1, CurLevel));
        UpdateActiveState();
    }

    /// <summary>Takes the level that was saved.</summary>
    public void Load()
    {
        if (!talentManager.talentToLevel.TryGetValue(Name, out int savedLevel)) { return; }
        ChangeLevel(savedLevel);
        LevelChanged?.Invoke(this, new LevelChangedEventArgs(0, CurLevel));
        UpdateActiveState();
    }

    protected override void OnCreate()
    {
        foreach (var modifier in modifiers)
        {
            if (!ModChar.ValidateName(modifier.name)) { Log.Error($"Talent {Name}. ModChar {modifier.name} not found in managers"); }
        }
    }

    protected virtual void OnCurActiveStateChanged() { }

    /// <summary>Makes what a talent promises happen for sure, as long as the talent says so.</summary>
    /// <param name="chance">In percent.</param>
    /// <param name="isCertain">False leaves the chance as it is without the talent.</param>
    protected void MakeCertain(ModChar chance, bool isCertain)
    {
        if (isCertain) { chance.SetModifier(Name, ModChar.ModLevel.Cur, ModChar.ValueType.Unit, 100); }
        else { chance.RemoveModifier(Name, ModChar.ModLevel.Cur); }
    }

    private void ChangeLevel(int level)
    {
        CurLevel = level;
        UpdateModifiers();
        talentManager.talentToLevel[Name] = level;
    }

    private void UpdateActiveState()
    {
        if (CurActiveState == IsAcquired) { return; }
        CurActiveState = IsAcquired;
        UpdateModifiers();
        OnCurActiveStateChanged();
    }

    private void UpdateModifiers()
    {
        foreach (var modifier in modifiers)
        {
            if (!ModChar.NameToModChar.TryGetValue(modifier.name, out var target)) { continue; }
            if (CurActiveState) { target.SetModifier(ModifierName, modifier.level, modifier.type, ValueOf(modifier)); }
            else { target.RemoveModifier(ModifierName, modifier.level); }
        }
    }

    private float ValueOf(Modifier modifier) =>
        modifier.value * CurLevel / (useEndValues ? Math.Max(priorityCount, 1) : 1);

    /// <param name="name">The value that changes, as <see cref="ModChar.NameToModChar"/> names it.</param>
    /// <param name="value">By how much.</param>
    /// <param name="type">What the amount is.</param>
    /// <param name="level">What it acts on.</param>
    public sealed record Modifier(
        string name,
        float value,
        ModChar.ValueType type = ModChar.ValueType.Unit,
        ModChar.ModLevel level = ModChar.ModLevel.Base);

    public readonly record struct LevelChangedEventArgs(int prevLevel, int curLevel);

    public readonly record struct LevelUpEventArgs(LevelUpCause levelUpCause);
}
