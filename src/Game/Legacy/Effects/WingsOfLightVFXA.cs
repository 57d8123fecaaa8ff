/*
 * Grows wings on the player and carries them along with its spine. OnInitialize takes the pose of
 * wings and spine as reference, so by then they must stand to each other as they are to be seen.
 * OnPlayingUpdate moves the wings' scale and the trails' time towards full or, while stopping,
 * towards zero, and then calls FollowSpine. In flight the wings sit exactly on the spine;
 * otherwise they ease after it.
 */
using Shoalkin.Engine.Graphics;

/// <summary>Wings that grow from the player's spine and lag a little behind it on the ground.</summary>
public sealed class WingsOfLightVFXA : VFXSimpleAction
{
    private const float followRate = 2;

    /// <summary>Seconds in which they would turn all the way.</summary>
    private const float turnTime = 0.2f;

    private readonly List<TrailRenderer> trails = [];
    private WingsOfLightData data = null!;
    private Vector3 spineOffset;
    private Quaternion startSpineRotation;
    private Quaternion startRotation;
    private Vector3 startScale;
    private float startTrailTime;

    protected override float StopDuration => data.scaleTime;

    protected override bool TargetActiveState => Player.SpellController.WingsOfLight!.IsEnabled;

    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    private static Transform Spine => Player.Spine;

    protected override void OnInitialize(VFXEffect parentEffect)
    {
        // The player and its spell must exist by now, as neither is checked.
        data = Player.SpellController.WingsOfLight!.WingsData;
        (spineOffset, startSpineRotation) = (Transform.Position - Spine.Position, Spine.Rotation);
        (startRotation, startScale) = (Transform.Rotation, Transform.LocalScale);
        SceneObject.FindAllInChildren(trails, inactive: true);
        // The time of the first trail is taken as the full time of them all.
        startTrailTime = trails.Count > 0 ? trails[0].Time : 0;
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect) => SceneObject.SetActive(true);

    protected override void OnPlayingUpdate()
    {
        var full = startScale * data.ScaleMultiplier;
        // The share of full size for this frame, used for wings and trails alike so that both are
        // done after scaleTime.
        float step = Time.Delta / data.scaleTime;
        Transform.LocalScale = MathUtils.MoveTowards(Transform.LocalScale, IsStopping ? Vector3.Zero : full, full.Length() * step);
        foreach (var trail in trails)
        {
            trail.Time = MathUtils.MoveTowards(trail.Time, IsStopping ? 0 : startTrailTime, startTrailTime * step);
        }
        FollowSpine();
    }

    protected override void OnStartStopping(VFXEffect effect) { }

    protected override void OnFinishStopping() => SceneObject.SetActive(false);

    private void FollowSpine()
    {
        // How far the spine has turned since OnInitialize: from 30 degrees to 90 about the same
        // axis, it is 60.
        var turn = Spine.Rotation * Quaternion.Conjugate(startSpineRotation);
        var anchor = Spine.Position + Vector3.Transform(spineOffset, turn);
        var rotation = turn * startRotation;
        if (!Player.Movement.IsFlying)
        {
            float distance = Vector3.Distance(Transform.Position, anchor);
            // LerpByExpDecay gives the distance that is to remain, so the step is what it takes
            // away.
            anchor = MathUtils.MoveTowards(Transform.Position, anchor, distance - MathUtils.LerpByExpDecay(distance, 0, followRate, Time.Delta));
            // A frame of 0.05 seconds covers a quarter of the turn that is left; the limit of 1
            // keeps long frames from turning too far.
            rotation = Quaternion.Slerp(Transform.Rotation, rotation, Math.Min(1, Time.Delta / turnTime));
        }
        (Transform.Position, Transform.Rotation) = (anchor, rotation);
    }
}
