using System.Reflection;
using System.Text;

/// <summary>
/// A value that talents, buffs and cheats change by named modifiers. Those of level <see cref="ModLevel.Base"/> act on
/// the start value, those of level <see cref="ModLevel.Cur"/> on what comes of that.
/// </summary>
public sealed class ModChar(float startValue)
{
    private static Dictionary<string, ModChar>? nameToModChar;

    private readonly Dictionary<(string Key, ModLevel Level), (ValueType Type, float Value)> modifiers = [];
    private float startValue = startValue;

    public event EventHandler<ChangedEventArgs>? Changed;

    public enum ValueType
    {
        /// <summary>The value is added.</summary>
        Unit = 0,

        /// <summary>The value is a percentage of what the level starts from.</summary>
        PercFromSource = 1,
    }

    public enum ModLevel
    {
        Base = 1,
        Cur = 2,
    }

    /// <summary>
    /// The managers' values by the names of their fields, "combatConfig/maxHealth" for one within a record. Managers whose
    /// type ends in "_Legacy" are left out, as many of their fields are named like newer ones: what changes those is a talent of its own class.
    /// </summary>
    public static IReadOnlyDictionary<string, ModChar> NameToModChar => nameToModChar ??= CollectFromManagers();

    public float StartValue
    {
        get => startValue;
        set
        {
            if (startValue == value) { return; }
            startValue = value;
            UpdateValue();
        }
    }

    public float BaseValue { get; private set; } = startValue;

    public float CurValue { get; private set; } = startValue;

    /// <summary>What the modifiers of a level add up to, for each type.</summary>
    public IReadOnlyDictionary<ModLevel, Dictionary<ValueType, float>> ModLevelToModifier { get; } = new Dictionary<ModLevel, Dictionary<ValueType, float>>
    {
        [ModLevel.Base] = new() { [ValueType.Unit] = 0, [ValueType.PercFromSource] = 0 },
        [ModLevel.Cur] = new() { [ValueType.Unit] = 0, [ValueType.PercFromSource] = 0 },
    };

    public static implicit operator float(ModChar modChar) => modChar.CurValue;

    /// <summary>Cuts the fraction off.</summary>
    public static explicit operator int(ModChar modChar) => (int)modChar.CurValue;

    public static bool ValidateName(string? modCharName) =>
        !string.IsNullOrEmpty(modCharName) && NameToModChar.ContainsKey(modCharName);

    /// <summary>The name of a field as people write it: "Max Health" for "maxHealth".</summary>
    public static string GetDisplayName(string fieldName, StringBuilder displayNameBuilder)
    {
        displayNameBuilder.Clear();
        foreach (char letter in fieldName)
        {
            bool isFirst = displayNameBuilder.Length == 0;
            if (isFirst && !char.IsLetter(letter)) { continue; }
            if (!isFirst && char.IsUpper(letter) && displayNameBuilder[^1] != ' ') { displayNameBuilder.Append(' '); }
            displayNameBuilder.Append(isFirst ? char.ToUpperInvariant(letter) : letter);
        }
        return displayNameBuilder.ToString();
    }

    /// <summary>What it would be if its base were higher.</summary>
    public float With(float more) => CurValue + (more * (1 + (ModLevelToModifier[ModLevel.Cur][ValueType.PercFromSource] / 100)));

    public bool HasModifier(string key, ModLevel level) => modifiers.ContainsKey((key, level));

    /// <summary>Replaces the modifier of that name. One that changes nothing is not kept.</summary>
    public void SetModifier(string key, ModLevel level, ValueType valueType, float value)
    {
        if (!ModLevelToModifier.ContainsKey(level) || value.NearlyEqual(modifiers.GetValueOrDefault((key, level)).Value)) { return; }
        modifiers[(key, level)] = (valueType, value);
        UpdateValue();
    }

    public void RemoveModifier(string key, ModLevel level)
    {
        if (modifiers.Remove((key, level))) { UpdateValue(); }
    }

    /// <summary>Multiplies the level's source by a modifier of that name. A multiplier that does not raise it takes the modifier away.</summary>
    public void SetMultiplier(string key, ModLevel level, float multiplier)
    {
        if (multiplier > 1) { SetModifier(key, level, ValueType.PercFromSource, Math.Min((multiplier - 1) * 100, float.MaxValue)); }
        else { RemoveModifier(key, level); }
    }

    private static Dictionary<string, ModChar> CollectFromManagers()
    {
        var found = new Dictionary<string, ModChar>();
        if (Managers.Instance is not { } root) { return found; }
        foreach (var manager in root.SceneObject.FindAllInChildren<IManager>())
        {
            if (manager.GetType().Name.EndsWith("_Legacy", StringComparison.Ordinal)) { continue; }
            foreach (var field in manager.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            {
                object? value = field.GetValue(manager);
                if (value is ModChar modChar) { Add(field.Name, modChar); }
                else if (value is not null and not string && field.FieldType.IsClass) { AddAllOf(value, field.Name); }
            }
        }
        return found;

        void AddAllOf(object record, string recordName)
        {
            foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            {
                if (field.GetValue(record) is ModChar modChar) { Add($"{recordName}/{field.Name}", modChar); }
            }
        }

        void Add(string name, ModChar modChar)
        {
            if (!found.TryAdd(name, modChar)) { Log.Error($"Two managers have a value named {name}."); }
        }
    }

    private void UpdateValue()
    {
        // Added up anew each time, so that what comes and goes leaves no rounding error behind.
        foreach (var sums in ModLevelToModifier.Values)
        {
            sums[ValueType.Unit] = sums[ValueType.PercFromSource] = 0;
        }
        foreach (var ((_, level), (type, value)) in modifiers)
        {
            ModLevelToModifier[level][type] += value;
        }

        float oldValue = CurValue;
        BaseValue = ApplyModifier(startValue, ModLevel.Base);
        CurValue = ApplyModifier(BaseValue, ModLevel.Cur);
        if (CurValue != oldValue) { Changed?.Invoke(this, new ChangedEventArgs(oldValue, CurValue)); }
    }

    private float ApplyModifier(float sourceValue, ModLevel level)
    {
        var sums = ModLevelToModifier[level];
        return sums[ValueType.Unit] + (sums[ValueType.PercFromSource] * 0.01f * sourceValue) + sourceValue;
    }

    public readonly record struct ChangedEventArgs(float oldValue, float newValue);
}
