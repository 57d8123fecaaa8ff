/// <summary>The health of a creature of the older generation.</summary>
public sealed class NPCDamageTaker_Legacy : DamageTaker_Legacy
{
    public NPC_Legacy Npc => SceneObject.Get<NPC_Legacy>();
}
