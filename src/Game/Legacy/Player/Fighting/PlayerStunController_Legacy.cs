/// <summary>How the older generation's player stuns others, and is stunned.</summary>
public sealed class PlayerStunController_Legacy : StunController_Legacy;
