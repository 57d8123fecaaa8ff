using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Hides its object as long as the player has no cloud: who signs in late gets one in the middle of the game.</summary>
internal sealed class CloudOnly : Component
{
    private CanvasGroup group = null!;

    protected override void OnCreate() => group = SceneObject.Get<CanvasGroup>();

    protected override void OnEnable() => Show();

    protected override void OnUpdate() => Show();

    private void Show()
    {
        bool hasCloud = CloudSave.IsReady;
        (group.Alpha, group.Interactable, group.BlocksPointers) = (hasCloud ? 1 : 0, hasCloud, hasCloud);
    }
}
