/// <summary>Whom the player means by the key to bite while nobody fights: whoever it looks at, or has near it in the picture.</summary>
public static class Glance
{
    /// <summary>Degrees from the middle of the picture within which one is looked at.</summary>
    private const float gaze = 25;

    /// <summary>Degrees from there to the edge of the picture.</summary>
    private const float edge = 50;

    /// <summary>Metres within which one is meant without being looked at.</summary>
    private const float stride = 8;

    /// <param name="place">Of the other.</param>
    public static bool IsOn(IPlayerBody player, Vector3 place) => AngleTo(player, place) < gaze;

    /// <summary>Degrees to the side, seen from the body.</summary>
    public static float AngleTo(IPlayerBody player, Vector3 place) =>
        Angles.Between(Vector2.UnitY, player.Movement.PushTowards(place - player.Movement.Transform.Position));

    /// <param name="place">Of the other.</param>
    /// <param name="farthest">Metres within which somebody can be looked at.</param>
    /// <param name="solid">What one does not see through.</param>
    /// <param name="isMiddleFree">Nobody is there, and so everybody in the picture may be meant.</param>
    public static bool Means(IPlayerBody player, Vector3 place, float farthest, LayerMask solid, bool isMiddleFree = false)
    {
        var own = player.Movement.Transform.Position;
        if ((place - own).IsLonger(farthest)) { return false; }
        var fromEye = player.Movement.PushTowards(place - player.PersonCamera.Transform.Position);
        if (Angles.Between(Vector2.UnitY, fromEye) > edge) { return false; }
        return (place - own).IsShorter(stride) || ((isMiddleFree || IsOn(player, place)) && !Cover.IsBetween(own + Vector3.UnitY, place + Vector3.UnitY, solid));
    }
}
