/// <summary>The player's way to a sight. It ends when the player has been there and gone on: nobody is sent back for a last coin.</summary>
public sealed class Journey(Vector2 sight, float arrival, PlayerMovementModel player)
{
    /// <summary>Metres to go before one comes to a sight: less is no journey, and for more the coins would not last.</summary>
    private const float shortest = 45, longest = 150;

    /// <summary>Metres from the sight at which whoever has been there has gone on.</summary>
    private const float farAway = 60;

    /// <summary>Seconds until a sight is worth another journey.</summary>
    private const float rest = 5400;

    private float doneAt = float.NegativeInfinity;
    private bool hasArrived;

    /// <summary>From above.</summary>
    public Vector2 Sight => sight;

    /// <summary>Metres around the sight within which one has come to it.</summary>
    public float Arrival => arrival;

    public bool IsOver { get; private set; }

    public bool IsWorthwhile => Time.Now - doneAt > rest && WayLeft(player.Position) is > shortest and < longest;

    public bool IsAtSight => WayLeft(player.Position) == 0;

    /// <summary>Metres from a place until one has come to the sight.</summary>
    public float WayLeft(Vector3 place) => IsOver ? 0 : MathF.Max(DistanceFromSight(place) - arrival, 0);

    public float DistanceFromSight(Vector3 place) => Vector2.Distance(new Vector2(place.X, place.Z), sight);

    /// <summary>Whoever wakes at the sight has seen it.</summary>
    public void Resume() => IsOver = IsAtSight;

    /// <summary>To be called every frame.</summary>
    public void Update()
    {
        if (IsOver) { return; }
        float way = WayLeft(player.Position);
        hasArrived |= way == 0;
        IsOver = hasArrived && way > farAway;
    }

    /// <param name="isDone">It was not given up.</param>
    public void End(bool isDone)
    {
        if (isDone) { doneAt = Time.Now; }
        hasArrived = IsOver = false;
    }
}
