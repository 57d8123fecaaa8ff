/// <summary>The chance of the older generation's player to get up again.</summary>
public sealed class PlayerSecondBreath : Component
{
    public static event EventHandler? SecondBreathAttempting;

    public static event EventHandler? SecondBreathFailed;

    public void AcceptSecondBreath() => SceneObject.Get<PlayerDamageTaker_Legacy>().CurHealthPerc = 100;

    public void DeclineSecondBreath() => SecondBreathFailed?.Invoke(this, EventArgs.Empty);
}
