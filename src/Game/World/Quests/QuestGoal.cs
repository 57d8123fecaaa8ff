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

    /// <summary>Metres gone astray after which one does not go there. Past it they count half, and straight away from it more.</summary>
    private const float leeway = 10;

    /// <summary>When each was last of no use.</summary>
    private readonly Dictionary<T, float> useless = [];

    /// <summary>When the way last led to something that was of use.</summary>
    private float lastUse;

    /// <summary>Where the player was in the last round.</summary>
    private Vector3 lastPlace;

    /// <summary>How far it has gone elsewhere than to what is chosen.</summary>
    private float astray;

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

    /// <summary>Begins a round: whoever stands, looks round or goes for what was chosen is not led to another.</summary>
    /// <param name="way">Where the player was sent first; null if nowhere.</param>
    public void Follow(Vector3 place, Vector3? way)
    {
        float gain = way is { } there ? Vector3.Distance(lastPlace, there) - Vector3.Distance(place, there) : 0;
        astray = MathF.Max(astray + (Vector3.Distance(lastPlace, place) / 2) - gain, 0);
        lastPlace = place;
        isFollowed = way is not null && astray < leeway;
        if (!isFollowed) { astray = 0; }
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
        if (nearest != Chosen) { (lastUse, astray) = (Time.Now, 0); }
        (Chosen, nearest, isFollowed) = (nearest, null, false);
        return Chosen;
    }
}
