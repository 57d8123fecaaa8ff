/// <summary>
/// Keeps IsJumpStart true from the state's entry to its exit.
/// </summary>
public sealed class JumpStartChecker() : StateFlag("IsJumpStart");
