/// <summary>Grants the player experience for victories, meals and quests.</summary>
public sealed class PlayerXpEventsHandler;
