using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

/// <summary>Everything that an effect starts and stops, as it was found in the effect's hierarchy.</summary>
internal sealed class EffectParts
{
    private readonly List<ParticleSystem> particleSystems = [];
    private readonly List<ParticleImage> particleImages = [];
    private readonly List<AudioSource> audioSources = [];
    private readonly List<Animator> animators = [];
    private readonly List<Timeline> animations = [];
    private readonly List<Renderer> renderers = [];
    private readonly List<IVFXAction> customVFXActions = [];
    private readonly List<VFXEffect> childEffects = [];

    /// <summary>What is on and below these belongs to their actions.</summary>
    private readonly HashSet<Transform> manualControlTransforms = [];

    public Dictionary<Transform, List<IVFXAction>> TransformToVFXActions { get; } = [];

    public IReadOnlyList<IVFXAction> Actions => customVFXActions;

    public bool IsAnyInnerEffectPlaying
    {
        get
        {
            foreach (var child in childEffects)
            {
                if (child.IsPlaying) { return true; }
            }
            foreach (var action in customVFXActions)
            {
                if (action.IsPlaying) { return true; }
            }
            return false;
        }
    }

    /// <summary>What is only shown has no end of its own: an effect of nothing else plays until it is stopped.</summary>
    public bool IsAnyEffectPlaying =>
        AreSimplePartsPlaying() || IsAnyInnerEffectPlaying
        || (particleSystems.Count + particleImages.Count + audioSources.Count + animations.Count + customVFXActions.Count + childEffects.Count == 0
            && animators.Count + renderers.Count > 0);

    /// <summary>Adds the components of one kind that an object has itself.</summary>
    public static void AddOwn<T>(SceneObject holder, List<T> results)
    {
        foreach (var component in holder.Components)
        {
            if (component is T found && !component.IsDestroyed) { results.Add(found); }
        }
    }

    /// <param name="effect">Its object is where the search begins.</param>
    /// <param name="useFullHierarchy">Without it, the object and its direct children are all there is.</param>
    public void Find(VFXEffect effect, bool useFullHierarchy)
    {
        FindChildEffects(effect.Transform, useFullHierarchy);
        AddActions(effect.Transform);
        FindActions(effect.Transform, useFullHierarchy);
        if (!manualControlTransforms.Contains(effect.Transform))
        {
            AddSimpleParts(effect.Transform);
            FindSimpleParts(effect.Transform, useFullHierarchy);
        }
        CheckForProblems();
        foreach (var action in customVFXActions)
        {
            action.Initialize(effect);
        }
    }

    public void Play(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        foreach (var particleSystem in particleSystems) { particleSystem.Play(); }
        foreach (var particleImage in particleImages) { particleImage.Play(); }
        foreach (var audioSource in audioSources) { audioSource.Play(); }
        foreach (var animator in animators) { animator.Enabled = true; }
        foreach (var animation in animations) { animation.Play(); }
        foreach (var renderer in renderers) { renderer.Enabled = true; }
        foreach (var action in customVFXActions) { action.Play(sender, target, effect); }
        foreach (var child in childEffects) { child.Play(sender, target, null); }
    }

    public void Stop(VFXEffect effect, bool force)
    {
        foreach (var particleSystem in particleSystems) { particleSystem.Stop(clear: true); }
        foreach (var particleImage in particleImages) { particleImage.Stop(); }
        foreach (var audioSource in audioSources) { audioSource.Stop(); }
        foreach (var animator in animators) { animator.Enabled = false; }
        foreach (var animation in animations) { animation.Stop(); }
        foreach (var renderer in renderers) { renderer.Enabled = false; }
        foreach (var action in customVFXActions) { action.Stop(effect, force); }
        foreach (var child in childEffects) { child.Stop(); }
    }

    private static bool IsEffect(Transform transform) => VFXEffect.TransformToVFXEffect.ContainsKey(transform);

    private bool AreSimplePartsPlaying()
    {
        foreach (var particleSystem in particleSystems)
        {
            if (particleSystem.IsPlaying) { return true; }
        }
        foreach (var particleImage in particleImages)
        {
            if (particleImage.IsPlaying) { return true; }
        }
        foreach (var audioSource in audioSources)
        {
            if (IsSounding(audioSource)) { return true; }
        }
        foreach (var animation in animations)
        {
            if (animation.IsPlaying) { return true; }
        }
        return false;
    }

    /// <summary>A sound that was halted still has its end before it.</summary>
    private static bool IsSounding(AudioSource source)
    {
        if (source.IsPlaying) { return true; }
        if (source.Clip is not { } clip) { return false; }
        return (source.Time > 0 && source.Time < clip.Length) || (AudioListener.IsPaused && !source.IgnoreListenerPause);
    }

    private void FindChildEffects(Transform parent, bool useFullHierarchy)
    {
        foreach (var child in parent.Children)
        {
            if (VFXEffect.TransformToVFXEffect.TryGetValue(child, out var effect)) { childEffects.Add(effect); }
            else if (useFullHierarchy) { FindChildEffects(child, useFullHierarchy); }
        }
    }

    private void FindActions(Transform parent, bool useFullHierarchy)
    {
        foreach (var child in parent.Children)
        {
            if (IsEffect(child) || !child.SceneObject.IsActiveSelf) { continue; }
            if (useFullHierarchy) { FindActions(child, useFullHierarchy); }
            AddActions(child);
        }
    }

    private void AddActions(Transform transform)
    {
        int known = customVFXActions.Count;
        AddOwn(transform.SceneObject, customVFXActions);
        if (customVFXActions.Count == known) { return; }
        var own = customVFXActions.GetRange(known, customVFXActions.Count - known);
        TransformToVFXActions.Add(transform, own);
        if (own.Exists(static action => action.IsHierarchyOwner())) { manualControlTransforms.Add(transform); }
    }

    private void FindSimpleParts(Transform parent, bool useFullHierarchy)
    {
        foreach (var child in parent.Children)
        {
            if (IsEffect(child) || manualControlTransforms.Contains(child)) { continue; }
            if (child.SceneObject.IsActiveSelf) { AddSimpleParts(child); }
            if (useFullHierarchy) { FindSimpleParts(child, useFullHierarchy); }
        }
    }

    private void AddSimpleParts(Transform transform)
    {
        var holder = transform.SceneObject;
        AddOwn(holder, particleSystems);
        AddOwn(holder, particleImages);
        AddOwn(holder, audioSources);
        AddOwn(holder, animators);
        AddOwn(holder, animations);
        foreach (var component in holder.Components)
        {
            if (component is MeshRenderer or TrailRenderer) { renderers.Add((Renderer)component); }
        }
    }

    /// <summary>Parts that begin by themselves would play before their effect does.</summary>
    private void CheckForProblems()
    {
        foreach (var particleSystem in particleSystems)
        {
            if (particleSystem.PlaysOnEnable) { Log.Error($"PlayOnAwake включен. {particleSystem.Transform.GetFullPath()}"); }
        }
        foreach (var particleImage in particleImages)
        {
            if (particleImage.PlayMode != ParticlePlayMode.None) { Log.Error($"{particleImage.PlayMode} включен. {particleImage.Transform.GetFullPath()}"); }
        }
    }
}
