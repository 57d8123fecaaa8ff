/// <summary>The health of a fighter of the older generation.</summary>
public class DamageTaker_Legacy : Component
{
    public event Action<DamageTaker_Legacy, float>? changeHealthEvent;

    /// <summary>Within 0..100.</summary>
    public float CurHealthPerc { get; set; } = 100;
}
