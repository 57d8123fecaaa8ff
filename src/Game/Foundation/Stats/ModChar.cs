using System.Reflection;
using System.Text.RegularExpressions;

/// <summary>
/// A value that talents, buffs and cheats change by named modifiers. Those of level <see cref="ModLevel.Base"/> act on
/// the start value, those of level <see cref="ModLevel.Cur"/> on what comes of that.
/// </summary>
public sealed class ModChar(float startValue)
{
    private static Dictionary<string, ModChar>? nameToModChar;

    private readonly Dictionary<string, (ValueType Type, float Value)> baseModifiers = [];
    private readonly Dictionary<string, (ValueType Type, float Value)> curModifiers = [];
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

    /// <summary>The managers' values by the names of their fields, "combatConfig/maxHealth" for one within a record.</summary>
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

    public static implicit operator float(ModChar modChar) => modChar.CurValue;

    /// <summary>Cuts the fraction off.</summary>
    public static explicit operator int(ModChar modChar) => (int)modChar.CurValue;

    public static bool ValidateName(string? modCharName) =>
        !string.IsNullOrEmpty(modCharName) && NameToModChar.ContainsKey(modCharName);

    /// <summary>The name of a field as people write it: "Max Health" for "maxHealth".</summary>
    public static string GetDisplayName(string fieldName)
    {
        string letters = fieldName[Array.FindIndex(fieldName.ToCharArray(), char.IsLetter)..];
        return Regex.Replace(char.ToUpperInvariant(letters[0]) + letters[1..], @"(?<=\S)(?=\p{Lu})", " ");
    }

    public bool HasModifier(string key, ModLevel level) => ModifiersOf(level).ContainsKey(key);

    /// <summary>Replaces the modifier of that name. One that changes nothing is not kept.</summary>
    public void SetModifier(string key, ModLevel level, ValueType valueType, float value)
    {
        var modifiers = ModifiersOf(level);
        if (value.NearlyEqual(modifiers.GetValueOrDefault(key).Value)) { return; }
        modifiers[key] = (valueType, value);
        UpdateValue();
    }

    public void RemoveModifier(string key, ModLevel level)
    {
        if (ModifiersOf(level).Remove(key)) { UpdateValue(); }
    }

    private static Dictionary<string, ModChar> CollectFromManagers()
    {
        var found = new Dictionary<string, ModChar>();
        var root = Managers.Instance;
        if (!root.Exists()) { return found; }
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

    private Dictionary<string, (ValueType Type, float Value)> ModifiersOf(ModLevel level) =>
        level == ModLevel.Base ? baseModifiers : curModifiers;

    private void UpdateValue()
    {
        float oldValue = CurValue;
        BaseValue = Apply(baseModifiers, startValue);
        CurValue = Apply(curModifiers, BaseValue);
        if (CurValue != oldValue) { Changed?.Invoke(this, new ChangedEventArgs(oldValue, CurValue)); }
    }

    private static float Apply(Dictionary<string, (ValueType Type, float Value)> modifiers, float source)
    {
        float units = 0, percents = 0;
        foreach (var (type, value) in modifiers.Values)
        {
            if (type == ValueType.Unit) { units += value; }
            else { percents += value; }
        }
        return source + units + (percents * 0.01f * source);
    }

    public readonly record struct ChangedEventArgs(float oldValue, float newValue);
}
