/// <summary>
/// Sets minibosses apart, which have their own spawn limit and stun resistance.
/// </summary>
public enum NpcRank
{
    Simple = 0,
    MiniBoss = 1,
}
