/// <summary>Dig out heaps.</summary>
public sealed class UnearthQuest_Legacy : Component;
