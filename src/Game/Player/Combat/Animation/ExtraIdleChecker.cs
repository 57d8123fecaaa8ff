/*
 * Keeps the set of animators that are in at least one of these states. Each entry adds to an
 * animator's count and each exit takes from it; at zero the animator is forgotten. Counts and set
 * are static, shared by all the states, and must change together.
 */
using Shoalkin.Engine.Animation;

/// <summary>Knows which creatures are busy with something that they only do when they have nothing to do.</summary>
public sealed class ExtraIdleChecker : StateBehaviour
{
    private static readonly Dictionary<Animator, int> counts = [];
    private static bool isListening;

    public static HashSet<Animator> ExtraIdleAnimators { get; } = [];

    public override void OnEnter(Animator animator, StateInfo state)
    {
        ListenToOlderGeneration();
        // If one such state is entered before another is left, the count goes 1, 2, 1 and the
        // animator stays in the set.
        int count = counts[animator] = counts.GetValueOrDefault(animator) + 1;
        if (count == 1) { ExtraIdleAnimators.Add(animator); }
    }

    public override void OnExit(Animator animator, StateInfo state)
    {
        // An exit that comes after Forget gives 0 - 1 = -1, which is not stored but only forgets
        // again.
        int count = counts.GetValueOrDefault(animator) - 1;
        if (count > 0)
        {
            counts[animator] = count;
            return;
        }
        Forget(animator);
    }

    private static void Forget(Animator? animator)
    {
        if (animator is null) { return; }
        counts.Remove(animator);
        ExtraIdleAnimators.Remove(animator);
    }

    /// <summary>Its creatures change their bodies and leave the world without leaving the state.</summary>
    private static void ListenToOlderGeneration()
    {
        // The handlers are static and are not taken off, so they may be added only once.
        if (isListening) { return; }
        isListening = true;
        EnemySpawner_Legacy.NpcUnspawned += static npc => Forget(npc.Animator);
        FamilySpawner_Legacy.unspawnEvent += static member => Forget(member.Animator);
        FamilyManager_Legacy.StageChanged += static data =>
        {
            if (FamilySpawner_Legacy.Instance is { } family) { Forget(family.SaveDataToFamilyMember.GetValueOrDefault(data)?.Animator); }
        };
    }
}
