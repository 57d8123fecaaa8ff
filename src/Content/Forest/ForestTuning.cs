namespace Shoalkin.Content;

/// <summary>The numbers and kinds of the forest. Whoever has more than a few lines of them keeps them in a file of its own.</summary>
internal static class ForestTuning
{
    /// <summary>All that grows with the player has grown up by then.</summary>
    private const int EndLevel = 60;

    /// <summary>How the player's wolf moves.</summary>
    public static PlayerMovementConfig Movement() => new()
    {
        speedMedium = new ModChar(6),
        forwardAcceleration = 16,
        colliderLayerMask = Layers.Solid,
        groundOffsetMask = Layers.Solid,
        groundOffsetRange = new FloatRange(0, 0),
    };

    /// <param name="managers">Each manager is a child of it.</param>
    public static void Apply(SceneObject managers)
    {
        ForestPictures.AddTo(managers);
        ForestHints.Tune(managers);
        GuideMarks.Tune(managers.FindInChildren<GuideManager_Legacy>()!);
        TunePlayer(managers.FindInChildren<PlayerManager_Legacy>()!);
        // Whoever could get up from every defeat would not mind any.
        managers.FindInChildren<AdManager_Legacy>()!.secondBreathCooldown = TipCards.RewardPauseMinutes;
        managers.Transform.Parent!.SceneObject.FindInChildren<PlayerManager>()!.endLevel = EndLevel;
        // A wolf that lies down stays there for longer than a fish that rests.
        managers.Transform.Parent!.SceneObject.FindInChildren<NpcManager>()!.patrolConfig = new NpcPatrolConfig();
        ForestEffects.Tune(managers.FindInChildren<VFXManager_Legacy>()!);
        ForestSpells.AddTo(managers.FindInChildren<SpellManager>()!);
        WolfTalents.Tune(managers);
        ForestFamily.Tune(managers);
        WolfSkins.Tune(managers);
        ForestSquads.Tune(managers);
        ForestFood.Tune(managers);
        ForestAllies.Tune(managers);
        ForestHeaps.Tune(managers);
        ForestQuests.Tune(managers);
        Treasure.Tune(managers);
        ForestChests.Tune(managers);
    }

    private static void TunePlayer(PlayerManager_Legacy player)
    {
        // Up for a third of a second, and over a fallen tree.
        player.gravity = 28;
        player.jumpPower = new ModChar(9);
        player.jumpTimeOffset = 0.05f;
        player.jumpQueueTime = 0.15f;
        player.fallSpeedMaximum = 40;
        player.waterDrag = 70;
        player.drinkTime = 2;
        player.saveSaturation = true;
        player.isSleepEnabled = true;
        player.sleepTimer = player.SleepFrequencySec;
        // Nobody can do anything until the last one lies: who does not get to its place lies down where it is.
        player.sleepTimeoutTime = 4;
        // Whoever wakes after a defeat has lost its magic, and need not be wounded as well.
        player.RespawnHealth = 100;
        // Nobody wants to pick flowers for two minutes between fights.
        player.healthRegen = new ModChar(1);
        player.experienceBonusPerc = new ModChar(25);
        player.levelUpExperience = new(420, 22000);
        player.endLevel = EndLevel;
        // A friend and a task done are a reward as well.
        player.skirmishResolveExperience = new ModChar(100);
        player.attackPower = new ModChar(14);
        // Whoever comes from behind has a third of the fight done.
        player.stealthDamage = new ModChar(250);
        player.SceneObject.Add<WolfGrowth>();
        player.digTime = new ModChar(3.5f);
        player.SceneObject.AddChild("Freshness").Add(new SaturationBuff());
    }
}
