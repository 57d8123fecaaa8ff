/// <summary>
/// Knows what the guide points at, and for which reasons. A reason may limit a mark to certain kinds of food or creatures;
/// as soon as another reason sets no limit, the mark shows for all of them.
/// </summary>
public sealed class GuideSystem : Singleton<GuideSystem>
{
    private static readonly GuideElementId[] elemIds = Enum.GetValues<GuideElementId>();
    private static readonly GuideContext[] contexts = Enum.GetValues<GuideContext>();

    /// <summary>By the numbers of the reasons: the guide asks many times in each frame.</summary>
    private readonly GuideElementId[] guideContextToMask = new GuideElementId[contexts.Length];
    private readonly Dictionary<(GuideContext Context, GuideElementId Id), HashSet<string>> guideContextToStrIds = [];
    private readonly List<string> tempStrIds = [];

    public static event EventHandler? ActiveIdsChanged;

    /// <summary>Everything that is pointed at for any reason.</summary>
    public GuideElementId ActiveMask { get; private set; }

    /// <summary>The kinds of food or creatures that each mark is limited to; none at all is no limit.</summary>
    public Dictionary<GuideElementId, HashSet<string>> ActiveIdToStrIds { get; } = [];

    /// <param name="id">One mark or several.</param>
    /// <param name="context">The reason.</param>
    /// <returns>False if they were pointed at already for this reason.</returns>
    public bool AddId(GuideElementId id, GuideContext context) => SetMask(context, guideContextToMask[(int)context] | id, id);

    public bool RemoveId(GuideElementId id, GuideContext context) => SetMask(context, guideContextToMask[(int)context] & ~id, id);

    /// <summary>Limits a mark to a kind of food or creature, or to one more.</summary>
    public bool AddStrId(string strId, GuideElementId id, GuideContext context) =>
        guideContextToStrIds[(context, id)].Add(strId) && Tell(id);

    public bool RemoveStrId(string strId, GuideElementId id, GuideContext context) =>
        guideContextToStrIds[(context, id)].Remove(strId) && Tell(id);

    /// <summary>Lifts all limits that a reason has set.</summary>
    public bool RemoveAllStrIds(GuideContext context)
    {
        bool wasLimited = false;
        foreach (var id in elemIds) { wasLimited |= RemoveAllStrIds(id, context); }
        return wasLimited;
    }

    /// <summary>Lifts the limits that a reason has set for one mark.</summary>
    public bool RemoveAllStrIds(GuideElementId id, GuideContext context)
    {
        tempStrIds.AddRange(guideContextToStrIds[(context, id)]);
        bool wasLimited = tempStrIds.Count > 0;
        foreach (string strId in tempStrIds) { RemoveStrId(strId, id, context); }
        tempStrIds.Clear();
        return wasLimited;
    }

    /// <summary>Whether a mark shows on something that stands for these kinds of food or creatures.</summary>
    /// <param name="id">The mark.</param>
    /// <param name="strIds">Null for what stands for nothing in particular.</param>
    public bool IsActive(GuideElementId id, List<string>? strIds)
    {
        if ((ActiveMask & id) == 0) { return false; }
        if (strIds is null || !ActiveIdToStrIds.TryGetValue(id, out var limits) || limits.Count == 0) { return true; }
        foreach (string strId in strIds)
        {
            if (limits.Contains(strId)) { return true; }
        }
        return false;
    }

    protected override void OnSingletonInitialize()
    {
        foreach (var id in elemIds) { ActiveIdToStrIds[id] = []; }
        foreach (var context in contexts)
        {
            foreach (var id in elemIds) { guideContextToStrIds[(context, id)] = []; }
        }
    }

    protected override void OnSingletonDestroy() { }

    private bool SetMask(GuideContext context, GuideElementId mask, GuideElementId changed)
    {
        if (guideContextToMask[(int)context] == mask) { return false; }
        guideContextToMask[(int)context] = mask;
        ActiveMask = GuideElementId.None;
        foreach (var contextMask in guideContextToMask) { ActiveMask |= contextMask; }
        return Tell(changed);
    }

    private bool Tell(GuideElementId changed)
    {
        foreach (var id in elemIds)
        {
            if (id != GuideElementId.AllMask && (id & changed) != 0) { UpdateLimits(id); }
        }
        ActiveIdsChanged?.Invoke(this, EventArgs.Empty);
        return true;
    }

    private void UpdateLimits(GuideElementId id)
    {
        var limits = ActiveIdToStrIds[id];
        limits.Clear();
        if (IsUnlimited(id)) { return; }
        foreach (var context in contexts)
        {
            foreach (string strId in guideContextToStrIds[(context, id)]) { limits.Add(strId); }
        }
    }

    private bool IsUnlimited(GuideElementId id)
    {
        foreach (var context in contexts)
        {
            if ((guideContextToMask[(int)context] & id) != 0 && guideContextToStrIds[(context, id)].Count == 0) { return true; }
        }
        return false;
    }
}
