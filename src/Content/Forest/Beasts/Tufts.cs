namespace Shoalkin.Content;

/// <summary>Locks of hair that stand off the trunk. Places and lengths are in hundredths of the body's length.</summary>
/// <param name="Around">From 0 on the back to 1 on the belly.</param>
/// <param name="Rows">From the front to the rear.</param>
/// <param name="Columns">On each side.</param>
public readonly record struct Tufts(float From, float To, (float First, float Last) Around, int Rows, int Columns, float Length)
{
    /// <summary>Degrees by which they stand off.</summary>
    public float Lift { get; init; } = 18;

    /// <summary>How far their tips hang down, as a share of their length.</summary>
    public float Droop { get; init; }

    /// <summary>How broad a lock is, 1 for a fifth of its length.</summary>
    public float Breadth { get; init; } = 1;
}
