/// <summary>Where somebody comes whom the player is to see: before it, and a little aside, since the camera looks past its body.</summary>
public static class BeforeTheEyes
{
    private const float asideShare = 0.75f;

    /// <param name="player">Its place.</param>
    /// <param name="visitor">Where the other is. It takes the side that is nearer to it.</param>
    /// <param name="distance">Between the two, metres.</param>
    public static Vector3 FindPlace(Vector3 player, Vector3 visitor, float distance)
    {
        var ahead = ((CameraUtils.MainCamera?.Transform.Forward ?? Vector3.UnitZ) with { Y = 0 }).Normalized();
        var right = ahead.Rotate(90, Vector3.UnitY);
        float side = Vector3.Dot(visitor - player, right) < 0 ? -1 : 1;
        return player + ((ahead + (right * (side * asideShare))).Normalized() * distance);
    }
}
