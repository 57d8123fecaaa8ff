/// <summary>Quests of one sort, of which one is chosen.</summary>
public sealed class QuestCategory : Component
{
    /// <summary>How likely the category is chosen, by the player's level.</summary>
    public FloatPBI priority = new();

    /// <summary>After so many quests the others have their turn first.</summary>
    public int MaxCountToBlock { get; set; } = 1;
}
