/// <summary>How squads notice and lose the player.</summary>
public sealed class NpcTargetDetectionConfig
{
    /// <summary>Distance at which a squad in peace hears.</summary>
    public FloatPBI hearing = new(0, 1);

    /// <summary>Distance at which a squad in a fight hears.</summary>
    public FloatPBI hearingMaximum = new(0, 1);

    /// <summary>Degrees of the sector before a creature in which it first hears the player.</summary>
    public ModChar hearingSectorAngle = new(90);

    /// <summary>Percent of the player's might below which those that it has outgrown get out of its way.</summary>
    public float fearfulMight = 80;

    /// <summary>The player's level from which on squads join a fight that others have begun.</summary>
    public int joiningMinLevel;

    /// <summary>The player's level from which on champions attack unprovoked.</summary>
    public int championMinLevel;

    /// <summary>Seconds from hearing such a fight to joining it, in which the player can get away.</summary>
    public float joiningTime;

    /// <summary>Seconds of flight until a squad gives up.</summary>
    public float combatExitTime = 2;

    /// <summary>The time runs at the speed at which the player flees.</summary>
    public bool combatExitTimeMultiplyBySpeed = true;

    public float combatExitTimeMinMult = 0.5f;

    /// <summary>Percentage of the distance to the player at which a squad hears after it gave up.</summary>
    public float combatExitTempHearingRadius = 70;
}
