using Shoalkin.Engine.Animation;

/// <summary>Knows which creatures are busy with something that they only do when they have nothing to do.</summary>
public sealed class ExtraIdleChecker : StateBehaviour
{
    private static readonly Dictionary<Animator, int> counts = [];

    public static HashSet<Animator> ExtraIdleAnimators { get; } = [];

    public override void OnEnter(Animator animator, StateInfo state)
    {
        int count = counts[animator] = counts.GetValueOrDefault(animator) + 1;
        if (count == 1) { ExtraIdleAnimators.Add(animator); }
    }

    public override void OnExit(Animator animator, StateInfo state)
    {
        int count = counts.GetValueOrDefault(animator) - 1;
        if (count > 0)
        {
            counts[animator] = count;
            return;
        }
        counts.Remove(animator);
        ExtraIdleAnimators.Remove(animator);
    }
}
