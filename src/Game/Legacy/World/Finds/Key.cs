/// <summary>Opens a chest.</summary>
public sealed class Key : Resource_Legacy;
