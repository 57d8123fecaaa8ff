/// <summary>
/// Chooses an enemy's attack multiplier; only Boss and Convoy also scale with boss progress.
/// </summary>
public enum EnemyRank
{
    Simple = 0,
    MiniBoss = 1,
    Boss = 2,
    Convoy = 3,
}
