/// <summary>A squad in the world, with the creatures that belong to it.</summary>
public sealed class Squad : Component
{
    public SquadModel SquadModel { get; private set; } = null!;

    public List<Npc> AliveMembers { get; private set; } = [];

    public List<Npc> DyingMembers { get; } = [];

    /// <summary>None for the family's squads.</summary>
    public HabitatArea? Habitat { get; private set; }

    public bool IsFamilyMember { get; private set; }

    public bool IsSetuped { get; private set; }

    /// <param name="squadModel">The squad's model.</param>
    /// <param name="members">Its creatures; the squad keeps and edits this list.</param>
    /// <param name="habitat">Where it roams.</param>
    /// <param name="isAutoSetup">The squad was placed in the scene and spawns its members itself.</param>
    public void Setup(SquadModel squadModel, List<Npc> members, HabitatArea? habitat, bool isAutoSetup) => throw new NotImplementedException();

    public void Despawn(bool needDestroyModel) => throw new NotImplementedException();

    public void RemoveSquadMember(NpcModel npcModel) => throw new NotImplementedException();
}
