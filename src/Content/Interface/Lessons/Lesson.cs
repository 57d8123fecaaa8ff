namespace Shoalkin.Content;

/// <summary>A row of what a newcomer is told. What is urgent stands above what can wait.</summary>
/// <param name="Term">The text.</param>
/// <param name="When">What the player may be in the middle of.</param>
/// <param name="Often">How often it is said.</param>
/// <param name="IsTrue">Whether there is reason to say it, or for news whether it still matters.</param>
/// <param name="IsNews">Something has to happen first: see who calls Tell.</param>
public sealed record Lesson(string Term, Moment When, Often Often, Func<bool> IsTrue, bool IsNews = false);

/// <summary>What a player is in the middle of.</summary>
[Flags]
public enum Moment
{
    /// <summary>It cannot listen.</summary>
    Never = 0,

    Fight = 1,

    /// <summary>Its pack fights where it can hardly see it.</summary>
    FarFight = 2,

    /// <summary>It has yet to find out how to move.</summary>
    Start = 4,

    /// <summary>It has read something a moment ago.</summary>
    Breath = 8,

    /// <summary>Nothing. Now it can be told what can wait.</summary>
    Leisure = 16,

    /// <summary>It eats or drinks, say: then it can hear what has just happened.</summary>
    Meal = 32,

    AnyFight = Fight | FarFight,
    OnTheWay = Breath | Leisure,
    Peace = Start | OnTheWay,
    Always = AnyFight | Peace | Meal,
}

public enum Often
{
    /// <summary>Until it was seen for long enough to be read, at once or in parts.</summary>
    Once,

    /// <summary>The same, but not begun anew with another.</summary>
    AtFirstSight,

    /// <summary>To whoever still needs it after a while. News: each time.</summary>
    Again,

    /// <summary>For as long as there is reason.</summary>
    Always,
}
