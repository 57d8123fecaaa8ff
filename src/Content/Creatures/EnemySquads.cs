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
        return spawner.Add(new EnemySpawner
        {
            SquadTemplate = Squad,
            // Most are weaker than the player and its family, but not by so much that one wins without looking.
            mightRange = new FloatRange(-80, -35),
            // Later more and more of them are a match.
            mightRangesPBIAdd = new(0, 450),
            // The young of each kind grow less than the player: by them one feels how strong one has become.
            outgrownShare = 14,
            outgrownStrength = 50,
            dangerDistance = 50,
            // One sees better what a few are about to do than what many are.
            mightBySquadSizePriority = 40,
            squadCountMin = 34,
            squadCountMax = new IntPBI(42, 42),
            // A weak champion has friends.
            mightRangesMinibossShift = 20,
            // One is never far, and there are enough for a hunt. The first are of the weaker kinds: each kind gets one in turn.
            // Later there are more: no fights are better.
            minibossCountMax = new IntPBI(4, 40),
            // The first of them get the champions, so the most harmless one comes last.
            archetypesPriorities = [.. WildLife.Kinds.Skip(1).Append(WildLife.Kinds[0]).Select(kind => new EnemySpawner.ArchetypePriority(kind.Species.Id, kind.Share))],
            archetypesMightOffset = [.. WildLife.Kinds.Select(kind => new EnemySpawner.ArchetypeMightOffset(kind.Species.Id, kind.MightOffset))],
        });
    }
}
