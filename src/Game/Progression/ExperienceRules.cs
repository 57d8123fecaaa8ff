/// <summary>How experience is counted, for the players of both generations.</summary>
public static class ExperienceRules
{
    /// <returns>The whole number that is granted; 0 for what cannot be counted.</returns>
    public static float RoundUp(float experience)
    {
        if (!float.IsFinite(experience) || experience.NearlyEqual(0)) { return 0; }
        if (experience > 0) { return MathF.Ceiling(experience); }
        Log.Error("negative experience");
        return 0;
    }

    /// <summary>What cheerfulness adds to a grant, and takes its price for.</summary>
    /// <param name="experience">The grant.</param>
    /// <param name="bonusPerc">Percentage of the grant that the player would get for nothing.</param>
    /// <param name="spendSpeed">Cheerfulness for each point of the bonus.</param>
    /// <param name="cheerfulness">What there is of it; it falls by the price.</param>
    public static float TakeBonus(float experience, float bonusPerc, float spendSpeed, ref float cheerfulness)
    {
        float wanted = Math.Max(bonusPerc * experience / 100, 0);
        float bonus = spendSpeed > 0 ? Math.Min(wanted, cheerfulness / spendSpeed) : wanted;
        cheerfulness -= bonus * spendSpeed;
        return MathF.Ceiling(bonus);
    }

    /// <summary>Turns parts of levels into experience, from where the player stands in its own.</summary>
    /// <param name="percent">100 is one whole level.</param>
    /// <param name="curExperience">What the player has gathered on its level.</param>
    /// <param name="level">The player's.</param>
    /// <param name="endLevel">What is left over there is lost.</param>
    /// <param name="levelUpExperience">What each level takes.</param>
    public static float OfPercent(float percent, float curExperience, int level, int endLevel, FloatPBI levelUpExperience)
    {
        if (!float.IsFinite(percent)) { return 0; }
        float levelUp = levelUpExperience.GetValue(level);
        float percentToNextLevel = 100 - (curExperience / levelUp * 100);
        if (percent <= percentToNextLevel) { return percent / 100 * levelUp; }

        float experience = levelUp - curExperience;
        float restPerc = percent - percentToNextLevel;
        for (int next = level + 1; restPerc > 0 && next <= endLevel; next++)
        {
            experience += Math.Min(restPerc, 100) / 100 * levelUpExperience.GetValue(next);
            restPerc -= 100;
        }
        return experience;
    }

    /// <summary>What it takes to rise by so many levels, less what cheerfulness will add to it.</summary>
    /// <param name="levelCount">1 is to the next level.</param>
    /// <param name="curExperience">What the player has gathered on its level.</param>
    /// <param name="level">The player's.</param>
    /// <param name="levelUpExperience">What each level takes.</param>
    /// <param name="bonusPerc">Percentage that cheerfulness adds to a grant.</param>
    /// <param name="cheerfulness">What there is of it.</param>
    public static float OfLevels(int levelCount, float curExperience, int level, FloatPBI levelUpExperience, float bonusPerc, float cheerfulness)
    {
        float need = -curExperience;
        for (int i = 0; i < levelCount; i++)
        {
            need += levelUpExperience.GetValue(level + i);
        }
        float bonus = Math.Min(need - (need / (1 + (bonusPerc / 100))), cheerfulness);
        return need - bonus + 1;
    }
}
