/// <summary>What a creature is made from.</summary>
/// <param name="archetypeId">Its kind.</param>
/// <param name="rank">Its rank.</param>
/// <param name="reinforceLevel">How far it was reinforced, for its size.</param>
/// <param name="reinforceCoeff">By how much its might is greater than its kind's. Below 1 the player has outgrown it.</param>
public record struct NpcScheme(string archetypeId, NpcRank rank, int reinforceLevel, float reinforceCoeff)
{
    public readonly bool IsOutgrown => reinforceCoeff < 1;
}
