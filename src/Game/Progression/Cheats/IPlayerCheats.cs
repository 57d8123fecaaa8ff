/// <summary>What the cheats do to whoever plays: each generation has its own player, purse and enemies.</summary>
public interface IPlayerCheats
{
    /// <summary>Factor; 1 or less takes it back.</summary>
    void SetSpeed(float factor);

    /// <summary>Factor; 1 or less takes it back.</summary>
    void SetAttackPower(float factor);

    /// <summary>Nobody beats the player.</summary>
    void SetDeadpool(bool isOn);

    void LevelUp(int levelCount);

    /// <summary>Lets the family grow as those levels would have.</summary>
    void AddChildLevels(int levelsGained, float xpPercPerLevel);

    /// <param name="percent">Of what a child needs to grow up. If none grows, there is one from now on.</param>
    void AddChildExp(float percent);

    /// <summary>Nobody of the family is hurt, hungry or thirsty.</summary>
    void FullRestore();

    /// <param name="percent">Of the player's maximum health.</param>
    void TakeDamage(float percent);

    void AddCoins(int amount);

    void GetAllSkins();

    void GetTalentsPriorityLevel();

    void RespawnEnemies();
}
