/// <summary>
/// Holds the older generation's counters. Those that come and go stay for a while, and leave together.
/// </summary>
public sealed class MainNoticesPanel_Legacy : Component, IInitializableUI
{
    /// <summary>Seconds for which a notice stays that was turned on.</summary>
    public float showTime = 2;

    public bool disappearAltogether = true;

    private List<MainNotice_Legacy> notices = [];

    /// <summary>Nobody has to be waited for.</summary>
    public bool IsDisappearStartSynced => !notices.Exists(static notice => notice is { IsTurnedOn: true, NormalizedShowTime: < 1 });

    public void OnInitializeUI() => notices = SceneObject.FindAllInChildren<MainNotice_Legacy>(inactive: true);
}
