/*
 * Splits seconds into clock parts; the hours that SecondsToMS drops come from SecondsToHMS: 3725
 * gives 1, 2 and 5.
 */
namespace Tovik;

public static class TimeUtils
{
    public static void SecondsToHMS(long secondsInput, out int hours, out int minutes, out int seconds)
    {
        hours = (int)(secondsInput / 3600);
        SecondsToMS(secondsInput, out minutes, out seconds);
    }

    /// <summary>Whole hours are left out.</summary>
    public static void SecondsToMS(long secondsInput, out int minutes, out int seconds)
    {
        // The remainder keeps the sign: -65 gives -1 and -5.
        minutes = (int)(secondsInput / 60 % 60);
        seconds = (int)(secondsInput % 60);
    }
}
