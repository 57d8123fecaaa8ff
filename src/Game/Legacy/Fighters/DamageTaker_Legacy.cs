/// <summary>The health of a fighter of the older generation.</summary>
public class DamageTaker_Legacy : Component
{
    public event Action<DamageTaker_Legacy, float>? changeHealthEvent;

    public event Action<DamageTaker_Legacy, float>? healEvent;

    public float MaxHealth { get; set; } = 100;

    /// <summary>Within 0..1.</summary>
    public float CurHealthPart { get; set; } = 1;

    public float CurHealth => CurHealthPart * MaxHealth;

    /// <summary>Within 0..100.</summary>
    public float CurHealthPerc
    {
        get => CurHealthPart * 100;
        set => CurHealthPart = value / 100;
    }

    public void HealFully() => Heal(MaxHealth);

    public void Heal(float healthValue)
    {
        float before = CurHealth;
        if (healthValue <= 0 || before >= MaxHealth) { return; }
        CurHealthPart = Math.Min(before + healthValue, MaxHealth) / MaxHealth;
        changeHealthEvent?.Invoke(this, CurHealth - before);
        healEvent?.Invoke(this, CurHealth - before);
    }
}
