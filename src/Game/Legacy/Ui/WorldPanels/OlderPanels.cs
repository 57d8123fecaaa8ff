using static SquadSpawnData;

/// <summary>What the panels over the older generation's world have in common.</summary>
public static class OlderPanels
{
    /// <summary>How clearly what has no part in the player's fight is seen.</summary>
    public static float FightAlpha => IsPlayerFighting ? UIManager_Legacy.Required.fightAlphaMultiplier : 1;

    public static bool IsPlayerFighting => PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    private static GuideManager_Legacy Guide => GuideManager_Legacy.Required;

    /// <summary>The creature that an object is or stands for, if it is in the world.</summary>
    public static NPC_Legacy? FindNpc(SceneObject target)
    {
        var enemies = EnemySpawner_Legacy.Required;
        if (enemies.GOToNPC.TryGetValue(target, out var npc)) { return npc; }
        return enemies.NPCFakeGOToGuid.TryGetValue(target, out var guid) ? enemies.GuidToNPC.GetValueOrDefault(guid) : null;
    }

    /// <summary>What is known of the miniboss that an object stands for.</summary>
    public static NPCSpawnData? FindRecord(SceneObject target)
    {
        var enemies = EnemySpawner_Legacy.Required;
        if (!enemies.NPCFakeGOToGuid.TryGetValue(target, out var guid) || !enemies.SpawnedMinibossGuidToData.TryGetValue(guid, out var squad)) { return null; }
        foreach (var member in squad.squadMembersData)
        {
            if (member.guid == guid) { return member; }
        }
        return null;
    }

    /// <summary>The player's next hit is for one of them.</summary>
    public static bool IsUnderAttack(Squad_Legacy squad)
    {
        if (PlayerSpawner_Legacy.Player.OrNull()?.DamageDealer.DelayedHitData?.target is not { } target) { return false; }
        foreach (var member in squad.AliveMembers)
        {
            if (member.DamageTaker == target) { return true; }
        }
        return false;
    }

    /// <summary>How far away something may be that the player looks for. What has a panel keeps it a little longer.</summary>
    public static float RemoteRange(bool hasPanel) => Guide.startRemoteMaxRange + (hasPanel ? Guide.stopRemoteExtraRange : 0);

    /// <summary>Tells how far it is to something that is wanted and out of sight.</summary>
    public static void ShowDistance(DistancePanel panel, bool isRemote, float distance)
    {
        panel.SceneObject.SetActive(isRemote);
        if (!isRemote) { return; }
        panel.Distance = distance;
        float nearest = NPCManager_Legacy.Required.GraphicRange;
        float part = Guide.startRemoteMaxRange == nearest ? 0 : (panel.Distance - nearest) / (Guide.startRemoteMaxRange - nearest);
        panel.Color = Color.Lerp(Guide.distancePanelMinColor, Guide.distancePanelMaxColor, Math.Clamp(part, 0, 1));
    }
}
