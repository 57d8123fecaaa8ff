/// <summary>Finds tagged scene objects by an identifier that stays the same, whatever they are called and wherever they are.</summary>
public sealed class GUIDReferenceSystem
{
    private static GUIDReferenceSystem? _instance;

    private readonly Dictionary<Guid, GUIDReferenceTag> GUIDToTag = [];

    /// <summary>One for each identifier, of whichever type was asked for first.</summary>
    private readonly Dictionary<Guid, object?> cachedComponents = [];

    public static GUIDReferenceSystem Instance => _instance ??= new GUIDReferenceSystem();

    /// <summary>Takes the place of an earlier tag with the same identifier.</summary>
    public void RegisterReferenceTag(GUIDReferenceTag tag) => GUIDToTag[tag.GUID] = tag;

    public Guid GenerateGUID()
    {
        Guid guid;
        do
        {
            guid = Guid.NewGuid();
        }
        while (GUIDToTag.ContainsKey(guid));
        return guid;
    }

    public SceneObject? GetObject(Guid guid) => GUIDToTag.GetValueOrDefault(guid).OrNull()?.SceneObject;

    /// <summary>The first component of the type on the tagged object or an active one below it.</summary>
    public T? GetComponent<T>(Guid guid) where T : class
    {
        if (!cachedComponents.TryGetValue(guid, out object? component))
        {
            if (GetObject(guid) is not { } tagged) { return null; }
            cachedComponents.Add(guid, component = tagged.FindInChildren<T>());
        }
        return (component as T).OrNull();
    }
}
