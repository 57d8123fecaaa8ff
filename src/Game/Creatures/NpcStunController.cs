/// <summary>A creature's stuns.</summary>
public sealed class NpcStunController : StunController, IInitializable, ISpawnable
{
    private NpcCombatConfig npcCombatConfig = null!;
    private Npc npc = null!;

    /// <summary>
    /// Read from the shared config at each call, so a changed value counts at once.
    /// </summary>
    public override float StunChance => npcCombatConfig.stunChance;

    public override float StunDuration => npcCombatConfig.stunTime;

    public void Construct(NpcManager npcManager) => npcCombatConfig = npcManager.npcCombatConfig;

    public void Initialize() => npc = SceneObject.Get<Npc>();

    /// <summary>
    /// Relies on both Construct and Initialize having run, for the config and the creature.
    /// </summary>
    public void Spawn()
    {
        var combat = npc.NpcModel.combat;
        Setup(combat.stun, combat.damageTaker, combat.damageDealer);
        // Written for either rank, so a simple creature's resistance is set to 0 at each spawn.
        combat.stun.NormalizedResistance = npc.NpcModel.scheme.rank == NpcRank.MiniBoss ? npcCombatConfig.championStunResistance : 0;
    }

    public void Despawn() { }
}
