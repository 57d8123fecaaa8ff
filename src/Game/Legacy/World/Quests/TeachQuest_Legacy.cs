/// <summary>Do what a growing child asks for.</summary>
public sealed class TeachQuest_Legacy : Component;
