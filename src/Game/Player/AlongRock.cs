/// <summary>
/// Whoever darts off from its opponent and runs into a rock goes on beside it, where there is room to get away: pressed
/// against the rock it would be bitten again and again.
/// </summary>
public sealed class AlongRock(Player player, PlayerModel playerModel, PlayerMovementConfig config)
{
    /// <summary>Metres ahead within which a rock is in the way.</summary>
    private const float nearness = 0.5f;

    /// <summary>Metres that it looks ahead for room.</summary>
    private const float foresight = 2.5f;

    /// <summary>Part of its speed below which the body is held up.</summary>
    private const float headway = 0.7f;

    /// <summary>Degrees from the way to the opponent within which nobody flees from it.</summary>
    private const float sector = 60;

    /// <summary>Degrees by which the stick may turn before a new way is looked for.</summary>
    private const float steadiness = 30;

    /// <summary>Metres farther from the opponent that are worth a turn by another right angle.</summary>
    private const float detour = 0.8f;

    /// <summary>Where the stick would lead, and where the body goes instead.</summary>
    private (Vector3 Wish, Vector3 Way)? course;

    private PlayerMovement Movement => player.Movement;

    private PlayerMovementModel Model => playerModel.movement;

    private bool IsHeldUp => (Model.moveDelta with { Y = 0 }).IsShorter(headway * Time.Delta * (Model.CurVelocity with { Y = 0 }).Length());

    /// <summary>How the stick has to be pushed to get away.</summary>
    public Vector2 Steer(Vector2 push)
    {
        var wish = push == Vector2.Zero || !playerModel.combat.IsInCombat ? Vector3.Zero : Movement.WayOf(push).Normalized();
        if (wish == Vector3.Zero || FindRoom(wish) > nearness) { course = null; }
        else if (NeedsNewCourse(wish)) { course = FindWay(wish) is { } way ? (wish, way) : null; }
        return course is { } found ? Movement.PushTowards(found.Way) * push.Length() : push;
    }

    private bool NeedsNewCourse(Vector3 wish) => course is { } last
        ? Angles.Between(last.Wish, wish) > steadiness || FindRoom(last.Way) < nearness
        : IsHeldUp;

    /// <summary>The one that leads farthest from the opponent.</summary>
    private Vector3? FindWay(Vector3 wish)
    {
        if (player.OpponentPosition is not { } opponent) { return null; }
        if (Angles.Between(wish, (opponent - Model.Position) with { Y = 0 }) < sector) { return null; }
        Vector3? best = null;
        float most = float.NegativeInfinity;
        for (int angle = -120; angle <= 120; angle += 30)
        {
            var way = wish.Rotate(angle, Vector3.UnitY);
            float room = FindRoom(way);
            float distance = Vector3.Distance(Model.Position + (way * room), opponent) - (MathF.Abs(angle) / 90 * detour);
            if (room > nearness && distance > most) { (best, most) = (way, distance); }
        }
        return best;
    }

    private float FindRoom(Vector3 way) =>
        Physics.CastSphere(Movement.CharControllerCenter, Movement.CharControllerScaledRadius, way, foresight, config.colliderLayerMask, out var rock) ? rock.Distance : foresight;
}
