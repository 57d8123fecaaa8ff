/// <summary>Give a gift to one kind of ally.</summary>
public sealed class GiftSpecificQuest_Legacy : Component;
