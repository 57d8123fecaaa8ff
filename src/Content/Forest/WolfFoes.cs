using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Finds whom the player's wolf has to do with in a fight.</summary>
internal static class WolfFoes
{
    /// <summary>The nearest enemy that fights. One that the player sees counts for more than one behind it.</summary>
    public static NPC_Legacy? FindNearest(Player_Legacy wolf)
    {
        PlayerDamageDealer_Legacy.TargetInfo? nearest = null;
        foreach (var info in wolf.DamageDealer.TargetInfos)
        {
            if (IsFighting(info.NPC) && (nearest is null || info.Remoteness < nearest.Remoteness)) { nearest = info; }
        }
        return nearest?.NPC;
    }

    /// <param name="distance">Metres. Height is left out.</param>
    /// <param name="wolf">The player's.</param>
    public static bool IsAnyWithin(float distance, Player_Legacy wolf)
    {
        foreach (var info in wolf.DamageDealer.TargetInfos)
        {
            if (IsFighting(info.NPC) && info.SqrDistance < distance * distance) { return true; }
        }
        return false;
    }

    /// <summary>Adds the bodies of all who can be seen to fight.</summary>
    public static void AddBodiesTo(List<Renderer> bodies)
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { DamageDealer.IsInCombat: true } wolf) { return; }
        foreach (var info in wolf.DamageDealer.TargetInfos)
        {
            if (info.NPC.IsVisible && IsFighting(info.NPC)) { bodies.Add(info.NPC.MeshRenderer); }
        }
    }

    /// <summary>The middle of whom it bites, or else of the nearest.</summary>
    public static Vector3? FindOpponent()
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is not { } wolf) { return null; }
        var foe = (wolf.DamageDealer.Quarry as NPCDamageTaker_Legacy)?.Npc ?? FindNearest(wolf);
        return foe is null ? null : foe.Position + new Vector3(0, foe.NavAgentScaledHeight / 2, 0);
    }

    /// <summary>A squad fights on when one of it has fallen.</summary>
    private static bool IsFighting(NPC_Legacy animal) => animal is { Squad: { IsEnemy: true, IsInCombat: true }, DamageTaker.IsAlive: true };
}
