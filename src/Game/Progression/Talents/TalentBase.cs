using System.Globalization;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>
/// Something the player learns in levels; it changes values of the managers by modifiers. The object's name tells talents
/// apart, those of skins included.
/// </summary>
public abstract class TalentBase : Component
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

    /// <summary>It changes neither how the player fights nor how it moves. Another is offered with it that does.</summary>
    public bool isQuiet;

    public Sprite? icon;

    public enum LevelUpCause
    {
        PlayerLevelUp = 0,
        ChestLoot = 1,
        Other = 2,
    }

    public int CurLevel { get; private set; }

    public int MaxLevel => priorityCount + extraCount;

    public bool IsAcquired => CurLevel > 0;

    /// <summary>For the list of what was learned.</summary>
    public string LevelText => $"{CurLevel}/{CountLevels(CurLevel)}";

    /// <summary>For whoever may learn the next one.</summary>
    public string OfferText => $"({CurLevel}/{CountLevels(CurLevel + 1)})";

    public abstract Quality Quality { get; }

    /// <summary>Might that the talent gives the player.</summary>
    public float CurMight => mightPerLevel * CurLevel;

    /// <summary>The modifiers are in force.</summary>
    public bool CurActiveState { get; private set; }

    /// <summary>The term of what the player knows it by.</summary>
    public string NameTerm => $"Talents/{Name}_1Name";

    /// <summary>The term of what it does. The text has places for the talent's numbers.</summary>
    public string DescriptionTerm => $"Talents/{Name}_2Description";

    /// <summary>Where the levels are kept that are saved.</summary>
    protected abstract Dictionary<string, int> TalentToLevel { get; }

    /// <summary>Whether the talent should be in force.</summary>
    protected virtual bool TargetActiveState => IsAcquired;

    private string ModifierName => field ??= Name + " Talent";

    public void LevelUp(LevelUpCause cause)
    {
        if (CurLevel >= MaxLevel) { return; }
        ChangeLevel(CurLevel + 1);
        if (CurLevel == 1) { TellAcquired(); }
        TellLevelChanged(new LevelChangedEventArgs(CurLevel - 1, CurLevel));
        TellLevelUp(new LevelUpEventArgs(cause));
        UpdateActiveState();
    }

    public void LevelDown()
    {
        if (CurLevel <= 0) { return; }
        ChangeLevel(CurLevel - 1);
        TellLevelChanged(new LevelChangedEventArgs(CurLevel + 1, CurLevel));
        UpdateActiveState();
    }

    /// <summary>Takes the level that was saved.</summary>
    public void Load()
    {
        if (!TalentToLevel.TryGetValue(Name, out int savedLevel)) { return; }
        // A talent may have fewer levels than it once had.
        ChangeLevel(Math.Min(savedLevel, MaxLevel));
        TellLevelChanged(new LevelChangedEventArgs(0, CurLevel));
        UpdateActiveState();
    }

    /// <summary>What the talent does, in the player's language.</summary>
    /// <param name="parameters">They get the numbers in the text.</param>
    public string Describe(TextParameters parameters)
    {
        SetNumbers(parameters);
        return parameters.Apply(Texts.Translate(DescriptionTerm) ?? "");
    }

    /// <summary>What another level of it brings: some of what a talent does comes with the first one, and once.</summary>
    /// <param name="parameters">They get the numbers in the text.</param>
    public string DescribeNext(TextParameters parameters)
    {
        if (!IsAcquired || Texts.Translate($"Talents/{Name}_3More") is not { } more) { return Describe(parameters); }
        SetNumbers(parameters);
        return parameters.Apply(more);
    }

    /// <summary>For the text of <see cref="DescriptionTerm"/>.</summary>
    public void SetNumbers(TextParameters parameters)
    {
        parameters.Clear();
        foreach (var modifier in modifiers)
        {
            if (modifier.untold == modifier.value) { continue; }
            float number = modifier.level == ModChar.ModLevel.Cur ? AmountOf(modifier) : modifier.value - modifier.untold;
            parameters.Set(modifier.name, MathF.Round(number).ToString(CultureInfo.InvariantCulture));
        }
    }

    protected override void OnCreate()
    {
        foreach (var modifier in modifiers)
        {
            if (!ModChar.ValidateName(modifier.name)) { Log.Error($"Talent {Name}. ModChar {modifier.name} not found in managers"); }
        }
    }

    protected virtual void OnLevelChange() { }

    protected virtual void OnCurActiveStateChanged() { }

    protected abstract void TellAcquired();

    protected abstract void TellLevelChanged(LevelChangedEventArgs args);

    protected abstract void TellLevelUp(LevelUpEventArgs args);

    protected void UpdateActiveState()
    {
        if (CurActiveState == TargetActiveState) { return; }
        CurActiveState = TargetActiveState;
        UpdateModifiers();
        OnCurActiveStateChanged();
    }

    /// <summary>Nobody hears of the extra levels before the first ones are learned.</summary>
    private int CountLevels(int level) => level <= priorityCount ? priorityCount : MaxLevel;

    private void ChangeLevel(int level)
    {
        CurLevel = level;
        UpdateModifiers();
        TalentToLevel[Name] = level;
        OnLevelChange();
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

    /// <summary>A share of what the player will have with the next level, as a number.</summary>
    private float AmountOf(Modifier share)
    {
        if (share.type != ModChar.ValueType.PercFromSource || !ModChar.NameToModChar.TryGetValue(share.name, out var target)) { return share.value; }
        float source = target.BaseValue;
        foreach (var modifier in modifiers)
        {
            if (modifier.name == share.name && modifier.level == ModChar.ModLevel.Base) { source += modifier.value; }
        }
        return source * share.value / 100;
    }

    private float ValueOf(Modifier modifier) =>
        modifier.value * CurLevel / (useEndValues ? Math.Max(priorityCount, 1) : 1);

    /// <param name="name">The value that changes, as <see cref="ModChar.NameToModChar"/> names it.</param>
    /// <param name="value">By how much.</param>
    /// <param name="type">What the amount is.</param>
    /// <param name="level">What it acts on.</param>
    /// <param name="untold">The part of the value of which the talent's text does not speak.</param>
    public sealed record Modifier(
        string name,
        float value,
        ModChar.ValueType type = ModChar.ValueType.Unit,
        ModChar.ModLevel level = ModChar.ModLevel.Base,
        float untold = 0);

    public readonly record struct LevelChangedEventArgs(int prevLevel, int curLevel);

    public readonly record struct LevelUpEventArgs(LevelUpCause levelUpCause);
}
