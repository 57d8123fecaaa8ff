/// <summary>What is left of a creature of the older generation, until it sinks into the ground.</summary>
public sealed class NPCDeadBody : Component;
