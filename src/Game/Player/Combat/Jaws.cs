using Shoalkin.Engine.Graphics;

/// <summary>What a body gets hold of when it strikes. It counts what one sees: whoever has left the mouth is not bitten.</summary>
public static class Jaws
{
    /// <summary>Part of its length by which a body darts ahead to bite, and to slap.</summary>
    private const float lunge = 0.3f, lungeOfSlap = 0.14f;

    /// <summary>Metres to each side that a mouth reaches by bending, for each metre from the middle of the body to its end.</summary>
    private const float breadth = 0.12f;

    /// <summary>Metres between mouth and skin that still look like a hit.</summary>
    private const float gap = 0.35f;

    /// <summary>Metres from the middle of a body to its end.</summary>
    public static float HalfLengthOf(MeshRenderer body) => body.LocalBounds.Extents.Z * body.Transform.Scale.Z;

    /// <summary>Somebody is before its mouth.</summary>
    public static bool CanBite(MeshRenderer body, MeshRenderer target)
    {
        float half = HalfLengthOf(body);
        return IsNear(body, target, nearest: half, farthest: half * (1 + (2 * lunge)), half * breadth);
    }

    /// <summary>Somebody is where its tail comes past, on whatever side.</summary>
    public static bool CanSlap(MeshRenderer body, MeshRenderer target)
    {
        float half = HalfLengthOf(body);
        return IsNear(body, target, nearest: 0, farthest: half * 2 * lungeOfSlap, half);
    }

    /// <param name="body">Who strikes.</param>
    /// <param name="target">Whom.</param>
    /// <param name="nearest">Metres ahead of its middle.</param>
    /// <param name="farthest">Metres ahead of its middle.</param>
    /// <param name="radius">Metres around that stretch.</param>
    private static bool IsNear(MeshRenderer body, MeshRenderer target, float nearest, float farthest, float radius)
    {
        var middle = body.Transform.ToWorld(body.LocalBounds.Center) - Lunge.OffsetOf(body);
        float ahead = Vector3.Dot(target.WorldBounds.Center - middle, body.Transform.Forward);
        var place = middle + (body.Transform.Forward * Math.Clamp(ahead, nearest, farthest));
        return BodyStick.WayFrom(target, place, out float girth).IsShorter(girth + radius + gap);
    }
}
