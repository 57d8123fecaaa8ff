using Shoalkin.Engine.Interface;

/// <summary>Offers one more child to a full family of the older generation, and coins with it.</summary>
public sealed class ExtraChildWindow : WindowSingleton<ExtraChildWindow>
{
    public required Label BonusCoinsText { get; init; }

    public void GetChild()
    {
        Input.OnMakeChildPressed();
        if (IsOpened) { Back(); }
    }

    public void Back() => GameWindow_Legacy.Required.Open();

    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }

    protected override void OnOpen() => BonusCoinsText.Text = $"+{FamilyManager_Legacy.Required.ExtraChildCoins}";

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }
}
