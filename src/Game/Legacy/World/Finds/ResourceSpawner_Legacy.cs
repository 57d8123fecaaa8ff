/// <summary>Scatters finds over the forest, and flings them out of whoever the player's pack defeats and out of heaps.</summary>
public sealed class ResourceSpawner_Legacy : ResourceSpawnerBase<ResourceSpawner_Legacy>
{
    /// <summary>Percentage of a key by which each one in the purse lowers the number that may lie about.</summary>
    public float keysLimitByCurCount = 50;

    private static EnemyManager_Legacy Enemies => EnemyManager_Legacy.Required;

    protected override void OnInitialized()
    {
        DamageDealer_Legacy.Killed += OnKill;
        Squad_Legacy.BossInjured += OnBossInjured;
    }

    protected override void OnSpawnerDestroy()
    {
        DamageDealer_Legacy.Killed -= OnKill;
        Squad_Legacy.BossInjured -= OnBossInjured;
    }

    protected override int GetLimit(ResourceSpawnSettings settings)
    {
        if (settings.type != ResourceType.Key) { return settings.maximum; }
        int owned = ResourceManager_Legacy.Required._accumulatedResources.GetValueOrDefault(ResourceType.Key);
        return settings.maximum - (int)(keysLimitByCurCount / 100 * owned);
    }

    private void OnKill(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (!killer.IsOfPlayersPack || target.Find<NPC_Legacy>() is not { EnemyScheme: { } scheme } npc) { return; }
        int coinsForKills = TakeExtraCoins((int)Enemies.killsForExtraGem, (int)Enemies.extraGemCount);
        int coinsForKind = Enemies.archetypesExtraGems.Find(extra => extra.archetypeId == scheme.archetypeId) is { } extra ? (int)extra.extraGems : 0;
        DropLoot(Enemies.DropResources, scheme.extraDropResources, coinsForKills + coinsForKind, npc.Position, killer.Transform.Position);
        if (scheme.rank == EnemyRank.Boss) { DropHoard(npc.Position); }
    }

    /// <summary>It leaves behind what it has hoarded, whether it will come back or not.</summary>
    private void OnBossInjured(object? sender, EventArgs args) => DropHoard(((Squad_Legacy)sender!).AliveMembers[0].Position);

    private void DropHoard(Vector3 place)
    {
        using var chance = Dice.Of(this);
        var amounts = new Dictionary<ResourceType, int>
        {
            [ResourceType.Coin] = Draw(Enemies.bossGemsRange),
            [ResourceType.Key] = Draw(Enemies.bossKeysRange),
            [ResourceType.Scroll] = Draw(Enemies.bossScrollsRange),
        };
        DropResourcesFromCenter(amounts, place, ResourceOrigin.KilledEnemy, Enemies.dropMinRadius, Enemies.dropMaxRadius, Enemies.dropMaxHeight, isRewardForBoss: true);

        static int Draw((int Min, int Max) range) => Dice.Int(range.Min, range.Max + 1);
    }
}
