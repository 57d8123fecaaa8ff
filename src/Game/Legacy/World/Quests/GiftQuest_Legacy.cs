/// <summary>Give a gift to an ally.</summary>
public sealed class GiftQuest_Legacy : Component;
