/// <summary>Puts the visible body of a walking creature where it belongs: on the ground, or into the water.</summary>
public abstract class NavAgentGraphic : Component;
