/// <summary>The animals around the player. It does not run through them; its friends step aside, and whoever is hemmed in presses through.</summary>
public sealed class Throng(Player_Legacy player, Melee melee)
{
    /// <summary>Metres; longer than any two animals are.</summary>
    private const float farthest = 4;

    /// <summary>Half the width of the player, metres.</summary>
    private const float girth = 0.2f;

    /// <summary>From its middle to its throat: its jaws may close round somebody.</summary>
    private const float length = 0.8f;

    /// <summary>Bodies give by this much, metres.</summary>
    private const float softness = 0.15f;

    /// <summary>How much of a step others take away.</summary>
    private const float resistance = 0.9f;

    private const float friendlyResistance = 0.5f;

    /// <summary>What is left of a step that is to be made now.</summary>
    public Vector3 Restrain(Vector3 step)
    {
        foreach (var body in melee.Bodies)
        {
            // It runs over the dead, and nobody is kept from the next enemy by whoever is just falling.
            bool isInTheWay = body.IsFalling ? !player.HasOpponent : !body.IsDead;
            if (isInTheWay && (body.Owner.Position - player.Transform.Position).IsShorter(farthest)) { Touch(body, ref step); }
        }
        return step;
    }

    private void Touch(Melee.Body other, ref Vector3 step)
    {
        var bounds = other.Skin.WorldBounds;
        var feet = player.Transform.Position;
        // It leaps over them.
        if (feet.Y > bounds.Center.Y) { return; }
        var middle = feet with { Y = bounds.Center.Y };
        var ahead = (player.Movement.Forward with { Y = 0 }).Normalized() * (length - girth);
        bool isSoft = other.IsFriend || other.IsFalling;
        Touch(middle + ahead, ref step);
        Touch(middle, ref step);

        void Touch(Vector3 place, ref Vector3 step)
        {
            var way = BodyStick.WayFrom(other.Skin, place, out float othersGirth) with { Y = 0 };
            float gap = way.Length() - othersGirth - girth;
            if (gap >= softness) { return; }
            way = way.Normalized();
            float inward = -Vector3.Dot(step, way) * Math.Clamp(1 - (gap / softness), 0, 1);
            if (inward <= 0) { return; }
            step += way * (inward * (isSoft ? friendlyResistance : resistance));
            if (isSoft && other.GivesWay) { other.Owner.Position -= way * (inward * friendlyResistance); }
        }
    }
}
