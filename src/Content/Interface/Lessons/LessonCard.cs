using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>A line at the lower edge of the screen that tells a newcomer one thing after the other.</summary>
public abstract class LessonCard : Component
{
    /// <summary>Letters that somebody reads in a second.</summary>
    private const float ReadingSpeed = 20;

    /// <summary>How often somebody reads what matters: many look back at its beginning.</summary>
    private const float Readings = 1.4f;

    /// <summary>Seconds until one finds out that there is something new to read.</summary>
    private const float NoticeTime = 1;

    /// <summary>Seconds after which something may be said again to whoever still needs it.</summary>
    private const float Pause = 60;

    /// <summary>Seconds after something was read in which nothing more is said that can wait.</summary>
    private const float Breath = 5;

    /// <summary>Space that stays free at the left and right of the screen for a card at its upper edge.</summary>
    private static readonly Vector2 marginsAbove = new(430, 200);

    /// <summary>There can be no child just now. After the fight that is not true any more.</summary>
    protected const string NotInFight = "Hints/ChildLater";

    private RectangleTransform room = null!;
    private bool isAtUpperEdge;
    private Vector2 margins;
    private LocalisedLabel hint = null!;
    private Label text = null!;
    private CanvasGroup card = null!;
    private readonly Dictionary<string, Reading> readings = [];
    private float lastRead = float.NegativeInfinity;

    /// <summary>Something is said at the upper edge of the screen, where other cards would cover it.</summary>
    public static bool IsAbove { get; private set; }

    /// <summary>What it has read, also in earlier sessions. It is saved.</summary>
    protected abstract HashSet<string> Known { get; }

    /// <summary>What the newcomer should know now.</summary>
    protected abstract string? WantedHint { get; }

    /// <summary>One has to see the ground at one's feet: the card keeps to the upper edge of the screen.</summary>
    protected virtual bool IsGroundNeeded => false;

    /// <summary>One has just read something else.</summary>
    protected bool IsBreathing => Time.Now - lastRead < Breath;

    /// <summary>What stands in braces in the hints.</summary>
    protected TextParameters Values { get; private set; } = null!;

    /// <param name="screen">What it lies on.</param>
    /// <param name="lessons">Decides what is said.</param>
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
        panel.SceneObject.Add(lessons);
        lessons.ChooseEdge();
    }

    protected override void OnUpdate()
    {
        // One thing at a time.
        Show(AchievementNote.IsSeen ? null : LevelWindow.Instance is { IsWaiting: true } && IsDue("Hints/Talent") ? "Hints/Talent" : WantedHint);
        if (card.Alpha < 0.5f) { return; }
        var reading = readings.GetValueOrDefault(hint.Term);
        float read = Time.Now - reading.LastTime > Pause ? 0 : reading.Seconds;
        // Also while time itself is slow.
        reading = new Reading(read + Time.UnscaledDelta, NoticeTime + (Readings * text.Text.Length / ReadingSpeed), Time.Now);
        readings[hint.Term] = reading;
        if (!reading.IsOver) { return; }
        Known.Add(hint.Term);
        lastRead = Time.Now;
    }

    /// <summary>A hint has not been seen for long enough to be read.</summary>
    protected bool IsUnread(string term) => !Known.Contains(term);

    /// <summary>The same for what is worth saying again after a while.</summary>
    protected bool IsDue(string term) => !readings.TryGetValue(term, out var reading) || !reading.IsOver || Time.Now - reading.LastTime > Pause;

    /// <summary>One has begun to read it, and not long ago.</summary>
    protected bool IsHalfRead(string term) => readings.TryGetValue(term, out var reading) && !reading.IsOver && Time.Now - reading.LastTime < Pause;

    protected bool IsWanted(Lesson lesson) => lesson.Practice > 0 && IsUnread(lesson.Term);

    /// <summary>There is something new in it.</summary>
    protected void Renew(string term)
    {
        readings.Remove(term);
        Known.Remove(term);
    }

    /// <summary>It is no news any more, read or not.</summary>
    protected void Retire(string term)
    {
        readings.Remove(term);
        Known.Add(term);
    }

    /// <summary>Nobody needs to be told what they do anyway.</summary>
    protected static void Practise(Span<Lesson> lessons)
    {
        foreach (ref var lesson in lessons)
        {
            if (lesson.Practice > 0 && lesson.IsDone()) { lesson.Practice -= Time.Delta; }
        }
    }

    /// <summary>One hint fades out before the next one fades in.</summary>
    private void Show(string? term)
    {
        bool isNew = term is not null && term != hint.Term;
        if (isNew && card.Alpha < 0.05f)
        {
            hint.Term = term!;
            ChooseEdge();
        }
        IsAbove = isAtUpperEdge && term is not null;
        card.Alpha = MathUtils.LerpByExpDecay(card.Alpha, term is null || isNew ? 0 : 1, 8, Time.UnscaledDelta);
    }

    private void ChooseEdge()
    {
        isAtUpperEdge = IsGroundNeeded;
        var (edge, height, free) = isAtUpperEdge ? (1, -140, marginsAbove) : (0, 70, margins);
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

    /// <param name="Term">What is said.</param>
    /// <param name="IsDone">Whether it is being done in this frame.</param>
    /// <param name="Practice">Seconds for which it is still to be done.</param>
    protected record struct Lesson(string Term, Func<bool> IsDone, float Practice);
}
