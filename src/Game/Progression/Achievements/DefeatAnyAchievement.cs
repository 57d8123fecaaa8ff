/// <summary>Wild creatures defeated, by whomever.</summary>
public sealed class DefeatAnyAchievement : Achievement
{
    private NpcManager npcManager = null!;

    public void Construct(NpcManager npcManager) => this.npcManager = npcManager;

    protected override void OnInitializeAchievement() => NpcModel.Died += OnNpcDied;

    protected override void OnDestroyAchievement() => NpcModel.Died -= OnNpcDied;

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        if (npcManager.ArchetypeIdToConfig.TryGetValue(args.npc.ArchetypeId, out var archetype) && npcManager.IsCnpcArchetype(archetype)) { CurProgress++; }
    }
}
