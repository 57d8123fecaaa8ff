/// <summary>One kind of fighter of the older generation: an archetype, and how it differs from that.</summary>
public abstract class FighterScheme : Component
{
    public string archetypeId = "";

    // They multiply the archetype's values.
    public float healthMaxMult = 1;
    public float attackPowerMult = 1;

    public FighterArchetype Archetype => Tuning.IdToArchetype[archetypeId];

    public bool HasArchetype => Tuning.IdToArchetype.ContainsKey(archetypeId);

    protected static NPCManager_Legacy Tuning => NPCManager_Legacy.Required;

    /// <summary>Raises a value as often as a creature is reinforced. Whoever is below that, a young one, lacks as much as it would gain.</summary>
    public static float Reinforce(float value, float percent, int reinforce) =>
        reinforce < 0 ? value / MathUtils.Modify(1, percent * -reinforce) : MathUtils.Modify(value, percent * reinforce);
}
