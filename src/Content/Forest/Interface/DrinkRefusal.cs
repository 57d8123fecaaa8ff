using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Says over the key for it why a wolf in the water cannot drink just now.</summary>
internal sealed class DrinkRefusal : Component
{
    private Label words = null!;
    private LocalisedLabel why = null!;
    private XORButtonsController uses = null!;

    protected override void OnCreate()
    {
        (words, why) = (SceneObject.Get<Label>(), SceneObject.Get<LocalisedLabel>());
        uses = Transform.Parent!.SceneObject.Get<XORButtonsController>();
    }

    protected override void OnUpdate()
    {
        var wolf = PlayerSpawner_Legacy.Player.OrNull();
        words.Enabled = wolf is { WaterFinder.HasDrinkWater: true, DamageDealer.IsInCombat: false, Drinker: { CanDrink: false, IsDrinking: false } } && !CanDoMore();
        if (!words.Enabled) { return; }
        string term = wolf!.Drinker.IsThirsty ? "Keys/DrinkAshore" : "Keys/NotThirsty";
        if (why.Term != term) { why.Term = term; }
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
