namespace Shoalkin.Content;

/// <summary>Takes its button away if the settings name no page that it could open.</summary>
internal sealed class PolicyPageButton : Component, IInitializableUI
{
    void IInitializableUI.OnInitializeUI() => SceneObject.SetActive(AdManager.Required.privacyPolicyUrl.Length > 0);
}
