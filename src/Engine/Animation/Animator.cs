namespace Shoalkin.Engine.Animation;

/// <summary>
/// One body's way through an <see cref="AnimationController"/>. It poses the skinned meshes below its object or, where
/// there are none, the objects that the clips name. While it is switched off or has no controller it is in no state, and
/// whatever is asked of it is harmless. Switched on again, it begins anew, parameters included.
/// </summary>
public sealed class Animator : Animated
{
    /// <summary>Longer steps are taken in parts, so that no state on the way is passed over.</summary>
    private const float LongestStep = 0.1f;

    private readonly List<string> passedEvents = [];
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
    // What a transition that was broken into had not quite left yet: it is still seen, but nobody is in it any more.
    private Playing trail;
    private float partOfTrail;
    private bool isInside;
    // Changes with every step: a behaviour that is told of one may itself lead the animator elsewhere.
    private int course;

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

    public StateInfo CurrentState => current.Info(values);

    /// <summary>The state that is taking over, if any.</summary>
    public StateInfo NextState => next.Info(values);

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

    /// <summary>Goes to a state at once, without a transition.</summary>
    public void Play(string state, float normalizedTime = 0) => Play(Hash(state), normalizedTime);

    public void Play(int state, float normalizedTime = 0)
    {
        if (controller is null || current.State is null || !IsActiveAndEnabled) { return; }
        if (controller.Find(state) is not { } target)
        {
            Log.Warning($"The controller \"{controller.Name}\" has no state with the hash {state}.");
            return;
        }

        int thisCourse = ++course;
        var (left, leftNext) = (current, next);
        next = default;
        trail = default;
        transition = null;
        Tell(left, Notice.Exit);
        Tell(leftNext, Notice.Exit);
        if (course != thisCourse) { return; }

        current = new Playing(target, normalizedTime, values);
        Enter();
    }

    public override void Advance(float seconds)
    {
        while (IsActiveAndEnabled)
        {
            Step(Math.Min(seconds, LongestStep));
            seconds -= LongestStep;
            if (seconds <= 0) { break; }
        }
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
        trail = default;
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
        if (rig.IsOutdated) { rig = new Rig(SceneObject, controller.Clips, this); }

        rig.Rest();
        float partOfNext = PartOfNext;
        float part = trail.State is null ? 0 : partOfTrail;
        trail.Pose(rig, values, part * (1 - partOfNext));
        current.Pose(rig, values, (1 - part) * (1 - partOfNext));
        next.Pose(rig, values, partOfNext);
        foreach (var (parameter, overlay) in controller.Overlays)
        {
            if (values[parameter] != 0) { rig.Add(overlay.Clip, overlay.PhaseAt((float)values[parameter])); }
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
            if (transition is not { Fade: > 0 }) { return 0; }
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
        current = new Playing(controller.States[0], 0, values);
    }

    private void Enter()
    {
        isInside = true;
        isPoseStale = true;
        // Not before now: whoever made the animator may have added the skin after it.
        rig ??= new Rig(SceneObject, controller!.Clips, this);
        Tell(current, Notice.Enter);
    }

    private void Step(float seconds)
    {
        if (controller is null || current.State is null) { return; }
        int thisCourse = ++course;
        if (!isInside)
        {
            Enter();
            if (course != thisCourse) { return; }
        }

        current.Move(seconds, values);
        next.Move(seconds, values);
        trail.Move(seconds, values);
        isPoseStale = true;
        if (controller.HasWrites) { WriteParameters(); }
        RaiseEvents();
        if (course == thisCourse) { Tell(current, Notice.Update); }
        if (course == thisCourse) { Tell(next, Notice.Update); }
        if (course != thisCourse) { return; }

        if (transition is not null)
        {
            faded += seconds;
            if (faded < transition.Fade)
            {
                if (transition.Yields && FindWayFromAny(next.State!, CurrentState) is { } urgent) { BreakInto(urgent); }
                return;
            }
            Arrive();
            if (course != thisCourse) { return; }
        }
        if (FindWay() is { } way) { Leave(way); }
    }

    private Transition? FindWay()
    {
        var state = current.State!;
        var info = CurrentState;
        if (FindWayFromAny(state, info) is { } first) { return first; }
        foreach (var way in state.Transitions)
        {
            if (way.IsOpen(values, info)) { return way; }
        }
        return null;
    }

    private Transition? FindWayFromAny(AnimationState state, in StateInfo info)
    {
        if (state.Holds) { return null; }
        foreach (var way in controller!.FromAnyState)
        {
            if (way.Target != state && way.IsOpen(values, info)) { return way; }
        }
        return null;
    }

    /// <summary>Leaves from the midst of a transition. The pose goes on from where it is.</summary>
    private void BreakInto(Transition way)
    {
        int thisCourse = course;
        (partOfTrail, trail) = (1 - PartOfNext, current);
        Arrive(keepsTrail: true);
        if (course == thisCourse) { Leave(way); }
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

    private void Arrive(bool keepsTrail = false)
    {
        var left = current;
        current = next;
        next = default;
        if (!keepsTrail) { trail = default; }
        transition = null;
        Tell(left, Notice.Exit);
    }

    private void WriteParameters()
    {
        if (written.Length != values.Length) { written = new float[values.Length]; }
        Array.Clear(written);
        current.Write(controller!, values, 1 - PartOfNext, written);
        next.Write(controller!, values, PartOfNext, written);
    }

    private void RaiseEvents()
    {
        passedEvents.Clear();
        current.TakeEvents(values, passedEvents);
        next.TakeEvents(values, passedEvents);
        int thisCourse = course;
        for (int i = 0; course == thisCourse && i < passedEvents.Count; i++)
        {
            try
            {
                ClipEvent?.Invoke(passedEvents[i]);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Clip event {passedEvents[i]} of {this}");
            }
        }
    }

    private void Tell(in Playing playing, Notice notice)
    {
        if (playing.State is not { } state || behaviours![state.Index] is not { Length: > 0 } told) { return; }
        var info = playing.Info(values);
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
