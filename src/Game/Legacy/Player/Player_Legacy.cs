/// <summary>The older generation's player.</summary>
public sealed class Player_Legacy : Component
{
    public PlayerDamageDealer_Legacy DamageDealer => SceneObject.Get<PlayerDamageDealer_Legacy>();

    public PlayerDamageTaker_Legacy DamageTaker => SceneObject.Get<PlayerDamageTaker_Legacy>();

    public PlayerSpellController SpellController => SceneObject.Get<PlayerSpellController>();

    public PlayerStunController_Legacy StunController => SceneObject.Get<PlayerStunController_Legacy>();

    public PlayerWaterFinder WaterFinder => SceneObject.Get<PlayerWaterFinder>();

    public PlayerDrinker Drinker => SceneObject.Get<PlayerDrinker>();

    public PlayerDigger Digger => SceneObject.Get<PlayerDigger>();

    public PlayerItemPicker Picker => SceneObject.Get<PlayerItemPicker>();

    public PlayerItemFinder ItemFinder => SceneObject.Get<PlayerItemFinder>();

    public PlayerGiftGiver GiftGiver => SceneObject.Get<PlayerGiftGiver>();

    public PlayerChestController ChestController => SceneObject.Get<PlayerChestController>();

    public PlayerSleepController SleepController => SceneObject.Get<PlayerSleepController>();

    public PlayerFlockFeeder_Legacy FlockFeeder => SceneObject.Get<PlayerFlockFeeder_Legacy>();

    public PlayerFamilyCreator_Legacy FamilyCreator => SceneObject.Get<PlayerFamilyCreator_Legacy>();

    public PlayerSecondBreath SecondBreath => SceneObject.Get<PlayerSecondBreath>();
}
