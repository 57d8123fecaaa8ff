namespace Shoalkin.Content;

/// <summary>How creatures swim and sense: the numbers that decide whom the player can catch and escape.</summary>
internal static class CreatureTuning
{
    public static NpcManager Manager() => new()
    {
        moveConfig = new NpcMoveConfig
        {
            speedMinimum = 2.5f,
            // The player swims at 6 in the beginning.
            speedMaximum = new FloatPBI(5.5f, 9),
            acceleration = new FloatPBI(10, 15),
            rotationSpeed = 110,
            rotationSpeedFight = 220,
        },
        // Where the player swims, as far as rocks leave room.
        patrolConfig = new NpcPatrolConfig { groundOffsetRange = new FloatRange(2, 4) },
        npcTargetDetectionConfig = new NpcTargetDetectionConfig { hearing = new FloatPBI(18, 18), hearingMaximum = new FloatPBI(35, 35) },
        // Beyond the room that the two take: long bodies meet with their heads.
        npcCombatConfig = new NpcCombatConfig { attackRange = 1.5f },
        simpleReinforceScales = [1, 1.1f, 1.2f, 1.3f],
    };
}
