namespace Tovik;

public static class TimeUtils
{
    public const float secToMin = 1 / 60f;
    public const float minToSec = 60;
    public const float minToHour = 60;
    public const float hourToMin = 1 / 60f;

    public enum TimeType
    {
        /// <summary>The local clock on the wall, which its owner may set.</summary>
        System = 0,

        /// <summary>Grows steadily.</summary>
        FromBoot = 1,
    }

    /// <summary>Whole seconds since the year 1, or since the device was switched on.</summary>
    public static long GetDeviceTime(TimeType timeType) => timeType switch
    {
        TimeType.System => DateTime.Now.Ticks / TimeSpan.TicksPerSecond,
        TimeType.FromBoot => Environment.TickCount64 / 1000,
        _ => 0,
    };

    public static void SecondsToHMS(long secondsInput, out int hours, out int minutes, out int seconds)
    {
        hours = (int)(secondsInput / 3600);
        SecondsToMS(secondsInput, out minutes, out seconds);
    }

    /// <summary>Whole hours are left out.</summary>
    public static void SecondsToMS(long secondsInput, out int minutes, out int seconds)
    {
        minutes = (int)(secondsInput / 60 % 60);
        seconds = (int)(secondsInput % 60);
    }

    public static void SecondsToMS(float secondsInput, out int minutes, out int seconds) =>
        SecondsToMS((long)secondsInput, out minutes, out seconds);
}
