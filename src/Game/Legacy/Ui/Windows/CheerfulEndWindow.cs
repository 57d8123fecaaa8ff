using Shoalkin.Engine.Interface;

/// <summary>Tells the older generation's player that it is no longer cheerful. A rest from the game would help.</summary>
public sealed class CheerfulEndWindow : OfferWindow_Legacy<CheerfulEndWindow>
{
    public void ToMenu() => Input.OnToMainMenuPressed();

    protected override void OnWindowInitialize()
    {
        base.OnWindowInitialize();
        PlayerBuff.StateChanged += OnBuffStateChanged;
    }

    protected override void OnWindowDestroy()
    {
        base.OnWindowDestroy();
        PlayerBuff.StateChanged -= OnBuffStateChanged;
    }

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }

    private void OnBuffStateChanged(object? buff, EventArgs args)
    {
        if (buff is not CheerfulBuff cheerfulness) { return; }
        // At the highest level there is nothing left to be cheerful for.
        NeedToBeShown = !cheerfulness.IsTurnedOn && !PlayerManager_Legacy.Required.IsMaxLevel;
        if (cheerfulness.IsTurnedOn && IsOpened) { Back(); }
    }
}
