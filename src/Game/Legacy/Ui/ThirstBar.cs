using Tovik.UI;

/// <summary>Says which bar shows how long a drink still lasts.</summary>
public sealed class ThirstBar : Component
{
    public required Bar Bar { get; init; }
}
