/// <summary>
/// What a quest leads to. Whoever is chosen stays the goal until it is gone or another is much nearer: nobody can follow a way
/// that jumps.
/// </summary>
public sealed class QuestGoal<T> where T : class
{
    /// <summary>As a part of the way to the goal.</summary>
    private const float muchNearer = 0.5f;

    /// <summary>Seconds for which nobody is led back to one that was of no use: it would be so again on arrival.</summary>
    private const float memory = 20;

    /// <summary>Metres that one goes farther to come to another than such a one.</summary>
    private const float aversion = 500;

    /// <summary>When each was last of no use.</summary>
    private readonly Dictionary<T, float> useless = [];

    /// <summary>When the way last led to something that was of use.</summary>
    private float lastUse;

    private T? nearest;
    private float least;

    /// <summary>Seconds for which the way still leads to one that has just become useless: it may soon be of use again.</summary>
    public float Patience { get; init; }

    /// <summary>To whom <see cref="Choose"/> led last.</summary>
    public T? Chosen { get; private set; }

    /// <summary>The quest is over: the next one leads to whatever is nearest then.</summary>
    public void Forget()
    {
        Chosen = null;
        useless.Clear();
    }

    /// <summary>Each thing is offered in turn, and <see cref="Choose"/> ends the round.</summary>
    /// <param name="detour">Metres that one would rather go to another.</param>
    /// <param name="isUseless">Nothing can be done with it now. The way leads there only if there is no other.</param>
    public void Offer(T thing, float distance, float detour = 0, bool isUseless = false)
    {
        if (thing == Chosen && !isUseless) { lastUse = Time.Now; }
        if (isUseless && (thing != Chosen || Time.Now - lastUse >= Patience)) { useless[thing] = Time.Now; }
        if (useless.TryGetValue(thing, out float last) && Time.Now - last < memory) { detour += aversion; }
        if (thing == Chosen) { distance *= muchNearer; }
        distance += detour;
        if (nearest is null || distance < least) { (nearest, least) = (thing, distance); }
    }

    public T? Choose()
    {
        if (nearest != Chosen) { lastUse = Time.Now; }
        (Chosen, nearest) = (nearest, null);
        return Chosen;
    }
}
