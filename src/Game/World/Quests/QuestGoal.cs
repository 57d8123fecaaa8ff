/// <summary>
/// What a quest leads to. Whoever is chosen stays the goal until it is gone or another is much nearer: nobody can follow a way
/// that jumps.
/// </summary>
public sealed class QuestGoal<T> where T : class
{
    /// <summary>As a part of the way to the goal.</summary>
    private const float muchNearer = 0.5f;

    private T? nearest;
    private float least;

    /// <summary>To whom <see cref="Choose"/> led last.</summary>
    public T? Chosen { get; private set; }

    /// <summary>The quest is over: the next one leads to whatever is nearest then.</summary>
    public void Forget() => Chosen = null;

    /// <summary>Each thing is offered in turn, and <see cref="Choose"/> ends the round.</summary>
    /// <param name="detour">Metres that one would rather go to another.</param>
    public void Offer(T thing, float distance, float detour = 0)
    {
        if (thing == Chosen) { distance *= muchNearer; }
        distance += detour;
        if (nearest is null || distance < least) { (nearest, least) = (thing, distance); }
    }

    public T? Choose()
    {
        (Chosen, nearest) = (nearest, null);
        return Chosen;
    }
}
