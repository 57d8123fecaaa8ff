using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Finds whom the player's wolf has to do with in a fight.</summary>
internal static class WolfFoes
{
    /// <summary>Of those who fight whom it bites, or else the nearest.</summary>
    public static NPC_Legacy? FindNearest(Player_Legacy wolf)
    {
        PlayerDamageDealer_Legacy.TargetInfo? nearest = null;
        foreach (var info in wolf.DamageDealer.TargetInfos)
        {
            if (!info.IsFighting) { continue; }
            if (info.NPC == wolf.Opponent.Current) { return info.NPC; }
            if (nearest is null || info.SqrDistance < nearest.SqrDistance) { nearest = info; }
        }
        return nearest?.NPC;
    }

    /// <param name="distance">Metres. Height is left out.</param>
    /// <param name="wolf">The player's.</param>
    public static bool IsAnyWithin(float distance, Player_Legacy wolf)
    {
        foreach (var info in wolf.DamageDealer.TargetInfos)
        {
            if (info.IsFighting && info.SqrDistance < distance * distance) { return true; }
        }
        return false;
    }

    /// <summary>Adds the bodies of all who can be seen to fight.</summary>
    public static void AddBodiesTo(List<Renderer> bodies)
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { DamageDealer.IsInCombat: true } wolf) { return; }
        foreach (var info in wolf.DamageDealer.TargetInfos)
        {
            if (info.NPC.IsVisible && info.IsFighting) { bodies.Add(info.NPC.MeshRenderer); }
        }
    }

    /// <summary>The middle of whom it bites, or else of the nearest.</summary>
    public static Vector3? FindOpponent()
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { } wolf) { return null; }
        var foe = wolf.Opponent.Marked ?? FindNearest(wolf);
        return foe is null ? null : foe.Position + new Vector3(0, foe.NavAgentScaledHeight / 2, 0);
    }
}
