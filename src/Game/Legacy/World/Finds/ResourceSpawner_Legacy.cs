/// <summary>Scatters finds over the forest, and flings them out of whoever the player's pack defeats and out of heaps.</summary>
public sealed class ResourceSpawner_Legacy : ResourceSpawnerBase<ResourceSpawner_Legacy>
{
    /// <summary>Percentage of a key by which each one in the purse lowers the number that may lie about.</summary>
    public float keysLimitByCurCount = 50;

    private static EnemyManager_Legacy Enemies => EnemyManager_Legacy.Instance;

    protected override void OnInitialized() => DamageDealer_Legacy.Killed += OnKill;

    protected override void OnSpawnerDestroy() => DamageDealer_Legacy.Killed -= OnKill;

    protected override int GetLimit(ResourceSpawnSettings settings)
    {
        if (settings.type != ResourceType.Key) { return settings.maximum; }
        int owned = ResourceManager_Legacy.Instance._accumulatedResources.GetValueOrDefault(ResourceType.Key);
        return settings.maximum - (int)(keysLimitByCurCount / 100 * owned);
    }

    private void OnKill(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (!killer.IsOfPlayersPack || target.Find<NPC_Legacy>() is not { EnemyScheme: { } scheme } npc) { return; }
        int coinsForKills = TakeExtraCoins((int)Enemies.killsForExtraGem, (int)Enemies.extraGemCount);
        int coinsForKind = Enemies.archetypesExtraGems.Find(extra => extra.archetypeId == scheme.archetypeId) is { } extra ? (int)extra.extraGems : 0;
        DropLoot(Enemies.DropResources, scheme.extraDropResources, coinsForKills + coinsForKind, npc.Position, killer.Transform.Position);
    }
}
