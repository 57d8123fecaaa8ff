/// <summary>What a growing child asks for: a kind of food, the defeat of an enemy, or that its parents dig.</summary>
public sealed class FamilyMemberDemandsController : Component, IInitializable
{
    public const string DigDemandId = "Dig";

    /// <summary>
    /// Runs only while there is no demand. It starts expired, so a new child need not wait;
    /// RemoveDemand restarts it.
    /// </summary>
    private readonly Timer demandCooldownTimer = new(0, Timer.StartState.Expired);
    /// <summary>
    /// Filled anew by GenerateDemand and read by ChooseDemand; between the two it must not change.
    /// </summary>
    private readonly List<string> candidates = [];

    /// <summary>There is a new demand, or none any more.</summary>
    public static event EventHandler? DemandChanged;

    public static event EventHandler? DemandSatisfied;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public bool HasDemand => FamilyMember.SaveData.HasDemand;

    public string? CurrentDemand
    {
        get => FamilyMember.SaveData.CurDemand;
        set => FamilyMember.SaveData.CurDemand = value;
    }

    /// <summary>The child gives the demand up when it has expired.</summary>
    public Timer DemandTimer { get; } = new(0, Timer.StartState.Expired);

    /// <summary>
    /// During a teaching quest the time stands still, so the child cannot give up what the quest is
    /// about.
    /// </summary>
    public bool IsDemandTimerActive => HasDemand && DemandsExpire && !IsTeachQuestActive;

    /// <summary>What it asks for is on its way to it.</summary>
    public bool HasDemandedFoodInQueue =>
        Enum.TryParse(CurrentDemand, out ItemTypeId food) && IsFoodDemand(CurrentDemand!) && FamilyMember.StateController.HasFoodInEatQueue(food);

    private static FamilyManager_Legacy Manager => FamilyManager_Legacy.Required;

    /// <summary>
    /// Both settings must agree. A duration of 0 means no time limit, not a demand that fails at
    /// once.
    /// </summary>
    private static bool DemandsExpire => Manager.DemandHasDuration && Manager.DemandDuration > 0;

    private static bool IsTeachQuestActive => QuestSpawner.Instance?.ActiveQuest is TeachQuest_Legacy;

    /// <summary>
    /// May hold the Id of an enemy scheme as well as a demand id, so both GenerateDemand and
    /// GenerateHuntDemand compare with it.
    /// </summary>
    private string? PreviousDemand => FamilyMember.SaveData._previousDemand;

    public void Initialize()
    {
        // This does not ask the cooldown, so a child without a demand can have one from the start.
        if (!HasDemand) { GenerateDemand(); }
        else
        {
            // One that was saved has all its time again, and is news to those who listen.
            RestartDemandTimer();
            DemandChanged?.Invoke(this, EventArgs.Empty);
        }
        FamilyManager_Legacy.StageChanged += OnStageChanged;
    }

    /// <summary>
    /// TryParse also accepts numbers, such as "3", and several names with commas. Comparing with
    /// the name of the value lets only a single, exactly spelled name through.
    /// </summary>
    public static bool IsFoodDemand(string demandId) =>
        Enum.TryParse(demandId, out ItemTypeId food) && food is not (ItemTypeId.None or ItemTypeId.AllMask) && Enum.GetName(food) == demandId;

    public static bool IsHuntDemand(string demandId) => NPCManager_Legacy.Required.IdToArchetype.ContainsKey(demandId);

    public static bool IsDemandAvailable(FamilyMemberScheme_Legacy.Demand demand)
    {
        // The order counts: FindSchemes looks the id up in IdToArchetype and throws for an unknown
        // one, so food and digging must be dealt with first.
        if (PlayerManager_Legacy.Required.level < demand.playerMinLevel) { return false; }
        if (IsFoodDemand(demand.id)) { return true; }
        if (!IsHuntDemand(demand.id)) { return demand.id == DigDemandId && HeapSpawner.Instance is { SpawnDatas.Count: > 0 }; }
        // The rank of the first scheme stands for the whole archetype. A miniboss must have been
        // spawned, while for others it is enough that a scheme exists.
        return FindSchemes(demand.id) is [{ rank: EnemyRank.MiniBoss }, ..]
            ? EnemySpawner_Legacy.Instance is { SpawnedMinibossGuidToData.Count: > 0 }
            : FindSchemes(demand.id).Count > 0;
    }

    /// <summary>
    /// HasDemand guards against null: a value without a name would otherwise equal a missing
    /// demand.
    /// </summary>
    public bool IsDemandedFood(ItemTypeId foodId) => HasDemand && Enum.GetName(foodId) == CurrentDemand;

    public bool IsDemandedEnemy(EnemyScheme enemyScheme) => HasDemand && enemyScheme.IsWanted(CurrentDemand);

    public bool CanHaveDemand() => (Manager.DemandWithoutQuest || IsTeachQuestActive) && !FamilyMember.Scheme.IsAdult;

    /// <summary>
    /// Replaces the demand at once, without asking the cooldown; that is left to OnUpdate. If
    /// nothing can be chosen, the child is left without one.
    /// </summary>
    public void GenerateDemand()
    {
        RemoveDemand();
        if (!CanHaveDemand()) { return; }
        candidates.Clear();
        foreach (var demand in FamilyMember.Scheme.demands)
        {
            if (demand.id != PreviousDemand && IsDemandAvailable(demand)) { candidates.Add(demand.id); }
        }
        if (candidates.Count == 0) { return; }
        // The flag belongs to the manager, so one child uses up the first demand for the whole
        // family. It is set only after a candidate was found, so a vain attempt does not waste it.
        if (!Manager.wasVeryFirstDemandUsed)
        {
            Manager.wasVeryFirstDemandUsed = true;
            CurrentDemand = Manager.veryFirstDemand;
        }
        else { CurrentDemand = ChooseDemand(); }
        // ChooseDemand may return null. Then no timer starts and nobody is told.
        if (!HasDemand) { return; }
        RestartDemandTimer();
        DemandChanged?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>
    /// The one way in which a demand ends, whether satisfied, expired or replaced. Without a demand
    /// it does nothing, and a running cooldown goes on.
    /// </summary>
    public void RemoveDemand()
    {
        if (!HasDemand) { return; }
        // Must be read before the timer is set to zero below. Demands without a time limit run
        // with a timer of 0, so its state alone would not prove a failure.
        bool hasFailed = DemandsExpire && DemandTimer.Expired;
        CurrentDemand = null;
        DemandTimer.SetToZero();
        // DemandCooldownFailMod is a percentage: with a cooldown of 60 and a value of 200, a
        // failed demand is followed by a pause of 120, any other by 60.
        demandCooldownTimer.Restart(Manager.DemandCooldown * (hasFailed ? Manager.DemandCooldownFailMod / 100 : 1));
        DemandChanged?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>
    /// Does not check that there is a demand: the child is glad and DemandSatisfied is raised in
    /// any case, so callers must check first. Listeners to DemandChanged hear before those to
    /// DemandSatisfied.
    /// </summary>
    public void SatisfyDemand()
    {
        RemoveDemand();
        FamilyMember.StateController.BeGlad();
        DemandSatisfied?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnUpdate()
    {
        if (!CanHaveDemand()) { return; }
        if (!HasDemand)
        {
            demandCooldownTimer.Tick(Time.Delta);
            // A teaching quest needs its demand now and does not wait for the cooldown.
            if (demandCooldownTimer.Expired || IsTeachQuestActive) { GenerateDemand(); }
        }
        // Once the right food is in the queue, the child must not give up while it waits for its
        // turn.
        if (!IsDemandTimerActive || HasDemandedFoodInQueue) { return; }
        DemandTimer.Tick(Time.Delta);
        if (DemandTimer.Expired) { RemoveDemand(); }
    }

    protected override void OnDestroy() => FamilyManager_Legacy.StageChanged -= OnStageChanged;

    /// <summary>
    /// Returns a new list each time. GenerateHuntDemand removes entries from it, which must not
    /// reach the manager's own lists.
    /// </summary>
    private static List<EnemyScheme> FindSchemes(string archetypeId) =>
        [.. EnemyManager_Legacy.Required.ArchetypeToSchemes.GetValueOrDefault(NPCManager_Legacy.Required.IdToArchetype[archetypeId]) ?? []];

    private void RestartDemandTimer() => DemandTimer.Restart(DemandsExpire ? Manager.DemandDuration : 0);

    private string? ChooseDemand()
    {
        var scheme = FamilyMember.Scheme;
        // The three chances are laid end to end and need not add up to 1. With 0.5, 0.5 and 0.2
        // the draw goes up to 1.2: 0.3 means hunting, 0.8 food and 1.1 digging.
        float drawn = Dice.Float(0, scheme.HuntDemandChance + scheme.EatDemandChance + scheme.DigDemandChance);
        bool wantsFood = drawn > scheme.HuntDemandChance && drawn <= scheme.HuntDemandChance + scheme.EatDemandChance;
        bool wantsDigging = drawn > scheme.HuntDemandChance + scheme.EatDemandChance;
        var foods = candidates.FindAll(IsFoodDemand);
        // Food is also the answer when there are only foods to choose from, whatever was drawn.
        if (foods.Count > 0 && (wantsFood || foods.Count == candidates.Count)) { return foods.Random(); }
        if (wantsDigging) { return DigDemandId; }
        // Reached for hunting, and for food when there is none. If no prey comes of it, anything
        // that is not prey will do; if there is nothing of that sort either, the result is null.
        return candidates.FindAll(IsHuntDemand).Random() is { } prey && GenerateHuntDemand(prey) is { Length: > 0 } hunt
            ? hunt
            : candidates.FindAll(static id => !IsHuntDemand(id)).Random();
    }

    /// <summary>A miniboss of any look will do; among the common enemies that there are the child has its favourite.</summary>
    private string? GenerateHuntDemand(string archetypeId)
    {
        // The list has at least one entry, since IsDemandAvailable refuses archetypes without
        // schemes.
        var schemes = FindSchemes(archetypeId);
        if (schemes[0].rank != EnemyRank.Simple) { return schemes[0].rank == EnemyRank.MiniBoss ? archetypeId : null; }
        schemes.RemoveAll(scheme => scheme.rank != EnemyRank.Simple || scheme.Id == PreviousDemand);
        // Enemies now in the world come first, then any that remain. Null if the previous demand
        // was the only common one.
        return (schemes.FindAll(IsThere).Random() ?? schemes.Random())?.Id;

        static bool IsThere(EnemyScheme scheme) => EnemySpawner_Legacy.Instance is { } enemies && enemies.SchemeToSpawnedCount.GetValueOrDefault(scheme) > 0;
    }

    private void OnStageChanged(FamilyManager_Legacy.FamilyMemberData data)
    {
        // The event is raised for the whole family, so the data must be compared. A new stage has
        // its own list of demands, and a child that is now adult merely loses its old one.
        if (data == FamilyMember.SaveData) { GenerateDemand(); }
    }
}
