using Shoalkin.Engine.Interface;

/// <summary>Somebody of the older generation on the map. The guide knows by what it stands for.</summary>
public sealed class MapIcon_Legacy : Component, IGuideIdContainer
{
    public event EventHandler? GuideStrIdsChanged;

    /// <summary>Whose kind is known only when it is shown.</summary>
    public Image? Face { get; init; }

    /// <summary>What the ally would like to have.</summary>
    public Image? DemandIcon { get; init; }

    public List<string> GuideStrIds { get; } = [];

    protected override void OnStart() => GuideStrIdsChanged?.Invoke(this, EventArgs.Empty);
}
