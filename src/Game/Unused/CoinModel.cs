/// <summary>A coin in the world.</summary>
public sealed class CoinModel : IMovementModel
{
    public event EventHandler? Collected;

    public Vector3 Position { get; set; }

    public Vector3 Center { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>
    /// Nothing here records that the coin was taken, so each call raises the event again.
    /// </summary>
    public void NotifyCollected() => Collected?.Invoke(this, EventArgs.Empty);
}
