/*
 * Indexes the effects, tags and renderers below one object and starts effects on it by tag, by
 * template or in timed series. OnCreate fills the lookups through FindRenderers and Scan; OnUpdate
 * scans again when another renderer is seen and then works off the queue that ApplyMany fills.
 * Queued entries go through Apply just as direct calls do, so they too prefer the body's own
 * effect to a pooled one. The static dictionaries are shared between targets: OnCreate and Scan
 * write to them, OnDestroy removes from them. Between those two calls, VFXTag.Changed keeps the
 * lookup by tag up to date.
 */
using System.Collections.ObjectModel;
using Shoalkin.Engine.Graphics;

/// <summary>
/// What effects hold on to: everybody who can wear one carries it. It plays the effects that the body brings along, and
/// instances from the pool for all others.
/// </summary>
public sealed class VFXTarget : Component
{
    private const string staticEffectEnding = "_VFX";
    private const string pivotName = "VFXEffects";

    private static readonly Dictionary<SceneObject, VFXTarget> goToVfxTarget = [];
    private static readonly Dictionary<VFXEffect, VFXTarget> staticEffectToTarget = [];
    private static readonly Dictionary<DamageDealer_Legacy, VFXTarget> damageDealerToVfxTarget = [];
    private static readonly Dictionary<VFXTarget, DamageDealer_Legacy> vfxTargetToDamageDealer = [];
    private static readonly Dictionary<DamageTaker_Legacy, VFXTarget> damageTakerToVfxTarget = [];
    private static readonly Dictionary<VFXTarget, DamageTaker_Legacy> vfxTargetToDamageTaker = [];
    /// <summary>
    /// End callback for pooled plays. It captures nothing, so one delegate serves every target, and
    /// it looks the spawner up only when the play ends, doing nothing if there is none by then.
    /// </summary>
    private static readonly Action<VFXEffect> giveBack = static effect => VFXSpawner.Instance?.Unspawn(effect);

    /// <summary>
    /// Keyed by object name, and only for names with the static ending, so a template named
    /// otherwise goes to the pool.
    /// </summary>
    private readonly Dictionary<string, VFXEffect> nameToStaticVfx = [];
    private readonly Dictionary<string, List<VFXEffect>> tagToStaticVfx = [];
    private readonly List<VFXTag> tags = [];
    private readonly Dictionary<string, HashSet<VFXTag>> nameToTag = [];
    private readonly List<Renderer> cachedRenderers = [];
    private readonly List<Queued> queue = [];
    private Renderer? renderer;
    /// <summary>
    /// What Renderer gave at the last Scan; OnUpdate compares against it to notice a change of
    /// skin.
    /// </summary>
    private Renderer? scannedRenderer;
    private CharacterController? characterController;

    public static ReadOnlyDictionary<SceneObject, VFXTarget> GoToVfxTarget { get; } = new(goToVfxTarget);

    /// <summary>Whose body brought an effect along.</summary>
    public static ReadOnlyDictionary<VFXEffect, VFXTarget> StaticEffectToTarget { get; } = new(staticEffectToTarget);

    /// <summary>The older generation's fighters, each with what it wears its effects on.</summary>
    public static ReadOnlyDictionary<DamageDealer_Legacy, VFXTarget> DamageDealerToVfxTarget { get; } = new(damageDealerToVfxTarget);

    public static ReadOnlyDictionary<VFXTarget, DamageDealer_Legacy> VfxTargetToDamageDealer { get; } = new(vfxTargetToDamageDealer);

    public static ReadOnlyDictionary<DamageTaker_Legacy, VFXTarget> DamageTakerToVfxTarget { get; } = new(damageTakerToVfxTarget);

    public static ReadOnlyDictionary<VFXTarget, DamageTaker_Legacy> VfxTargetToDamageTaker { get; } = new(vfxTargetToDamageTaker);

    /// <summary>The one of the body's renderers that is seen.</summary>
    public Renderer? Renderer
    {
        get
        {
            // The last choice holds for as long as it is seen, even if a candidate earlier in the
            // list is switched on meanwhile.
            if (IsSeen(renderer)) { return renderer; }
            foreach (var candidate in cachedRenderers)
            {
                if (IsSeen(candidate)) { return renderer = candidate; }
            }
            // With nothing seen now, the last one seen still answers; it is null only if none has
            // been seen yet.
            return renderer;
        }
    }

    /// <summary>Where effects are placed unless they ask for another joint.</summary>
    public Transform RootPivot { get; private set; } = null!;

    public IReadOnlyList<VFXTag> Tags => tags;

    public IReadOnlyDictionary<string, HashSet<VFXTag>> NameToTag => nameToTag;

    internal NavAgent? Agent { get; private set; }

    /// <summary>The room that the body takes on its way, if it goes its own ways.</summary>
    internal BodySize? Body
    {
        get
        {
            // The agent goes before the character controller when a body has both.
            if (Agent.Exists())
            {
                var scale = Transform.Scale;
                float halfHeight = Agent.Height * scale.Y / 2;
                // Takes the position to be at the feet: height 2 at scale 1.5 gives a half height
                // of 1.5 and a centre 1.5 above it. The wider of the two horizontal scales sets
                // the radius.
                return new BodySize(Transform.Position + (Vector3.UnitY * halfHeight), halfHeight, Agent.Radius * Math.Max(scale.X, scale.Z));
            }
            if (characterController.Exists())
            {
                var scale = Transform.Scale;
                float radius = characterController.Radius * Math.Max(scale.X, scale.Z);
                // The half height is never less than the radius: height 1 and radius 0.8 at scale
                // 1 give 0.8, not 0.5.
                return new BodySize(Transform.Position + (characterController.Center * scale), Math.Max(characterController.Height * scale.Y / 2, radius), radius);
            }
            return null;
        }
    }

    /// <summary>Plays the effects that the body brings along under a tag.</summary>
    public void Play(string tag)
    {
        if (!tagToStaticVfx.TryGetValue(tag, out var effects)) { return; }
        foreach (var effect in effects)
        {
            // The body is both sender and target here, as nobody else caused the effect.
            effect.Play(this, this, null);
        }
    }

    public void Stop(string tag)
    {
        if (!tagToStaticVfx.TryGetValue(tag, out var effects)) { return; }
        foreach (var effect in effects)
        {
            effect.Stop();
        }
    }

    public VFXEffect? Apply(Template? template) => Apply(template, this);

    /// <summary>Plays an effect on this body: its own of that name or, if it has none, one from the pool.</summary>
    public VFXEffect? Apply(Template? template, VFXTarget? sender)
    {
        if (template is null) { return null; }
        // The entry may outlive its effect, so a destroyed one falls through to the pool.
        if (nameToStaticVfx.TryGetValue(template.Name, out var effect) && effect.Exists())
        {
            effect.Play(sender, this, null);
            return effect;
        }
        effect = VFXSpawner.Required.Spawn(template);
        // An effect without delay that finds nothing to play ends within this call. The instance
        // returned is then already back in the pool.
        effect.Play(sender, this, giveBack);
        return effect;
    }

    /// <summary>The first time at once, then again and again.</summary>
    /// <param name="template">What to play; unset plays nothing.</param>
    /// <param name="sender">Who caused it.</param>
    /// <param name="count">How often in all.</param>
    /// <param name="delay">Seconds in between.</param>
    public void ApplyMany(Template? template, VFXTarget? sender, int count, float delay)
    {
        if (count == 0) { return; }
        Apply(template, sender);
        // The first is already played, so count 3 with delay 0.5 queues two more, at about 0.5 and
        // 1 second.
        if (count > 1) { queue.Add(new Queued([template], sender, delay, count - 1)); }
    }

    /// <summary>One after the other, the first at once.</summary>
    public void ApplyMany(VFXTarget? sender, float delay, params Template?[]? templates)
    {
        if (templates is null or []) { return; }
        Apply(templates[0], sender);
        // The count equals the number of templates left, so each gets one turn. An unset one plays
        // nothing but still takes up its interval.
        if (templates.Length > 1) { queue.Add(new Queued(templates[1..], sender, delay, templates.Length - 1)); }
    }

    protected override void OnCreate()
    {
        goToVfxTarget[SceneObject] = this;
        // Both directions are entered together, so that OnDestroy can get from the target back to
        // the dealer's key.
        if (SceneObject.Find<DamageDealer_Legacy>() is { } dealer) { (damageDealerToVfxTarget[dealer], vfxTargetToDamageDealer[this]) = (this, dealer); }
        if (SceneObject.Find<DamageTaker_Legacy>() is { } taker) { (damageTakerToVfxTarget[taker], vfxTargetToDamageTaker[this]) = (this, taker); }
        Agent = SceneObject.Find<NavAgent>();
        characterController = SceneObject.Find<CharacterController>();
        // Has to come before Scan, which places a new pivot by the seen renderer.
        FindRenderers();
        Scan();
        VFXTag.Changed += OnTagChanged;
    }

    protected override void OnUpdate()
    {
        // Another skin brings other effects.
        if (Renderer is { } seen && seen != scannedRenderer) { Scan(); }
        // Runs backwards so that removing an entry shifts none still to be visited; entries added
        // by a play wait for the next frame.
        for (int i = queue.Count - 1; i >= 0; i--)
        {
            queue[i].TimeLeft -= Time.Delta;
            // An entry plays at most once a frame, so a delay of zero means one per frame rather
            // than all at once.
            if (queue[i].TimeLeft > 0) { continue; }
            var next = queue[i];
            // Must be asked before Take, which moves the entry on to its next turn.
            if (next.IsLast) { queue.RemoveAt(i); }
            Apply(next.Take(), next.Sender);
        }
    }

    protected override void OnDestroy()
    {
        goToVfxTarget.Remove(SceneObject);
        if (vfxTargetToDamageDealer.Remove(this, out var dealer)) { damageDealerToVfxTarget.Remove(dealer); }
        if (vfxTargetToDamageTaker.Remove(this, out var taker)) { damageTakerToVfxTarget.Remove(taker); }
        foreach (var effect in nameToStaticVfx.Values)
        {
            staticEffectToTarget.Remove(effect);
        }
        // The event is static and would otherwise keep calling this target, and keep it in memory,
        // after its end.
        VFXTag.Changed -= OnTagChanged;
    }

    private static bool IsSeen(Renderer? candidate) => candidate is { IsActiveAndEnabled: true };

    private static bool IsEffect(Transform transform) => VFXEffect.TransformToVFXEffect.ContainsKey(transform);

    /// <summary>
    /// Orders the candidates skinned meshes first, then other meshes, then the rest, since Renderer
    /// takes the first that is seen.
    /// </summary>
    private void FindRenderers()
    {
        AddRenderers(Transform);
        var found = cachedRenderers.ToArray();
        cachedRenderers.Clear();
        cachedRenderers.AddRange(Array.FindAll(found, static candidate => candidate is SkinnedMeshRenderer));
        cachedRenderers.AddRange(Array.FindAll(found, static candidate => candidate is MeshRenderer and not SkinnedMeshRenderer));
        cachedRenderers.AddRange(Array.FindAll(found, static candidate => candidate is not MeshRenderer));
    }

    private void AddRenderers(Transform parent)
    {
        foreach (var child in parent.Children)
        {
            // Skips the whole branch, so that an effect's own renderers are not taken for the
            // body.
            if (IsEffect(child)) { continue; }
            if (child.SceneObject.Find<Renderer>() is { } found) { cachedRenderers.Add(found); }
            AddRenderers(child);
        }
    }

    /// <summary>Adds what is new; what was known stays.</summary>
    private void Scan()
    {
        FindStaticEffects(Transform);
        // Tags must be collected before FindPivot looks through them, or it would add a pivot to a
        // body that has one.
        FindTags(Transform);
        RootPivot = FindPivot().Transform;
        scannedRenderer = Renderer;
    }

    /// <summary>
    /// Does not look inside an effect it has found: effects nested there belong to the outer one.
    /// It knows only effects whose OnCreate has already run.
    /// </summary>
    private void FindStaticEffects(Transform parent)
    {
        foreach (var child in parent.Children)
        {
            if (!VFXEffect.TransformToVFXEffect.TryGetValue(child, out var effect))
            {
                FindStaticEffects(child);
                continue;
            }
            if (child.Name.EndsWith(staticEffectEnding, StringComparison.Ordinal))
            {
                nameToStaticVfx[child.Name] = effect;
                // Lets VFXEffect.Play without arguments find its owner; an effect that is merely
                // tagged gets no entry here.
                staticEffectToTarget[effect] = this;
            }
            foreach (var tag in VFXTag.TransformToTags.GetValueOrDefault(child) ?? [])
            {
                AddStaticEffect(tag.Tag, effect);
            }
        }
    }

    private void AddStaticEffect(string tag, VFXEffect effect)
    {
        // A tag without text yet is left out; OnTagChanged adds the effect once it gets one.
        if (tag.Length == 0) { return; }
        if (!tagToStaticVfx.TryGetValue(tag, out var effects)) { tagToStaticVfx.Add(tag, effects = []); }
        if (!effects.Contains(effect)) { effects.Add(effect); }
    }

    /// <summary>
    /// Goes into effects as well, unlike FindStaticEffects, and reads the components directly, so
    /// tags need not be registered yet.
    /// </summary>
    private void FindTags(Transform parent)
    {
        foreach (var child in parent.Children)
        {
            foreach (var component in child.SceneObject.Components)
            {
                if (component is VFXTag tag) { AddTag(tag); }
            }
            FindTags(child);
        }
    }

    private void AddTag(VFXTag tag)
    {
        // Scan meets the same tags again, so adding one twice must change nothing.
        if (!tags.Contains(tag)) { tags.Add(tag); }
        if (!nameToTag.TryGetValue(tag.Tag, out var known)) { nameToTag.Add(tag.Tag, known = []); }
        known.Add(tag);
    }

    private VFXTag FindPivot()
    {
        foreach (var known in tags)
        {
            // A pivot may have been destroyed along with an old skin, while its tag stays in the
            // list.
            if (known.Exists() && known.Tag == VFXTag.applyRootTag) { return known; }
        }
        // A new pivot becomes a sibling of the seen renderer, or a child of this object if that
        // renderer sits on it or none is seen.
        var place = Renderer is { } seen && seen.Transform != Transform ? seen.Transform.Parent! : Transform;
        var pivot = new SceneObject(pivotName);
        pivot.Transform.SetParent(place);
        pivot.Transform.LocalPosition = Vector3.Zero;
        var tag = pivot.Add(new VFXTag(VFXTag.applyRootTag));
        // Makes the next Scan find this pivot instead of creating another.
        AddTag(tag);
        return tag;
    }

    private void OnTagChanged(object? sender, VFXTag.TagChangedEventArgs args)
    {
        // Every anchor hears of every tag.
        if (args.vFXEffect is not { } effect || !effect.Transform.IsWithin(Transform)) { return; }
        // Removal is part of the condition: the effect leaves its old list first, and the list
        // goes only if that emptied it.
        if (tagToStaticVfx.TryGetValue(args.oldTag, out var effects) && effects.Remove(effect) && effects.Count == 0) { tagToStaticVfx.Remove(args.oldTag); }
        AddStaticEffect(args.newTag, effect);
    }

    /// <param name="Center">Of the body, in the world.</param>
    internal readonly record struct BodySize(Vector3 Center, float HalfHeight, float Radius);

    /// <summary>Effects that are still to come, at even intervals.</summary>
    private sealed class Queued(Template?[] templates, VFXTarget? sender, float delay, int count)
    {
        private readonly float interval = delay;
        /// <summary>
        /// Number of turns taken so far. With count 2 it is 0 at the first turn and 1 at the last.
        /// </summary>
        private int next;

        public VFXTarget? Sender => sender;

        public float TimeLeft { get; set; } = delay;

        public bool IsLast => next == count - 1;

        /// <summary>Time that came too late counts for the one after.</summary>
        public Template? Take()
        {
            // Adding instead of resetting keeps the rhythm: at interval 0.5, a turn taken at -0.1
            // leaves 0.4 until the next.
            TimeLeft += interval;
            // The remainder lets a single template serve every turn of a repeated effect.
            return templates[next++ % templates.Length];
        }
    }
}
