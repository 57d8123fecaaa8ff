/// <summary>Goes on with the game that is saved in the cloud.</summary>
public sealed class CloudLoadButton : Component
{
    public void LoadFromCloud()
    {
        if (CloudSave.IsReady) { SaveManager_Legacy.Required.LoadFromCloud(); }
    }
}
