namespace Shoalkin.Engine.Animation;

/// <summary>One thing that a body can be busy with. Belongs to one controller.</summary>
[OutlivesWorld]
public sealed class AnimationState
{
    private readonly Func<StateBehaviour>[] behaviours;
    private readonly string? speedParameter;
    private readonly string? offsetParameter;

    /// <param name="tag">A name that several states may share, for the game to test.</param>
    /// <param name="speed">The parameter that tells how many times as fast the clip plays; below 0 it plays backwards.</param>
    /// <param name="offset">The parameter that tells, on entering, from which part of the clip (0 to 1) to play.</param>
    /// <param name="holds">Only the state's own transitions lead out of it, none of those from any state.</param>
    /// <param name="behaviours">Each animator has them made anew for itself.</param>
    public AnimationState(
        string name,
        ClipBlend blend,
        string tag = "",
        string? speed = null,
        string? offset = null,
        bool holds = false,
        Func<StateBehaviour>[]? behaviours = null)
    {
        Name = name;
        Blend = blend;
        Tag = tag;
        Holds = holds;
        NameHash = Animator.Hash(name);
        TagHash = tag == "" ? 0 : Animator.Hash(tag);
        speedParameter = speed;
        offsetParameter = offset;
        this.behaviours = behaviours ?? [];
    }

    public string Name { get; }

    public string Tag { get; }

    public AnimationClip[] Clips => Blend.Clips;

    internal ClipBlend Blend { get; }

    internal bool Holds { get; }

    internal int NameHash { get; }

    internal int FullNameHash { get; private set; }

    internal int TagHash { get; }

    internal int Index { get; private set; } = -1;

    internal List<Transition> Transitions { get; } = [];

    // Places among the controller's parameters; -1 for none.
    private int speed = -1;
    private int offset = -1;
    private int x = -1;
    private int y = -1;

    internal void Join(AnimationController controller, int index)
    {
        if (Index >= 0) { throw new ArgumentException($"The state \"{Name}\" already has a controller."); }
        Index = index;
        FullNameHash = Animator.Hash($"{controller.Name}.{Name}");
        speed = controller.Require(speedParameter);
        offset = controller.Require(offsetParameter);
        x = controller.Require(Blend.Parameters.Length > 0 ? Blend.Parameters[0] : null);
        y = controller.Require(Blend.Parameters.Length > 1 ? Blend.Parameters[1] : null);
    }

    internal StateBehaviour[] MakeBehaviours() => Array.ConvertAll(behaviours, make => make());

    internal float SpeedOf(double[] values) => speed < 0 ? 1 : (float)values[speed];

    internal double OffsetOf(double[] values) => offset < 0 ? 0 : values[offset];

    /// <summary>Seconds that one round takes at speed 1.</summary>
    internal float LengthOf(double[] values)
    {
        if (Clips.Length == 1) { return Clips[0].Length; }
        Span<float> weights = stackalloc float[Clips.Length];
        Weigh(values, weights);
        float length = 0;
        for (int i = 0; i < weights.Length; i++)
        {
            length += weights[i] * Clips[i].Length;
        }
        return length;
    }

    /// <summary>The clip with the greatest part in the blend.</summary>
    internal AnimationClip LeadingClip(double[] values)
    {
        Span<float> weights = stackalloc float[Clips.Length];
        Weigh(values, weights);
        int leading = 0;
        for (int i = 1; i < weights.Length; i++)
        {
            if (weights[i] > weights[leading]) { leading = i; }
        }
        return Clips[leading];
    }

    internal void Weigh(double[] values, Span<float> weights) =>
        Blend.Weigh(new Vector2(x < 0 ? 0 : (float)values[x], y < 0 ? 0 : (float)values[y]), weights);
}
