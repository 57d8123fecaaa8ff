using Shoalkin.Engine.Graphics;

/// <summary>Takes an animal's body for a stick with round ends along its own z axis: near enough for whoever comes close to it.</summary>
public static class BodyStick
{
    /// <summary>The place on the middle line of a body that is nearest to another place.</summary>
    /// <param name="girth">From that line to the skin.</param>
    public static Vector3 NearestOn(MeshRenderer body, Vector3 place, out float girth) => place - WayFrom(body, place, out girth);

    /// <summary>The way from the middle line of a body to a place.</summary>
    /// <param name="girth">From that line to the skin.</param>
    public static Vector3 WayFrom(MeshRenderer body, Vector3 place, out float girth)
    {
        var size = body.LocalBounds.Size * body.Transform.Scale / 2;
        girth = MathF.Min(size.X, size.Y);
        var way = place - body.WorldBounds.Center;
        float reach = MathF.Max(size.Z - girth, 0);
        var forward = body.Transform.Forward;
        return way - (forward * Math.Clamp(Vector3.Dot(way, forward), -reach, reach));
    }

    /// <summary>The level direction in which one body gets out of another by the shortest way.</summary>
    /// <param name="gap">From skin to skin, below 0 if they overlap.</param>
    public static Vector3 WayBetween(MeshRenderer start, MeshRenderer end, out float gap)
    {
        var middle = end.WorldBounds.Center;
        var place = NearestOn(end, NearestOn(start, middle, out _), out float girth);
        var way = WayFrom(start, place, out float othersGirth) with { Y = 0 };
        gap = way.Length() - girth - othersGirth;
        // Where their middle lines nearly cross, it may lead on through the other, and both run that way together.
        var apart = (middle - start.WorldBounds.Center) with { Y = 0 };
        float clearness = Math.Clamp((way.Length() * 2 / MathF.Min(girth, othersGirth)) - 0.5f, 0, 1);
        return Vector3.Lerp(apart.Normalized(), way.Normalized(), clearness).Normalized();
    }
}
