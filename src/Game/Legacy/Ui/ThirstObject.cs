using Shoalkin.Engine.Interface;

/// <summary>Says what lies behind that bar, and is seen when the drink no longer lasts.</summary>
public sealed class ThirstObject : Component
{
    public required Image ThirstBackground { get; init; }
}
