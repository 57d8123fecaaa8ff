namespace Shoalkin.Engine.Animation;

/// <summary>
/// Plays a clip, or curves and calls against one clock: the simple player of an effect, the score of a window. It starts
/// when it is switched on and runs on unscaled time, unless told otherwise.
/// </summary>
public sealed class Timeline : Animated
{
    private readonly List<(Curve Curve, Action<float> Property)> curves = [];
    private readonly List<(float Seconds, Action Method)> calls = [];
    private readonly AnimationClip? clip;
    private Rig? rig;
    private float time;
    private int nextCall;
    // Changes when playing is begun, ended or moved, which a call may do.
    private int course;

    public Timeline(float seconds, bool loop = false)
    {
        if (!(seconds > 0)) { throw new ArgumentException("A timeline needs a length."); }
        Length = seconds;
        IsLoop = loop;
        IsUnscaled = true;
    }

    /// <summary>Plays a clip on the skinned meshes below the object or, where there are none, on the objects it names.</summary>
    public Timeline(AnimationClip clip) : this(clip.Length, clip.IsLoop) => this.clip = clip;

    /// <summary>In seconds.</summary>
    public float Length { get; }

    public bool IsLoop { get; }

    public bool PlaysWhenEnabled { get; set; } = true;

    public bool IsPlaying { get; private set; }

    /// <summary>How far it has come, from 0 to 1. Writing goes there at once, without the calls that lie between.</summary>
    public float NormalizedTime
    {
        get => time / Length;
        set
        {
            course++;
            time = Math.Clamp(value, 0, 1) * Length;
            // Whoever comes back to the moment of a call has had that call; at the very beginning all are to come.
            nextCall = time == 0 ? 0 : calls.FindIndex(call => call.Seconds > time + 0.001f);
            if (nextCall < 0) { nextCall = calls.Count; }
            Show();
        }
    }

    /// <summary>Gives a property the value of a curve over the seconds.</summary>
    public Timeline Follow(Curve curve, Action<float> property)
    {
        curves.Add((curve, property));
        return this;
    }

    /// <summary>Calls a method once each time the moment is reached.</summary>
    public Timeline Call(float seconds, Action method)
    {
        int place = calls.FindIndex(call => call.Seconds > seconds);
        calls.Insert(place < 0 ? calls.Count : place, (Math.Clamp(seconds, 0, Length), method));
        return this;
    }

    public void Play(float normalizedTime = 0)
    {
        if (!IsActiveAndEnabled) { return; }
        NormalizedTime = normalizedTime;
        IsPlaying = true;
    }

    /// <summary>Stands still where it is.</summary>
    public void Stop()
    {
        course++;
        IsPlaying = false;
    }

    public override void Advance(float seconds)
    {
        if (!IsPlaying) { return; }
        int thisCourse = course;
        float goal = time + seconds;
        while (true)
        {
            while (nextCall < calls.Count && calls[nextCall].Seconds <= goal)
            {
                var (moment, method) = calls[nextCall++];
                time = moment;
                Show();
                Call(method);
                if (course != thisCourse) { return; }
            }
            if (goal < Length) { break; }
            if (!IsLoop)
            {
                goal = Length;
                IsPlaying = false;
                break;
            }
            goal -= Length;
            nextCall = 0;
        }
        time = goal;
        Show();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlaysWhenEnabled) { Play(); }
    }

    protected override void OnDisable() => Stop();

    private void Show()
    {
        foreach (var (curve, property) in curves)
        {
            property(curve.At(time));
        }
        if (clip is null) { return; }
        if (rig is null or { IsOutdated: true }) { rig = new Rig(SceneObject, [clip]); }
        rig.Rest();
        rig.Mix(clip, time / Length, 1);
        rig.Show();
    }

    private void Call(Action method)
    {
        try
        {
            method();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{method.Method.Name} called by the timeline of {this}");
        }
    }
}
