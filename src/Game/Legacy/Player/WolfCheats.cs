/// <summary>The cheats in the forest. Nothing happens as long as nobody plays there.</summary>
public sealed class WolfCheats : IPlayerCheats
{
    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    private static FamilyManager_Legacy Family => FamilyManager_Legacy.Required;

    /// <summary>
    /// Asked for at each use, so a cheat reaches whichever player is there at that moment.
    /// </summary>
    private static Player_Legacy? Player => PlayerSpawner_Legacy.Player.OrNull();

    public void SetSpeed(float factor) => Manager.SetCheatSpeed(factor);

    public void SetAttackPower(float factor) => Manager.SetCheatAttackPower(factor);

    public void SetDeadpool(bool isOn) => Manager.deadpool = isOn;

    public void LevelUp(int levelCount)
    {
        // Levels are turned into experience first, so that they are gained the ordinary way. The
        // bonus percentage goes into the sum because AddExperience is then called with bonuses
        // allowed; the two have to agree.
        float experience = ExperienceRules.OfLevels(
            levelCount, Manager.curExperience, Manager.level, Manager.levelUpExperience, Manager.experienceBonusPerc, Manager.curCheerful);
        Manager.AddExperience(experience, allowBonusExperience: true, PlayerManager_Legacy.ExperienceOrigin.Other);
    }

    /// <summary>Children come by themselves here.</summary>
    public void AddChildLevels(int levelsGained, float xpPercPerLevel)
    {
        // Two levels at 50 percent with a total of 400 give 2 * 50 / 100 * 400 = 400. Without a
        // growing child nothing happens.
        if (Family.GrowingChild is { } child) { Family.AddExperience(levelsGained * xpPercPerLevel / 100 * Family.ChildTotalStageUpExp, child); }
    }

    public void AddChildExp(float percent)
    {
        // Unlike AddChildLevels, this makes a child if none is growing, and asks again afterwards
        // in case there still is none.
        if (Family.GrowingChild is null) { Family.MakeChild(); }
        if (Family.GrowingChild is { } child) { Family.AddExperience(percent / 100 * Family.ChildTotalStageUpExp, child); }
    }

    public void FullRestore()
    {
        // Healing goes through the manager and needs no player here; thirst belongs to the player
        // and is passed over without one.
        Manager.HealAll();
        Player?.Drinker.Quench();
    }

    public void TakeDamage(float percent)
    {
        if (Player is not { DamageTaker: var taker }) { return; }
        // A share of maximum health, not of what is left: 50 at a maximum of 200 takes 100. No
        // attacker is named.
        taker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, percent / 100 * taker.MaxHealth, attacker: null);
    }

    public void AddCoins(int amount) => ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, amount, ResourceOrigin.Cheat);

    public void GetAllSkins() => SkinManager_Legacy.Required.CheatGetAllSkins();

    public void GetTalentsPriorityLevel() => TalentManager_Legacy.Required.GetPriorityLevels();

    /// <summary>
    /// Companions are left out of the respawn, and without a spawner the call does nothing.
    /// </summary>
    public void RespawnEnemies() => EnemySpawner_Legacy.Instance?.FullRespawn(withCompanions: false);
}
