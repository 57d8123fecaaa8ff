/// <summary>Lets dusk fall behind the older generation's menu when its cheerfulness is spent: time for a rest.</summary>
public sealed class MenuBack : Component
{
    public required SceneObject NoCheerfulGradientGO { get; init; }

    protected override void OnStart()
    {
        PlayerBuff.StateChanged += OnChanged;
        PlayerManager_Legacy.LevelChanged += OnChanged;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        // The events tell only of later changes, so the state at the start is read here.
        UpdateState();
    }

    protected override void OnDestroy()
    {
        // The events are static and would keep calling the component after it is gone.
        PlayerBuff.StateChanged -= OnChanged;
        PlayerManager_Legacy.LevelChanged -= OnChanged;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    /// <summary>
    /// Without a CheerfulBuff instance the pattern does not match and the gradient stays hidden, as
    /// it does at the highest level.
    /// </summary>
    private void UpdateState() => NoCheerfulGradientGO.SetActive(CheerfulBuff.Instance is { IsTurnedOn: false } && !PlayerManager_Legacy.Required.IsMaxLevel);

    private void OnChanged(object? sender, EventArgs args) => UpdateState();

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => UpdateState();
}
