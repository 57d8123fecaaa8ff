/// <summary>How a creature of the older generation stuns others, and is stunned.</summary>
public sealed class NPCStunController_Legacy : StunController_Legacy;
