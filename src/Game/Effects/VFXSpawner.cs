/// <summary>
/// Keeps effects that have ended for the next time, and ends the oldest where too many of a kind play. Whoever spawns one
/// places and plays it; when it stops, it comes back by itself.
/// </summary>
public sealed class VFXSpawner : Singleton<VFXSpawner>
{
    /// <summary>Made at the start, so that the first fights do not wait for them.</summary>
    public List<PrewarmInfo> prewarmPool = [];

    private readonly HashSet<VFXEffect> spawnedEffects = [];
    private readonly Dictionary<VFXEffect, Template> effectToTemplate = [];

    /// <summary>Idle ones: the last that came is the first to go.</summary>
    private readonly Dictionary<Template, List<VFXEffect>> templateToEffectsPool = [];

    /// <summary>The oldest first.</summary>
    private readonly Dictionary<Template, List<VFXEffect>> templateToSpawnedEffects = [];

    private readonly EventHandler onStopped;

    public VFXSpawner() => onStopped = OnStopped;

    /// <summary>An instance that does not play yet.</summary>
    public VFXEffect Spawn(Template template)
    {
        var idle = ListOf(templateToEffectsPool, template);
        var spawned = ListOf(templateToSpawnedEffects, template);
        VFXEffect effect;
        if (idle.Count == 0) { effect = Create(template); }
        else
        {
            effect = idle[^1];
            idle.RemoveAt(idle.Count - 1);
            // Its last play may still wait to be ended, and must not end the next one.
            if (effect.IsPlaying) { effect.ForceStop(); }
            effect.SceneObject.SetActive(true);
        }
        effect.Spawn();
        spawnedEffects.Add(effect);
        spawned.Add(effect);
        if (spawned.Count > effect.PoolLimit) { Unspawn(spawned[0]); }
        effect.Stopped += onStopped;
        return effect;
    }

    public VFXEffect Spawn(Template template, Vector3 position, Quaternion rotation)
    {
        var effect = Spawn(template);
        effect.Transform.SetPose(position, rotation);
        return effect;
    }

    /// <summary>Takes an instance back, whether it plays or not.</summary>
    public void Unspawn(VFXEffect effect)
    {
        effect.Stopped -= onStopped;
        if (!spawnedEffects.Contains(effect)) { return; }
        if (effect.IsPlaying)
        {
            effect.Stop();
            // Whoever waited for the end has given it back already.
            if (!spawnedEffects.Contains(effect)) { return; }
        }
        var template = effectToTemplate[effect];
        spawnedEffects.Remove(effect);
        templateToSpawnedEffects[template].Remove(effect);
        templateToEffectsPool[template].Add(effect);
        effect.SceneObject.SetActive(false);
        effect.Transform.SetParent(Transform);
    }

    /// <summary>Forgets an instance that goes down with whoever wore it.</summary>
    public void HandleUnexpectedDestroy(VFXEffect effect)
    {
        if (!spawnedEffects.Remove(effect)) { return; }
        effect.Stopped -= onStopped;
        if (effectToTemplate.Remove(effect, out var template)) { templateToSpawnedEffects[template].Remove(effect); }
    }

    protected override void OnSingletonInitialize()
    {
        foreach (var (template, count) in prewarmPool)
        {
            var idle = ListOf(templateToEffectsPool, template);
            for (int i = 0; i < count; i++)
            {
                var effect = Create(template);
                effect.SceneObject.SetActive(false);
                idle.Add(effect);
            }
        }
    }

    protected override void OnSingletonDestroy()
    {
        foreach (var effect in spawnedEffects)
        {
            effect.Stopped -= onStopped;
        }
    }

    private static List<VFXEffect> ListOf(Dictionary<Template, List<VFXEffect>> lists, Template template)
    {
        if (!lists.TryGetValue(template, out var list)) { lists.Add(template, list = []); }
        return list;
    }

    private VFXEffect Create(Template template)
    {
        var effect = template.Create(Transform).Get<VFXEffect>();
        effectToTemplate.Add(effect, template);
        return effect;
    }

    private void OnStopped(object? sender, EventArgs args) => Unspawn((VFXEffect)sender!);

    public readonly record struct PrewarmInfo(Template template, int count);
}
