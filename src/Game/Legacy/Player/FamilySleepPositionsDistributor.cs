/// <summary>Gives every member of the family a place to sleep around the player.</summary>
public sealed class FamilySleepPositionsDistributor : Component;
