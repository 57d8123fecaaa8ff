namespace Shoalkin.Content;

/// <summary>What the player hears of buttons and of the windows that they open.</summary>
public sealed class InterfaceSounds : Singleton<InterfaceSounds>
{
    private AudioSource source = null!;

    public static void Click() => Instance?.source.PlayOneShot(Sounds.Click);

    protected override void OnSingletonInitialize()
    {
        source = SceneObject.Add(new AudioSource { Group = AudioGroup.Effects, IgnoreListenerPause = true });
        Window.Opened += OnWindowOpened;
    }

    protected override void OnSingletonDestroy() => Window.Opened -= OnWindowOpened;

    private void OnWindowOpened(Window? previous)
    {
        if (HasOwnSound(previous) || HasOwnSound(Window.CurWindow)) { return; }
        bool isWayBack = IsPlay(Window.CurWindow) || (Window.CurWindow is MenuWindow or MenuWindow_Legacy && !IsPlay(previous));
        source.PlayOneShot(isWayBack ? Sounds.Close : Sounds.Open);
    }

    private static bool IsPlay(Window? window) => window is GameWindow or GameWindow_Legacy;

    /// <summary>It opens by itself, for something that is heard anyway.</summary>
    private static bool HasOwnSound(Window? window) => window is null or LoadingWindow or LevelWindow or DeathWindow;
}
