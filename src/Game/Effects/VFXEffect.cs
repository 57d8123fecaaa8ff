using System.Collections.ObjectModel;

/// <summary>
/// One effect: particles, sounds, renderers, actions of their own and further effects in one small hierarchy, which play
/// and end together. It goes to whom it is played on and back again, and ends by itself when nothing of it plays any more.
/// Either a part of somebody's body or an instance from the <see cref="VFXSpawner"/>.
/// </summary>
public sealed class VFXEffect : Component
{
    /// <summary>Seconds that a stop may wait for what is inside.</summary>
    private const float longestStop = 10;

    /// <summary>From <see cref="Play(VFXTarget?, VFXTarget?, Action{VFXEffect}?)"/> until the parts start.</summary>
    public float delay;

    /// <summary>Plays whenever it is switched on, unless it comes from the pool.</summary>
    public bool autoPlay;

    /// <summary>Begins anew when it is played while it plays; otherwise it plays on.</summary>
    public bool restartOnPlay = true;

    public bool loop;

    public bool hasDuration;

    /// <summary>Seconds from the start of the parts.</summary>
    public float duration;

    /// <summary>Its parts may stand anywhere below it, not just on itself and its direct children.</summary>
    public bool useFullHeirarchy;

    /// <summary>How many instances may be out of the pool at once.</summary>
    public int poolLimit = 50;

    // Where it plays.

    /// <summary>Goes to whom it is played on; without it, nothing below about place and rotation holds.</summary>
    public bool changeLocationByTarget;

    /// <summary>Becomes a child of its joint and moves along with it.</summary>
    public bool inheritHierarchy = true;

    /// <summary>Looks for its place anew every frame.</summary>
    public bool setPositionAlways;

    public LocationJoint locationJoint = LocationJoint.ApplyRootPivot;

    /// <summary>For <see cref="LocationJoint.TagRandom"/>.</summary>
    public List<string> locationTags = [];

    /// <summary>How far out it sits in a body, as a share of the way from the middle to the surface.</summary>
    public float collisionScale = 0.9f;

    /// <summary>Takes a body to be as large as its way through the world says, rather than as it looks.</summary>
    public bool locationByNavigation;

    /// <summary>Metres over the top of a body, for <see cref="LocationJoint.Above"/>.</summary>
    public float aboveOffset = -0.2f;

    // How it is turned.

    public bool useSpecialRotation;
    public bool setRotationAlways;
    public SpecialRotation specialRotation = SpecialRotation.LocalIdentity;

    // How large it is.

    public bool changeScale;
    public ScaleType scaleType = ScaleType.Tag;
    public ScaleParametersSource scaleParametersSource = ScaleParametersSource.Target;
    public PriorityVolumeType scalePriorityVolumeType = PriorityVolumeType.BoundBox;

    /// <summary>For <see cref="ScaleType.Tag"/>.</summary>
    public string scaleTag = "";

    /// <summary>Cubic metres of a body that wears the effect in its own size.</summary>
    public float referenceVolume = 2;

    public FloatRange scaleMultRange = new(1, 2);

    private static readonly Dictionary<Transform, VFXEffect> transformToVFXEffect = [];

    /// <summary>Switched off while they played: without updates of their own they are ended here.</summary>
    private static readonly List<VFXEffect> delayedStopEffects = [];

    private static Tween? ticker;

    private readonly EffectParts parts = new();
    private readonly EffectPlacement placement;
    private readonly Timer playTimer = new(1, Timer.StartState.Expired);
    private readonly Timer delayTimer = new(1, Timer.StartState.Expired);
    private readonly Timer stopTimeout = new(longestStop, Timer.StartState.Expired);
    private Action<VFXEffect>? endCallback;
    private bool isInitialized;
    private bool effectsApplied;
    private bool autoPlayApplied;

    public VFXEffect() => placement = new EffectPlacement(this);

    /// <summary>Raised at the end of each play, after its end callback.</summary>
    public event EventHandler? Stopped;

    /// <summary>All effects by their root.</summary>
    public static ReadOnlyDictionary<Transform, VFXEffect> TransformToVFXEffect { get; } = new(transformToVFXEffect);

    public bool IsPlaying { get; private set; }

    /// <summary>Waits for what is inside to end.</summary>
    public bool IsStopping { get; private set; }

    /// <summary>Comes from the pool.</summary>
    public bool IsSpawned { get; private set; }

    public int PoolLimit => poolLimit;

    public IReadOnlyDictionary<Transform, List<IVFXAction>> TransformToVFXActions => parts.TransformToVFXActions;

    internal VFXTarget? Sender { get; private set; }

    internal VFXTarget? Target { get; set; }

    /// <summary>Plays on whom it is a part of.</summary>
    public void Play()
    {
        var owner = VFXTarget.StaticEffectToTarget.GetValueOrDefault(this);
        Play(owner, owner, null);
    }

    /// <param name="sender">Who caused it.</param>
    /// <param name="target">Who wears it.</param>
    /// <param name="endCallback">Called once, when this play ends.</param>
    public void Play(VFXTarget? sender, VFXTarget? target, Action<VFXEffect>? endCallback)
    {
        if (IsDestroyed || (IsPlaying && !IsStopping && !restartOnPlay)) { return; }
        if (IsPlaying) { ForceStop(); }
        Initialize();
        Sender = sender;
        Target = target;
        this.endCallback = endCallback;
        placement.Remember();
        placement.SetLocation();
        placement.SetRotation();
        placement.SetScale();

        // Whoever heard of the forced stop may have played it again.
        if (!IsPlaying)
        {
            playTimer.Restart(duration);
            delayTimer.Restart(delay);
        }
        IsPlaying = true;
        effectsApplied = false;
        if (!delay.NearlyEqual(0)) { return; }
        ApplyEffects();
        if (!parts.IsAnyEffectPlaying) { ForceStop(); }
    }

    /// <summary>Ends the play; actions and effects inside may take their time.</summary>
    public void Stop()
    {
        if (IsStopping || !IsPlaying || IsDestroyed) { return; }
        Initialize();
        IsStopping = true;
        parts.Stop(this, force: false);
        if (parts.IsAnyInnerEffectPlaying) { stopTimeout.Restart(longestStop); }
        else { FinishStopping(); }
    }

    public void ForceStop()
    {
        Initialize();
        parts.Stop(this, force: true);
        FinishStopping();
    }

    /// <summary>For the pool alone.</summary>
    public void Spawn() => IsSpawned = true;

    protected override void OnCreate()
    {
        transformToVFXEffect[Transform] = this;
        ticker ??= Tween.EveryFrame(StaticUpdate);
    }

    protected override void OnEnable() => autoPlayApplied = false;

    protected override void OnStart() => Initialize();

    protected override void OnUpdate()
    {
        if (!autoPlayApplied)
        {
            autoPlayApplied = true;
            if (autoPlay && !IsSpawned) { Play(null, null, null); }
        }
        if (IsStopping) { UpdateStopping(); }
        else if (IsPlaying) { UpdatePlaying(); }
    }

    protected override void OnLateUpdate()
    {
        if (!IsPlaying) { return; }
        if (setPositionAlways) { placement.SetLocation(); }
        if (setRotationAlways) { placement.SetRotation(); }
    }

    protected override void OnDisable()
    {
        if (IsPlaying && !SceneObject.IsActive && !delayedStopEffects.Contains(this)) { delayedStopEffects.Add(this); }
    }

    protected override void OnDestroy()
    {
        transformToVFXEffect.Remove(Transform);
        if (IsSpawned) { VFXSpawner.Instance?.HandleUnexpectedDestroy(this); }
    }

    private static void StaticUpdate()
    {
        // Those that are switched off by what follows have their turn in the next frame.
        for (int left = delayedStopEffects.Count; left > 0 && delayedStopEffects.Count > 0; left--)
        {
            var effect = delayedStopEffects[0];
            delayedStopEffects.RemoveAt(0);
            if (effect.IsPlaying) { effect.ForceStop(); }
        }
    }

    private void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        parts.Find(this, useFullHeirarchy);
        parts.Stop(this, force: true);
    }

    private void ApplyEffects()
    {
        parts.Play(Sender, Target, this);
        effectsApplied = true;
    }

    private void UpdatePlaying()
    {
        if (!effectsApplied)
        {
            if (delay > 0 && delayTimer.Expired) { ApplyEffects(); }
            delayTimer.Tick(Time.Delta);
            if (!effectsApplied) { return; }
        }
        if (loop && !parts.IsAnyEffectPlaying) { ApplyEffects(); }
        if (hasDuration && playTimer.Expired) { Stop(); }
        if (!loop && !hasDuration && !parts.IsAnyEffectPlaying) { Stop(); }
        playTimer.Tick(Time.Delta);
    }

    private void UpdateStopping()
    {
        if (!stopTimeout.Expired)
        {
            stopTimeout.Tick(Time.Delta);
            if (stopTimeout.Expired) { StopLateActions(); }
        }
        // Effects inside end by a timeout of their own.
        if (!parts.IsAnyInnerEffectPlaying) { FinishStopping(); }
    }

    private void StopLateActions()
    {
        foreach (var action in parts.Actions)
        {
            if (!action.IsPlaying) { continue; }
            Log.Error($"Таймаут остановки IVFXAction ({action.GetType().Name}. Полный путь до эффекта {Transform.GetFullPath()})");
            action.Stop(this, force: true);
        }
    }

    private void FinishStopping()
    {
        stopTimeout.SetToZero();
        if (!IsPlaying) { return; }
        IsPlaying = IsStopping = effectsApplied = false;
        delayedStopEffects.Remove(this);
        placement.RevertScale();
        placement.RevertLocation();
        var callback = endCallback;
        endCallback = null;
        callback?.Invoke(this);
        Stopped?.Invoke(this, EventArgs.Empty);
    }
}

/// <summary>Where on a body an effect goes.</summary>
public enum LocationJoint
{
    ApplyRootPivot = 0,

    /// <summary>To any of the places that are tagged with one of the effect's tags.</summary>
    TagRandom = 1,

    BoundBoxCenter = 2,

    /// <summary>Into the side that faces who caused it.</summary>
    Collision = 3,

    Above = 4,
}

public enum SpecialRotation
{
    None = 0,
    LocalIdentity = 1,
    WorldIdentity = 2,
    LookAtTarget = 3,
    LookAtTargetHorizon = 4,
    LookAtSender = 5,
    LookAtSenderHorizon = 6,
}

public enum ScaleType
{
    /// <summary>As large as a tagged place on the body says.</summary>
    Tag = 0,

    /// <summary>As large as the body is.</summary>
    Volume = 1,
}

/// <summary>Whose size counts: a wound is as large as who made it, a flame as who burns.</summary>
public enum ScaleParametersSource
{
    Target = 0,
    Sender = 1,
}

/// <summary>Which size of a body is asked for first.</summary>
public enum PriorityVolumeType
{
    BoundBox = 0,
    NavAgent = 1,
}
