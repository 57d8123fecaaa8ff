/// <summary>The visible body of a creature of the older generation.</summary>
public sealed class NPCGraphic_Legacy : NavAgentGraphic;
