/// <summary>How the older generation's player moves over surfaces that carry a tag.</summary>
/// <param name="Tag">Of their colliders.</param>
/// <param name="AlignMaxAngle">Up to this slope the body lies along the surface, degrees.</param>
/// <param name="SlideAngle">From this slope on the player slides, if it slides at all, degrees.</param>
/// <param name="SlideSpeed">0 where nobody slides.</param>
/// <param name="MovementSlowingPercent">Taken from the speed.</param>
/// <param name="RotationSlowingPercent">Taken from turning.</param>
public sealed record SurfaceTag(
    string Tag,
    float AlignMaxAngle = 0,
    float SlideAngle = 180,
    float SlideSpeed = 0,
    float MovementSlowingPercent = 0,
    float RotationSlowingPercent = 0)
{
    public bool Align => AlignMaxAngle > 0;

    public bool Slide => SlideSpeed > 0;

    /// <summary>Steeper than anything where nobody slides.</summary>
    public float SlideAngleMinimum => Slide ? SlideAngle : 360;
}
