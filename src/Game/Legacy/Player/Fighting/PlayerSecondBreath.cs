/// <summary>The chance of the older generation's player to get up again.</summary>
public sealed class PlayerSecondBreath : Component
{
    public VFXEffect? secondBreathVfx;

    public static event EventHandler? SecondBreathAttempting;

    public static event EventHandler? SecondBreathFailed;

    public bool IsAttempting { get; private set; }

    public bool CanBeActivated => throw new NotImplementedException();

    /// <summary>Offers the chance, or says that there is none.</summary>
    public void AttemptSecondBreath() => throw new NotImplementedException();

    public void AcceptSecondBreath() => SceneObject.Get<PlayerDamageTaker_Legacy>().CurHealthPerc = 100;

    public void DeclineSecondBreath() => SecondBreathFailed?.Invoke(this, EventArgs.Empty);
}
