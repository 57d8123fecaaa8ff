/// <summary>Refers to a tagged object by its identifier's text.</summary>
public sealed record GUIDReference(string serializedGUID);
