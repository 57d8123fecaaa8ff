/// <summary>
/// Keeps IsJumpLand true from the state's entry to its exit.
/// </summary>
public sealed class JumpLandChecker() : StateFlag("IsJumpLand");
