using Tovik;

/// <summary>
/// Where the family is to be around whom it fights: at its flanks and behind it. The player then sees the enemy and the blow
/// that comes, and has room to bite.
/// </summary>
public sealed class Flanks(FamilyModel familyModel, PlayerMovementModel playerMovement)
{
    /// <summary>Degrees from the middle of the open side to the first of the family, and from there to the next.</summary>
    private const float open = 85, spacing = 35;

    /// <summary>Nobody moves on for less, degrees.</summary>
    private const float tolerance = 20;

    /// <summary>Nearer to the middle of the open side nobody stops to bite, degrees.</summary>
    private const float narrow = 50;

    /// <summary>The way from an enemy to where a member should fight it from, level and of length 1.</summary>
    /// <param name="member">One of the family.</param>
    /// <param name="enemy">Where that is.</param>
    /// <param name="isThere">It is there already, or nearly.</param>
    /// <param name="isInTheWay">It should go there before it bites.</param>
    public Vector3 FindSide(NpcModel member, Vector3 enemy, out bool isThere, out bool isInTheWay)
    {
        var view = FindOpenSide(enemy);
        float own = AngleTo(member);
        float least = open;
        foreach (var (_, relative) in familyModel.familyMemberToNpcModel)
        {
            bool fightsAlong = relative != member && relative.combat.combatTarget == member.combat.combatTarget;
            // On each flank they keep the order in which they came.
            if (fightsAlong && AngleTo(relative) is var angle && angle > 0 == own > 0 && MathF.Abs(angle) < MathF.Abs(own)) { least += spacing; }
        }
        least = MathF.Min(least, 180);
        isThere = MathF.Abs(own) > least - tolerance;
        isInTheWay = MathF.Abs(own) < narrow;
        return view.Rotate(isThere ? own : MathF.CopySign(least, own), Vector3.UnitY);

        float AngleTo(NpcModel one)
        {
            var way = one.movement.Position - enemy;
            return Angles.Delta(YawOf(view), YawOf(way));
        }
    }

    /// <summary>Between the ways to the player and to the eye.</summary>
    private Vector3 FindOpenSide(Vector3 enemy)
    {
        var player = ((playerMovement.Position - enemy) with { Y = 0 }).Normalized();
        if (CameraUtils.MainCamera is not { } eye) { return player; }
        return (player + ((eye.Transform.Position - enemy) with { Y = 0 }).Normalized()).Normalized();
    }

    private static float YawOf(Vector3 way) => MathF.Atan2(way.X, way.Z) * Angles.ToDegrees;
}
