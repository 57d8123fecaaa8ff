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

    /// <summary>How many times as hard a champion strikes: the first ones, and those whom a player of some level meets.</summary>
    public FloatPBI championAttackPowerMult = new(1, 1);

    /// <summary>That level.</summary>
    public int championAttackPowerLevel = 20;

    /// <summary>How hard the wild strike at a player of the first level, compared with what they can.</summary>
    public float forceAtFirst = 1;

    /// <summary>From this level on they spare nothing of it.</summary>
    public int fullForceLevel = 2;

    /// <summary>From this level on the player's talents and family add up to more than the growth of its opponents, and what follows makes up for it.</summary>
    public int graveLevel = int.MaxValue;

    /// <summary>How much harder they come to strike at the player, compared with what they could before.</summary>
    public float forceAtLast = 1;

    /// <summary>From this level on they do.</summary>
    public int lastForceLevel = int.MaxValue;

    /// <summary>Percent of its health that an equal or a champion loses at most by one critical bite, or by one from hiding.</summary>
    public float largestWound = 100, largestWoundOfChampion = 100;

    /// <summary>The player's level from which on that holds.</summary>
    public int largestWoundLevel = 1;

    /// <summary>Percent of its health that the player loses at most by one blow, and by one of a champion.</summary>
    public float largestWoundOfPlayer = 100, largestWoundByChampion = 100;

    /// <summary>How quickly they draw back to strike at a player of the first level: who is slower is seen earlier, and strikes less often.</summary>
    public float hasteAtFirst = 1;

    /// <summary>From this level on they are as quick as they can.</summary>
    public int fullHasteLevel = 2;

    public float attackRange = 1;

    /// <summary>So much farther away than the attack range must be who wants to be missed, in metres.</summary>
    public float dodgeDistance;

    /// <summary>Percentage by which a critical hit is harder.</summary>
    public float critDamage = 200;

    /// <summary>Seconds.</summary>
    public float stunTime = 1;

    /// <summary>When the hit lands, in percent of the attack animation.</summary>
    public float hitRegistrationAnimPerc = 30;

    public float playerFlockAttackPowerMult = 1;
}
