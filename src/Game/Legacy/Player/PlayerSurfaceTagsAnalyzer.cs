/// <summary>Knows what the player stands on, walks through and could jump from.</summary>
public sealed class PlayerSurfaceTagsAnalyzer : Component, IInitializable
{
    /// <summary>
    /// Add puts a tag into at most one of these three lists, so that no surface is counted twice.
    /// </summary>
    private readonly List<SurfaceTag> curCollisionTags = [];
    private readonly List<SurfaceTag> curTriggerTags = [];
    private readonly List<SurfaceTag> curJumpBoxTags = [];
    /// <summary>
    /// Every trigger with a known surface that the player is inside. Two triggers may share a tag,
    /// and the tag has to last until both are left.
    /// </summary>
    private readonly HashSet<Collider> activeTriggers = [];
    /// <summary>
    /// The tag of a collider is read once and then kept, so a tag changed afterwards is not noticed
    /// here.
    /// </summary>
    private readonly Dictionary<Collider, string> colliderToTag = [];
    private readonly Dictionary<string, SurfaceTag> tagToSurface = [];
    /// <summary>
    /// Lets UpdateValues go through the three lists as if they were one.
    /// </summary>
    private readonly MultipleList<SurfaceTag> curTags;
    private Player_Legacy? player;
    /// <summary>
    /// The controller's own limit, from which UpdateValues starts each time, so that a limit
    /// lowered by a surface can rise again.
    /// </summary>
    private float startSlopeLimit;

    public PlayerSurfaceTagsAnalyzer() => curTags = new MultipleList<SurfaceTag>(curCollisionTags, curTriggerTags, curJumpBoxTags);

    public enum TagType
    {
        Collision = 0,
        Trigger = 1,
        JumpCollider = 2,
    }

    /// <summary>The body lies along the surface.</summary>
    public bool Align { get; private set; }

    /// <summary>Up to this slope, degrees.</summary>
    public float AlignMaxAngle { get; private set; }

    public float CurSlopeLimit { get; private set; }

    // Parts of the speed that are lost.
    public float MovementSlowingPart { get; private set; }

    public float RotationSlowingPart { get; private set; }

    public bool Slide { get; private set; }

    public float SlideSpeed { get; private set; }

    /// <summary>Degrees.</summary>
    public float SlideAngleMinimum { get; private set; } = 360;

    public bool HasSlipperyJumpSurface { get; private set; }

    /// <summary>
    /// The largest minimum sliding angle among the surfaces in reach for a jump; 0 if there are
    /// none.
    /// </summary>
    public float AllowedJumpAngle { get; private set; }

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        foreach (var surface in Tuning.surfaceTags)
        {
            // Each tag may appear only once in the tuning; a second one makes Add throw.
            tagToSurface.Add(surface.Tag, surface);
        }
        CurSlopeLimit = startSlopeLimit = player.CharacterController.SlopeLimit;
        PlayerCollider.CollisionCollidersChanged += OnCollisionCollidersChanged;
        player.TriggerEvents.TriggerEntered += OnTriggerEntered;
        player.TriggerEvents.TriggerExited += OnTriggerExited;
        UpdateSurfaceTags();
    }

    public bool HasSurfaceTag(Collider collider) => TryGetSurfaceTag(collider) is not null;

    /// <summary>
    /// Null for a tag that the tuning does not list; such colliders have no influence on the
    /// values.
    /// </summary>
    public SurfaceTag? TryGetSurfaceTag(Collider collider) => tagToSurface.GetValueOrDefault(TagOf(collider));

    /// <summary>By what the feet touch now.</summary>
    public void UpdateSurfaceTags()
    {
        bool isChanged = false;
        foreach (var collision in player!.Collider.Collisions)
        {
            // The operator evaluates its right side even if something has changed already, so no
            // collider is skipped. With a short-circuiting one, only the first new surface would
            // be added.
            isChanged |= !Has(curCollisionTags, collision.collider) && Add(collision.collider, curCollisionTags);
        }
        // Runs backwards, because RemoveAt shifts the entries behind it and a forward loop would
        // skip one.
        for (int i = curCollisionTags.Count - 1; i >= 0; i--)
        {
            string tag = curCollisionTags[i].Tag;
            // Compared by tag and not by collider: stepping from one collider to another with the
            // same tag changes nothing.
            if (player.Collider.Collisions.Exists(collision => TagOf(collision.collider) == tag)) { continue; }
            curCollisionTags.RemoveAt(i);
            isChanged = true;
        }
        if (isChanged) { UpdateValues(); }
    }

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        (HasSlipperyJumpSurface, AllowedJumpAngle) = (false, 0);
        bool isChanged = false;
        // The two jump values are gathered afresh in every frame, apart from UpdateValues. Minimum
        // angles of 30 and 50 give an allowed angle of 50, and one sliding surface is enough to
        // count as slippery.
        foreach (var collider in player.Collider.JumpColliders)
        {
            isChanged |= Add(collider, curJumpBoxTags);
            if (TryGetSurfaceTag(collider) is not { } surface) { continue; }
            HasSlipperyJumpSurface |= surface.Slide;
            AllowedJumpAngle = MathF.Max(AllowedJumpAngle, surface.SlideAngleMinimum);
        }
        for (int i = curJumpBoxTags.Count - 1; i >= 0; i--)
        {
            if (IsInReach(curJumpBoxTags[i].Tag)) { continue; }
            curJumpBoxTags.RemoveAt(i);
            isChanged = true;
        }
        if (isChanged) { UpdateValues(); }
    }

    protected override void OnDestroy()
    {
        PlayerCollider.CollisionCollidersChanged -= OnCollisionCollidersChanged;
        // The player may be missing if Initialize never ran, and its trigger events may be
        // destroyed before this component. The static event above is released in either case.
        if (player is null || !player.TriggerEvents.Exists()) { return; }
        player.TriggerEvents.TriggerEntered -= OnTriggerEntered;
        player.TriggerEvents.TriggerExited -= OnTriggerExited;
    }

    private bool IsInReach(string tag)
    {
        foreach (var collider in player!.Collider.JumpColliders)
        {
            if (TagOf(collider) == tag) { return true; }
        }
        return false;
    }

    private string TagOf(Collider collider)
    {
        if (!colliderToTag.TryGetValue(collider, out string? tag)) { colliderToTag.Add(collider, tag = collider.SceneObject.Tag); }
        return tag;
    }

    private bool Has(List<SurfaceTag> tags, Collider collider)
    {
        string tag = TagOf(collider);
        foreach (var surface in tags)
        {
            if (surface.Tag == tag) { return true; }
        }
        return false;
    }

    /// <summary>Water has its own rules, and one of a kind is enough.</summary>
    private bool Add(Collider collider, List<SurfaceTag> tags)
    {
        // All three lists are searched, not just the one to be filled: a tag that the feet already
        // touch is not added again when a trigger or jump collider brings it.
        bool isKnown = Has(curCollisionTags, collider) || Has(curTriggerTags, collider) || Has(curJumpBoxTags, collider);
        if (isKnown || TagOf(collider) == Tuning.waterTagName || TryGetSurfaceTag(collider) is not { } surface) { return false; }
        tags.Add(surface);
        return true;
    }

    /// <summary>
    /// Starts from neutral values and folds in every current surface. The strongest effect wins and
    /// nothing adds up: slowing by 20 and by 50 percent gives 0.5, not 0.7. One surface is enough
    /// to align the body, but a single one that does not slide prevents sliding.
    /// </summary>
    private void UpdateValues()
    {
        (Align, AlignMaxAngle) = (false, 360);
        (MovementSlowingPart, RotationSlowingPart) = (0, 0);
        (Slide, SlideSpeed, SlideAngleMinimum) = (true, float.MinValue, 360);
        CurSlopeLimit = startSlopeLimit;
        for (int i = 0; i < curTags.Count; i++)
        {
            var surface = curTags[i];
            Align |= surface.Align;
            AlignMaxAngle = MathF.Min(AlignMaxAngle, surface.AlignMaxAngle);
            // Can only lower the limit: a start of 45 with a surface that slides from 30 gives 30,
            // while one that slides from 60 leaves 45.
            CurSlopeLimit = MathF.Min(CurSlopeLimit, surface.SlideAngleMinimum);
            MovementSlowingPart = MathF.Max(MovementSlowingPart, surface.MovementSlowingPercent / 100);
            RotationSlowingPart = MathF.Max(RotationSlowingPart, surface.RotationSlowingPercent / 100);
            Slide &= surface.Slide;
            SlideSpeed = MathF.Max(SlideSpeed, surface.SlideSpeed);
            SlideAngleMinimum = MathF.Min(SlideAngleMinimum, surface.SlideAngleMinimum);
        }
        // The smallest angle was gathered even from surfaces that do not align, so it is cleared
        // when none does.
        if (!Align) { AlignMaxAngle = 0; }
        if (!Slide) { (SlideSpeed, SlideAngleMinimum) = (0, 360); }
    }

    private void OnCollisionCollidersChanged(object? sender, EventArgs args) => UpdateSurfaceTags();

    private void OnTriggerEntered(object? sender, TriggerEventArgs args)
    {
        // Triggers without a listed surface are left out here, so that the exit handler can ignore
        // them as well.
        if (!HasSurfaceTag(args.OtherCollider)) { return; }
        activeTriggers.Add(args.OtherCollider);
        if (!Has(curTriggerTags, args.OtherCollider) && Add(args.OtherCollider, curTriggerTags)) { UpdateValues(); }
    }

    private void OnTriggerExited(object? sender, TriggerEventArgs args)
    {
        // False means that this trigger was never noted on entering, so there is nothing to undo.
        if (!activeTriggers.Remove(args.OtherCollider)) { return; }
        string tag = TagOf(args.OtherCollider);
        // Another trigger with the same tag still holds the player, so the surface stays. Of two
        // overlapping mud triggers, for example, only leaving the second one ends the effect.
        foreach (var trigger in activeTriggers)
        {
            if (TagOf(trigger) == tag) { return; }
        }
        // There is one of a kind.
        for (int i = 0; i < curTriggerTags.Count; i++)
        {
            if (curTriggerTags[i].Tag != tag) { continue; }
            curTriggerTags.RemoveAt(i);
            UpdateValues();
            return;
        }
    }
}
