/// <summary>Enemies defeated, by whomever.</summary>
public sealed class DefeatAnyAchievement : Achievement
{
    private NpcManager npcManager = null!;

    public void Construct(NpcManager npcManager) => this.npcManager = npcManager;

    /// <summary>
    /// Both generations of fighters are watched, and kills from before are not looked up.
    /// </summary>
    protected override void OnInitializeAchievement()
    {
        DamageDealer_Legacy.Killed += OnOlderKilled;
        NpcModel.Died += OnNpcDied;
    }

    protected override void OnDestroyAchievement()
    {
        DamageDealer_Legacy.Killed -= OnOlderKilled;
        NpcModel.Died -= OnNpcDied;
    }

    private void OnOlderKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        // The killer is not examined, and a target without an Npc fails the pattern.
        if (target is NPCDamageTaker_Legacy { Npc.IsEnemy: true }) { CurProgress++; }
    }

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        // An archetype without a configuration is not counted, and the check comes first because
        // IsCnpcArchetype needs the configuration found.
        if (npcManager.ArchetypeIdToConfig.TryGetValue(args.npc.ArchetypeId, out var archetype) && npcManager.IsCnpcArchetype(archetype)) { CurProgress++; }
    }
}
