/// <summary>Whom the player means by the key to bite while nobody fights: whoever it looks at, or has near it in the picture.</summary>
public static class Glance
{
    /// <summary>Degrees from the middle of the picture within which one is looked at.</summary>
    private const float gaze = 25;

    /// <summary>Degrees from there to the edge of the picture.</summary>
    private const float edge = 50;

    /// <summary>Metres within which one is meant without being looked at.</summary>
    private const float stride = 8;

    /// <summary>Degrees from the middle of the picture at which somebody counts as twice as far away.</summary>
    private const float halfAsNear = 5;

    /// <summary>Degrees from there beyond which one looks at nobody: of two there the nearer is meant.</summary>
    private const float aside = 20;

    /// <param name="place">Of the other.</param>
    public static bool IsOn(IPlayerBody player, Vector3 place) => AngleFrom(player.Movement.Transform.Position, player, place) < gaze;

    /// <summary>One does not look at whoever is a bit nearer and to the side.</summary>
    /// <param name="place">Of the other.</param>
    public static float CountTimesAsFar(IPlayerBody player, Vector3 place)
    {
        float angle = MathF.Min(AngleFrom(player.PersonCamera.Transform.Position, player, place), aside);
        return 1 + (angle * angle / halfAsNear / halfAsNear);
    }

    /// <param name="place">Of the other.</param>
    /// <param name="farthest">Metres within which somebody can be looked at.</param>
    /// <param name="solid">What one does not see through.</param>
    /// <param name="isMiddleFree">Nobody is there, and so everybody in the picture may be meant.</param>
    public static bool Means(IPlayerBody player, Vector3 place, float farthest, LayerMask solid, bool isMiddleFree = false)
    {
        var (own, eye) = (player.Movement.Transform.Position, player.PersonCamera.Transform.Position);
        if ((place - own).IsLonger(farthest)) { return false; }
        if (AngleFrom(eye, player, place) > edge) { return false; }
        if ((place - own).IsShorter(stride)) { return true; }
        if (!isMiddleFree && !IsOn(player, place)) { return false; }
        // Over a ledge the picture shows whom the creature itself does not see.
        var body = place + Vector3.UnitY;
        return !Cover.IsBetween(own + Vector3.UnitY, body, solid) || !Cover.IsBetween(eye, body, solid);
    }

    /// <summary>Degrees to the side of where the player looks.</summary>
    private static float AngleFrom(Vector3 start, IPlayerBody player, Vector3 place) => Angles.Between(Vector2.UnitY, player.Movement.PushTowards(place - start));
}
