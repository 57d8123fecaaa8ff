using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>Fights with the wolf as people do who have understood more or less of it. It only knows what one sees on the screen.</summary>
public sealed class WolfFighter
{
    /// <summary>Seconds between what one sees and what one does.</summary>
    private const float Reaction = 0.3f;

    /// <summary>Seconds for which it runs from a blow if it runs past whoever strikes.</summary>
    private const float Flight = 1.3f;

    private readonly Dictionary<NPC_Legacy, float> blowsSince = [];
    private NPC_Legacy? prey;
    private float flight;

    public enum Manner
    {
        Nothing,

        /// <summary>The key to bite, and ahead while the enemy is ahead. The wolf does the rest.</summary>
        Press,
        Hold,

        /// <summary>The same, and leaps on end.</summary>
        Hop,

        /// <summary>Gets out of the way of blows straight on, past the enemy and away from the viewer, and leaves the way back to the key to bite.</summary>
        RunPast,
        Well,
    }

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    private static IEnumerable<NPC_Legacy> Enemies =>
        EnemySpawner_Legacy.Required.SpawnedNPCs.Where(static npc => npc is { IsEnemy: true, DamageTaker.IsAlive: true });

    /// <summary>To be called before each frame.</summary>
    public void Act(Manner manner)
    {
        var fighting = Enemies.Where(static npc => npc.Squad!.IsInCombat);
        var nearest = fighting.MinBy(static npc => DistanceTo(npc)) ?? Enemies.MinBy(static npc => DistanceTo(npc));
        if (nearest is null || manner == Manner.Nothing) { WolfPilot.Stop(); }
        else if (manner == Manner.RunPast && nearest.Squad!.IsInCombat) { BiteAndRunPast(); }
        else if (manner == Manner.Press && nearest.Squad!.IsInCombat) { WolfPilot.Press(nearest); }
        else if (manner != Manner.Well) { WolfPilot.Hunt(nearest); }
        else { FightWell(nearest); }
        if (manner == Manner.Hop) { Wolf.Movement.Jump(); }
    }

    private static float DistanceTo(NPC_Legacy npc) => Vector3.Distance(npc.Position, Wolf.Transform.Position);

    /// <summary>Bites whoever falls first, and is off when somebody draws back for a blow at it.</summary>
    private void FightWell(NPC_Legacy nearest)
    {
        if (FindDanger() is { } danger)
        {
            WolfPilot.Stop();
            WolfPilot.Steer(FindWayOut(danger));
            return;
        }
        if (prey is not { DamageTaker.IsAlive: true } || DistanceTo(prey) > 12)
        {
            prey = Enemies.Where(npc => DistanceTo(npc) < DistanceTo(nearest) + 5).MinBy(static npc => npc.DamageTaker.CurHealth)!;
        }
        WolfPilot.Hunt(prey);
    }

    private void BiteAndRunPast()
    {
        bool isInDanger = FindDanger() is not null;
        flight = flight > 0 ? flight - Time.Delta : isInDanger ? Flight : 0;
        if (flight > 0) { WolfPilot.RunAhead(); }
        else { WolfPilot.Bite(); }
    }

    /// <summary>Off its ring, or aside from where it runs.</summary>
    private static Vector3 FindWayOut(NPC_Legacy danger)
    {
        var away = Wolf.Transform.Position - danger.Position;
        var lane = danger.DamageDealer.Way.Normalized();
        var aside = away - (lane * Vector3.Dot(away, lane));
        return aside.IsLonger(0.1f) ? aside : Vector3.Cross(lane, Vector3.UnitY);
    }

    private NPC_Legacy? FindDanger()
    {
        NPC_Legacy? danger = null;
        foreach (var npc in Enemies)
        {
            bool isAtWolf = npc.DamageDealer.IsDangerForPlayer;
            if (!isAtWolf) { blowsSince.Remove(npc); }
            else if (!blowsSince.TryGetValue(npc, out float since)) { blowsSince[npc] = Time.Now; }
            else if (Time.Now - since > Reaction && (danger is null || DistanceTo(npc) < DistanceTo(danger))) { danger = npc; }
        }
        return danger;
    }
}
