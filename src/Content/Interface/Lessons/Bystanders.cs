using Tovik;

namespace Shoalkin.Content;

/// <summary>What the creatures around a newcomer are to it: a danger, a prey, or one more in its fight.</summary>
internal sealed class Bystanders(PlayerModel player, NpcSystemModel creatures, MightManager mightManager)
{
    /// <summary>Part of the player's might up to which a creature is a good first prey.</summary>
    private const float EasyMight = 0.75f;

    /// <summary>Cosine of the angle from the middle of the picture within which one sees whom is meant.</summary>
    private const float InView = 0.85f;

    /// <summary>Metres from which one can still turn away unseen.</summary>
    private const float DangerousDistance = 26;

    /// <summary>One more is about to come into the fight, or after it.</summary>
    public SquadModel? FindJoining()
    {
        foreach (var squad in creatures.SpawnedSquads)
        {
            if (squad.isJoining) { return squad; }
        }
        return null;
    }

    /// <summary>Somebody flees from the player, which has outgrown it.</summary>
    public bool IsAnybodyAfraid()
    {
        foreach (var squad in creatures.SpawnedSquads)
        {
            if (squad.isAfraid) { return true; }
        }
        return false;
    }

    /// <summary>One sees somebody whom one had better leave alone.</summary>
    public bool IsDangerAhead()
    {
        foreach (var npc in creatures.SpawnedNpcs)
        {
            if (IsNear(npc) && IsTooStrong(npc) && IsSeen(npc.movement.Position)) { return true; }
        }
        return false;
    }

    /// <summary>One sees somebody whom one could surprise.</summary>
    public bool IsPreyAhead()
    {
        foreach (var npc in creatures.SpawnedNpcs)
        {
            if (!IsNear(npc) || IsTooStrong(npc)) { continue; }
            float might = mightManager.CalculateMight(npc.combat.damageTaker.MaxHealth, npc.combat.damageDealer.attackPower);
            var way = npc.movement.Position - player.movement.Position;
            if (might < mightManager.PlayerMight * EasyMight && Vector3.Dot(way.Normalized(), player.movement.cameraForward) > InView) { return true; }
        }
        return false;
    }

    /// <summary>One sees somebody of a kind.</summary>
    public bool IsAhead(string kind)
    {
        foreach (var npc in creatures.SpawnedNpcs)
        {
            if (npc.ArchetypeId == kind && IsNear(npc) && IsSeen(npc.movement.Position)) { return true; }
        }
        return false;
    }

    private bool IsNear(NpcModel npc) =>
        npc.combat.damageTaker.IsAlive
        && (npc.movement.Position - player.movement.Position).IsShorter(DangerousDistance)
        && !player.family.npcToFamilyMemberModel.ContainsKey(npc);

    private bool IsTooStrong(NpcModel npc) => creatures.NpcToSquad.TryGetValue(npc, out var squad) && !mightManager.IsFair(squad);

    /// <summary>Nobody understands a warning of rings that are behind it, or behind a rock.</summary>
    private static bool IsSeen(Vector3 place) => CameraUtils.IsInPicture(place) && !Cover.IsBetween(CameraUtils.CameraPosition, place, Layers.Solid);
}
