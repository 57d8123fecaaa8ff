/// <summary>Grants experience and raises the player's level.</summary>
public sealed class PlayerLevelController(PlayerProgressModel progress, PlayerManager playerManager)
{
    public bool IsMaxLevel => progress.level >= playerManager.endLevel;

    /// <summary>What the player needs to rise from its level.</summary>
    private float LevelUpXp => playerManager.levelUpExperience.GetValue(progress.level);

    /// <param name="xp">Counts as a whole number, rounded up.</param>
    /// <param name="allowBonusXp">The player's cheerfulness may add to it.</param>
    /// <param name="origin">What it is granted for.</param>
    public void AddXp(float xp, bool allowBonusXp, XpOrigin origin)
    {
        if (IsMaxLevel) { return; }
        float experience = ExperienceRules.RoundUp(xp);
        if (experience == 0) { return; }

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
    public void AddXpPercent(float xpPerc, XpOrigin origin, bool allowBonusXp) =>
        AddXp(
            ExperienceRules.OfPercent(xpPerc, progress.curXp, progress.level, playerManager.endLevel, playerManager.levelUpExperience),
            allowBonusXp,
            origin);

    /// <summary>What cheerfulness adds to a grant. The player pays for it with cheerfulness.</summary>
    public float CalculateBonusXp(float experience) =>
        ExperienceRules.TakeBonus(experience, playerManager.bonusXpPerc, playerManager.cheerfulSpendSpeed, ref playerManager.curCheerful);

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
