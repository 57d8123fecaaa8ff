/// <summary>Stuns others, and is stunned, in the older generation.</summary>
public class StunController_Legacy : Component
{
    public event EventHandler? GotStunned;

    public event EventHandler? StunEnded;

    /// <summary>This one has stunned somebody.</summary>
    public event EventHandler<StunEventArgs>? Stunned;

    public readonly record struct StunEventArgs(bool wasAlreadyStunned);
}
