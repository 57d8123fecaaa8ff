/// <summary>Tells which kinds of creature are the player's friends and which its enemies: the family's are friends.</summary>
public sealed class RelationController(NpcSystemModel npcSystemModel, NpcManager npcManager, FamilyManager familyManager) : IInitializedService
{
    public Dictionary<string, NpcRelation> ArchetypeIdToRelation => npcSystemModel.ArchetypeIdToRelation;

    public void Initialize()
    {
        foreach (var archetype in npcManager.Archetypes)
        {
            ArchetypeIdToRelation[archetype.Id] = familyManager.Archetypes.Contains(archetype) ? NpcRelation.Ally : NpcRelation.Enemy;
        }
    }
}
