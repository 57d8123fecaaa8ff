using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>The only wild creature in the reef, for a fight at a place of one's choice.</summary>
internal static class LoneEnemy
{
    /// <param name="kind">Who it is.</param>
    /// <param name="place">Where it comes to live.</param>
    public static Npc Bring(string kind, Vector3 place)
    {
        var squad = Summon(kind, place);
        // Nobody comes while time stands still for a new level.
        for (int i = 0; i < 90; i++)
        {
            SimplePlayer.TakeTalents();
            Loop.Step(1 / 30f);
            if (Scenes.FindAll<Npc>().Find(npc => squad.members.Contains(npc.NpcModel)) is { } enemy) { return enemy; }
        }
        throw new InvalidOperationException($"No {kind} came to {place}.");
    }

    /// <summary>It is there as soon as the sea looks whom the player could see.</summary>
    public static SquadModel Summon(string kind, Vector3 place)
    {
        var sea = Scenes.FindFirst<EnemySpawner>()!;
        (sea.squadCountMin, sea.squadCountMax, sea.minibossCountMax, sea.outgrownShare) = (1, new IntPBI(1, 1), new IntPBI(0, 0), 0);
        sea.archetypesPriorities = [new(kind, 1)];
        // It comes for beginners, too.
        NpcManager.Required.ArchetypeIdToConfig[kind].huntsFromLevel = 0;
        sea.FullRespawnEditor();
        var squad = sea.SquadModels.Single();
        foreach (var zone in HabitatArea.Instances[squad.habitatId].PatrolZones)
        {
            zone.Transform.Position = place;
            zone.Transform.LocalScale = new Vector3(4, 1, 4);
        }
        squad.members.ForEach(member => member.movement.Position = place);
        return squad;
    }
}
