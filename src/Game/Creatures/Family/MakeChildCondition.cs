/// <summary>What it takes to have one more child.</summary>
/// <param name="level">The player's level.</param>
/// <param name="cost">Coins.</param>
public readonly record struct MakeChildCondition(int level = 1, int cost = 100);
