using System.Collections.ObjectModel;

/// <summary>
/// Marks a place in somebody's hierarchy with a word: a joint for effects, a size for them, or an effect that is played by
/// that word.
/// </summary>
public sealed class VFXTag : Component
{
    /// <summary>Where effects hold on to a body.</summary>
    public const string applyRootTag = "ApplyRoot";

    private static readonly Dictionary<Transform, List<VFXTag>> transformToTags = [];
    private static VFXTagStorage? storage;

    private string tag;

    public VFXTag() : this("") { }

    public VFXTag(string tag) => this.tag = tag;

    public static event EventHandler<TagChangedEventArgs>? Changed;

    /// <summary>Several tags may stand on one object.</summary>
    public static ReadOnlyDictionary<Transform, List<VFXTag>> TransformToTags { get; } = new(transformToTags);

    public string Tag
    {
        get => tag;
        set
        {
            string oldTag = tag;
            tag = value;
            Changed?.Invoke(this, new TagChangedEventArgs(oldTag, value, VFXEffect));
        }
    }

    /// <summary>The effect whose root carries this tag.</summary>
    public VFXEffect? VFXEffect { get; private set; }

    protected override void OnCreate()
    {
        VFXEffect = VFXEffect.TransformToVFXEffect.GetValueOrDefault(Transform);
        if (!transformToTags.TryGetValue(Transform, out var tags)) { transformToTags.Add(Transform, tags = []); }
        tags.Add(this);
    }

    protected override void OnStart()
    {
        storage ??= VFXTagStorage.Load("VFXTags");
        if (!storage.tags.Exists(known => known.value == tag)) { Log.Error($"{Transform.GetFullPath()}[{tag}] тег не найден в БД"); }
    }

    protected override void OnDestroy()
    {
        if (transformToTags.TryGetValue(Transform, out var tags) && tags.Remove(this) && tags.Count == 0) { transformToTags.Remove(Transform); }
    }

    /// <param name="oldTag">Empty for a tag that had no text yet.</param>
    /// <param name="newTag">What it is now.</param>
    /// <param name="vFXEffect">The tag's effect, if it stands on one.</param>
    public readonly record struct TagChangedEventArgs(string oldTag, string newTag, VFXEffect? vFXEffect);
}
