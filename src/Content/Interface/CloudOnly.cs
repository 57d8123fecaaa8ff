namespace Shoalkin.Content;

/// <summary>Takes its object away if the player has no cloud.</summary>
internal sealed class CloudOnly : Component, IInitializableUI
{
    void IInitializableUI.OnInitializeUI() => SceneObject.SetActive(CloudSave.IsReady);
}
