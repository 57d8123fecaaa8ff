using Shoalkin.Engine.Graphics;

/// <summary>
/// Puts the visible body of a walking creature where it belongs: on the ground, leaning with it, or into the water. The
/// navigation agent itself is never seen.
/// </summary>
public abstract class NavAgentGraphic : Component, IInitializable
{
    /// <summary>From above a creature that is somewhere below the ground, metres.</summary>
    private const float searchHeight = 10;

    private static readonly CastHit[] hits = new CastHit[5];

    private bool isInitialized;
    private bool wasVisible;
    private float curDistanceToGround;
    private float targetDistanceToGround;
    private float curDepth;
    private float targetDepth;
    private Vector3 graphicOffset;

    /// <summary>As far as the body may lean.</summary>
    private Vector3 groundNormal = Vector3.UnitY;

    public abstract bool IsVisible { get; }

    public abstract SkinnedMeshRenderer MeshRenderer { get; }

    /// <summary>The body leans with the ground.</summary>
    public abstract bool Align { get; }

    /// <summary>Rate per second at which it comes to lean.</summary>
    public abstract float AlignLerp { get; }

    /// <summary>Degrees.</summary>
    public abstract float MaxAlignAngle { get; }

    /// <summary>Only forwards and backwards.</summary>
    public abstract bool AlignOnlyPitch { get; }

    /// <summary>Degrees per second.</summary>
    public abstract float RotationSpeed { get; }

    public abstract LayerMask ColliderLayerMask { get; }

    /// <summary>How often the ground is looked at.</summary>
    public abstract Timer UpdateGroundDataTimer { get; }

    /// <summary>Rate per second at which the body comes to another height.</summary>
    public abstract float GroundingLerp { get; }

    public abstract WaterFinder WaterFinder { get; }

    public abstract SceneObject GraphicGO { get; }

    public abstract NavAgent NavMeshAgent { get; }

    public abstract DamageTaker_Legacy.LifeState CurLifeState { get; }

    public abstract bool IsTraversingNavLink { get; }

    /// <summary>It never bites the player.</summary>
    public abstract bool IsHarmless { get; }

    /// <summary>The body is held at its depth.</summary>
    public bool IsSwimming { get; private set; }

    public Quaternion PrevRotation { get; protected set; } = Quaternion.Identity;

    public LevelOfDetail? LevelOfDetail { get; private set; }

    /// <summary>Where the agent heads.</summary>
    public Quaternion TargetHorRotation => Angles.FromEuler(0, NavMeshAgent.Transform.Yaw);

    public void Initialize()
    {
        if (!isInitialized)
        {
            graphicOffset = GraphicGO.Transform.LocalPosition;
            PrevRotation = GraphicGO.Transform.Rotation;
            LevelOfDetail = GraphicGO.FindInChildren<LevelOfDetail>(inactive: true);
        }
        NavMeshAgent.AngularSpeed = RotationSpeed;
        OnGraphicInitialize(!isInitialized);
        UpdateTransformIntantly();
        isInitialized = true;
    }

    /// <summary>For a creature that is placed anew.</summary>
    public void UpdateTransformIntantly()
    {
        LookAtGround();
        Place(1);
        UpdateRotation(1, instantHorRot: true);
    }

    /// <summary>Takes the right height and leaning at once, and still turns at its own speed.</summary>
    public virtual void UpdateIstantly()
    {
        UpdateGroundDataTimer.Restart();
        LookAtGround();
        Place(1);
        UpdateRotation(1, instantHorRot: false);
    }

    /// <summary>After the agent has moved.</summary>
    protected override void OnLateUpdate()
    {
        if (Time.Delta == 0 || !isInitialized) { return; }
        bool hasAppeared = IsVisible && !wasVisible;
        wasVisible = IsVisible;
        if (!IsVisible) { return; }
        if (hasAppeared && !IsTraversingNavLink)
        {
            UpdateIstantly();
            return;
        }

        // In a jump the body goes where the agent goes.
        if (IsTraversingNavLink) { targetDistanceToGround = 0; }
        else
        {
            UpdateGroundDataTimer.Tick(Time.Delta);
            if (UpdateGroundDataTimer.Expired || WaterFinder.IsInWater)
            {
                UpdateGroundDataTimer.Restart();
                LookAtGround();
            }
        }
        Place(hasAppeared ? 1 : GroundingLerp * Time.Delta);
        UpdateRotation(hasAppeared ? 1 : AlignLerp * Time.Delta, instantHorRot: false);
        // Who lies there hides nobody, and is farther below the eye than it was on its feet.
        if (CurLifeState == DamageTaker_Legacy.LifeState.Alive) { CloseUp.KeepClear(MeshRenderer, IsHarmless); }
        else { CloseUp.Fade(MeshRenderer, nearest: -0.3f, fading: 0.6f); }
    }

    protected override void OnDestroy() => OnGraphicDestroy();

    protected abstract void OnGraphicInitialize(bool isFirstInitialization);

    protected abstract void OnGraphicDestroy();

    /// <param name="alignLerp">Part of the way to the leaning of the ground.</param>
    /// <param name="instantHorRot">Turns to where the agent heads at once.</param>
    protected virtual void UpdateRotation(float alignLerp, bool instantHorRot)
    {
        float yaw = Angles.ToEuler(PrevRotation).Y;
        float rest = Angles.Delta(yaw, NavMeshAgent.Transform.Yaw);
        float reach = instantHorRot ? 360 : RotationSpeed * Time.Delta;
        var heading = Angles.FromEuler(0, yaw + Math.Clamp(rest, -reach, reach));
        GraphicGO.Transform.Rotation = Align ? FindLeaning(heading, alignLerp, AlignOnlyPitch) * heading : heading;
        PrevRotation = GraphicGO.Transform.Rotation;
    }

    /// <summary>The turn that an upright body has to make to lean as the ground does, or a part of it.</summary>
    protected Quaternion FindLeaning(Quaternion heading, float part, bool onlyPitch)
    {
        // Who falls in the shallows lies on the ground.
        bool isUpright = CurLifeState == DamageTaker_Legacy.LifeState.Alive ? WaterFinder.IsInWater : IsSwimming;
        var wanted = isUpright ? Vector3.UnitY : groundNormal;
        var normal = Vector3.Transform(Vector3.UnitY, PrevRotation);
        if (onlyPitch)
        {
            var side = Vector3.Transform(Vector3.UnitX, heading);
            wanted -= side * Vector3.Dot(wanted, side);
            normal -= side * Vector3.Dot(normal, side);
        }
        float angle = Angles.Between(normal, wanted) * Math.Clamp(part, 0, 1);
        normal = Vector3.Transform(normal, QuaternionUtils.GetRotation(normal, wanted, angle));
        return QuaternionUtils.GetRotation(Vector3.UnitY, normal, 180);
    }

    private void LookAtGround()
    {
        bool wasSwimming = IsSwimming;
        var place = NavMeshAgent.Transform.Position;
        var up = NavMeshAgent.Transform.Up;
        float halfHeight = NavMeshAgent.Height / 2;
        float surfaceY = WaterFinder.WaterSurfaceY;
        bool isInWater = WaterFinder.IsInWater;
        if (Physics.CastRay(place + (up * halfHeight), -up, halfHeight + 1, ColliderLayerMask, out var ground))
        {
            IsSwimming = isInWater && WaterFinder.SwimDepth < surfaceY - ground.Point.Y;
            targetDistanceToGround = place.Y - ground.Point.Y;
            groundNormal = LimitSlope(ground.Normal);
        }
        else
        {
            if (isInWater) { IsSwimming = true; }
            else { targetDistanceToGround = FindGroundAbove(place) is { } height ? place.Y - height : 0; }
            groundNormal = Vector3.UnitY;
        }
        if (!IsSwimming) { return; }

        targetDistanceToGround = WaterFinder.SwimDepth - (surfaceY - place.Y);
        if (!wasSwimming) { curDepth = surfaceY - GraphicGO.Transform.Position.Y; }
        // A little more, so that it is not half out of the water again in the next moment.
        targetDepth = WaterFinder.SwimDepth + 0.01f;
    }

    private Vector3 LimitSlope(Vector3 normal)
    {
        float excess = Angles.Between(normal, Vector3.UnitY) - MaxAlignAngle;
        return excess > 0 ? Vector3.Transform(normal, QuaternionUtils.GetRotation(normal, Vector3.UnitY, excess)).Normalized() : normal;
    }

    /// <summary>Where a creature should stand that is below the ground: on the lowest surface above it.</summary>
    private float? FindGroundAbove(Vector3 place)
    {
        int count = Physics.CastRay(place + new Vector3(0, searchHeight, 0), -Vector3.UnitY, searchHeight + 1, ColliderLayerMask, hits);
        float? height = count > 0 ? hits[0].Point.Y : null;
        for (int i = 1; i < count; i++)
        {
            if (hits[i].Point.Y > place.Y) { height = hits[i].Point.Y; }
        }
        Array.Clear(hits);
        return height;
    }

    private void Place(float part)
    {
        part = Math.Clamp(part, 0, 1);
        var place = NavMeshAgent.Transform.Position;
        var offset = Vector3.Transform(graphicOffset, TargetHorRotation);
        if (IsSwimming)
        {
            curDepth += (targetDepth - curDepth) * part;
            GraphicGO.Transform.Position = (place with { Y = WaterFinder.WaterSurfaceY - curDepth }) + offset;
            return;
        }
        curDistanceToGround += (targetDistanceToGround - curDistanceToGround) * part;
        GraphicGO.Transform.Position = place + offset - new Vector3(0, curDistanceToGround, 0);
    }
}
