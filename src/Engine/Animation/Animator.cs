namespace Shoalkin.Engine.Animation;

/// <summary>
/// One body's way through an <see cref="AnimationController"/>. It poses the skinned meshes below its object or, where
/// there are none, the objects that the clips name. While it is switched off or has no controller, all that is asked of
/// it does nothing and answers 0. Switched on again, it begins anew.
/// </summary>
public sealed class Animator : Animated
{
    /// <summary>Longer steps are taken in parts, so that no state on the way is passed over.</summary>
    private const float LongestStep = 0.1f;

    private AnimationController? controller;
    private double[] values = [];
    private float[] written = [];
    private StateBehaviour[][]? behaviours;
    private Rig? rig;
    private bool isPoseStale;
    private bool hasBegun;

    private Playing current;
    private Playing next;
    private Transition? transition;
    private float faded;
    private bool isInside;
    // Changes with every step: a behaviour that is told of one may itself lead the animator elsewhere.
    private int course;

    private struct Playing(AnimationState state, double time, double[] values)
    {
        public readonly AnimationState? State = state;
        /// <summary>In rounds.</summary>
        public double Time = time;
        /// <summary>The part of a round that the clips are ahead of the time.</summary>
        public readonly double Offset = state.OffsetOf(values);
        /// <summary>How far the clips' events have been told; a moment at the very beginning is still to come.</summary>
        public double Told = time == 0 ? -1e-9 : time;

        public void Move(float seconds, double[] values)
        {
            if (State is null) { return; }
            // The bound keeps a state of boundless speed finite.
            Time = Math.Clamp(Time + (seconds * State.SpeedOf(values) / State.LengthOf(values)), -1e9, 1e9);
        }
    }

    private enum Notice { Enter, Update, Exit, Interrupt }

    /// <summary>Raised with the name of a moment that a playing clip passes.</summary>
    public event Action<string>? ClipEvent;

    public AnimationController? Controller
    {
        get => controller;
        set
        {
            if (controller == value) { return; }
            Interrupt();
            controller = value;
            values = value is null ? [] : [.. value.StartValues];
            behaviours = null;
            rig = null;
            hasBegun = false;
            if (IsLive) { Begin(); }
        }
    }

    public StateInfo CurrentState => InfoOf(current);

    /// <summary>The state that is taking over, if any.</summary>
    public StateInfo NextState => InfoOf(next);

    public bool IsInTransition => transition is not null;

    /// <summary>The hash of the two states' names, joined by " -> "; 0 outside of a transition.</summary>
    public int TransitionHash => transition?.NameHash ?? 0;

    /// <summary>The number that stands for a name everywhere; never 0.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name)
        {
            hash = (hash ^ letter) * 16777619;
        }
        return hash == 0 ? 1 : (int)hash;
    }

    public float GetFloat(int parameter) => (float)Get(parameter);
    public int GetInt(int parameter) => (int)Get(parameter);
    public bool GetBool(int parameter) => Get(parameter) != 0;
    public void SetFloat(int parameter, float value) => Set(parameter, value);
    public void SetInt(int parameter, int value) => Set(parameter, value);
    public void SetBool(int parameter, bool value) => Set(parameter, value ? 1 : 0);
    public void SetTrigger(int parameter) => Set(parameter, 1);
    public void ResetTrigger(int parameter) => Set(parameter, 0);

    public float GetFloat(string parameter) => (float)Get(Hash(parameter), parameter);
    public int GetInt(string parameter) => (int)Get(Hash(parameter), parameter);
    public bool GetBool(string parameter) => Get(Hash(parameter), parameter) != 0;
    public void SetFloat(string parameter, float value) => Set(Hash(parameter), value, parameter);
    public void SetInt(string parameter, int value) => Set(Hash(parameter), value, parameter);
    public void SetBool(string parameter, bool value) => Set(Hash(parameter), value ? 1 : 0, parameter);
    public void SetTrigger(string parameter) => Set(Hash(parameter), 1, parameter);
    public void ResetTrigger(string parameter) => Set(Hash(parameter), 0, parameter);

    public void Play(string state, float normalizedTime = 0) => Play(Hash(state), normalizedTime);

    /// <summary>Goes to a state at once, without a transition.</summary>
    public void Play(int state, float normalizedTime = 0)
    {
        if (controller is null || current.State is null || !IsActiveAndEnabled) { return; }
        if (controller.Find(state) is not { } target)
        {
            Log.Warning($"{this} has no state with the hash {state}.");
            return;
        }

        int thisCourse = ++course;
        var (left, leftNext) = (current, next);
        next = default;
        transition = null;
        Tell(left, Notice.Exit);
        Tell(leftNext, Notice.Exit);
        if (course != thisCourse) { return; }

        current = new Playing(target, normalizedTime, values);
        isPoseStale = true;
        isInside = true;
        Tell(current, Notice.Enter);
    }

    public override void Advance(float seconds)
    {
        do
        {
            float step = Math.Min(seconds, LongestStep);
            seconds -= step;
            Step(step);
        }
        while (seconds > 0 && IsActiveAndEnabled);

        if (rig is { MovesObjects: true }) { Pose(); }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Begin();
    }

    protected override void OnDisable()
    {
        course++;
        AnimationPass.Interrupt(this);
    }

    /// <summary>Ends the states that the animator was switched off in.</summary>
    internal void Interrupt()
    {
        // What is seen stays as it is.
        Pose();
        course++;
        var (left, leftNext) = (current, next);
        bool wasInside = isInside;
        isInside = false;
        current = default;
        next = default;
        transition = null;
        if (!wasInside) { return; }
        Tell(left, Notice.Interrupt);
        Tell(leftNext, Notice.Interrupt);
    }

    /// <summary>Brings what is seen in line with the states.</summary>
    internal void Pose()
    {
        if (!isPoseStale || controller is null || rig is null) { return; }
        isPoseStale = false;
        if (rig.IsOutdated) { FindRig(); }

        float part = PartOfNext;
        rig.Rest();
        Mix(current, 1 - part);
        Mix(next, part);
        foreach (var (parameter, overlay) in controller.Overlays)
        {
            rig.Add(overlay.Clip, overlay.PhaseAt((float)values[parameter]));
        }
        rig.Show();
    }

    private double Get(int parameter, string? name = null)
    {
        int index = controller?.IndexOf(parameter, name) ?? -1;
        return index < 0 ? 0 : values[index];
    }

    private void Set(int parameter, double value, string? name = null)
    {
        int index = controller?.IndexOf(parameter, name) ?? -1;
        if (index >= 0) { values[index] = value; }
    }

    private float PartOfNext
    {
        get
        {
            if (transition is null) { return 0; }
            float part = Math.Min(faded / transition.Fade, 1);
            return part * part * (3 - (2 * part));
        }
    }

    private void Begin()
    {
        if (controller is null) { return; }
        // Switched off and on within one frame: the old states have not been ended yet.
        Interrupt();
        if (hasBegun) { controller.StartValues.CopyTo(values, 0); }
        hasBegun = true;
        behaviours ??= Array.ConvertAll(controller.States, state => state.MakeBehaviours());
        if (controller.HasWrites && written.Length != values.Length) { written = new float[values.Length]; }
        if (rig is null) { FindRig(); }
        current = new Playing(controller.States[0], 0, values);
        isPoseStale = true;
    }

    private void FindRig() => rig = new Rig(SceneObject, controller!.Moves, this);

    private void Step(float seconds)
    {
        if (controller is null || current.State is null) { return; }
        int thisCourse = ++course;
        if (!isInside)
        {
            isInside = true;
            Tell(current, Notice.Enter);
            if (course != thisCourse) { return; }
        }

        current.Move(seconds, values);
        next.Move(seconds, values);
        isPoseStale = true;
        if (controller.HasWrites) { WriteParameters(); }
        RaiseEvents(ref current);
        if (course == thisCourse) { RaiseEvents(ref next); }
        if (course == thisCourse) { Tell(current, Notice.Update); }
        if (course == thisCourse) { Tell(next, Notice.Update); }
        if (course != thisCourse) { return; }

        if (transition is not null)
        {
            faded += seconds;
            if (faded < transition.Fade) { return; }
            Arrive();
            if (course != thisCourse) { return; }
        }
        if (FindWay() is { } way) { Leave(way); }
    }

    private Transition? FindWay()
    {
        var state = current.State!;
        var info = CurrentState;
        if (!state.Holds)
        {
            foreach (var way in controller!.FromAnyState)
            {
                if (way.Target != state && way.IsOpen(values, info)) { return way; }
            }
        }
        foreach (var way in state.Transitions)
        {
            if (way.IsOpen(values, info)) { return way; }
        }
        return null;
    }

    private void Leave(Transition way)
    {
        int thisCourse = course;
        way.Consume(values, controller!);
        transition = way;
        faded = 0;
        next = new Playing(way.Target, 0, values);
        Tell(next, Notice.Enter);
        if (course == thisCourse && way.Fade <= 0) { Arrive(); }
    }

    private void Arrive()
    {
        var left = current;
        current = next;
        next = default;
        transition = null;
        Tell(left, Notice.Exit);
    }

    private void Mix(in Playing playing, float part)
    {
        if (playing.State is not { } state || part <= 0) { return; }
        Span<float> weights = stackalloc float[state.Clips.Length];
        state.Weigh(values, weights);
        for (int i = 0; i < weights.Length; i++)
        {
            rig!.Mix(state.Clips[i], state.Clips[i].Phase(playing.Time + playing.Offset), part * weights[i]);
        }
    }

    /// <summary>Where several clips write one parameter, each counts by its part in the pose.</summary>
    private void WriteParameters()
    {
        Array.Clear(written);
        WriteParameters(current, 1 - PartOfNext);
        WriteParameters(next, PartOfNext);
    }

    private void WriteParameters(in Playing playing, float part)
    {
        if (playing.State is not { } state || part <= 0) { return; }
        Span<float> weights = stackalloc float[state.Clips.Length];
        state.Weigh(values, weights);
        for (int i = 0; i < weights.Length; i++)
        {
            var clip = state.Clips[i];
            if (weights[i] <= 0) { continue; }
            foreach (var (_, hash, value) in clip.Writes)
            {
                int parameter = controller!.IndexOf(hash);
                written[parameter] += part * weights[i];
                float share = part * weights[i] / written[parameter];
                values[parameter] += share * (value(clip.Phase(playing.Time + playing.Offset)) - values[parameter]);
            }
        }
    }

    private void RaiseEvents(ref Playing playing)
    {
        double from = playing.Told + playing.Offset;
        double to = playing.Time + playing.Offset;
        playing.Told = playing.Time;
        if (ClipEvent is null || playing.State is null) { return; }

        int thisCourse = course;
        var clip = playing.State.LeadingClip(values);
        foreach (var (moment, name) in clip.Events)
        {
            for (int times = clip.Passes(moment, from, to); times > 0 && course == thisCourse; times--)
            {
                try
                {
                    ClipEvent?.Invoke(name);
                }
                catch (Exception exception)
                {
                    Log.Exception(exception, $"Event {name} in clip {clip.Name} of {this}");
                }
            }
        }
    }

    private StateInfo InfoOf(in Playing playing)
    {
        if (playing.State is not { } state) { return default; }
        float speed = state.SpeedOf(values);
        float length = state.LengthOf(values);
        // A state that stands still is as long as its clip.
        return new StateInfo(state, (float)playing.Time, speed == 0 ? length : length / MathF.Abs(speed), speed);
    }

    private void Tell(in Playing playing, Notice notice)
    {
        if (playing.State is not { } state || behaviours![state.Index] is not { Length: > 0 } told) { return; }
        var info = InfoOf(playing);
        int thisCourse = course;
        foreach (var behaviour in told)
        {
            if (notice == Notice.Enter) { behaviour.Entries++; }
            else if (behaviour.Entries == 0) { continue; }
            else if (notice != Notice.Update) { behaviour.Entries--; }
            try
            {
                switch (notice)
                {
                    case Notice.Enter: behaviour.OnEnter(this, info); break;
                    case Notice.Update: behaviour.OnUpdate(this, info); break;
                    case Notice.Exit: behaviour.OnExit(this, info); break;
                    case Notice.Interrupt: behaviour.OnInterrupt(this, info); break;
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{behaviour.GetType().Name} in state {state.Name} of {this}");
            }
            // Once the animator is elsewhere, only exits still matter.
            if (course != thisCourse && notice is Notice.Enter or Notice.Update) { return; }
        }
    }
}
