/*
 * Starts a cloud save on request, and matches its look to CloudSave.IsReady on every update as
 * well as on the sign-in events of the base class.
 */
using Shoalkin.Engine.Interface;

/// <summary>Saves the game in the cloud. Without one it cannot be seen.</summary>
public sealed class CloudSaveButton : SignStateButton
{
    public required Button Button { get; init; }

    public required CanvasGroup CanvasGroup { get; init; }

    public override void OnInitializeUI()
    {
        base.OnInitializeUI();
        SceneObject.SetActive(true);
    }

    public void SaveToCloud()
    {
        if (CloudSave.IsReady && !SaveManager_Legacy.Required.IsSaving) { SaveManager_Legacy.Required.SaveToCloud(null, withoutGamePause: false, isWish: true); }
    }

    protected override void OnUpdate() => UpdateButtonState();

    protected override void UpdateButtonState()
    {
        Button.Interactable = CloudSave.IsReady;
        // Hidden by alpha while the object stays active, so that OnUpdate can show it again when
        // the cloud becomes ready.
        CanvasGroup.Alpha = Button.Interactable ? 1 : 0;
    }
}
