/// <summary>Makes the state of a new game.</summary>
public sealed class RootModelFactory(NpcManager npcManager, PlayerModelFactory playerModelFactory)
{
    public RootModel Create()
    {
        var root = new RootModel();
        foreach (var archetype in npcManager.Archetypes)
        {
            // The main scene tells friend from foe.
            root.npcSystem.ArchetypeIdToRelation[archetype.Id] = NpcRelation.Neutral;
        }
        root.player = playerModelFactory.Create();
        return root;
    }
}
