/*
 * Keeps ripples on the water's surface over a target, and fits their opacity to its depth and
 * their simulation speed to its pace. OnPlay finds the target's ISwimmer and the tagged part to
 * follow, if there is one. OnPlayingUpdate calls Follow, which moves the ripples and starts or
 * stops them as the target enters or leaves the water. Once stopping has begun it holds them at
 * lastPosition instead, so that they fade where they were made.
 */
using Shoalkin.Engine.Graphics;

/// <summary>Ripples on the water's surface above somebody who wades or swims.</summary>
public sealed class SwimVFXA : VFXSimpleAction
{
    // The deeper somebody stands in the water, the more is seen of it.
    public FloatRange alphaDepthRange = new(10, 100);
    public FloatRange alphaRange = new(0.1f, 1);

    // The faster it goes, metres a second, the livelier they are.
    public FloatRange speedRange = new(0, 4);
    public FloatRange simulationSpeedRange = new(0.3f, 1);

    /// <summary>Of the part that the ripples follow while swimming.</summary>
    public string swimJointTag = "";

    public float swimJointLerpSpeed = 2;

    private ISwimmer swimmer = null!;
    private Transform rootTransform = null!;
    private Transform? swimTagTransform;
    private Vector3 lastPosition;

    public required ParticleSystem ParticleSystem { get; init; }

    /// <summary>
    /// At least 3 seconds, and more for slow ripples: a lifetime of 2 at a speed of 0.5 takes 4. A
    /// speed of 0 is caught before the division.
    /// </summary>
    protected override float StopDuration =>
        MathF.Max(3, ParticleSystem.SimulationSpeed == 0 ? 0 : ParticleSystem.Lifetime.Max / ParticleSystem.SimulationSpeed);

    protected override bool TargetActiveState => true;

    protected override void OnInitialize(VFXEffect parentEffect) { }

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        swimmer = FindSwimmer(target!);
        rootTransform = Transform.Parent!;
        Transform.Position = lastPosition = swimmer.Position;
        swimTagTransform = null;
        foreach (var tag in target!.Tags)
        {
            // Where several parts carry the tag, the first one counts.
            if (tag.Tag == swimJointTag) { swimTagTransform ??= tag.Transform; }
        }
        Follow();
    }

    protected override void OnPlayingUpdate()
    {
        if (IsStopping)
        {
            // Set in each update, as a parent that moves on would take the ripples along.
            Transform.Position = lastPosition;
            return;
        }
        Follow();
        lastPosition = Transform.Position;
    }

    protected override void OnStartStopping(VFXEffect effect) => ParticleSystem.Stop();

    protected override void OnFinishStopping() { }

    /// <summary>
    /// The target must belong to the player, an NPC or a family member, and is looked for in that
    /// order.
    /// </summary>
    private static ISwimmer FindSwimmer(VFXTarget target)
    {
        if (PlayerSpawner_Legacy.Player.OrNull() is { } player && player.VfxTarget == target) { return player.WaterFinder; }
        return NPC_Legacy.VfxTargetToNPC.TryGetValue(target, out var npc) ? npc.WaterFinder : FamilyMember.VfxTargetToFamilyMember[target].WaterFinder;
    }

    private void Follow()
    {
        bool walksOnWater = Target == PlayerSpawner_Legacy.Player.OrNull()?.VfxTarget && PlayerSpawner_Legacy.Player!.WaterFinder.IsWalkingOnWater;
        // Walking on the water gives full opacity whatever the depth. Otherwise, with the default
        // ranges, a depth of 55 is half of the way and gives an alpha of 0.55.
        float depth = walksOnWater ? 1 : PartOf(alphaDepthRange, swimmer.DepthPerc);
        ParticleSystem.Color = ParticleSystem.Color.WithAlpha(float.Lerp(alphaRange.min, alphaRange.max, depth));

        var place = Transform.Position with { Y = swimmer.WaterSurfaceY };
        // Both points lie at surface height, so the distance below is only the horizontal one.
        var joint = (swimmer.IsSwimming && swimTagTransform.Exists() ? swimTagTransform : rootTransform).Position with { Y = place.Y };
        float distance = Vector3.Distance(place, joint);
        // LerpByExpDecay gives the distance that is to remain: of 2 metres with 1.5 remaining, the
        // step is 0.5.
        Transform.Position = MathUtils.MoveTowards(place, joint, distance - MathUtils.LerpByExpDecay(distance, 0, swimJointLerpSpeed, Time.Delta));

        // OnPlayingUpdate stores lastPosition only after this call, so it is still the previous
        // place: 0.04 metres in 0.02 seconds make 2 metres a second.
        float speed = Time.Delta == 0 ? 0 : Vector3.Distance(Transform.Position, lastPosition) / Time.Delta;
        ParticleSystem.SimulationSpeed = float.Lerp(simulationSpeedRange.min, simulationSpeedRange.max, PartOf(speedRange, speed));

        bool isInWater = swimmer.Position.Y < swimmer.WaterSurfaceY;
        if (isInWater && !ParticleSystem.IsPlaying) { ParticleSystem.Play(); }
        if (!isInWater && ParticleSystem.IsPlaying) { ParticleSystem.Stop(); }
    }

    /// <summary>
    /// A range without width gives 0, as the division would have no meaning.
    /// </summary>
    private static float PartOf(FloatRange range, float value) =>
        range.min == range.max ? 0 : Math.Clamp((value - range.min) / (range.max - range.min), 0, 1);
}
