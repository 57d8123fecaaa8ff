using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

/// <summary>
/// A panel on the screen that follows something in the world. It decides by itself when it should be seen and how clearly;
/// when it has disappeared it says so, to be used for something else.
/// </summary>
public abstract class ExternalPanelBase<TTarget> : Component where TTarget : class
{
    /// <summary>Seconds between two looks for obstacles before the same thing.</summary>
    private const float raycastPeriod = 0.5f;

    private static readonly Dictionary<TTarget, (float nextUpdateTime, bool hitObstacle)> targetToRaycastData = [];

    private bool isSwitchInitialized;

    /// <summary>The panel has come or gone at least once.</summary>
    private bool isSwitching;

    private bool disabledByBackside;

    /// <summary>A panel has finished disappearing.</summary>
    public static event EventHandler<ActiveStateChangedArgs>? ActiveStateChanged;

    /// <summary>Unset while the panel waits in its pool.</summary>
    public TTarget? ExternalTarget { get; private set; }

    public ExternalPanelParameters CommonParameters { get; init; } = new();

    /// <summary>What the panel is on the way to: seen or not.</summary>
    public bool TargetActiveState { get; private set; } = true;

    public float TargetAlpha { get; private set; }

    public float CurAlpha
    {
        get => CanvasGroup.Alpha;
        protected set => CanvasGroup.Alpha = value;
    }

    /// <summary>Degrees between the camera's line of sight and the target.</summary>
    public float CurViewAngle { get; private set; }

    /// <summary>Those that hold at present.</summary>
    protected virtual ExternalPanelParameters Parameters => CommonParameters;

    /// <summary>What stands in the way of the eye.</summary>
    protected virtual LayerMask ColliderLayerMask => LayerMask.None;

    protected abstract Vector3 TargetPosition { get; }

    /// <summary>From the target to the panel, as the camera sees it: x to the right, y up.</summary>
    protected virtual Vector3 WorldPositionOffset => Vector3.Zero;

    /// <summary>The part of the panel whose place on the screen counts.</summary>
    protected virtual RectangleTransform SeenPart => Transform.Rectangle!;

    /// <summary>What of the panel has to stay on the screen, about its pivot.</summary>
    protected virtual Rect Extent => Transform.Rectangle!.Rect;

    /// <summary>Too important to lie below what stands fixed on the screen, or to vanish there: the panel moves aside.</summary>
    protected virtual bool MovesAside => false;

    /// <summary>What rises from the panel is seen up to here, in units of the canvas, also where something stands fixed on the screen.</summary>
    protected virtual float RoomAbove => 0;

    /// <summary>The target is farther away than it is drawn.</summary>
    protected virtual bool IsRemote => false;

    /// <summary>The player is on its way there: nothing hides the sign.</summary>
    protected virtual bool IsSought => false;

    protected virtual float CustomAlphaMultiplier => 1;

    /// <summary>The pixels that the panel covers.</summary>
    public Rect ScreenPlace => PlaceAt(Transform.Position);

    private Canvas Canvas => field ??= FindInParents<Canvas>(inactive: true)!;

    private CanvasGroup CanvasGroup => field ??= SceneObject.Get<CanvasGroup>();

    private static Camera? MainCamera => CameraUtils.MainCamera;

    /// <summary>Drops what is remembered of something that has left the world.</summary>
    public static void Forget(TTarget target) => targetToRaycastData.Remove(target);

    /// <summary>Puts the panel over something. A derived class must know the target's place before it calls this.</summary>
    public virtual void Spawn(TTarget target)
    {
        ExternalTarget = target;
        if (MainCamera is not null) { Transform.Position = CalculatePosition(); }
        UpdateActiveState(0, switchInstantly: false);
    }

    public virtual void Unspawn() => ExternalTarget = null;

    /// <summary>Whether something should have a panel. A template answers for all of its copies.</summary>
    public abstract bool DefineTargetActiveState(TTarget target);

    /// <summary>The nearer ones lie on top.</summary>
    public abstract float GetSqrDistanceToCamera(TTarget target);

    /// <summary>The distance up to which something is drawn.</summary>
    protected virtual float GetGraphicRangeOfTarget(TTarget target) => float.MaxValue;

    protected override void OnEnable()
    {
        if (isSwitchInitialized) { return; }
        isSwitchInitialized = true;
        Transform.LocalScale = Vector3.Zero;
        CurAlpha = 0;
    }

    protected override void OnLateUpdate() => UpdatePanel();

    protected void UpdatePanel()
    {
        if (ExternalTarget is null || MainCamera is null || Time.Delta == 0) { return; }
        Transform.Position = CalculatePosition();
        TargetAlpha = CalculateAlpha(instantly: false);
        UpdateAlpha(Time.Delta, instantly: false);
        UpdateActiveState(Time.Delta, switchInstantly: false);
        FinishSwitch();
    }

    /// <summary>Puts the panel where and how it belongs, without any transition.</summary>
    protected void UpdatePanelInstantly()
    {
        if (ExternalTarget is null || MainCamera is null) { return; }
        Transform.Position = CalculatePosition();
        TargetAlpha = CalculateAlpha(instantly: true);
        UpdateAlpha(0, instantly: true);
        UpdateActiveState(0, switchInstantly: true);
    }

    protected static float SqrDistanceToCamera(Vector3 position) =>
        Vector3.DistanceSquared(position, CameraUtils.CameraPosition);

    private void UpdateActiveState(float deltaTime, bool switchInstantly)
    {
        bool wasWanted = TargetActiveState;
        TargetActiveState = DefineTargetActiveState(ExternalTarget!);
        if (TargetActiveState != wasWanted)
        {
            isSwitching = true;
            if (TargetActiveState) { SceneObject.SetActive(true); }
        }

        bool isAnimated = !switchInstantly && (TargetActiveState ? Parameters.AppearEffect : Parameters.DisappearEffect);
        UpdateScale(deltaTime, isAnimated);
        if (isSwitching && (Parameters.AlphaOnAppear ? !isAnimated : TargetActiveState))
        {
            TargetAlpha = CalculateAlpha(instantly: false);
            UpdateAlpha(0, instantly: true);
        }
    }

    private void UpdateScale(float deltaTime, bool isAnimated)
    {
        float scale = Transform.LocalScale.X;
        float goal = TargetActiveState || !Parameters.ScaleOnAppear ? 1 : 0;
        if (scale == goal) { return; }
        float step = isAnimated && Parameters.ScaleOnAppear ? PartOfEffect(deltaTime) : 1;
        Transform.LocalScale = new Vector3(MathUtils.MoveTowards(scale, goal, step));
    }

    private void UpdateAlpha(float deltaTime, bool instantly)
    {
        if (disabledByBackside)
        {
            CurAlpha = 0;
            return;
        }
        float goal = TargetActiveState || !Parameters.AlphaOnAppear ? TargetAlpha : 0;
        CurAlpha = MathUtils.MoveTowards(CurAlpha, goal, instantly ? 1 : PartOfEffect(deltaTime));
    }

    private float PartOfEffect(float deltaTime) => Parameters.EffectTime > 0 ? deltaTime / Parameters.EffectTime : 1;

    private void FinishSwitch()
    {
        bool isGone = !TargetActiveState
            && (!Parameters.ScaleOnAppear || Transform.LocalScale.X.NearlyEqual(0))
            && (!Parameters.AlphaOnAppear || CurAlpha.NearlyEqual(0));
        if (!isGone) { return; }
        SceneObject.SetActive(false);
        CurAlpha = 0;
        ActiveStateChanged?.Invoke(this, new ActiveStateChangedArgs(this, ExternalTarget!));
    }

    /// <summary>The pixel of the panel's pivot.</summary>
    private Vector3 CalculatePosition()
    {
        var camera = MainCamera!;
        CurViewAngle = Angles.Between(camera.Transform.Forward, TargetPosition - camera.Transform.Position);
        var place = camera.WorldToScreen(TargetPosition + camera.Transform.DirectionToWorld(WorldPositionOffset)) with { Z = 0 };
        if (CurViewAngle >= Parameters.MaxBoundAngle) { return place; }
        var panel = PlaceAt(Vector3.Zero);
        place.X = Bound(place.X, Parameters.HorizontalBoundRange, Screen.Width, panel.X, panel.Right);
        place.Y = Bound(place.Y, Parameters.VerticalBoundRange, Screen.Height, panel.Y, panel.Top);
        if (MovesAside) { place.Y += FindLift(PlaceAt(place)); }
        else if (!SignFreeArea.HidesGoal(PlaceAt(place))) { return place; }
        var seen = PlaceAt(place);
        return place + new Vector3(SignFreeArea.FindWayOut(seen with { Height = seen.Height + (RoomAbove * Transform.Parent!.Scale.Y) }), 0);
    }

    /// <summary>How far up a sign has to go that would lie on the player. It goes there softly as one comes over the other.</summary>
    private static float FindLift(Rect sign)
    {
        if (CameraUtils.SubjectBounds is not { } player || sign.Center.Y < player.Y) { return 0; }
        float shared = MathF.Min(sign.Right, player.Right) - MathF.Max(sign.X, player.X);
        return MathF.Max(player.Top - sign.Y, 0) * Math.Clamp(shared / player.Width * 3, 0, 1);
    }

    private Rect PlaceAt(Vector3 pivot)
    {
        var panel = Extent;
        // Also while it still grows.
        var scale = Transform.Parent!.Scale;
        return new Rect(pivot.X + (panel.X * scale.X), pivot.Y + (panel.Y * scale.Y), panel.Width * scale.X, panel.Height * scale.Y);
    }

    /// <summary>Keeps a panel from its lower to its upper end within a part of the screen, or in the middle of too small a part.</summary>
    private static float Bound(float place, FloatRange? percent, float screen, float lowerEnd, float upperEnd)
    {
        if (percent is not { } range) { return place; }
        float lowest = (range.min / 100 * screen) - lowerEnd;
        float highest = (range.max / 100 * screen) - upperEnd;
        return lowest > highest ? (lowest + highest) / 2 : Math.Clamp(place, lowest, highest);
    }

    private float CalculateAlpha(bool instantly)
    {
        if (MainCamera is not { } camera) { return 0; }
        disabledByBackside = Parameters.ZeroAlphaOnBackside && CurViewAngle > camera.FieldOfView;
        if (disabledByBackside || !CameraUtils.ScreenBounds.Contains(Transform.Position) || IsUnderStatus()) { return 0; }

        float alpha = CustomAlphaMultiplier;
        if (Parameters.AlphaByScreenPosition) { alpha *= AlphaByScreenPosition(); }
        if (Parameters.AlphaByRaycast && IsHidden(instantly)) { alpha *= AlphaBehindObstacle(); }
        if (Parameters.AlphaByDistance)
        {
            float distance = Vector3.Distance(TargetPosition, camera.Transform.Position);
            alpha *= float.Lerp(1, Parameters.AlphaByDistanceMultiplier, PartOf(Parameters.AlphaDistanceRange, distance));
        }
        return alpha;
    }

    private bool IsUnderStatus()
    {
        var size = Parameters.StatusSize * Canvas.ScaleFactor;
        return Transform.Position.X < size.X && Transform.Position.Y > Screen.Height - size.Y;
    }

    private float AlphaByScreenPosition()
    {
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        var seen = SeenPart.Rect.Center * Transform.Parent!.Scale.X;
        var aside = Vector2.Abs(new Vector2(Transform.Position.X, Transform.Position.Y) + seen - middle) / middle * 100;
        var (horizontal, vertical) = (Parameters.HorizontalAlphaRange, Parameters.VerticalAlphaRange);
        return MathF.Min(
            float.Lerp(horizontal.max, horizontal.min, PartOf(Parameters.HorizontalPercentRange, aside.X)),
            float.Lerp(vertical.max, vertical.min, PartOf(Parameters.VerticalPercentRange, aside.Y)));
    }

    private float AlphaBehindObstacle()
    {
        float farthest = Parameters.DisableByRaycastRange / 100 * GetGraphicRangeOfTarget(ExternalTarget!);
        if (Parameters.DisableByRaycast && !IsSought && MathF.Sqrt(GetSqrDistanceToCamera(ExternalTarget!)) > farthest) { return 0; }
        return IsRemote ? Parameters.RemoteRaycastAlphaMultiplier : Parameters.RaycastAlphaMultiplier;
    }

    /// <summary>An obstacle stands between the camera and the target, or did when somebody last looked.</summary>
    private bool IsHidden(bool lookNow)
    {
        if (!targetToRaycastData.TryGetValue(ExternalTarget!, out var data)) { data = (Time.Now, false); }
        if (lookNow || Time.Now > data.nextUpdateTime)
        {
            var origin = TargetPosition + (WorldPositionOffset / 2);
            var way = MainCamera!.Transform.Position - origin;
            data = (Time.Now + raycastPeriod, Physics.CastRay(origin, way, way.Length(), ColliderLayerMask, out _));
        }
        targetToRaycastData[ExternalTarget!] = data;
        return data.hitObstacle;
    }

    private static float PartOf(FloatRange range, float value) =>
        range.min == range.max ? 0 : Math.Clamp((value - range.min) / (range.max - range.min), 0, 1);

    public readonly record struct ActiveStateChangedArgs(ExternalPanelBase<TTarget> panel, TTarget targetModel);
}
