namespace Shoalkin.Engine.Animation;

/// <summary>A way from one state to another, open while all its conditions hold. Belongs to one controller.</summary>
[OutlivesWorld]
public sealed class Transition
{
    private readonly Condition[] conditions;
    private readonly int[] parameters;

    /// <param name="from">A state, or <see cref="AnimationController.AnyState"/>.</param>
    /// <param name="fade">Seconds in which one state passes into the other.</param>
    public Transition(string from, string to, float fade, params Condition[] conditions)
    {
        if (conditions.Length == 0) { throw new ArgumentException($"The transition {from} -> {to} has no condition."); }
        From = from;
        To = to;
        Fade = fade;
        NameHash = Animator.Hash($"{from} -> {to}");
        this.conditions = conditions;
        parameters = new int[conditions.Length];
    }

    public string From { get; }

    public string To { get; }

    public float Fade { get; }

    /// <summary>What may begin in any state need not wait until this one is over.</summary>
    public bool Yields { get; init; }

    internal int NameHash { get; }

    internal AnimationState Target { get; private set; } = null!;

    internal void Join(AnimationController controller)
    {
        if (Target is not null) { throw new ArgumentException($"The transition {From} -> {To} already has a controller."); }
        Target = controller.StateNamed(To);
        for (int i = 0; i < conditions.Length; i++)
        {
            parameters[i] = controller.Require(conditions[i].Parameter);
        }
    }

    internal bool IsOpen(double[] values, in StateInfo state)
    {
        for (int i = 0; i < conditions.Length; i++)
        {
            double value = parameters[i] < 0 ? 0 : values[parameters[i]];
            if (!conditions[i].Holds(value, state, Fade)) { return false; }
        }
        return true;
    }

    /// <summary>Resets the triggers that opened this way.</summary>
    internal void Consume(double[] values, AnimationController controller)
    {
        foreach (int parameter in parameters)
        {
            if (parameter >= 0 && controller.IsTrigger(parameter)) { values[parameter] = 0; }
        }
    }
}
