/// <summary>Rest gives the older generation's player cheerfulness, which pays for extra experience.</summary>
public sealed class CheerfulBuff : Component
{
    public FloatPBI cheerfulMax = new(3000, 9000);

    /// <summary>Minutes of rest for all of it.</summary>
    public float cheerfulTimeRec = 300;

    public static CheerfulBuff? Instance => Scenes.FindFirst<CheerfulBuff>(inactive: true);
}
