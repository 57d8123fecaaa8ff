/// <summary>
/// Whoever swims towards the camera for more than a moment turns round: the camera comes behind the body, and the stick that
/// was pulled leads ahead from then on. In a fight one darts back and keeps its opponent in sight.
/// </summary>
public sealed class AboutFace
{
    /// <summary>Seconds in which one only backs off.</summary>
    private const float patience = 1;

    /// <summary>Seconds more if the last opponent falls meanwhile: one wants to see what it leaves behind.</summary>
    private const float calm = 0.6f;

    /// <summary>Of the stick, 0..1.</summary>
    private const float leastPull = 0.1f;

    /// <summary>Seconds until a stick at rest counts as let go: a window that opens may take it away for a moment.</summary>
    private const float grace = 0.1f;

    /// <summary>Degrees from behind the body at which the camera counts as being there.</summary>
    private const float precision = 4;

    /// <summary>Where the camera is going to look, in degrees.</summary>
    private float goal;

    private float pulledFor;

    private float atRestFor;

    /// <summary>Degrees by which the camera has yet to turn, to the right. None unless the body has turned round.</summary>
    public float? Rest { get; private set; }

    /// <summary>How the stick would be pushed if the body went by the camera as usual.</summary>
    /// <param name="push">The stick.</param>
    /// <param name="ahead">Where the camera looks.</param>
    /// <param name="isBusy">Whoever has turned round before that swims on.</param>
    /// <param name="isFighting">The same holds for a fight.</param>
    /// <param name="deltaTime">Seconds.</param>
    public Vector2 Steer(Vector2 push, Vector3 ahead, bool isBusy, bool isFighting, float deltaTime)
    {
        bool staysPut = isBusy || isFighting;
        atRestFor = push.Y > -leastPull ? atRestFor + deltaTime : 0;
        if (push.Y > leastPull || atRestFor > grace || (staysPut && Rest is null)) { (pulledFor, Rest) = (isFighting ? -calm : 0, null); }
        if (push.Y > -leastPull || (staysPut && Rest is null)) { return push; }
        pulledFor += deltaTime;
        if (pulledFor < patience) { return push; }

        float yaw = Angles.HeadingOf(ahead);
        var turned = push with { Y = -push.Y };
        if (Rest is not { } last)
        {
            last = AngleOf(push) - AngleOf(turned);
            goal = yaw + last;
        }
        float rest = last == 0 ? 0 : Angles.Delta(yaw, goal);
        // Straight behind, left and right are the same: it goes on as it began.
        if (MathF.Abs(rest) > 90 && rest * last < 0) { rest += MathF.CopySign(360, last); }
        Rest = rest = MathF.Abs(rest) < precision ? 0 : rest;
        var (sin, cos) = MathF.SinCos((AngleOf(turned) + rest) * Angles.ToRadians);
        return new Vector2(sin, cos) * push.Length();
    }

    /// <summary>Degrees to the right of ahead.</summary>
    private static float AngleOf(Vector2 push) => MathF.Atan2(push.X, push.Y) * Angles.ToDegrees;
}
