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
            // Who hunts is felt for some seconds, and then left behind.
            combatExitTime = 4,
            // Two at once are too much for whoever is learning to fight. Later it has to look around, or to be quick.
            joiningMinLevel = 6,
            joiningTime = 4,
            championMinLevel = 7,
            // The young fight and lose until the player is a giant to them.
            fearfulMight = 35,
        },
        // A fight is where the player is: whoever swims away takes the family along, and wins nothing.
        // Whoever has chosen somebody stays with it: the family cannot take the player's opponent upon itself.
        // The third bite of the player's turns it round all the same: nobody lets itself be eaten from behind.
        targetDistributionConfig = new TargetDistributionConfig { targetDistributionRadius = 14, motive = 25, playerToSimpleAggroMult = 12 },
        npcCombatConfig = new NpcCombatConfig
        {
            // Reach beyond the room that the two take: long bodies meet with their heads.
            attackRange = 1.5f,
            // They bite hard and not often: between two bites one can dart in and out.
            attackSpeed = new(0.4f),
            // Whoever wants to know when has to look.
            attackPauseSpread = 30,
            dodgeDistance = 1,
            hitRegistrationAnimPerc = Movements.WildHit * 100,
            // Whoever does not make way for a champion's blows loses.
            championAttackPowerMult = new(1.6f, 2.1f),
            // Whoever does not know yet what the red light means sees it for longer, and survives it more often.
            forceAtFirst = 0.55f,
            fullForceLevel = 3,
            hasteAtFirst = 0.85f,
            fullHasteLevel = 7,
            // Whoever has learned much would have nobody left to fear. A fight takes several bites, from either side.
            forceGrowsFrom = 10,
            forceAtLast = 2,
            forceGrowsUntil = 28,
            // Then the talents come that make one bite worth many.
            largestWoundLevel = 7,
            largestWound = 25,
            largestWoundOfChampion = 15,
            largestWoundOfPlayer = 33,
            largestWoundByChampion = 50,
            // How hard a blow will be is seen before it lands: no luck comes on top.
            critChance = new(0),
            // Whoever has to flee from somebody finds it as wounded as it was.
            healthRegen = 0.2f,
            playerFlockHealthRegen = new(2),
            // As fast as the player does by its talents: its bite grows most, so they get tougher rather than sharper.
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
