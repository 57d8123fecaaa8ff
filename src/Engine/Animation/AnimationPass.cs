namespace Shoalkin.Engine.Animation;

/// <summary>The animators' turn in a frame. Those that are switched on during the pass wait for the next one.</summary>
internal static class AnimationPass
{
    private static readonly List<Animated> members = [];
    private static readonly List<Animator> interrupted = [];

    public static void Join(Animated member)
    {
        if (member.IsListed) { return; }
        member.IsListed = true;
        members.Add(member);
    }

    public static void Interrupt(Animator animator) => interrupted.Add(animator);

    public static void Run()
    {
        int count = members.Count;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            var member = members[i];
            if (!member.IsActiveAndEnabled)
            {
                member.IsListed = false;
                continue;
            }
            // Most stay where they are, and a place in a list is dear to write.
            if (kept != i) { members[kept] = member; }
            kept++;
            Dice.Drawer = member;
            try
            {
                float step = member.IsUnscaled ? Time.UnscaledDelta : TimeSlicing.StepOf(member);
                // A pause is no reason to pass over somebody: triggers lead on even then.
                if (step > 0 || member.TimeSlice == 0) { member.Advance(step); }
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Animation of {member}");
            }
        }
        Dice.Drawer = null;
        members.RemoveRange(kept, count - kept);
    }

    /// <summary>Tells the behaviours of those that were switched off or destroyed inside a state.</summary>
    public static void EndFrame()
    {
        // By index: what the behaviours do may switch off others.
        for (int i = 0; i < interrupted.Count; i++)
        {
            if (!interrupted[i].IsActiveAndEnabled) { interrupted[i].Interrupt(); }
        }
        interrupted.Clear();
    }
}
