/// <summary>What the pack and its friends leave free around a player who digs: the hole, the paws, and all before and behind them.</summary>
public static class RoomToDig
{
    /// <summary>Metres to each side.</summary>
    private const float size = 2.4f;

    /// <summary>Of the player, as its camera sees the world.</summary>
    private static Vector3 Right => Vector3.Cross(Vector3.UnitY, FollowedPlayer.View).Normalized();

    /// <summary>Whoever stands behind the digger looks like a second body of it.</summary>
    public static bool IsTakenBy(Vector3 place)
    {
        var way = place - FollowedPlayer.Position;
        return way.IsShorter(size) || MathF.Abs(Vector3.Dot(way, Right)) < size / 2;
    }

    /// <summary>Some place outside of it where one is seen, on the side where somebody is already.</summary>
    public static Vector3 FindPlaceBeside(Vector3 place)
    {
        var right = Right;
        float side = Vector3.Dot(place - FollowedPlayer.Position, right) < 0 ? -1 : 1;
        return FollowedPlayer.Position + (right * (side * size * Dice.Float(1.05f, 1.4f))) + (Vector3.Cross(right, Vector3.UnitY) * Dice.Float(0.2f, 1.6f));
    }
}
