/// <summary>How long a creature of the older generation can go on running.</summary>
public sealed class NPCStaminaController : Component;
