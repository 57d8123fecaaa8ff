/// <summary>Gives the older generation's quests, one after another.</summary>
public sealed class QuestSpawner_Legacy : Component;
