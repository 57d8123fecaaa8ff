/// <summary>How squads roam their habitat.</summary>
public sealed class NpcPatrolConfig
{
    /// <summary>Seconds.</summary>
    public FloatRange idleTimeRange = new(15, 30);

    /// <summary>Seconds between two patrol areas.</summary>
    public float changePatrolAreaFrequency = 60;

    /// <summary>Chance, 0..1, that a creature rests a moment on arrival.</summary>
    public float resolvePatrolDirectionChance = 0.35f;

    /// <summary>Length of a patrol area's side.</summary>
    public float patrolRectSize = 13;

    /// <summary>Heights above the ground; new creatures begin at the lower end.</summary>
    public FloatRange groundOffsetRange = new(1, 3);

    /// <summary>A squad that is spread over more height draws together.</summary>
    public float maxGroundOffsetDiff = 1;
}
