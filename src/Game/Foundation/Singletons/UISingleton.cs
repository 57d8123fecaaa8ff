/// <summary>A panel of which there is one. The interface initialises it at the start, or whoever asks for it earlier.</summary>
public abstract class UISingleton<T> : Singleton<T>, IInitializableUI where T : UISingleton<T>
{
    void IInitializableUI.OnInitializeUI()
    {
        if (Registered.Exists()) { return; }
        Registered = (T)this;
        InitializeSingleton();
    }
}
