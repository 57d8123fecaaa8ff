/// <summary>Rest gives the older generation's player cheerfulness, which pays for extra experience.</summary>
public sealed class CheerfulBuff : PlayerBuff
{
    public FloatPBI cheerfulMax = new(3000, 9000);

    /// <summary>Minutes of rest for all of it.</summary>
    public float cheerfulTimeRec = 300;

    public static event EventHandler? CheerfulRestored;

    public static CheerfulBuff? Instance => Scenes.FindFirst<CheerfulBuff>(inactive: true);

    public float CurCheerful => PlayerManager_Legacy.Instance.curCheerful;

    public float MaxCheerful => cheerfulMax.GetValue(PlayerManager_Legacy.Instance.level);

    /// <summary>Seconds of rest.</summary>
    public float TimeLeftToFullRestore => Math.Max((cheerfulTimeRec * 60) - PlayerManager_Legacy.Instance.curRestTime, 0);

    public override float NormalizedBuffValue => CurCheerful / MaxCheerful;
}
