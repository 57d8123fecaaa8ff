using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// A line at the edge of the screen that tells a newcomer one thing after the other. What there is to say stands in a table:
/// the first row that is true and still has to be said is shown.
/// </summary>
public abstract class LessonCard : Component
{
    /// <summary>Letters that somebody reads in a second.</summary>
    private const float ReadingSpeed = 20;

    /// <summary>How often somebody reads what matters: many look back at its beginning.</summary>
    private const float Readings = 1.4f;

    /// <summary>Seconds until one finds out that there is something new to read.</summary>
    private const float NoticeTime = 1;

    /// <summary>Seconds after which news that somebody has seen is none any more.</summary>
    private const float Freshness = 8;

    /// <summary>Seconds after which something may be said again to whoever still needs it.</summary>
    private const float Pause = 60;

    /// <summary>Seconds after something was read in which nothing more is said that can wait.</summary>
    private const float Breath = 5;

    /// <summary>Seconds after a fight in which one sees where coins come from.</summary>
    private const float Aftermath = 10;

    /// <summary>Space that stays free at the left and right of a card at the upper edge: there one sees what a quest has counted.</summary>
    private static readonly Vector2 marginsAbove = new(430, 672);

    /// <summary>Why there is no child.</summary>
    private static readonly string[] refusals = ["Hints/OneChild", "Hints/AllChildren", "Hints/ChildLevel", "Hints/ChildLater", "Hints/ChildCoins"];

    /// <summary>Why something did not count that a quest seemed to ask for.</summary>
    protected static IReadOnlyList<Lesson> Uncounted { get; } =
    [
        News("Hints/Noticed"),
        News("Hints/Steady"),
        News("Hints/OtherMeant"),
        News("Hints/Hurt"),
        News("Hints/NoMatch"),
        News("Hints/LostFind", static () => QuestSpawner.Instance?.ActiveQuest is FindCoinsQuestBase or FindResourceQuest_Legacy),
        // Who is to get the present.
        News("Quests/Present_2Description", static () => QuestSpawner.Instance?.ActiveQuest is GiftQuest_Legacy, often: Often.Once),
        News("Quests/FavouriteGuest_2Description", static () => QuestSpawner.Instance?.ActiveQuest is GiftSpecificQuest_Legacy, often: Often.Once),
    ];

    /// <summary>As often it is said in one quest after another that what a fight has just left does not count: then everybody knows.</summary>
    private static readonly string[] lostFinds = ["LostFind1", "LostFind2", "LostFind3"];

    /// <summary>Whoever bites or eats, or is led to that by the key, has no time to hold still.</summary>
    protected static Lesson NewTalent { get; } =
        new("Hints/Talent", Moment.Peace, Often.Once, static () => LevelWindow.Instance is { IsWaiting: true } && !Keys.IsHeld(KeyCode.F));

    private RectangleTransform room = null!;
    private Vector2 margins;
    private LocalisedLabel hint = null!;
    private Label text = null!;
    private CanvasGroup card = null!;
    private Lesson[] lessons = [];

    /// <summary>What has happened and is still to be said, each when its row has its turn.</summary>
    private readonly HashSet<string> news = [];

    private readonly Dictionary<string, Reading> readings = [];

    private Lesson? shown;
    private float lastRead = float.NegativeInfinity;
    private float foughtAt = float.NegativeInfinity;

    /// <summary>When it was last said in the quest that runs that what others have lost does not count.</summary>
    private float lostFindsToldAt = float.NegativeInfinity;

    protected abstract Deeds Deeds { get; }

    /// <summary>What the player is in the middle of.</summary>
    protected abstract Moment Now { get; }

    /// <summary>The same when it does not fight.</summary>
    protected Moment Peace => !Deeds.Has("Move") ? Moment.Start : Time.Now - lastRead < Breath ? Moment.Breath : Moment.Leisure;

    /// <summary>One has to see the ground at one's feet: the card keeps to the upper edge of the screen.</summary>
    protected virtual bool IsGroundNeeded => false;

    /// <summary>What stands in braces in the hints.</summary>
    protected TextParameters Values { get; private set; } = null!;

    /// <param name="screen">What it lies on.</param>
    /// <param name="lessons">Knows what there is to say.</param>
    /// <param name="margins">Space that stays free at the left and right of the screen.</param>
    public static void AddTo(SceneObject screen, LessonCard lessons, Vector2 margins)
    {
        var room = screen.AddRectangle("Room for hints");
        var panel = room.SceneObject.AddPanel("First steps");
        panel.CatchesPointers = false;
        // What takes more to say gets more lines, and no smaller letters.
        panel.SceneObject.Add(new VerticalLayout { Padding = new Edges(32, 18) });
        panel.SceneObject.Add(new SizeFitter { FitsWidth = true, StaysInParent = true });
        var hint = panel.SceneObject.AddTerm("Hints/Look", 34, Theme.OverWater);
        lessons.Values = hint.SceneObject.Add<TextParameters>();
        panel.SceneObject.Add<SignFreeArea>();
        (lessons.room, lessons.margins) = (room, margins);
        (lessons.hint, lessons.text, lessons.card) = (hint, hint.SceneObject.Get<Label>(), panel.SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false }));
        panel.SceneObject.Add(lessons.Deeds);
        panel.SceneObject.Add(lessons);
        lessons.ChooseEdge();
    }

    protected override void OnStart()
    {
        lessons = WriteLessons();
        FailedAmbush.Happened += OnAmbushFailed;
        SkillQuest_Legacy.BittenTooLate += OnBittenTooLate;
        Quest.Started += OnQuestStarted;
        Quest.ProgressUpdated += OnQuestAdvanced;
        UncountedMiss.Happened += OnUncountedMiss;
        UnhurtVictory.Missed += OnUnhurtVictoryMissed;
        HuntArchetypeQuest.BeatenInVain += OnBeatenInVain;
        LostFind.Picked += OnLostFindPicked;
        GivingQuest_Legacy.GaveToOther += OnGaveToOther;
    }

    protected override void OnDestroy()
    {
        FailedAmbush.Happened -= OnAmbushFailed;
        SkillQuest_Legacy.BittenTooLate -= OnBittenTooLate;
        Quest.Started -= OnQuestStarted;
        Quest.ProgressUpdated -= OnQuestAdvanced;
        UncountedMiss.Happened -= OnUncountedMiss;
        UnhurtVictory.Missed -= OnUnhurtVictoryMissed;
        HuntArchetypeQuest.BeatenInVain -= OnBeatenInVain;
        LostFind.Picked -= OnLostFindPicked;
        GivingQuest_Legacy.GaveToOther -= OnGaveToOther;
    }

    protected override void OnUpdate()
    {
        if (QuestSpawner.Instance is { IsPlayerInCombat: true }) { foughtAt = Time.Now; }
        ForgetOldNews();
        // One thing at a time.
        Show(AchievementNote.IsSeen ? null : FindLesson());
        if (shown is null || card.Alpha < 0.5f) { return; }
        var reading = readings.GetValueOrDefault(shown.Term);
        float read = Time.Now - reading.LastTime > Pause ? 0 : reading.Seconds;
        // Also while time itself is slow.
        reading = new Reading(read + Time.UnscaledDelta, NoticeTime + (Readings * text.Text.Length / ReadingSpeed), Time.Now);
        readings[shown.Term] = reading;
        if (reading.IsOver || shown.Often == Often.AtFirstSight) { Deeds.Learn(shown.Term); }
        // A fight is often over before its hint is read, which would come in each one for ever.
        else { Deeds.Practise(shown.Term, isDone: true, reading.Needed); }
        if (!reading.IsOver) { return; }
        lastRead = Time.Now;
        news.Remove(shown.Term);
    }

    /// <summary>All that there is to say, the most urgent first.</summary>
    protected abstract Lesson[] WriteLessons();

    /// <summary>A row for what is said after something has happened, as long as it still matters.</summary>
    protected static Lesson News(string term, Func<bool>? isTrue = null, Moment when = Moment.Always, Often often = Often.Again) =>
        new(term, when, often, isTrue ?? (static () => true), IsNews: true);

    /// <summary>Something has happened for which there is a row of news.</summary>
    protected void Tell(string term)
    {
        if (news.Add(term)) { readings.Remove(term); }
    }

    /// <summary>It was told, and nobody has had the time to read it.</summary>
    protected bool IsUnread(string term) => news.Contains(term);

    /// <summary>It is no news any more, read or not.</summary>
    protected void Forget(string term)
    {
        news.Remove(term);
        readings.Remove(term);
    }

    /// <summary>Says why there is no child. The key presses a button that is only there when it can be used.</summary>
    protected void ExplainRefusal(int level, int coins)
    {
        if (!Keys.WentDownUnused(KeyCode.C)) { return; }
        Values.Set("level", $"{level}");
        Values.Set("coins", $"{coins}");
        news.ExceptWith(refusals);
        if (Array.Find(refusals, reason => Array.Exists(lessons, lesson => lesson.Term == reason && lesson.IsTrue())) is { } first) { Tell(first); }
    }

    private void OnAmbushFailed() => Tell("Hints/Noticed");

    private void OnBittenTooLate() => Tell("Hints/Steady");

    /// <summary>What is said of the last bite would be taken for this one, which has counted.</summary>
    private void OnQuestAdvanced(Quest quest)
    {
        Forget("Hints/Noticed");
        Forget("Hints/Steady");
    }

    private void OnUncountedMiss() => Tell("Hints/OtherMeant");

    private void OnUnhurtVictoryMissed(bool isHurt) => Tell(isHurt ? "Hints/Hurt" : "Hints/NoMatch");

    private void OnBeatenInVain() => Tell("Hints/NoMatch");

    private void OnQuestStarted(Quest quest) => lostFindsToldAt = float.NegativeInfinity;

    private void OnLostFindPicked()
    {
        bool isPrize = Time.Now - foughtAt < Aftermath;
        string? next = Array.Find(lostFinds, time => !Deeds.Has(time));
        // What lies there later looks like any other find, also to whoever was told a while ago.
        if (isPrize ? next is null || float.IsFinite(lostFindsToldAt) : Time.Now - lostFindsToldAt < Pause) { return; }
        lostFindsToldAt = Time.Now;
        if (next is not null) { Deeds.Learn(next); }
        Tell("Hints/LostFind");
    }

    private void OnGaveToOther(Quest quest) => Tell(quest.DescriptionTerm);

    private void ForgetOldNews()
    {
        if (news.Count == 0) { return; }
        foreach (var lesson in lessons)
        {
            if (lesson.IsNews && (!lesson.IsTrue() || IsOld(lesson))) { news.Remove(lesson.Term); }
        }
    }

    /// <summary>Something else came between. Told once more it would seem to have happened again.</summary>
    private bool IsOld(Lesson lesson) =>
        readings.TryGetValue(lesson.Term, out var reading) && Time.Now - reading.LastTime > (reading.Seconds * 2 > reading.Needed ? NoticeTime : Freshness);

    private Lesson? FindLesson()
    {
        var now = Now;
        foreach (var lesson in lessons)
        {
            if ((lesson.When & now) != 0 && (!lesson.IsNews || news.Contains(lesson.Term)) && IsToBeSaid(lesson) && (lesson.IsTrue() || IsBeingRead(lesson))) { return lesson; }
        }
        return null;
    }

    /// <summary>Whoever one sees for the first time is often out of sight again before one has read about it.</summary>
    private bool IsBeingRead(Lesson lesson) => lesson == shown && lesson.Often == Often.AtFirstSight && (lesson.When & Moment.Fight) == 0 && Deeds.Has(lesson.Term) && !IsOld(lesson);

    private bool IsToBeSaid(Lesson lesson)
    {
        bool isBegun = readings.TryGetValue(lesson.Term, out var reading) && Time.Now - reading.LastTime < Pause;
        return lesson.Often switch
        {
            Often.Once or Often.AtFirstSight => isBegun ? !reading.IsOver : !Deeds.Has(lesson.Term),
            Often.Again => !isBegun || !reading.IsOver,
            _ => true,
        };
    }

    /// <summary>One hint fades out before the next one fades in.</summary>
    private void Show(Lesson? lesson)
    {
        bool isNew = lesson is not null && lesson.Term != shown?.Term;
        if (isNew && card.Alpha < 0.05f)
        {
            shown = lesson!;
            hint.Term = shown.Term;
            ChooseEdge();
        }
        card.Alpha = MathUtils.LerpByExpDecay(card.Alpha, lesson is null || isNew ? 0 : 1, 8, Time.UnscaledDelta);
    }

    private void ChooseEdge()
    {
        var (edge, height, free) = IsGroundNeeded ? (1, -140, marginsAbove) : (0, 70, margins);
        (room.AnchorMin, room.AnchorMax) = (new Vector2(0, edge), new Vector2(1, edge));
        (room.AnchoredPosition, room.SizeDelta) = (new Vector2((free.X - free.Y) / 2, 0), new Vector2(-free.X - free.Y, 0));
        SceneObject.Transform.Rectangle!.PinTo(new Vector2(0.5f, edge), new Vector2(0, height), new Vector2(980, 84));
    }

    /// <param name="Seconds">For which a hint could be read.</param>
    /// <param name="Needed">To read it.</param>
    /// <param name="LastTime">When it was last seen, in game time.</param>
    private readonly record struct Reading(float Seconds, float Needed, float LastTime)
    {
        public bool IsOver => Seconds >= Needed;
    }
}
