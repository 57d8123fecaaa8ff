/// <summary>Tuning of all creatures and the catalogue of their kinds.</summary>
public sealed class NpcManager : ManagerSingleton<NpcManager>
{
    public NpcMoveConfig moveConfig = new();
    public NpcPatrolConfig patrolConfig = new();
    public NpcTargetDetectionConfig npcTargetDetectionConfig = new();
    public TargetDistributionConfig targetDistributionConfig = new();
    public NpcCombatConfig npcCombatConfig = new();
    public EscortPlayerConfig escortPlayerConfig = new();
    public NpcGraphicConfig graphicConfig = new();

    /// <summary>Body scale of a simple creature by reinforcement level; the last entry serves all higher ones.</summary>
    public List<float> simpleReinforceScales = [1];

    /// <summary>Of a creature that the player has outgrown.</summary>
    public float outgrownScale = 1;

    public float minibossScale = 1.5f;

    /// <summary>Every kind, the family's included.</summary>
    public List<NpcArchetype> Archetypes { get; } = [];

    public Dictionary<string, NpcArchetype> ArchetypeIdToConfig { get; } = [];

    /// <summary>The wild kinds: defeating them gives experience.</summary>
    public List<NpcArchetype> CnpcArchetypes { get; } = [];

    public void Construct(FamilyManager familyManager)
    {
        // Seconds ahead for which creatures keep out of each other's way: more makes a crowd hesitate.
        Navigation.AvoidancePrediction = 0.4f;
        CnpcArchetypes.AddRange(SceneObject.FindAllInChildren<NpcArchetype>());
        Archetypes.AddRange(CnpcArchetypes);
        Archetypes.AddRange(familyManager.Archetypes);
        foreach (var archetype in Archetypes)
        {
            ArchetypeIdToConfig[archetype.Id] = archetype;
        }
    }

    public bool IsCnpcArchetype(NpcArchetype npcArchetype) => CnpcArchetypes.Contains(npcArchetype);

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
