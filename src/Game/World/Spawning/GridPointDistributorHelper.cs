/// <summary>Tells developers' code once a frame that it may draw: see <see cref="GizmosUtils"/>.</summary>
public sealed class GridPointDistributorHelper : Singleton<GridPointDistributorHelper>
{
    public event EventHandler? GizmosDraw;

    /// <summary>The one that there is, or a new one.</summary>
    public static GridPointDistributorHelper Create() =>
        Instance ?? new SceneObject(nameof(GridPointDistributorHelper)).Add<GridPointDistributorHelper>();

    protected override void OnLateUpdate() => GizmosDraw?.Invoke(this, EventArgs.Empty);

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
