/// <summary>Find what lies in the forest.</summary>
public sealed class FindResourceQuest_Legacy : Component;
