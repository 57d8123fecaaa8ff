/// <summary>Leads from a creature's model to its component.</summary>
public sealed class NpcRegistry
{
    public Dictionary<NpcModel, Npc> NpcModelToController { get; } = [];

    public void Register(Npc npc, NpcModel npcModel) => NpcModelToController[npcModel] = npc;

    public void Unregister(NpcModel npcModel) => NpcModelToController.Remove(npcModel);
}
