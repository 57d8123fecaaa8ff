/// <summary>Help allies in their skirmishes.</summary>
public sealed class DefendQuest_Legacy : Component;
