using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Puts allies, minibosses and the boss of the older generation on the map, and says what the boss is at.</summary>
public sealed class MapLegend_Legacy : Component
{
    public required Template AllyIconTemplate { get; init; }

    public required Template SkirmishIconTemplate { get; init; }

    public required Template MinibossIconTemplate { get; init; }

    public required Template BossIconTemplate { get; init; }

    /// <summary>Bosses beaten of all.</summary>
    public required Label BossWinCountText { get; init; }

    /// <summary>Seen when all are beaten.</summary>
    public required SceneObject BossDefeatedPanelGO { get; init; }

    /// <summary>The level that the player lacks, or has, is "var".</summary>
    public required TextParameters BossBlockedLocParams { get; init; }

    public required TextParameters BossAvailableLocParams { get; init; }

    /// <summary>The minutes until the boss is back are "var".</summary>
    public required TextParameters BossEscapedLocParams { get; init; }

    /// <summary>Seen when its time is over, but somebody is near its land who would see it come.</summary>
    public required SceneObject BossReturningPanelGO { get; init; }

    private static EnemySpawner_Legacy Enemies => EnemySpawner_Legacy.Required;

    /// <summary>The greater the danger, the higher its icon lies.</summary>
    public void Show(MapWindow map)
    {
        foreach (var ally in AllySpawner.Required.AllySpawnDatas) { ShowAlly(map, ally); }
        foreach (var squad in Enemies.SpawnedMinibossGuidToData.Values)
        {
            ShowEnemy(map, MinibossIconTemplate, squad.FindPlace(EnemyRank.MiniBoss), squad.squadMembersData.Find(static member => member.enemyScheme?.rank == EnemyRank.MiniBoss).enemyScheme);
        }
        ShowEnemy(map, BossIconTemplate, Enemies.BossSquadSpawnData?.FindPlace(), EnemyManager_Legacy.Required.RankToSchemes[EnemyRank.Boss].FirstOrDefault());
        ShowBossState();
    }

    private void ShowAlly(MapWindow map, SquadSpawnData ally)
    {
        // Companions are with the player, and who is leaving needs nothing.
        bool isAway = ally.spawnedObject.OrNull() is { } squad
            && (squad.CurrentStateId == SquadState_Legacy.Id.Disappear || AllySpawner.Required.CompanionSquadTimers.ContainsKey(squad));
        bool hasDemand = AllyDemandGenerator.Required.AllyToDemand.TryGetValue(ally, out var demand);
        if (isAway || !(ally.isSpawnedForSkirmish || hasDemand) || ally.FindPlace() is not { } place) { return; }
        var icon = map.SpawnIcon(place, ally.isSkirmish ? SkirmishIconTemplate : AllyIconTemplate);
        if (ally.isSkirmish || icon.Get<MapIcon_Legacy>() is not { Face: { } face, DemandIcon: { } wish } mark) { return; }
        face.Sprite = UIManager_Legacy.Required.GetAllySprite(ally.allyScheme!);
        wish.Sprite = UIManager_Legacy.Required.GetItemSprite(demand);
        if (demand != ItemTypeId.None) { mark.GuideStrIds.Add(demand.ToString()); }
    }

    private static void ShowEnemy(MapWindow map, Template template, Vector3? place, EnemyScheme? scheme)
    {
        if (place is null) { return; }
        var mark = map.SpawnIcon(place.Value, template).Get<MapIcon_Legacy>();
        if (scheme is null) { return; }
        mark.GuideStrIds.AddRange([scheme.Id, scheme.archetypeId]);
        mark.Face?.Sprite = UIManager_Legacy.Required.GetEnemySprite(scheme);
    }

    private void ShowBossState()
    {
        // It is still on its way home, but nobody has to wait for that.
        bool isJustBeaten = !Enemies.IsBossDefeated && !EnemyManager_Legacy.Required.bossInjureRegistered;
        BossWinCountText.Text = $"{EnemyManager_Legacy.Required.curBossNumber - (isJustBeaten ? 0 : 1)}/{Enemies.bossCount}";
        bool isReturning = !isJustBeaten && Enemies is { IsBossDefeated: false, IsBossSpawned: false, IsBossBlocked: false } && EnemyManager_Legacy.Required.bossRespawnTime < DateTime.Now;
        var (shown, number, unit) = Enemies switch
        {
            _ when isReturning || Enemies.IsBossDefeated => (null, 0, ""),
            _ when isJustBeaten => (BossEscapedLocParams, Math.Max((int)Enemies.NextBossCooldown, 1), "Other/TimeMinutesShort"),
            // Whoever waited for it would stand before thorns.
            { IsBossSpawned: false, IsBossBlocked: false } => (BossEscapedLocParams, Math.Max(Enemies.BossRespawnTimeLeftMins, 1), "Other/TimeMinutesShort"),
            _ => (Enemies.IsBossBlocked ? BossBlockedLocParams : BossAvailableLocParams, Enemies.BossUnlockLevel, "Other/LevelShort"),
        };
        BossDefeatedPanelGO.SetActive(Enemies.IsBossDefeated);
        BossReturningPanelGO.SetActive(isReturning);
        foreach (var text in (ReadOnlySpan<TextParameters>)[BossBlockedLocParams, BossAvailableLocParams, BossEscapedLocParams])
        {
            text.SceneObject.SetActive(text == shown);
        }
        shown?.Set("var", $"{number}");
        shown?.Set("var1", unit, isTerm: true);
    }
}
