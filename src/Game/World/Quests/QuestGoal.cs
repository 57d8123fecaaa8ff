/// <summary>
/// What a quest leads to. Whoever is chosen stays the goal as long as the player goes for it, and else until another is much
/// nearer: nobody can follow a way that jumps.
/// </summary>
public sealed class QuestGoal<T> where T : class
{
    /// <summary>As a part of the way to the goal.</summary>
    private const float muchNearer = 0.5f;

    /// <summary>Seconds for which nobody is led back to one that was of no use: it would be so again on arrival.</summary>
    private const float memory = 20;

    /// <summary>Metres that one goes farther to come to another than such a one.</summary>
    private const float aversion = 500;

    /// <summary>Metres that one goes farther to what one has set out for.</summary>
    private const float loyalty = 250;

    /// <summary>Degrees from straight ahead within which one goes there, and degrees per second at which one turns to it.</summary>
    private const float course = 60, turning = 20;

    /// <summary>Seconds within which whoever wants what was chosen turns to it.</summary>
    private const float hesitation = 3;

    /// <summary>When each was last of no use.</summary>
    private readonly Dictionary<T, float> useless = [];

    /// <summary>When the way last led to something that was of use.</summary>
    private float lastUse;

    /// <summary>When the player last went for what is chosen, or could not.</summary>
    private float followedAt;

    /// <summary>Degrees by which it looked aside from that when it was asked last, and when that was.</summary>
    private (float Angle, float Time) aside;

    private bool isFollowed;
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

    /// <summary>Nobody goes anywhere in a fight.</summary>
    public void Wait() => followedAt = Time.Now;

    /// <summary>Begins a round: whoever looks at what was chosen, turns to it, or has only just read of it is not led to another.</summary>
    /// <param name="way">To where the player is sent first.</param>
    public void Follow(Vector3 way, Vector3 view)
    {
        float angle = Angles.Between(view, way with { Y = 0 });
        bool isTurning = angle < aside.Angle - (turning * (Time.Now - aside.Time));
        aside = (angle, Time.Now);
        if (isTurning || angle < course) { followedAt = Time.Now; }
        isFollowed = Time.Now - followedAt < hesitation;
    }

    /// <summary>Each thing is offered in turn, and <see cref="Choose"/> ends the round.</summary>
    /// <param name="detour">Metres that one would rather go to another.</param>
    /// <param name="isUseless">Nothing can be done with it now. The way leads there only if there is no other.</param>
    /// <param name="isAtHand">The player has it before its eyes, and would not understand that the way leads to another.</param>
    public void Offer(T thing, float distance, float detour = 0, bool isUseless = false, bool isAtHand = false)
    {
        if (thing == Chosen && !isUseless) { lastUse = Time.Now; }
        if (isUseless && (thing != Chosen || Time.Now - lastUse >= Patience)) { useless[thing] = Time.Now; }
        if (useless.TryGetValue(thing, out float last) && Time.Now - last < memory) { detour += aversion; }
        if (thing == Chosen) { distance *= muchNearer; }
        else if (isFollowed && !isAtHand) { detour += loyalty; }
        distance += detour;
        if (nearest is null || distance < least) { (nearest, least) = (thing, distance); }
    }

    public T? Choose()
    {
        if (nearest != Chosen) { lastUse = followedAt = Time.Now; }
        (Chosen, nearest, isFollowed) = (nearest, null, false);
        return Chosen;
    }
}
