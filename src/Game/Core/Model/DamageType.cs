/// <summary>The kinds of a hit; a hit may be of several.</summary>
[Flags]
public enum DamageType
{
    None = 0,
    Physical = 1,
    Critical = 2,
    Lightning = 4,
    Fire = 8,
    Poison = 16,
    Stealth = 32,
    StealthCrit = 64,
    InstantKill = 128,
    Miss = 256,
}
