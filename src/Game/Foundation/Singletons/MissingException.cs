/// <summary>Something that cannot go on without one of these was asked to.</summary>
public sealed class MissingException(Type type) : InvalidOperationException($"There is no {type.Name}.");
