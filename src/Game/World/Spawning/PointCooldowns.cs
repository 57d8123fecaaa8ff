/// <summary>Spawn points that rest after their last owner has left.</summary>
public sealed class PointCooldowns<TPoint> where TPoint : class
{
    private readonly Dictionary<TPoint, Timer> pointToCooldown = [];
    private readonly List<TPoint> rested = [];

    public void Start(TPoint point, float seconds) => pointToCooldown[point] = new Timer(seconds, Timer.StartState.Full);

    public bool IsResting(TPoint point) => pointToCooldown.ContainsKey(point);

    public void End(TPoint point) => pointToCooldown.Remove(point);

    public void Clear() => pointToCooldown.Clear();

    /// <summary>Lets time pass and returns the points whose rest ended with it, good until the next call.</summary>
    public List<TPoint> Tick(float deltaTime)
    {
        rested.Clear();
        foreach (var (point, cooldown) in pointToCooldown)
        {
            cooldown.Tick(deltaTime);
            if (cooldown.Expired) { rested.Add(point); }
        }
        foreach (var point in rested)
        {
            pointToCooldown.Remove(point);
        }
        return rested;
    }
}
