using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Says over the key for it why a wolf in the water cannot drink just now, to whoever presses the key. Who is thirsty hears it unasked.</summary>
internal sealed class DrinkRefusal : Component
{
    private readonly Timer reading = new(4, Timer.StartState.Expired);
    private Label words = null!;
    private LocalisedLabel why = null!;
    private XORButtonsController uses = null!;
    private string lastReason = "";

    protected override void OnCreate()
    {
        (words, why) = (SceneObject.Get<Label>(), SceneObject.Get<LocalisedLabel>());
        uses = Transform.Parent!.SceneObject.Get<XORButtonsController>();
    }

    protected override void OnUpdate()
    {
        var wolf = PlayerSpawner_Legacy.Player.OrNull();
        bool isRefused = wolf is { WaterFinder.HasDrinkWater: true, DamageDealer.IsInCombat: false, Drinker: { CanDrink: false, IsDrinking: false } } && !CanDoMore();
        string reason = !isRefused ? "" : wolf!.Drinker.IsThirsty ? "Keys/DrinkAshore" : "Keys/NotThirsty";
        bool isNews = reason != lastReason && reason == "Keys/DrinkAshore";
        if (isNews || Keys.WentDownUnused(KeyCode.E)) { reading.Restart(); }
        lastReason = reason;
        reading.Tick(Time.Delta);
        words.Enabled = isRefused && !reading.Expired;
        if (words.Enabled && why.Term != reason) { why.Term = reason; }
    }

    /// <summary>The key does something else meanwhile.</summary>
    private bool CanDoMore()
    {
        foreach (var use in uses.XorButtons)
        {
            if (use.IsEnabled) { return true; }
        }
        return false;
    }
}
