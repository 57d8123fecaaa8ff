using Shoalkin.Engine.Graphics;

/// <summary>Lets a body fade before the eye gets into it, before it fills the picture, and where it would hide whom the eye follows.</summary>
public static class CloseUp
{
    /// <summary>So much is left of what would hide the eye's subject: less of an animal would be a ghost, and an enemy could not be read.</summary>
    private const float faintest = 0.5f;

    /// <summary>The same of an enemy right before the eye, where it would fill the picture.</summary>
    private const float faintestAtEye = 0.35f;

    /// <summary>Of a friend that gives way nothing is left if it is nearer to the eye than this, metres from its skin: a ghost as large as the picture would only puzzle.</summary>
    private const float fillsPicture = 2.5f;

    /// <summary>A body so near to the line of sight begins to fade, in metres from its skin. With more, all who fight beside the subject would be ghosts.</summary>
    private const float sightMargin = 0.25f;

    /// <summary>So far from that line friends keep in peace, where they can: half of the subject's height and more, metres from their skin.</summary>
    private const float clearSight = 0.6f;

    /// <summary>What stands beside the subject hides nothing of it: only this part of the way from the eye counts.</summary>
    private const float sightShare = 0.8f;

    /// <summary>The same in a fight, where all press up to whom the eye follows, and friends to its opponent.</summary>
    private const float sightShareInFight = 0.94f;

    /// <summary>Metres before whom it would hide in which a body fades.</summary>
    private const float softness = 0.6f;

    /// <summary>Of a thing or a creature that is not the player nothing is left so near to the eye, metres from its skin.</summary>
    public const float NearestToEye = 0.6f;

    /// <summary>Keeps the picture clear of anything but the player. To be called every frame.</summary>
    /// <param name="body">Whose length runs along its own z axis.</param>
    /// <param name="isHarmless">Whoever may bite is to be seen, if only as a ghost.</param>
    /// <param name="nearest">Nothing is left of it so near to the eye, metres from its skin.</param>
    public static void KeepClear(MeshRenderer body, bool isHarmless, float nearest = NearestToEye)
    {
        Fade(body, nearest, fading: 2);
        if (Camera.Main is not { } eye) { return; }
        // In a fight all press up to the subject.
        if (eye.Subject is { } subject) { GiveWay(body, subject, eye.Opponent is null ? sightShare : sightShareInFight); }
        if (!isHarmless)
        {
            if (body.Opacity < faintest) { body.Opacity = MathF.Max(body.Opacity, float.Lerp(faintestAtEye, faintest, Math.Clamp(DistanceTo(body, eye.Transform.Position) / fillsPicture, 0, 1))); }
        }
        else if (eye.Opponent is { } opponent) { GiveWay(body, opponent, sightShareInFight); }
    }

    /// <param name="body">Whose length runs along its own z axis.</param>
    /// <param name="nearest">Nothing is left of it when the eye is so near, in metres from its skin.</param>
    /// <param name="fading">Metres over which it comes and goes.</param>
    public static void Fade(MeshRenderer body, float nearest, float fading)
    {
        if (Camera.Main is not { } camera) { return; }
        var eye = camera.Transform.Position;
        float share = IsFar(body, eye, nearest + fading) ? 1 : Math.Clamp((DistanceTo(body, eye) - nearest) / fading, 0, 1);
        // Hardly there, it would be no body but a few panes of glass: it gets over that quickly.
        body.Opacity = share * share * (3 - (2 * share));
    }

    /// <summary>Lets a body fade that has come between the eye and what is to be seen.</summary>
    /// <param name="body">Whose length runs along its own z axis.</param>
    /// <param name="subject">Where that is.</param>
    /// <param name="share">Of the way there. What is beyond hides nothing.</param>
    public static void GiveWay(MeshRenderer body, Vector3 subject, float share = sightShare)
    {
        var eye = Camera.Main!.Transform.Position;
        var sight = (subject - eye) * share;
        if (IsFar(body, eye + (sight / 2), (sight.Length() / 2) + sightMargin)) { return; }

        var place = FindPlaceBefore(body, eye, sight, out float end);
        float aside = Math.Clamp(DistanceTo(body, place) / sightMargin, 0, 1);
        float least = faintest * Math.Clamp(DistanceTo(body, eye) - fillsPicture + 0.5f, 0, 1);
        // Whoever hides two is no fainter than who hides one.
        body.Opacity = MathF.Min(body.Opacity, 1 - ((1 - least) * (1 - aside) * end));
        if (body.Opacity < faintest / 2) { body.Opacity = 0; }
    }

    /// <summary>
    /// The way on which a friend gets out from between the eye and its subject, in peace. Where one shows through the other, the
    /// two seem to be within each other.
    /// </summary>
    /// <param name="body">Whose length runs along its own z axis.</param>
    public static Vector3 FindWayOutOfSight(MeshRenderer body)
    {
        if (Camera.Main is not { Subject: { } subject, Opponent: null } camera) { return Vector3.Zero; }
        var eye = camera.Transform.Position;
        var sight = (subject - eye) * sightShare;
        if (IsFar(body, eye + (sight / 2), (sight.Length() / 2) + clearSight)) { return Vector3.Zero; }
        var way = -BodyStick.WayFrom(body, FindPlaceBefore(body, eye, sight, out float end), out float girth);
        float rest = MathF.Max(clearSight + girth - way.Length(), 0) * end;
        return (way.IsLonger(0.01f) ? way.Normalized() : camera.Transform.Up) * rest;
    }

    /// <summary>Where the line of sight is nearest to a body.</summary>
    /// <param name="end">1, and less where that line ends: a body comes and goes softly there.</param>
    private static Vector3 FindPlaceBefore(MeshRenderer body, Vector3 eye, Vector3 sight, out float end)
    {
        // From the middle of the body to the line, and from there once more to where the body is nearest to it.
        var place = NearestOn(eye, sight, body.WorldBounds.Center);
        place = NearestOn(eye, sight, place - BodyStick.WayFrom(body, place, out _));
        end = Math.Clamp((sight.Length() - Vector3.Distance(eye, place)) / softness, 0, 1);
        return place;
    }

    private static Vector3 NearestOn(Vector3 start, Vector3 way, Vector3 place) =>
        start + (way * Math.Clamp(Vector3.Dot(place - start, way) / way.LengthSquared(), 0, 1));

    /// <summary>Most bodies are, and this is found out quickly.</summary>
    private static bool IsFar(MeshRenderer body, Vector3 eye, float margin)
    {
        var bounds = body.LocalBounds;
        float reach = ((Vector3.Abs(bounds.Center) + bounds.Extents) * body.Transform.Scale).Length() + margin;
        return Vector3.DistanceSquared(eye, body.Transform.Position) > reach * reach;
    }

    private static float DistanceTo(MeshRenderer body, Vector3 eye) => BodyStick.WayFrom(body, eye, out float girth).Length() - girth;
}
