/// <summary>Marks a tree whose lights, renderers and ground show only while their scene is the active one.</summary>
public sealed class SceneSwitchGraphicTag : Component;
