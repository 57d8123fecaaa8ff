namespace Shoalkin.Engine;

/// <summary>
/// A change that goes on by itself, one step a frame, from the frame after it was made. It follows the scaled clock
/// unless told otherwise, and does not care whether the object that it changes is active.
/// </summary>
public class Tween
{
    private static readonly List<Tween> running = [];

    private readonly Action<float>? step;
    private Action? begin;
    private Action? then;
    private ILifetime? target;
    private Ease ease = Ease.OutQuadratic;
    private float delay;
    private int rounds = 1;
    private bool isUnscaled;

    // Seconds since the start, delay included. In double precision, because some tweens never end.
    private double time;
    private int round;
    private bool hasBegun;
    private bool isCompleting;
    private bool isListed;
    private bool isPart;

    private protected Tween(float seconds, Action<float>? step)
    {
        Length = seconds;
        this.step = step;
        Play();
    }

    /// <summary>False once it has come to its end, was killed or stands rewound.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds of one round, without the delay.</summary>
    public float Length { get; private protected set; }

    internal float TotalLength => delay + (Length * rounds);

    /// <summary>Calls back every frame with the eased progress, which ends at exactly 1.</summary>
    public static Tween Run(float seconds, Action<float> step) => new(seconds, step);

    /// <summary>Brings a value to its end from whatever it is when the change begins.</summary>
    public static Tween To(Func<float> get, Action<float> set, float end, float seconds) => To(get, set, end, seconds, float.Lerp);

    public static Tween To<T>(Func<T> get, Action<T> set, T end, float seconds, Func<T, T, float, T> mix) where T : struct
    {
        T start = default;
        return new Tween(seconds, progress => set(mix(start, end, progress))) { begin = () => start = get() };
    }

    public static Tween After(float seconds, Action then) => new Tween(seconds, null).Then(then);

    /// <summary>Calls back once a frame, also while the game is paused, until it is killed.</summary>
    public static Tween EveryFrame(Action tick) => new Tween(0, _ => tick()).Looped().Unscaled();

    public Tween Eased(Ease newEase)
    {
        ease = newEase;
        return this;
    }

    /// <summary>Waits before the first round.</summary>
    public Tween Delayed(float seconds)
    {
        delay = seconds;
        return this;
    }

    public Tween Looped(int times = int.MaxValue)
    {
        rounds = times;
        return this;
    }

    /// <summary>Goes on while the game is paused.</summary>
    public Tween Unscaled()
    {
        isUnscaled = true;
        return this;
    }

    /// <summary>Ends without a word as soon as the target is destroyed.</summary>
    public Tween BoundTo(ILifetime newTarget)
    {
        target = newTarget;
        return this;
    }

    /// <summary>Called after the last step, unless the tween is killed before.</summary>
    public Tween Then(Action action)
    {
        then += action;
        return this;
    }

    /// <summary>Stops where it is. Nothing more is called.</summary>
    public void Kill() => IsPlaying = false;

    /// <summary>Takes the last step now and calls back as at the natural end.</summary>
    public void Complete()
    {
        // A step may ask for the end again while it is on its way there.
        if (!IsPlaying || isCompleting || HasLostTarget()) { return; }
        isCompleting = true;
        Begin();
        Show(Length);
        isCompleting = false;
        if (IsPlaying) { Finish(); }
    }

    /// <summary>Puts everything back to where it was at the beginning and stays there.</summary>
    public void Rewind()
    {
        Reset();
        IsPlaying = false;
    }

    public void Restart()
    {
        Reset();
        Play();
    }

    internal static void AdvanceAll()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            running[i].TakeTurn();
        }
        running.RemoveAll(static tween => tween.Leaves());
    }

    /// <summary>From now on a sequence tells this tween what time it is.</summary>
    internal void BecomePart() => isPart = true;

    internal void AdvanceTo(double newTime)
    {
        time = newTime;
        if (!IsPlaying || HasLostTarget() || time < delay) { return; }
        Begin();
        double position = time - delay - ((double)round * Length);
        Show((float)Math.Min(position, Length));
        if (position < Length || !IsPlaying) { return; }

        // The next round takes its first step in the next frame, so that there is never more than one.
        round++;
        if (round >= rounds) { Finish(); }
    }

    private protected virtual void Show(float position)
    {
        if (step is null) { return; }
        try
        {
            step(ease.At(Length > 0 ? position / Length : 1));
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Step of a tween");
        }
    }

    private protected virtual void Reset()
    {
        time = 0;
        round = 0;
        if (hasBegun && step is not null && Length > 0) { Show(0); }
    }

    private protected void Play()
    {
        IsPlaying = true;
        if (isListed || isPart) { return; }
        isListed = true;
        running.Add(this);
    }

    private void TakeTurn()
    {
        float passed = isUnscaled ? Time.UnscaledDelta : Time.Delta;
        if (IsPlaying && !isPart && (passed > 0 || isUnscaled)) { AdvanceTo(time + passed); }
    }

    private bool Leaves()
    {
        isListed = IsPlaying && !isPart;
        return !isListed;
    }

    private bool HasLostTarget()
    {
        if (target is not { IsDestroyed: true }) { return false; }
        Kill();
        return true;
    }

    private void Begin()
    {
        if (hasBegun) { return; }
        hasBegun = true;
        Call(begin);
    }

    private void Finish()
    {
        IsPlaying = false;
        Call(then);
    }

    private static void Call(Action? action)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Callback of a tween");
        }
    }
}
