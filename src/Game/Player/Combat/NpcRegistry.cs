using Shoalkin.Engine.Graphics;

/// <summary>Leads from a creature's model to its component, and knows the bodies of the dead.</summary>
public sealed class NpcRegistry
{
    /// <summary>No two bodies touch whose middles are farther apart, metres.</summary>
    private const float longestReach = 10;

    public Dictionary<NpcModel, Npc> NpcModelToController { get; } = [];

    /// <summary>What is left of whoever died, until it is eaten.</summary>
    public List<MeshRenderer> Remains { get; } = [];

    public void Register(Npc npc, NpcModel npcModel) => NpcModelToController[npcModel] = npc;

    public void Unregister(NpcModel npcModel) => NpcModelToController.Remove(npcModel);

    /// <summary>The way on which a body soon comes out of all creatures around it, dead or alive, as far as it is up to this one to give way.</summary>
    /// <param name="body">How much room it takes.</param>
    /// <param name="place">Where it is.</param>
    /// <param name="owner">None for the player, to whom its family gives way.</param>
    public Vector3 FindWayOut(in BodyShape body, Vector3 place, Npc? owner)
    {
        var way = Vector3.Zero;
        foreach (var (model, npc) in NpcModelToController)
        {
            if (npc == owner || (model.movement.Position - place).IsLonger(longestReach) || (owner is null && npc.FamilyMember is not null)) { continue; }
            // All but the player, who chooses its place, step aside for a body that strikes.
            bool stepsAside = owner is not null && npc.DamageDealer.IsAttackAnimationPlaying;
            var other = stepsAside ? BodyShape.AsSeen(npc.MeshRenderer) : new BodyShape(npc.MeshRenderer);
            way += body.WayOutOf(other) * body.ShareAgainst(other);
        }
        foreach (var remains in Remains)
        {
            if ((remains.Transform.Position - place).IsShorter(longestReach)) { way += body.WayOutOf(BodyShape.AsSeen(remains)); }
        }
        return way;
    }
}
