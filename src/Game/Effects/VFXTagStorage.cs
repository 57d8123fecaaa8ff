/// <summary>The catalogue of all tags that effects go by: a tag that is missing there is most likely misspelt.</summary>
public sealed class VFXTagStorage
{
    private static readonly Dictionary<string, VFXTagStorage> storages = [];

    public List<Tag> tags = [];

    /// <summary>Makes a catalogue known by its name.</summary>
    public static void Register(string name, VFXTagStorage storage) => storages[name] = storage;

    /// <summary>An empty one where nobody registered any.</summary>
    public static VFXTagStorage Load(string name) => storages.GetValueOrDefault(name) ?? new VFXTagStorage();

    /// <param name="value">The tag's text.</param>
    /// <param name="color">Tells tags apart for whoever edits them.</param>
    public readonly record struct Tag(string value, Color color);
}
