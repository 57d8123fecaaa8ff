using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Tells the beaten why it was not asked whether it wants to get up again.</summary>
/// <param name="reason">On the window that tells of the defeat. It sleeps until then, and hears of nothing.</param>
internal sealed class NoSecondBreath(SceneObject reason) : Component
{
    protected override void OnCreate()
    {
        reason.Get<Label>().Enabled = false;
        PlayerSecondBreath.SecondBreathFailed += OnSecondBreathFailed;
    }

    protected override void OnDestroy() => PlayerSecondBreath.SecondBreathFailed -= OnSecondBreathFailed;

    private void OnSecondBreathFailed(object? sender, EventArgs args)
    {
        var wolf = PlayerSpawner_Legacy.Player!;
        // Whoever did not want to still could. Where there are no elders, nobody has heard of them.
        reason.Get<Label>().Enabled = AdsController.Required.IsInitialized && !wolf.SecondBreath.CanBeActivated;
        reason.Get<LocalisedLabel>().Term = wolf.DamageDealer.IsBossFight() ? "ForestDeath/NoHelpWithStag" : "ForestDeath/NoHelpYet";
        reason.Get<TextParameters>().Set("minutes", $"{AdManager_Legacy.Required.secondBreathCooldown}");
    }
}
