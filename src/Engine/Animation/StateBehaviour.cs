namespace Shoalkin.Engine.Animation;

/// <summary>
/// Something that happens while an animator is in a state. Each animator has its own object for each state, so fields
/// may hold what belongs to one creature. While one state fades into the next, both are told of every frame.
/// </summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, StateInfo state) { }

    /// <summary>Called each frame while the state plays, also while the clock stands still.</summary>
    public virtual void OnUpdate(Animator animator, StateInfo state) { }

    /// <summary>The next state has fully taken over. A state that follows itself is entered again before this.</summary>
    public virtual void OnExit(Animator animator, StateInfo state) { }

    /// <summary>
    /// Called in place of the exit, at the end of the frame, when the animator was switched off or destroyed inside the
    /// state. The animator may be gone.
    /// </summary>
    public virtual void OnInterrupt(Animator animator, StateInfo state) => OnExit(animator, state);

    /// <summary>Entries that no exit has followed yet.</summary>
    internal int Entries;
}
