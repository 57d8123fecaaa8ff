/// <summary>A skin of the older generation. The object's name is its id.</summary>
public sealed class Skin_Legacy : Component
{
    /// <summary>Everybody owns it from the beginning.</summary>
    public bool isAcquiredByDefault;

    public string Id => Name;
}
