using Shoalkin.Engine.Interface;

/// <summary>Opens the map, also by the M key.</summary>
public sealed class MapButton : Component
{
    public void OpenMap() => MapWindow.Required.Open();

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.M)) { OpenMap(); }
    }
}
