/// <summary>Lets all creatures, the wild and the family's, grow with the player's level: whoever was a match for it stays one.</summary>
public sealed class CreatureGrowth(PlayerProgressModel progress, NpcManager npcManager, NpcSystemModel npcSystem, NpcModelFactory npcModelFactory)
    : IInitializedService, IDisposable
{
    private const string modifier = "Growth";

    public void Initialize()
    {
        progress.LevelChanged += OnLevelChanged;
        Grow();
    }

    public void Dispose() => progress.LevelChanged -= OnLevelChanged;

    private void OnLevelChanged(object? sender, EventArgs args) => Grow();

    private void Grow()
    {
        int levels = progress.level - 1;
        var config = npcManager.npcCombatConfig;
        foreach (var archetype in npcManager.Archetypes)
        {
            archetype.maxHealth.SetModifier(modifier, ModChar.ModLevel.Base, ModChar.ValueType.PercFromSource, config.healthPerLevel * levels);
            archetype.attackPower.SetModifier(modifier, ModChar.ModLevel.Base, ModChar.ValueType.PercFromSource, config.attackPowerPerLevel * levels);
        }
        // Those who live already grow, too, and stay as healthy as they were.
        foreach (var npc in npcSystem.Npcs)
        {
            if (!npc.scheme.IsOutgrown) { npcModelFactory.Grow(npc); }
        }
    }
}
