/// <summary>Something that does the older generation's player good. The object's name tells buffs apart.</summary>
public class PlayerBuff : Component, IEffect
{
    public static event EventHandler? StateChanged;

    public bool IsTurnedOn { get; private set; }

    public virtual float NormalizedBuffValue => 1;

    public void TurnOn()
    {
        IsTurnedOn = true;
        StateChanged?.Invoke(this, EventArgs.Empty);
    }

    public void TurnOff()
    {
        if (!IsTurnedOn) { return; }
        IsTurnedOn = false;
        StateChanged?.Invoke(this, EventArgs.Empty);
    }
}
