namespace Shoalkin.Engine.Animation;

/// <summary>What has to be true for a transition. Made for <c>using static</c>, so that a controller reads like a table.</summary>
public readonly record struct Condition
{
    private enum Test { Set, Unset, Above, Below, Equal, After, End }

    private readonly Test test;
    private readonly float value;

    private Condition(Test test, string? parameter = null, float value = 0)
    {
        this.test = test;
        this.value = value;
        Parameter = parameter;
    }

    internal string? Parameter { get; }

    /// <summary>The old state comes to its end just when the new one has fully taken over.</summary>
    public static Condition AtEnd => new(Test.End);

    /// <summary>So many rounds of the old state are over.</summary>
    public static Condition After(float normalizedTime) => new(Test.After, value: normalizedTime);

    /// <summary>A trigger is set or a bool true.</summary>
    public static Condition When(string parameter) => new(Test.Set, parameter);

    public static Condition Unless(string parameter) => new(Test.Unset, parameter);

    public static Condition Above(string parameter, float value) => new(Test.Above, parameter, value);

    public static Condition Below(string parameter, float value) => new(Test.Below, parameter, value);

    public static Condition Is(string parameter, int value) => new(Test.Equal, parameter, value);

    internal bool Holds(double given, in StateInfo state, float fade) => test switch
    {
        Test.Set => given != 0,
        Test.Unset => given == 0,
        Test.Above => given > value,
        Test.Below => given < value,
        Test.Equal => given == value,
        Test.After => state.NormalizedTime >= value,
        _ => (1 - state.NormalizedTime) * state.Length <= fade,
    };
}
