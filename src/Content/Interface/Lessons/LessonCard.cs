using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>A line at the lower edge of the screen that tells a newcomer one thing after the other.</summary>
public abstract class LessonCard : Component
{
    /// <summary>Seconds after which whoever does not do what it is told has understood, and wants to read something else.</summary>
    private const float Patience = 25;

    private LocalisedLabel hint = null!;
    private CanvasGroup card = null!;
    private readonly Dictionary<string, float> secondsSeen = [];

    /// <summary>What the newcomer should know now.</summary>
    protected abstract string? WantedHint { get; }

    /// <summary>What stands in braces in the hints.</summary>
    protected TextParameters Values { get; private set; } = null!;

    /// <param name="screen">What it lies on.</param>
    /// <param name="lessons">Decides what is said.</param>
    /// <param name="margins">Space that stays free at the left and right of the screen. Without them the card takes the width that it needs.</param>
    public static void AddTo(SceneObject screen, LessonCard lessons, Vector2? margins = null)
    {
        var panel = screen.AddPanel("First steps", Theme.Inset);
        panel.CatchesPointers = false;
        panel.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 70), new Vector2(980, 84));
        if (margins is { } free)
        {
            (panel.Rectangle.AnchorMin, panel.Rectangle.AnchorMax) = (Vector2.Zero, Vector2.UnitX);
            (panel.Rectangle.AnchoredPosition, panel.Rectangle.SizeDelta) = (new Vector2((free.X - free.Y) / 2, 70), new Vector2(-free.X - free.Y, 84));
        }
        // What takes more to say gets more lines, and no smaller letters.
        panel.SceneObject.Add(new VerticalLayout { Padding = new Edges(24, 18) });
        panel.SceneObject.Add(new SizeFitter());
        var text = panel.SceneObject.AddTerm("Hints/Look", 34, Theme.OverWater);
        lessons.Values = text.SceneObject.Add<TextParameters>();
        panel.SceneObject.Add<SignFreeArea>();
        (lessons.hint, lessons.card) = (text, panel.SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false }));
        panel.SceneObject.Add(lessons);
    }

    protected override void OnUpdate()
    {
        Show(WantedHint);
        if (card.Alpha > 0.5f) { secondsSeen[hint.Term] = SecondsSeen(hint.Term) + Time.Delta; }
    }

    /// <summary>For how long a hint could be read.</summary>
    protected float SecondsSeen(string term) => secondsSeen.GetValueOrDefault(term);

    protected bool IsWanted(Lesson lesson) => lesson.Practice > 0 && SecondsSeen(lesson.Term) < Patience;

    /// <summary>There is something new in it.</summary>
    protected void Renew(string term) => secondsSeen.Remove(term);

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
        if (isNew && card.Alpha < 0.05f) { hint.Term = term!; }
        card.Alpha = MathUtils.LerpByExpDecay(card.Alpha, term is null || isNew ? 0 : 1, 8, Time.UnscaledDelta);
    }

    /// <param name="Term">What is said.</param>
    /// <param name="IsDone">Whether it is being done in this frame.</param>
    /// <param name="Practice">Seconds for which it is still to be done.</param>
    protected record struct Lesson(string Term, Func<bool> IsDone, float Practice);
}
