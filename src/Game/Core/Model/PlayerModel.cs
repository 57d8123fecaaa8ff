/*
 * Gathers the player's separate models in one object, which PlayerModelFactory builds and
 * RootModel holds. The parts are handed in ready-made and do their own work; the only logic here
 * combines satiety with combat to tell whether the next bite goes to food.
 */
using Newtonsoft.Json;

/// <summary>Everything that is known of the player.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class PlayerModel(
    PlayerProgressModel progress,
    FamilyModel family,
    PlayerMovementModel movement,
    PlayerMovementStateProvider movementStateProvider,
    NavigationModel navigation,
    PlayerCharControllerModel charController,
    PlayerCombatModel combat,
    PlayerSatietyModel satiety) : IExternalPanelTarget
{
    [JsonProperty] public readonly PlayerProgressModel progress = progress;
    [JsonProperty] public readonly FamilyModel family = family;
    /// <summary>
    /// This field and the three after it are unmarked, so opt-in serialization leaves them out of
    /// the save.
    /// </summary>
    public readonly PlayerMovementModel movement = movement;
    public readonly PlayerMovementStateProvider movementStateProvider = movementStateProvider;
    public readonly NavigationModel navigation = navigation;
    public readonly PlayerCharControllerModel charController = charController;
    [JsonProperty] public readonly PlayerCombatModel combat = combat;
    [JsonProperty] public readonly PlayerSatietyModel satiety = satiety;

    /// <summary>The key that bites and eats is for the nearest food, and not for somebody.</summary>
    public bool IsMealNext => satiety.CanEat && combat.opponentReason == PlayerOpponent.Reason.Meal;
}
