/// <summary>Shows on somebody that a buff of the player has begun.</summary>
public sealed class BuffVFXLauncher : Component
{
    public string buffName = "";

    /// <summary>Also for a buff that was there before this object.</summary>
    public bool playOnStartIfActive;

    private PlayerBuff? playerBuff;

    public required VFXEffect VfxEffect { get; init; }

    /// <summary>The family shows it only if it is allowed to.</summary>
    private bool IsAllowed =>
        VFXManager_Legacy.Required.cheerfulBuffVfxOnFamily || PlayerSpawner_Legacy.Player.OrNull()?.SceneObject == SceneObject;

    protected override void OnStart()
    {
        playerBuff = PlayerManager_Legacy.Required.NameToBuff.GetValueOrDefault(buffName);
        PlayerBuff.StateChanged += OnStateChanged;
        if (playOnStartIfActive) { Show(); }
    }

    protected override void OnDestroy() => PlayerBuff.StateChanged -= OnStateChanged;

    private void Show()
    {
        if (playerBuff is { IsTurnedOn: true } && IsAllowed) { VfxEffect.Play(); }
    }

    private void OnStateChanged(object? sender, EventArgs args)
    {
        if (sender == playerBuff) { Show(); }
    }
}
