/// <summary>Chooses at which resolution the game is drawn.</summary>
public sealed class ResolutionSetting : Singleton<ResolutionSetting>
{
    public static event EventHandler? QualityChanged;

    public enum Quality
    {
        Low = 0,
        Medium = 1,
        High = 2,
    }

    public bool CanIncreaseQuality() => throw new NotImplementedException();

    public bool CanDecreaseQuality() => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() => throw new NotImplementedException();
}
