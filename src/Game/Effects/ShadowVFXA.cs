using Shoalkin.Engine.Graphics;

/// <summary>
/// A spot on the ground below a creature, by which one sees how high it swims: it shrinks and fades as the creature rises.
/// The flat mesh below this object is the spot.
/// </summary>
public sealed class ShadowVFXA : VFXSimpleAction
{
    /// <summary>Metres from the camera.</summary>
    public float displayRange = 15;

    /// <summary>The share of the range from which on it fades.</summary>
    public float startFadeNormalizedDistance = 0.85f;

    /// <summary>No ground farther below is looked for.</summary>
    public float maxDistanceToGround = 5;

    /// <summary>Its size as a share of the body's, high up and on the ground.</summary>
    public FloatRange scaleRange = new(0.3f, 1.5f);

    public FloatRange alphaRange = new(0, 0.22f);

    public LayerMask groundLayerMask;

    /// <summary>On steeper ground it stands off, in degrees.</summary>
    public float maxAlignAngle = 45;

    /// <summary>So far above the creature's place the search for the ground begins.</summary>
    private const float rayLift = 0.1f;

    private IShadowOwner? shadowOwner;
    private VFXManager_Legacy? settings;
    private MeshRenderer shadowRenderer = null!;
    private Transform anchor = null!;
    private float distanceToGround;
    private Quaternion tilt = Quaternion.Identity;

    protected override float StopDuration => 0;

    protected override bool TargetActiveState => true;

    protected override void OnInitialize(VFXEffect parentEffect)
    {
        shadowRenderer = FindInChildren<MeshRenderer>(inactive: true)!;
        anchor = VFXTarget.StaticEffectToTarget[parentEffect].Transform;
        settings = Scenes.FindFirst<VFXManager_Legacy>(inactive: true);
        shadowOwner = anchor.SceneObject.FindInParents<IShadowOwner>(inactive: true);
    }

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect) => UpdateShadow();

    protected override void OnStartStopping(VFXEffect effect) { }

    protected override void OnFinishStopping() => shadowRenderer.Enabled = false;

    protected override void OnPlayingUpdate() { }

    protected override void OnLateUpdate()
    {
        if (IsPlaying) { UpdateShadow(); }
    }

    private void UpdateShadow()
    {
        if (shadowOwner?.Renderer is not { } body || CameraUtils.MainCamera is not { } camera) { return; }
        float distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        bool isInRange = distance < displayRange && settings.OrNull() is not { characterShadows: false };
        shadowRenderer.Enabled = isInRange && FindGround();
        // One shadow is enough.
        body.HasShadow = !shadowRenderer.Enabled;
        if (!isInRange) { return; }
        Place(body);
        Fade(distance);
    }

    private bool FindGround()
    {
        var origin = anchor.Position + (Vector3.UnitY * rayLift);
        if (!Physics.CastRay(origin, -Vector3.UnitY, maxDistanceToGround + rayLift, groundLayerMask, out var hit)) { return false; }
        distanceToGround = anchor.Position.Y - hit.Point.Y;
        tilt = QuaternionUtils.GetRotation(Vector3.UnitY, hit.Normal, maxAlignAngle);
        return true;
    }

    private float HeightShare => maxDistanceToGround == 0 ? 0 : Math.Clamp(distanceToGround / maxDistanceToGround, 0, 1);

    private void Place(SkinnedMeshRenderer body)
    {
        Transform.SetPose(anchor.Position - (Vector3.UnitY * distanceToGround), tilt);
        var size = body.LocalBounds.Size * body.Transform.Scale;
        float width = MathF.Sqrt(size.X * size.Z) * float.Lerp(scaleRange.max, scaleRange.min, HeightShare);
        float toLocal = Transform.Scale.X == 0 ? 1 : Transform.LocalScale.X / Transform.Scale.X;
        Transform.LocalScale = new Vector3(width * toLocal, toLocal, width * toLocal);
    }

    private void Fade(float distance)
    {
        float fadeStart = displayRange * startFadeNormalizedDistance;
        float fade = fadeStart >= displayRange ? 0 : Math.Clamp((distance - fadeStart) / (displayRange - fadeStart), 0, 1);
        var material = shadowRenderer.OwnMaterial;
        material.Color = material.Color.WithAlpha(float.Lerp(alphaRange.max, alphaRange.min, HeightShare) * (1 - fade));
    }
}
