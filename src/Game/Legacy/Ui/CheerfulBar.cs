/*
 * Fills the bar from the cheerful buff, at once when the interface is initialised and through
 * SetValue after each gain of experience, and lets go of the static event when it is destroyed.
 */
using Tovik.UI;

/// <summary>How cheerful the older generation's player is.</summary>
public sealed class CheerfulBar : Component, IInitializableUI
{
    public required Bar Bar { get; init; }

    private static CheerfulBuff Buff => CheerfulBuff.Required;

    public void OnInitializeUI()
    {
        PlayerManager_Legacy.GotExperience += OnGotExperience;
        Bar.SetValueInstantly(Buff.CurCheerful, Buff.MaxCheerful);
    }

    protected override void OnDestroy() => PlayerManager_Legacy.GotExperience -= OnGotExperience;

    private void OnGotExperience(object? sender, PlayerManager_Legacy.GotExperienceEventArgs args) => Bar.SetValue(Buff.CurCheerful, Buff.MaxCheerful);
}
