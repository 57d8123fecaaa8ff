/*
 * Gathers the particle systems, sounds, animators and renderers below a transform once, then
 * starts or stops them together. Initialize has to come first: before it the lists are empty, and
 * TurnOn and TurnOff change nothing but CurActiveState. Both play or stop the particles and sounds
 * themselves and leave the rest to Switch.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

/// <summary>
/// Switches a part of an effect's hierarchy on and off for whoever manages it. What belongs to an action or to an effect
/// inside is left alone.
/// </summary>
public sealed class SimpleEffectsController
{
    private readonly List<ParticleSystem> particleSystems = [];
    private readonly List<AudioSource> audioSources = [];
    private readonly List<Animator> animators = [];
    private readonly List<Renderer> renderers = [];
    private VFXEffect? parentEffect;
    private bool isInitialized;

    /// <summary>
    /// False until the first TurnOn, even if the parts are already on in the scene.
    /// </summary>
    public bool CurActiveState { get; private set; }

    /// <summary>Only the first call counts.</summary>
    public void Initialize(Transform transform)
    {
        if (isInitialized) { return; }
        // Begins with the transform itself and stops at the nearest effect. AddParts needs the
        // result to recognise that effect's actions.
        for (var ancestor = transform; ancestor is not null && parentEffect is null; ancestor = ancestor.Parent)
        {
            parentEffect = VFXEffect.TransformToVFXEffect.GetValueOrDefault(ancestor);
        }
        AddParts(transform);
        isInitialized = true;
    }

    public void TurnOn()
    {
        foreach (var particleSystem in particleSystems) { particleSystem.Play(); }
        foreach (var audioSource in audioSources) { audioSource.Play(); }
        Switch(true);
    }

    /// <summary>Particles that fly already live on.</summary>
    public void TurnOff()
    {
        foreach (var particleSystem in particleSystems) { particleSystem.Stop(); }
        foreach (var audioSource in audioSources) { audioSource.Stop(); }
        Switch(false);
    }

    public bool IsAnyContinuousEffectPlaying() =>
        particleSystems.Exists(static system => system.IsPlaying) || audioSources.Exists(static source => source.IsPlaying);

    private void Switch(bool state)
    {
        foreach (var animator in animators) { animator.Enabled = state; }
        foreach (var renderer in renderers) { renderer.Enabled = state; }
        CurActiveState = state;
    }

    private void AddParts(Transform transform)
    {
        EffectParts.AddOwn(transform.SceneObject, particleSystems);
        EffectParts.AddOwn(transform.SceneObject, audioSources);
        EffectParts.AddOwn(transform.SceneObject, animators);
        foreach (var component in transform.SceneObject.Components)
        {
            // Particle systems have their own list; disabled as renderers, they would hide the
            // particles that TurnOff lets live on.
            if (component is Renderer renderer and not ParticleSystem) { renderers.Add(renderer); }
        }
        foreach (var child in transform.Children)
        {
            // Skips the child with all that is below it. The transform given to Initialize is not
            // tested, so an effect's own root can be used.
            if (parentEffect?.TransformToVFXActions.ContainsKey(child) == true || VFXEffect.TransformToVFXEffect.ContainsKey(child)) { continue; }
            AddParts(child);
        }
    }
}
