/// <summary>How long a creature of the older generation can go on running.</summary>
public sealed class NPCStaminaController : Component, IInitializable, IReleasable
{
    public event Action<ChangeStaminaSituation>? changeStaminaEvent;

    /// <summary>Seconds of running.</summary>
    public float MaxStamina { get; init; } = 5;

    /// <summary>What a hit takes from somebody who flees, in percent of the part of its health that it takes.</summary>
    public float StaminaHealthFallMod { get; init; } = 100;

    public float CurStamina { get; private set; }

    public void Initialize() => throw new NotImplementedException();

    public void Release() => throw new NotImplementedException();
}
