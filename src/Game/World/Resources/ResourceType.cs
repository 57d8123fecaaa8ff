/// <summary>
/// Tells kinds of resource apart by number.
/// </summary>
public enum ResourceType
{
    /// <summary>
    /// Zero, so an unset value means this.
    /// </summary>
    Scroll = 0,
    Key = 1,
    Coin = 4,
}
