/// <summary>
/// Pairs two numbers in an immutable value, equal when both match, and keeps them as given, even
/// with min above max.
/// </summary>
public readonly record struct FloatRange(float min, float max);
