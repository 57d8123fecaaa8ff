/// <summary>Marks an object under which tagged objects are gathered.</summary>
public sealed class GUIDReferenceCategoryTag : Component;
