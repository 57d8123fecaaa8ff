using System.Linq;

namespace Shoalkin.Content;

/// <summary>The squads that the wild kinds live in, and how many there are.</summary>
public static class EnemySquads
{
    public static Template Squad { get; } = new("Squad", static root =>
    {
        root.Add<Squad>();
        root.Add<SquadStateMachine>();
        root.Add<SquadTargetDetector>();
    });

    /// <summary>Needs habitats in its scene.</summary>
    public static EnemySpawner AddSpawner()
    {
        var spawner = new SceneObject("Enemies");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        // In steps that nobody notices. Later talents can do much more, and so must the wild.
        spawner.Add(new ReefRivalry { FairToll = 0.7f, AfterVictory = 0.35f, AfterDefeat = 0.9f, Beginning = 0, EagernessPerLevel = 0.07f, Limits = new(0.5f, 4) });
        return spawner.Add(new EnemySpawner
        {
            SquadTemplate = Squad,
            // Most are weaker than the player and its family, but not by so much that one wins without looking.
            mightRange = new FloatRange(-80, -35),
            // Later more and more of them are a match. Whoever lives far off keeps up, but leaves beginners in peace.
            mightRangesPBIAdd = new(0, 450),
            matchingMinLevel = 5,
            // Some squads grow less than the player: by them it feels how strong it has become.
            outgrownShare = 14,
            outgrownStrength = 50,
            dangerDistance = 50,
            // Rather a few strong ones than many weak ones: one sees better what they are about to do.
            mightBySquadSizePriority = 20,
            squadCountMin = 34,
            squadCountMax = new IntPBI(42, 42),
            // A champion that is too weak for that alone brings friends.
            mightRangesMinibossShift = 20,
            // Champions make the best fights: one is never far, and later there are more and more.
            minibossCountMax = new IntPBI(4, 40),
            // Champions come before all others, one of each kind in this order: the most harmless can wait.
            archetypesPriorities = [.. WildLife.Kinds.Skip(1).Append(WildLife.Kinds[0]).Select(kind => new EnemySpawner.ArchetypePriority(kind.Species.Id, kind.Share, kind.LivesFrom))],
            archetypesMightOffset = [.. WildLife.Kinds.Select(kind => new EnemySpawner.ArchetypeMightOffset(kind.Species.Id, kind.MightOffset))],
        });
    }
}
