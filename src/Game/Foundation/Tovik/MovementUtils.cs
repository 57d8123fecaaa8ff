namespace Tovik;

public static class MovementUtils
{
    /// <summary>Speeds up or slows down within limits.</summary>
    /// <param name="curSpeed">The speed before and after the frame.</param>
    /// <param name="curFrameSpeed">The mean speed over the frame, to move by.</param>
    /// <param name="deltaTime">Seconds.</param>
    /// <param name="acceleration">Negative to slow down towards the minimum.</param>
    /// <param name="minSpeed">Least speed.</param>
    /// <param name="maxSpeed">Greatest speed.</param>
    public static void CalculateSpeed(
        ref float curSpeed, out float curFrameSpeed, float deltaTime, float acceleration, float minSpeed, float maxSpeed)
    {
        curFrameSpeed = curSpeed;
        if (deltaTime.NearlyEqual(0) || acceleration.NearlyEqual(0)) { return; }

        float start = Clamp(curSpeed, minSpeed, maxSpeed);
        curSpeed = Clamp(start + (deltaTime * acceleration), minSpeed, maxSpeed);
        // Once a limit is reached, the rest of the frame goes by at an even speed.
        float changing = (curSpeed - start) / acceleration;
        curFrameSpeed = ((changing * (start + curSpeed) / 2) + (curSpeed * (deltaTime - changing))) / deltaTime;
    }

    // Unlike the system's own, it puts up with a minimum above the maximum.
    private static float Clamp(float speed, float min, float max) => speed < min ? min : Math.Min(speed, max);
}
