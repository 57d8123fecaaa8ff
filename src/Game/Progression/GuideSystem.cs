/// <summary>
/// Knows what the guide points at, and for which reasons. A reason may limit a mark to certain kinds of food or creatures;
/// as soon as another reason sets no limit, the mark shows for all of them.
/// </summary>
public sealed class GuideSystem : Singleton<GuideSystem>
{
    private readonly Dictionary<GuideContext, GuideElementId> contextToMask = [];
    private readonly Dictionary<(GuideContext, GuideElementId), HashSet<string>> limits = [];

    public static event EventHandler? ActiveIdsChanged;

    /// <summary>Everything that is pointed at for any reason.</summary>
    public GuideElementId ActiveMask { get; private set; }

    /// <param name="id">One mark or several.</param>
    /// <param name="context">The reason.</param>
    /// <returns>False if they were pointed at already for this reason.</returns>
    public bool AddId(GuideElementId id, GuideContext context) => SetMask(context, MaskOf(context) | id);

    public bool RemoveId(GuideElementId id, GuideContext context) => SetMask(context, MaskOf(context) & ~id);

    /// <summary>Limits a mark to a kind of food or creature, or to one more.</summary>
    public bool AddStrId(string strId, GuideElementId id, GuideContext context)
    {
        if (!limits.TryGetValue((context, id), out var strIds)) { limits.Add((context, id), strIds = []); }
        return Tell(strIds.Add(strId));
    }

    public bool RemoveStrId(string strId, GuideElementId id, GuideContext context) =>
        Tell(limits.TryGetValue((context, id), out var strIds) && strIds.Remove(strId));

    /// <summary>Lifts all limits that a reason has set.</summary>
    public bool RemoveAllStrIds(GuideContext context)
    {
        bool wasLimited = false;
        foreach (var ((limitedContext, _), strIds) in limits)
        {
            if (limitedContext != context || strIds.Count == 0) { continue; }
            strIds.Clear();
            wasLimited = true;
        }
        return Tell(wasLimited);
    }

    /// <summary>Whether a mark shows on something that stands for these kinds of food or creatures.</summary>
    /// <param name="id">The mark.</param>
    /// <param name="strIds">Null for what stands for nothing in particular.</param>
    public bool IsActive(GuideElementId id, List<string>? strIds)
    {
        if ((ActiveMask & id) == 0) { return false; }
        return strIds is null || IsUnlimited(id) || strIds.Exists(strId => IsNamed(strId, id));
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    private GuideElementId MaskOf(GuideContext context) => contextToMask.GetValueOrDefault(context);

    private bool SetMask(GuideContext context, GuideElementId mask)
    {
        if (MaskOf(context) == mask) { return false; }
        contextToMask[context] = mask;
        ActiveMask = GuideElementId.None;
        foreach (var contextMask in contextToMask.Values)
        {
            ActiveMask |= contextMask;
        }
        return Tell(true);
    }

    private bool Tell(bool isChanged)
    {
        if (isChanged) { ActiveIdsChanged?.Invoke(this, EventArgs.Empty); }
        return isChanged;
    }

    private bool IsUnlimited(GuideElementId id)
    {
        foreach (var (context, mask) in contextToMask)
        {
            if ((mask & id) != 0 && !(limits.TryGetValue((context, id), out var strIds) && strIds.Count > 0)) { return true; }
        }
        return false;
    }

    private bool IsNamed(string strId, GuideElementId id)
    {
        foreach (var ((_, limitedId), strIds) in limits)
        {
            if (limitedId == id && strIds.Contains(strId)) { return true; }
        }
        return false;
    }
}
