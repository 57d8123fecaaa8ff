using Tovik;

/// <summary>Lets the camera lean with the ground: uphill one sees what is ahead and not the slope alone, and downhill the body keeps its place in the picture.</summary>
public sealed class CameraSlope
{
    /// <summary>The ground is compared so far ahead of the body and so far behind it, metres. Smaller bumps do not shake the view.</summary>
    private const float ahead = 8, behind = 4;

    /// <summary>How quickly it comes to lean.</summary>
    private const float rate = 2;

    /// <summary>The part of a slope by which the camera leans. At 0 it never does.</summary>
    public float Share { get; init; }

    /// <summary>Degrees, however steep the ground is: up a wall there is nothing to see.</summary>
    public float Most { get; init; } = 22;

    /// <summary>Degrees by which the camera looks further down now, negative where the ground rises.</summary>
    public float Lean { get; private set; }

    /// <param name="body">Its place.</param>
    /// <param name="forward">Where the camera looks, level and of length 1.</param>
    /// <param name="deltaTime">Seconds.</param>
    public void Update(Vector3 body, Vector3 forward, float deltaTime)
    {
        if (Share == 0 || Terrain.Active.Current is not { } ground) { return; }
        float rise = ground.HeightAt(body + (forward * ahead)) - ground.HeightAt(body - (forward * behind));
        float slope = MathF.Atan2(rise, ahead + behind) * Angles.ToDegrees;
        Lean = MathUtils.LerpByExpDecay(Lean, Math.Clamp(-slope * Share, -Most, Most), rate, deltaTime);
    }
}
