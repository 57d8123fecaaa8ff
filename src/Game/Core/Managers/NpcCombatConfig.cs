/// <summary>How creatures fight. The player's flock is the family.</summary>
public sealed class NpcCombatConfig
{
    /// <summary>Percent of the maximum per second, out of combat.</summary>
    public float healthRegen = 1;

    public ModChar playerFlockHealthRegen = new(1);

    public ModChar playerFlockCombatHealthRegen = new(0);

    /// <summary>By how many percent all creatures are tougher for each level that the player has gained.</summary>
    public float healthPerLevel;

    /// <summary>By how many percent they strike harder.</summary>
    public float attackPowerPerLevel;

    /// <summary>Attacks per second.</summary>
    public ModChar attackSpeed = new(1);

    /// <summary>By how many percent the pause between two attacks may be shorter or longer.</summary>
    public float attackPauseSpread;

    /// <summary>Percent.</summary>
    public ModChar critChance = new(3);

    /// <summary>Percent.</summary>
    public ModChar stunChance = new(3);

    /// <summary>Within 0..1: the part by which champions are stunned for a shorter time.</summary>
    public float championStunResistance;

    /// <summary>Multiplies the strength of champions' blows. It grows from the player's first level to <see cref="championAttackPowerLevel"/>.</summary>
    public FloatPBI championAttackPowerMult = new(1, 1);

    public int championAttackPowerLevel = 20;

    /// <summary>Part of their strength with which the wild strike a player of the first level. It grows until <see cref="fullForceLevel"/>.</summary>
    public float forceAtFirst = 1;

    public int fullForceLevel = 2;

    /// <summary>
    /// Multiplies the strength of blows at the player, whose talents and family outgrow its opponents. It grows from
    /// <see cref="forceGrowsFrom"/> to <see cref="forceGrowsUntil"/>, levels of the player.
    /// </summary>
    public float forceAtLast = 1;

    public int forceGrowsFrom = int.MaxValue;

    public int forceGrowsUntil = int.MaxValue;

    /// <summary>Multiplies it as well, by how the player fares in its fights.</summary>
    public float rivalForce = 1;

    /// <summary>By the same, how tough all are whom the player has not outgrown. Neither makes a champion stronger than it is.</summary>
    public float rivalToughness = 1;

    /// <summary>Percent of its health that an equal, or a champion, loses at most by one critical bite or by one from hiding.</summary>
    public float largestWound = 100, largestWoundOfChampion = 100;

    /// <summary>The player's level from which on that holds.</summary>
    public int largestWoundLevel = 1;

    /// <summary>Percent of its health that the player loses at most by one blow, and by one of a champion.</summary>
    public float largestWoundOfPlayer = 100, largestWoundByChampion = 100;

    /// <summary>
    /// Part of their speed at which the wild draw back to strike a player of the first level: it sees the blow coming for longer,
    /// and there are fewer. It grows until <see cref="fullHasteLevel"/>.
    /// </summary>
    public float hasteAtFirst = 1;

    public int fullHasteLevel = 2;

    public float attackRange = 1;

    /// <summary>Metres beyond the attack range at which a blow misses.</summary>
    public float dodgeDistance;

    /// <summary>Percentage by which a critical hit is harder.</summary>
    public float critDamage = 200;

    /// <summary>Seconds.</summary>
    public float stunTime = 1;

    /// <summary>When the hit lands, in percent of the attack animation.</summary>
    public float hitRegistrationAnimPerc = 30;

    public float playerFlockAttackPowerMult = 1;
}
