/*
 * Sends out a stream of particles that reach the eater's mouth just as their life ends. OnPlay
 * finds the mouth by its tag, and Aim then turns the emitter and sets the speed again on each
 * playing update, since eater and food may move. Stopping ends the stream first and clears what is
 * left once StopDuration has passed.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Lets crumbs fly from where the effect is to the mouth of whom it is played on.</summary>
internal sealed class Crumbs : VFXSimpleAction
{
    /// <summary>Seconds on the way.</summary>
    private const float Way = 0.6f;

    private ParticleSystem crumbs = null!;
    private Transform? mouth;

    /// <summary>The last ones still arrive.</summary>
    protected override float StopDuration => Way;

    protected override bool TargetActiveState => !IsStopping;

    /// <summary>
    /// At 18 a second for 0.6 seconds about 11 are in flight, so the limit of 14 does not thin the
    /// stream.
    /// </summary>
    protected override void OnInitialize(VFXEffect parentEffect) => crumbs = SceneObject.Add(new ParticleSystem
    {
        Material = EffectBuilder.Spark,
        IsInWorld = true,
        Shape = EmissionShape.Cone,
        ShapeSize = new Vector3(0.6f),
        ConeAngle = 6,
        Rate = 18,
        Limit = 14,
        Lifetime = Way,
        Size = new Spread(0.15f, 0.35f),
        SizeOverLife = [1, 0.4f],
        Color = Color.Hex(0xE6FFB0),
        HasShadow = false,
    });

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        mouth = target?.NameToTag.GetValueOrDefault(Effects.Mouth)?.First().Transform;
        Aim();
        crumbs.Play();
    }

    protected override void OnStartStopping(VFXEffect effect) => crumbs.Stop();

    protected override void OnFinishStopping() => crumbs.Stop(clear: true);

    protected override void OnPlayingUpdate() => Aim();

    private void Aim()
    {
        // Without a target or a tagged mouth, direction and speed stay as they were.
        if (mouth is null) { return; }
        var way = mouth.Position - Transform.Position;
        Transform.Rotation = Angles.Look(way);
        // Distance over lifetime: a mouth 1.2 metres away gives 2 metres a second.
        crumbs.Speed = way.Length() / Way;
    }
}
