/// <summary>How squads notice and lose the player.</summary>
public sealed class NpcTargetDetectionConfig
{
    /// <summary>Distance at which a squad in peace hears.</summary>
    public FloatPBI hearing = new(0, 1);

    /// <summary>Distance at which a squad in a fight hears.</summary>
    public FloatPBI hearingMaximum = new(0, 1);

    /// <summary>Degrees of the sector before a creature in which it first hears the player.</summary>
    public ModChar hearingSectorAngle = new(90);

    /// <summary>Whoever the player has outgrown and is not mightier than this percentage of it gets out of its way.</summary>
    public float fearfulMight = 80;

    /// <summary>Until the player has this level nobody joins a fight that others have begun.</summary>
    public int joiningMinLevel;

    /// <summary>A champion minds no player of a lower level that does not bite it.</summary>
    public int championMinLevel;

    /// <summary>Seconds between hearing a fight of others and joining it, in which the player can get away.</summary>
    public float joiningTime;

    /// <summary>Seconds of flight until a squad gives up.</summary>
    public float combatExitTime = 2;

    /// <summary>The time runs at the speed at which the player flees.</summary>
    public bool combatExitTimeMultiplyBySpeed = true;

    public float combatExitTimeMinMult = 0.5f;

    /// <summary>Percentage of the distance to the player at which a squad hears after it gave up.</summary>
    public float combatExitTempHearingRadius = 70;
}
