using Shoalkin.Engine.Interface;

/// <summary>
/// Something the player is asked to do so many times. How often, and what it pays, is settled anew at each start; whoever
/// pays, shows or celebrates it listens to the class-wide events. The object's name is the key of its texts.
/// </summary>
public abstract class Quest : Component
{
    /// <summary>Metres to what the player has before its eyes.</summary>
    protected const float AtHand = 15;

    /// <summary>The cosine of the angle from straight ahead within which it has.</summary>
    private const float inView = 0.7f;

    /// <summary>Metres that one goes farther ahead, at most, rather than turn round: it has gone on for a while until it reads where to.</summary>
    private const float mostTurn = 30;

    /// <summary>Made up of one deed repeated. Any other quest is done with the first one.</summary>
    public bool iterative = true;

    /// <summary>How many deeds, by the player's level.</summary>
    public IntPBI targetValue = new(1, 2);

    /// <summary>Percent of the whole range of <see cref="targetValue"/> by which the number may be higher or lower.</summary>
    public float targetValueSpread = 20;

    /// <summary>For each deed.</summary>
    public float experience = 50;

    /// <summary>For each deed.</summary>
    public float coins = 10;

    public int minLevel = 1;

    /// <summary>Whoever has got beyond it would laugh.</summary>
    public int maxLevel = int.MaxValue;

    private PlayerProgressModel playerProgressModel = null!;
    private float curProgress;

    public delegate void QuestHandler(Quest quest);

    public static event QuestHandler? Started;

    public static event QuestHandler? ProgressUpdated;

    public static event QuestHandler? Completed;

    public static event QuestHandler? Skipped;

    /// <summary>The term of its description, which fits every run of the quest.</summary>
    public string DescriptionTerm => $"Quests/{Name}_2Description";

    /// <summary>Where the nearest thing is that it asks for, as seen from a place.</summary>
    public virtual Vector3? FindNearest(Vector3 place) => null;

    /// <summary>Where the player is sent first, if it cannot go straight to that.</summary>
    public Vector3? Turn { get; set; }

    /// <summary>What <see cref="FindNearest"/> found, where the quest's own sign does not tell.</summary>
    public Sprite? NearestSprite { get; set; }

    /// <summary>One or two pictures that explain what to do.</summary>
    public List<Sprite> HintSprites { get; init; } = [];

    public QuestCategory? Category => field ??= FindInParents<QuestCategory>(inactive: true);

    /// <summary>Reaching <see cref="MaxProgress"/> completes a quest that is in progress.</summary>
    public float CurProgress
    {
        get => curProgress;
        set
        {
            curProgress = Math.Clamp(value, 0, MaxProgress);
            if (!IsInProgress) { return; }
            ProgressUpdated?.Invoke(this);
            if (IsInProgress && curProgress.NearlyEqual(MaxProgress)) { CompleteQuest(); }
        }
    }

    /// <summary>The target of the current run.</summary>
    public float MaxProgress { get; private set; }

    /// <summary>Of the current run.</summary>
    public QuestReward Reward { get; private set; }

    public bool IsInProgress { get; private set; }

    /// <summary>The current run began in an earlier session: to the player it is nothing new.</summary>
    public bool IsResumed { get; private set; }

    /// <summary>Between which numbers the target is drawn, both included.</summary>
    public (int Least, int Most) TargetValueRange
    {
        get
        {
            if (!iterative) { return (1, 1); }
            int fullLevel = QuestManager.Required.FullLevel ?? IntPBI.limitLevel;
            float middle = targetValue.GetValue(Math.Min(PlayerLevel, fullLevel), fullLevel, startLevel: 1, overshoot: false);
            float spread = targetValueSpread / 100 * (targetValue.Max - targetValue.Min);
            return (Bound(middle - spread), Bound(middle + spread));
        }
    }

    /// <summary>What sort of task it is: nobody wants the same sort twice in a row.</summary>
    public virtual Type Kind => GetType();

    /// <summary>What the current run is about, if that is drawn anew at each start.</summary>
    public virtual string Subject => "";

    /// <summary>It does not ask for what others have just asked for.</summary>
    public virtual bool IsNews => true;

    public virtual bool CanBeStarted => PlayerLevel >= MinLevel && PlayerLevel <= maxLevel;

    /// <summary>As many deeds as the world has room for at the moment.</summary>
    protected abstract int MaxTargetValueAvailable { get; }

    protected virtual int MinLevel => minLevel;

    protected virtual int PlayerLevel => playerProgressModel.level;

    private static float ExperienceRounding => QuestManager.Required.ExperienceRounding;

    private static int GoinsRounding => QuestManager.Required.GoinsRounding;

    private static float ExtraExperience => QuestManager.Required.ExtraExperience;

    public void Construct(PlayerModel playerModel) => playerProgressModel = playerModel.progress;

    /// <summary>Returns false if it runs already.</summary>
    public bool StartQuest()
    {
        if (IsInProgress) { return false; }
        BeforeStart();
        IsResumed = false;
        Begin(CalculateMaxProgress());
        return true;
    }

    /// <param name="subject">Of a run from an earlier session.</param>
    public virtual bool CanResume(string subject) => true;

    /// <summary>Goes on with a run from an earlier session. Returns false if that has become impossible.</summary>
    public bool ResumeQuest(string subject, float target, float progress)
    {
        if (IsInProgress || !(progress < target) || !CanResume(subject)) { return false; }
        BeforeStart();
        Resume(subject);
        curProgress = progress;
        IsResumed = true;
        Begin(target);
        return true;
    }

    public void CompleteQuest()
    {
        if (!curProgress.NearlyEqual(MaxProgress))
        {
            curProgress = MaxProgress;
            ProgressUpdated?.Invoke(this);
        }
        End();
        Completed?.Invoke(this);
    }

    public void CancelQuest()
    {
        End();
        Skipped?.Invoke(this);
    }

    /// <summary>The player has it before its eyes.</summary>
    protected static bool IsAtHand(Vector3 way, Vector3 view) => way.IsShorter(AtHand) && Vector3.Dot(way.Normalized(), view) > inView;

    /// <summary>Whoever has to turn round for it would rather go as far again ahead.</summary>
    protected static float FindTurnDetour(Vector3 way, Vector3 view) => Math.Clamp(-Vector3.Dot(way, view), 0, mostTurn);

    /// <summary>Begins to listen for the deeds that count.</summary>
    protected abstract void BeforeStart();

    /// <summary>Puts back what <see cref="BeforeStart"/> has drawn anew.</summary>
    protected virtual void Resume(string subject) { }

    /// <summary>Stops listening.</summary>
    protected abstract void OnEnd();

    protected override void OnDestroy()
    {
        if (IsInProgress) { OnEnd(); }
    }

    private void Begin(float target)
    {
        MaxProgress = target;
        Reward = CalculateReward(target);
        IsInProgress = true;
        Started?.Invoke(this);
    }

    private void End()
    {
        OnEnd();
        IsInProgress = false;
        curProgress = 0;
    }

    private int Bound(float value) => Math.Clamp((int)MathF.Round(value), targetValue.Min, targetValue.Max);

    private int CalculateMaxProgress()
    {
        if (!iterative) { return 1; }
        var (least, most) = TargetValueRange;
        return Math.Min(Math.Max(Dice.Int(least, most + 1), 1), MaxTargetValueAvailable);
    }

    /// <summary>Whatever the rounding, nobody works for nothing.</summary>
    private QuestReward CalculateReward(float target)
    {
        float exactExperience = (experience * target) + ExtraExperience;
        float roundExperience = MathUtils.Round(exactExperience, ExperienceRounding);
        if (roundExperience.NearlyEqual(0) && exactExperience > 0) { roundExperience = ExperienceRounding; }
        int roundCoins = (int)MathUtils.Round(coins * target, GoinsRounding);
        return new QuestReward(roundExperience, roundCoins == 0 ? GoinsRounding : roundCoins);
    }

    public readonly record struct QuestReward(float Experience, int Coins);
}
