/// <summary>Something that does the older generation's player good. The object's name tells buffs apart.</summary>
public class PlayerBuff : Component, IEffect
{
    /// <summary>They are in force while the buff is on.</summary>
    public List<Modifier> modifiers = [];

    public static event EventHandler? StateChanged;

    public bool IsTurnedOn { get; private set; }

    public virtual float NormalizedBuffValue => 1;

    public void TurnOn()
    {
        foreach (var modifier in modifiers)
        {
            modifier.Apply(Name);
        }
        IsTurnedOn = true;
        OnTurnOn();
        StateChanged?.Invoke(this, EventArgs.Empty);
    }

    public void TurnOff()
    {
        if (!IsTurnedOn) { return; }
        foreach (var modifier in modifiers)
        {
            modifier.Remove(Name);
        }
        IsTurnedOn = false;
        OnTurnOff();
        StateChanged?.Invoke(this, EventArgs.Empty);
    }

    protected virtual void OnTurnOn() { }

    protected virtual void OnTurnOff() { }

    /// <param name="name">The value that changes, as <see cref="ModChar.NameToModChar"/> names it.</param>
    /// <param name="value">By how much.</param>
    /// <param name="type">What the amount is.</param>
    public sealed record Modifier(string name, float value, ModChar.ValueType type = ModChar.ValueType.Unit)
    {
        public void Apply(string buffName)
        {
            if (ModChar.NameToModChar.TryGetValue(name, out var target)) { target.SetModifier(buffName, ModChar.ModLevel.Cur, type, value); }
            else { Log.Error($"Buff {buffName}. ModChar {name} not found in managers"); }
        }

        public void Remove(string buffName) => ModChar.NameToModChar.GetValueOrDefault(name)?.RemoveModifier(buffName, ModChar.ModLevel.Cur);
    }
}
