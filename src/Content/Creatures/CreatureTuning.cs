namespace Shoalkin.Content;

/// <summary>How creatures swim and sense: the numbers that decide whom the player can catch and escape.</summary>
internal static class CreatureTuning
{
    public static NpcManager Manager() => new()
    {
        moveConfig = new NpcMoveConfig
        {
            speedMinimum = 2.5f,
            // The player swims at 7 in the beginning.
            speedMaximum = new FloatPBI(6.5f, 9.5f),
            acceleration = new FloatPBI(10, 15),
            rotationSpeed = 110,
            rotationSpeedFight = 220,
            nimbleLength = 4.2f,
            groundingSpeedInCombat = 1.2f,
        },
        patrolConfig = new NpcPatrolConfig
        {
            // Where the player swims, as far as rocks leave room.
            groundOffsetRange = new FloatRange(2, 4),
            // A fish that hangs in the water for long looks dead.
            idleTimeRange = new FloatRange(1, 7),
            changePatrolAreaFrequency = 40,
            patrolRectSize = 22,
        },
        npcTargetDetectionConfig = new NpcTargetDetectionConfig
        {
            // Whoever wants to surprise somebody has to come from behind.
            hearingSectorAngle = new(120),
            hearing = new FloatPBI(14, 14),
            hearingMaximum = new FloatPBI(35, 35),
            // A hunter is at the player's heels for some seconds, and then gives up.
            combatExitTime = 4,
            // Two at once are too much for whoever is learning to fight. Later it has to look around, or to be quick.
            joiningMinLevel = 6,
            joiningTime = 4,
            championMinLevel = 7,
            // Those that the player has outgrown fight and lose, until it is three times as mighty as they are. Then they flee.
            fearfulMight = 35,
        },
        // The family fights near the player only: it does not win while the player swims away.
        // An enemy keeps to the opponent that it has, so that the family cannot draw it off the player. The player's third bite
        // turns it round all the same.
        targetDistributionConfig = new TargetDistributionConfig
        {
            targetDistributionRadius = 14,
            motive = 25,
            playerToSimpleAggroMult = 30,
            // A champion comes for the player, and not for its children.
            startPlayerOpponent = TargetDistributor.StartPlayerOpponent.Strongest,
        },
        npcCombatConfig = new NpcCombatConfig
        {
            // Reach beyond the room that the two take: long bodies meet with their heads.
            attackRange = 1.5f,
            // They bite hard and not often: between two bites one can dart in and out.
            attackSpeed = new(0.4f),
            // Nobody can dodge by the clock: one has to look when they draw back.
            attackPauseSpread = 30,
            dodgeDistance = 1,
            hitRegistrationAnimPerc = Movements.WildHit * 100,
            // Whoever does not dodge a champion's blows loses.
            championAttackPowerMult = new(1.6f, 2.1f),
            // A beginner does not know yet what the red light means: it shines for longer, and the blow is weaker.
            forceAtFirst = 0.55f,
            fullForceLevel = 3,
            hasteAtFirst = 0.85f,
            fullHasteLevel = 7,
            // The player's talents outgrow its enemies, and it would have nobody left to fear.
            forceGrowsFrom = 6,
            forceAtLast = 2.3f,
            forceGrowsUntil = 20,
            // From this level on talents make one bite worth many. A fight is to take several all the same, from either side.
            largestWoundLevel = 5,
            largestWound = 22,
            largestWoundOfChampion = 15,
            largestWoundOfPlayer = 37,
            largestWoundByChampion = 50,
            championStunResistance = 0.6f,
            // One sees how hard a blow will be before it lands, so there is no luck in it.
            critChance = new(0),
            // An enemy that the player had to flee from is still wounded when it comes back.
            healthRegen = 0.2f,
            playerFlockHealthRegen = new(2),
            // They keep up with the player's talents. Its bite grows most, so they get tougher rather than stronger.
            healthPerLevel = 26,
            attackPowerPerLevel = 10,
        },
        simpleReinforceScales = [1, 1.1f, 1.2f, 1.3f],
        outgrownScale = 0.85f,
        minibossScale = 2.25f,
        // Farther off nobody sees a fish, and new ones may come nearer to who looks for them.
        graphicConfig = new NpcGraphicConfig { graphicRange = 80 },
        escortPlayerConfig = new EscortPlayerConfig
        {
            // As quick as the player, so that the family does not fall behind at each start and turn.
            acceleration = 16,
            followAngularAcceleration = 16,
            rotationSpeed = 360,
            // The player goes over rocks, and the family round them.
            hurrySpeed = 3,
            teleportDistance = 18,
            // Behind the camera, where nobody sees it come.
            teleportBackOffset = 10,
        },
    };
}
