/// <summary>Grants experience and raises the player's level.</summary>
public sealed class PlayerLevelController(PlayerProgressModel progress, PlayerManager playerManager)
{
    public bool IsMaxLevel => progress.level >= playerManager.endLevel;

    /// <summary>What the player needs to rise from its level.</summary>
    private float LevelUpXp => LevelUpXpAt(progress.level);

    /// <param name="xp">Counts as a whole number, rounded up.</param>
    /// <param name="allowBonusXp">The player's cheerfulness may add to it.</param>
    /// <param name="origin">What it is granted for.</param>
    public void AddXp(float xp, bool allowBonusXp, XpOrigin origin)
    {
        if (!float.IsFinite(xp) || IsMaxLevel) { return; }
        if (xp < 0)
        {
            Log.Error("negative experience");
            return;
        }
        if (xp.NearlyEqual(0)) { return; }

        float experience = MathF.Ceiling(xp);
        float bonusXp = allowBonusXp ? CalculateBonusXp(experience) : 0;
        float previousXp = progress.curXp;
        progress.curXp += experience;
        if (progress.curXp == previousXp) { return; }
        float gainedXp = progress.curXp - previousXp;
        progress.curXp += bonusXp;
        progress.NotifyXpGained(gainedXp, bonusXp, RaiseLevel(), origin);
    }

    /// <param name="xpPerc">100 is one whole level, counted from where the player stands in its own.</param>
    /// <param name="origin">What it is granted for.</param>
    /// <param name="allowBonusXp">The player's cheerfulness may add to it.</param>
    public void AddXpPercent(float xpPerc, XpOrigin origin, bool allowBonusXp)
    {
        if (!float.IsFinite(xpPerc)) { return; }
        float percentToNextLevel = 100 - (progress.curXp / LevelUpXp * 100);
        if (xpPerc <= percentToNextLevel)
        {
            AddXp(xpPerc / 100 * LevelUpXp, allowBonusXp, origin);
            return;
        }

        float xp = LevelUpXp - progress.curXp;
        float restPerc = xpPerc - percentToNextLevel;
        for (int level = progress.level + 1; restPerc > 0 && level <= playerManager.endLevel; level++)
        {
            xp += Math.Min(restPerc, 100) / 100 * LevelUpXpAt(level);
            restPerc -= 100;
        }
        AddXp(xp, allowBonusXp, origin);
    }

    /// <summary>What cheerfulness adds to a grant. The player pays for it with cheerfulness.</summary>
    public float CalculateBonusXp(float experience)
    {
        float wanted = Math.Max(playerManager.bonusXpPerc * experience / 100, 0);
        float price = playerManager.cheerfulSpendSpeed;
        float bonusXp = price > 0 ? Math.Min(wanted, playerManager.curCheerful / price) : wanted;
        playerManager.curCheerful -= bonusXp * price;
        return MathF.Ceiling(bonusXp);
    }

    private float LevelUpXpAt(int level) => playerManager.levelUpExperience.GetValue(level);

    /// <returns>By how many levels the player rose.</returns>
    private int RaiseLevel()
    {
        int startLevel = progress.level;
        while (!IsMaxLevel && progress.curXp >= LevelUpXp)
        {
            progress.curXp -= LevelUpXp;
            progress.level++;
        }
        if (IsMaxLevel) { progress.curXp = 0; }
        return progress.level - startLevel;
    }
}
