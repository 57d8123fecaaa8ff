/// <summary>One creature, in the world or not.</summary>
public sealed class NpcModel : IExternalPanelTarget
{
    public NpcMovementModel movement = null!;
    public NavigationModel navigation = null!;
    public NpcCombatModel combat = null!;
    public NpcSatietyModel satiety = null!;
    public NpcScheme scheme;
    public Guid guid;

    /// <summary>Any creature died; the sender is its model.</summary>
    public static event EventHandler<DiedArgs>? Died;

    public string ArchetypeId => scheme.archetypeId;

    public static void NotifyDied(NpcModel npc, SquadModel squad) => Died?.Invoke(npc, new DiedArgs(npc, squad));

    public readonly record struct DiedArgs(NpcModel npc, SquadModel squad);
}
