/*
 * Asks AdsController for the placement that the rewarded flag selects, and reads that placement's
 * load state anew each frame, so that the button can be pressed only while it is true.
 */
using Shoalkin.Engine.Interface;

/// <summary>Shows an advertisement, as soon as one is ready.</summary>
public sealed class Cheat_ShowAd : Component
{
    public bool rewarded;

    private Button button = null!;

    public void ShowAd() => AdsController.Required.ShowAd(rewarded);

    protected override void OnStart() => button = SceneObject.Get<Button>();

    protected override void OnUpdate() =>
        button.Interactable = AdsController.Required.AdLoadStates[rewarded ? AdsController.AdPlacement.rewarded : AdsController.AdPlacement.interstitial];
}
