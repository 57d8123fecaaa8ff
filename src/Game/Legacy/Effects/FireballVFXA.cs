/*
 * Draws one ball of the player's fireball spell at the place that the spell computes for its
 * index. OnInitialize remembers the full sizes of body, light and trail. OnPlay finds the ball
 * through the target and subscribes to level changes and hits, and OnPlayingUpdate then moves the
 * body and eases the sizes towards full or nothing. A hit sets only body and light back, and the
 * same update lets them grow again. Leave ends the subscriptions when stopping starts and on
 * destruction.
 */
using Shoalkin.Engine.Graphics;

/// <summary>What is seen of one fireball: it grows, glows and draws its trail, and begins anew after each hit.</summary>
public sealed class FireballVFXA : VFXSimpleAction
{
    private static readonly Vector3 minScale = new(0.01f);

    private FireballSpell spell = null!;
    private TrailRendererLocal trail = null!;
    private Light halo = null!;
    private float startHaloRange;
    private float startTrailTime;
    private float startTrailWidth;
    private Vector3 startScale;
    private int ballIndex;
    private int curBallsCount;

    public required SceneObject BallGO { get; init; }

    /// <summary>
    /// Before the first OnPlay there is no spell, and the answer is 0 instead of an exception.
    /// </summary>
    protected override float StopDuration => spell?.FireballData.scaleTime ?? 0;

    protected override bool TargetActiveState => spell.NeedBallsGraphic;

    protected override void OnInitialize(VFXEffect parentEffect)
    {
        trail = SceneObject.FindInChildren<TrailRendererLocal>(inactive: true)!;
        halo = SceneObject.FindInChildren<Light>(inactive: true)!;
        (startHaloRange, startTrailTime, startTrailWidth) = (halo.Range, trail.time, trail.Renderer.WidthMultiplier);
        startScale = Transform.LocalScale;
        halo.Range = 0;
        trail.Clear();
    }

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        spell = PlayerSpawner_Legacy.Player!.SpellController.Fireball!;
        var ball = spell.VfxTargetToBallTrigger[target!];
        ballIndex = spell.BallToIndex[ball];
        curBallsCount = spell.FireballData.CurBallsCount;
        BallGO.SetActive(true);
        Place();
        trail.objectToFollow = ball.Transform;
        Vanish();
        Spell.LevelChanged += OnLevelChanged;
        spell.Hit += OnHit;
    }

    protected override void OnPlayingUpdate()
    {
        Place();
        // With a count of 3 the indices 0 to 2 are shown, while a ball with index 3 shrinks away.
        bool isVisible = TargetActiveState && ballIndex < spell.FireballData.CurBallsCount;
        // The share of the full size for this frame: with a scaleTime of 0.5 and a frame of 0.02
        // seconds it is 0.04, so growing takes about 25 frames.
        float step = Time.Delta / spell.FireballData.scaleTime;
        Transform.LocalScale = MathUtils.MoveTowards(Transform.LocalScale, isVisible ? startScale : minScale, startScale.Length() * step);
        halo.Range = Grow(halo.Range, startHaloRange);
        trail.time = Grow(trail.time, startTrailTime);
        trail.Renderer.WidthMultiplier = Grow(trail.Renderer.WidthMultiplier, startTrailWidth);

        float Grow(float value, float full) => MathUtils.MoveTowards(value, isVisible ? full : 0, full * step);
    }

    protected override void OnStartStopping(VFXEffect effect) => Leave();

    protected override void OnFinishStopping()
    {
        BallGO.SetActive(false);
        Vanish();
    }

    protected override void OnDestroy() => Leave();

    private void Leave()
    {
        Spell.LevelChanged -= OnLevelChanged;
        // Destruction may come before the first OnPlay, when there is no spell to leave.
        if (spell is not null) { spell.Hit -= OnHit; }
    }

    private void Vanish()
    {
        Transform.LocalScale = minScale;
        trail.Clear();
        trail.time = 0;
        halo.Range = 0;
    }

    private void Place() => (Transform.Position, Transform.Rotation) = spell.CalculateBallTransform(Time.Now, ballIndex, curBallsCount);

    private void OnLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        if (args.spell != spell || args.curLevel == 0 || args.curLevel == args.prevLevel) { return; }
        curBallsCount = spell.FireballData.CurBallsCount;
        Place();
        // The points were recorded under the old number of balls and could be joined to the new
        // path by a straight line.
        trail.Clear();
    }

    private void OnHit(object? sender, FireballSpell.HitEventArgs args)
    {
        // The spell reports the hits with an index, so those of other balls must be passed over.
        if (args.ballIndex == ballIndex) { (Transform.LocalScale, halo.Range) = (minScale, 0); }
    }
}
