/// <summary>
/// A value that talents, buffs and cheats change by named modifiers. Those of level <see cref="ModLevel.Base"/> act on
/// the start value, those of level <see cref="ModLevel.Cur"/> on what comes of that.
/// </summary>
public sealed class ModChar(float startValue)
{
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
    public static IReadOnlyDictionary<string, ModChar> NameToModChar => throw new NotImplementedException();

    public float StartValue
    {
        get => startValue;
        set => throw new NotImplementedException();
    }

    public float BaseValue => throw new NotImplementedException();

    public float CurValue => throw new NotImplementedException();

    public static implicit operator float(ModChar modChar) => modChar.CurValue;

    /// <summary>Cuts the fraction off.</summary>
    public static explicit operator int(ModChar modChar) => (int)modChar.CurValue;

    public bool HasModifier(string key, ModLevel level) => throw new NotImplementedException();

    public void SetModifier(string key, ModLevel level, ValueType valueType, float value) => throw new NotImplementedException();

    public void RemoveModifier(string key, ModLevel level) => throw new NotImplementedException();

    public readonly record struct ChangedEventArgs(float oldValue, float newValue);
}
