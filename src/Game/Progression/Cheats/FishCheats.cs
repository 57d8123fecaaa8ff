/// <summary>The cheats in the reef.</summary>
public sealed class FishCheats(
    PlayerManager playerManager,
    PlayerModel playerModel,
    FamilyManager familyManager,
    CurrencySystemModel currencySystemModel,
    PlayerLevelController playerLevelController,
    ChildBirthController childBirthController,
    ChildLevelController childLevelController) : IPlayerCheats
{
    private FamilyModel Family => playerModel.family;

    private int Level => playerModel.progress.level;

    public void SetSpeed(float factor)
    {
        playerManager.SetCheatSpeed(factor);
        playerManager.SetCheatChangeDepthSpeed(factor);
    }

    public void SetAttackPower(float factor) => playerManager.SetCheatAttackPower(factor);

    public void SetDeadpool(bool isOn) => playerManager.deadpool = isOn;

    public void LevelUp(int levelCount)
    {
        // OfLevels leaves out what the cheerfulness bonus will supply, so the grant below needs
        // allowBonusXp or it falls short. With 20 gathered, two levels that take 100 and 150, a
        // bonus of 15 percent and 50 cheerfulness, 230 are needed, the bonus covers 30, and 230 -
        // 30 + 1 = 201 are granted.
        float experience = ExperienceRules.OfLevels(
            levelCount, playerModel.progress.curXp, Level, playerManager.levelUpExperience, playerManager.bonusXpPerc, playerManager.curCheerful);
        playerLevelController.AddXp(experience, allowBonusXp: true, XpOrigin.Other);
    }

    public void AddChildLevels(int levelsGained, float xpPercPerLevel)
    {
        while (levelsGained > 0 && (Family.HasGrowingChild || CanHaveChild()))
        {
            if (!Family.HasGrowingChild) { childBirthController.MakeChild(); }
            var conditions = familyManager.makeChildConditions;
            // The clamp gives the first entry when there are no children and the last when there
            // are more children than entries. On level 10, with an entry level of 6 and 5 levels
            // gained, the child gets at most min(3, 5) = 3 steps; if it grows up after 2, the
            // other 3 levels go round the loop again.
            var condition = conditions[Math.Clamp(Family.CurChildCount - 1, 0, conditions.Count - 1)];
            // A child that grew up earlier leaves the rest to the next one.
            for (int steps = Math.Min(Level - condition.level - 1, levelsGained); steps > 0 && Family.HasGrowingChild; steps--)
            {
                AddXp(xpPercPerLevel);
                levelsGained--;
            }
            // A child that still grows has had its steps, and the levels left over are dropped.
            // Without this return the same child would go round again, endlessly where it has 0
            // steps.
            if (Family.HasGrowingChild) { return; }
        }

        // It would have been made a level ago.
        bool CanHaveChild() => Family.CurChildCount < familyManager.MaxChildCount && Level > childBirthController.GetChildCondition().level;
    }

    public void AddChildExp(float percent)
    {
        if (!Family.HasGrowingChild) { childBirthController.MakeChild(); }
        AddXp(percent);
    }

    public void FullRestore()
    {
        var health = playerModel.combat.damageTaker;
        health.CurHealth = health.MaxHealth;
        Family.CurHealth = Family.MaxHealth;
        playerModel.satiety.CurSatiety = playerModel.satiety.maxSatiety;
        Family.CurSatiety = Family.MaxSatiety;
    }

    public void TakeDamage(float percent)
    {
        if (PlayerSpawner.Player.OrNull() is not { DamageTaker: var taker }) { return; }
        // 25 percent of a maximum of 200 makes a hit of 50, which goes through the taker's own
        // TakeDamage instead of being subtracted here.
        var hit = new DamageInfo(percent / 100 * taker.MaxHealth, default, damageDealer: null, damageTaker: null);
        taker.TakeDamage(ref hit);
    }

    public void AddCoins(int amount) => currencySystemModel.AddCurrency(ResourceType.Coin, amount, ResourceOrigin.Cheat);

    public void GetAllSkins() => SkinManager.Required.CheatGetAllSkins();

    public void GetTalentsPriorityLevel() => TalentManager.Required.GetPriorityLevels();

    public void RespawnEnemies() => Scenes.FindFirst<EnemySpawner>()?.FullRespawn();

    private void AddXp(float percent) => childLevelController.AddXp(percent / 100 * familyManager.childXpMaximum);
}
