/// <summary>So many of one kind, where several kinds are counted together.</summary>
public readonly record struct ResourceAmount(ResourceType Type, int Amount);
