using Shoalkin.Engine.Interface;

/// <summary>Lets developers go where they click on the map's picture.</summary>
public sealed class MapImage : Component
{
    protected override void OnCreate() => SceneObject.Get<PointerArea>().Click += OnClick;

    private static void OnClick(PointerEvent pointer)
    {
        if (DebugManager.Required.DebugMode == DebugManager.Mode.Development) { MapWindow.Required.Teleport(pointer.Position); }
    }
}
