/// <summary>How the player fights.</summary>
public sealed class PlayerCombatConfig
{
    public ModChar maxHealth = new(200);

    /// <summary>Damage of a hit.</summary>
    public ModChar attackPower = new(20);

    /// <summary>Attacks per second. An attack animation that is too long for it plays faster.</summary>
    public ModChar attackSpeed = new(1);

    public float attackRange = 3;

    /// <summary>Percent.</summary>
    public ModChar critChance = new(3);

    /// <summary>Percentage by which a critical hit is harder.</summary>
    public ModChar critDamage = new(200);

    /// <summary>Percentage by which a hit from stealth is harder.</summary>
    public ModChar stealthDamageMod = new(100);

    /// <summary>When the hit lands, in percent of the attack animation.</summary>
    public float hitRegistrationAnimPerc = 30;

    /// <summary>Chance that a hit stuns, percent.</summary>
    public ModChar stunChance = new(3);

    /// <summary>Seconds.</summary>
    public ModChar stunDuration = new(1);

    /// <summary>Percentage of their hearing distance at which enemies hear the player.</summary>
    public ModChar detectability = new(100);

    /// <summary>Percentage of the damage dealt that heals the player.</summary>
    public ModChar vampirism = new(0);

    /// <summary>Percentage of incoming damage that is absorbed.</summary>
    public ModChar armor = new(0);

    /// <summary>Percent of the maximum per second, out of combat.</summary>
    public ModChar healthRegen = new(0.5f);

    /// <summary>Percent of the maximum per second, in combat.</summary>
    public ModChar combatHealthRegen = new(0);
}
