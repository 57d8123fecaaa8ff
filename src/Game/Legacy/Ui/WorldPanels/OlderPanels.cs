/// <summary>What the panels over the older generation's world have in common.</summary>
public static class OlderPanels
{
    /// <summary>How clearly what has no part in the player's fight is seen.</summary>
    public static float FightAlpha => IsPlayerFighting ? UIManager_Legacy.Instance.fightAlphaMultiplier : 1;

    public static bool IsPlayerFighting => PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    /// <summary>The creature that an object is or stands for, if it is in the world.</summary>
    public static NPC_Legacy? FindNpc(SceneObject target)
    {
        var enemies = EnemySpawner_Legacy.Instance;
        if (enemies.GOToNPC.TryGetValue(target, out var npc)) { return npc; }
        return enemies.NPCFakeGOToGuid.TryGetValue(target, out var guid) ? enemies.GuidToNPC.GetValueOrDefault(guid) : null;
    }
}
