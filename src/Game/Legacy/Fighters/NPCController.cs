/// <summary>Brings the parts of a creature of the older generation to life, and looks after its way of walking.</summary>
public sealed class NPCController : Component;
