/*
 * Listens to events of both generations, of quests and of talents, and turns them into notices
 * taken from a pool. Each handler filters its event, then Spawn pulls a notice, lists it, starts
 * its lifetime and drops the oldest if there are too many; the handler fills it in afterwards
 * where it has something to say. A notice that ends calls back PushToPool, which takes it off the
 * list and returns it to the pool. Coins may join the newest notice instead of getting their own.
 * Construct has to run before initialization.
 */
using Shoalkin.Engine.Interface;

/// <summary>Tells the player of coins, experience, quests and talents, the newest last. All notices stand below this object.</summary>
public sealed class NoticeSpawner : Singleton<NoticeSpawner>
{
    private const int prewarmCount = 3;

    /// <summary>What the older generation's player picks up is shown elsewhere.</summary>
    private const ResourceOrigin pickedUp = ResourceOrigin.Forest | ResourceOrigin.Heap | ResourceOrigin.Gratitude | ResourceOrigin.KilledEnemy;

    /// <summary>Seconds.</summary>
    public float lifetime = 3;

    /// <summary>
    /// Checked after the new notice is listed: with 5, the sixth pushes out the first.
    /// </summary>
    public int noticesMaximum = 5;

    /// <summary>How large a notice swells when it appears.</summary>
    public float punchScale = 1.4f;

    /// <summary>Seconds.</summary>
    public float punchDuration = 0.2f;

    /// <summary>Seconds before a notice begins to fade.</summary>
    public float fadeDelay = 2.5f;

    /// <summary>Seconds.</summary>
    public float fadeTime = 0.3f;

    /// <summary>A number to which something is added changes its size.</summary>
    public bool doScaleOnAdd = true;

    /// <summary>It swells and shrinks again instead of growing.</summary>
    public bool punchScaleOnAdd;

    /// <summary>How large it becomes.</summary>
    public float scaleOnAdd = 1.4f;

    /// <summary>Numbers are counted up instead of jumping.</summary>
    public bool smoothAdd = true;

    /// <summary>The amounts that take the shortest and the longest time to count up.</summary>
    public (int least, int most) addCountRange = (1, 100);

    /// <summary>These times, in seconds.</summary>
    public FloatRange addTimeRange = new(0.3f, 1);

    /// <summary>
    /// Oldest first. Spawn drops from the front and ShowCoins looks at the end, so the order
    /// matters.
    /// </summary>
    private readonly List<Notice> spawned = [];
    /// <summary>
    /// Made once in the constructor and handed to each notice, so that no new delegate is needed
    /// per spawn.
    /// </summary>
    private readonly Action<Notice> pushToPool;
    private PanelPool<Notice> pool = null!;
    private PlayerProgressModel playerProgressModel = null!;
    private CurrencySystemModel currencySystemModel = null!;

    public NoticeSpawner() => pushToPool = PushToPool;

    public required Sprite ExperienceSymbol { get; init; }

    public required Sprite CoinSprite { get; init; }

    /// <summary>Only the older generation finds any.</summary>
    public Sprite? KeySprite { get; init; }

    public required Template NumberNoticeTemplate { get; init; }

    public required Template NewQuestNoticeTemplate { get; init; }

    public required Template SkipQuestNoticeTemplate { get; init; }

    public required Template TalentNoticeTemplate { get; init; }

    /// <summary>
    /// Must come before OnSingletonInitialize, which subscribes to both models.
    /// </summary>
    public void Construct(PlayerProgressModel playerProgressModel, CurrencySystemModel currencySystemModel)
    {
        this.playerProgressModel = playerProgressModel;
        this.currencySystemModel = currencySystemModel;
    }

    protected override void OnSingletonInitialize()
    {
        pool = new PanelPool<Notice>(Transform);
        foreach (var template in (ReadOnlySpan<Template>)[NumberNoticeTemplate, NewQuestNoticeTemplate, TalentNoticeTemplate])
        {
            pool.Prewarm(template, prewarmCount);
        }
        // A quest that started before this object subscribed has already raised its event, so it
        // is passed to the handler by hand. A resumed one still gives no notice.
        if (QuestSpawner.Instance is { HasActiveQuest: true, ActiveQuest: { } quest }) { OnQuestStarted(quest); }

        currencySystemModel.CurrencyAcquired += OnCurrencyAcquired;
        playerProgressModel.XpGained += OnXpGained;
        PlayerManager_Legacy.GotExperience += OnOlderGotExperience;
        ResourceManager_Legacy.ResourceAdded += OnOlderResourceAdded;
        Quest.Started += OnQuestStarted;
        Quest.Skipped += OnQuestSkipped;
        Talent.LevelUpOccurred += OnTalentLevelUpOccurred;
    }

    protected override void OnSingletonDestroy()
    {
        // These mirror the subscriptions one for one. The static events would otherwise keep this
        // object alive and go on calling it after its end; a new subscription needs its
        // counterpart here.
        currencySystemModel.CurrencyAcquired -= OnCurrencyAcquired;
        playerProgressModel.XpGained -= OnXpGained;
        PlayerManager_Legacy.GotExperience -= OnOlderGotExperience;
        ResourceManager_Legacy.ResourceAdded -= OnOlderResourceAdded;
        Quest.Started -= OnQuestStarted;
        Quest.Skipped -= OnQuestSkipped;
        Talent.LevelUpOccurred -= OnTalentLevelUpOccurred;
    }

    private T Spawn<T>(Template template) where T : Notice
    {
        var notice = pool.Pull(template);
        spawned.Add(notice);
        notice.Spawn(pushToPool);
        // Unspawn leads back through PushToPool, which removes the notice from the list, so the
        // count falls by itself. The new notice stands last and is not the one dropped as long as
        // the maximum is at least 1.
        if (spawned.Count > noticesMaximum) { spawned[0].Unspawn(); }
        return (T)notice;
    }

    private void PushToPool(Notice notice)
    {
        spawned.Remove(notice);
        pool.Push(notice);
    }

    private void OnCurrencyAcquired(object? sender, CurrencySystemModel.CorrencyAcquiredArgs args)
    {
        // Coins count here only while the older generation's player is absent.
        // OnOlderResourceAdded asks for the opposite, so the two handlers don't both show coins in
        // the same state.
        if (args.type == ResourceType.Coin && !PlayerSpawner_Legacy.IsPlayerSpawned) { ShowCoins(args.amount, args.origin); }
    }

    private void ShowCoins(int amount, ResourceOrigin origin)
    {
        // Origins other than chest and quest share one reason and so can be added together.
        var reason = origin switch
        {
            ResourceOrigin.Chest => NumberNotice.Reason.Chest,
            ResourceOrigin.Quest => NumberNotice.Reason.Quest,
            _ => NumberNotice.Reason.Other,
        };
        // Only the newest notice is looked at. Five coins from a chest and then three more give
        // one notice that counts to +8; if an experience notice came between them, the three get a
        // notice of their own.
        if (spawned.Count > 0 && spawned[^1] is NumberNotice { IsCoin: true } newest && newest.CurReason == reason)
        {
            newest.ExtendLifetime();
            newest.Add(amount);
            return;
        }
        Spawn<NumberNotice>(NumberNoticeTemplate).Setup(amount, 0, CoinSprite, isCoin: true, reason);
    }

    private void OnOlderResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args)
    {
        // The origin is a set of flags, and one flag in common with pickedUp is enough to keep it
        // silent. Zero is dropped, while negative amounts pass.
        if (!PlayerSpawner_Legacy.IsPlayerSpawned || args.amount == 0 || (args.origin & pickedUp) != 0) { return; }
        // Keys are shown only if a sprite was given for them; other resources give no notice.
        if (args.type == ResourceType.Coin) { ShowCoins(args.amount, args.origin); }
        else if (args.type == ResourceType.Key && KeySprite is { } key) { Spawn<NumberNotice>(NumberNoticeTemplate).Setup(args.amount, 0, key, isCoin: false, NumberNotice.Reason.Other); }
    }

    private void OnOlderGotExperience(object? sender, PlayerManager_Legacy.GotExperienceEventArgs args)
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        var reason = args.origin == PlayerManager_Legacy.ExperienceOrigin.Quest ? NumberNotice.Reason.Quest : NumberNotice.Reason.Other;
        // Experience gets a new notice each time and is not merged as coins are. The casts cut
        // fractions off both parts before Setup adds them: 2.6 with a bonus of 1.6 shows +3.
        Spawn<NumberNotice>(NumberNoticeTemplate).Setup((int)args.experience, (int)args.bonusExperience, ExperienceSymbol, isCoin: false, reason);
    }

    private void OnXpGained(object? sender, PlayerProgressModel.GotExperienceArgs args)
    {
        var reason = args.origin == XpOrigin.Quest ? NumberNotice.Reason.Quest : NumberNotice.Reason.Other;
        // As with the older generation, the bonus is passed apart from the rest, because Setup
        // chooses the boosted look by it and then shows the sum.
        Spawn<NumberNotice>(NumberNoticeTemplate).Setup((int)args.xp, (int)args.bonusXp, ExperienceSymbol, isCoin: false, reason);
    }

    private void OnQuestStarted(Quest quest)
    {
        // A resumed quest is not new to the player, so it stays silent.
        if (!quest.IsResumed) { Spawn<SimpleNotice>(NewQuestNoticeTemplate); }
    }

    private void OnQuestSkipped(Quest quest) => Spawn<SimpleNotice>(SkipQuestNoticeTemplate);

    private void OnTalentLevelUpOccurred(object? sender, Talent.LevelUpEventArgs args)
    {
        // The event carries the talent as its sender, so whoever raises it must pass the talent
        // itself or the cast fails.
        if (args.levelUpCause != Talent.LevelUpCause.Other) { Spawn<TalentNotice>(TalentNoticeTemplate).Setup((Talent)sender!); }
    }
}
