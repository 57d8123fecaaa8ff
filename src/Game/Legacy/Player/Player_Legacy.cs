/// <summary>The older generation's player.</summary>
public sealed class Player_Legacy : Component
{
    public PlayerSpellController SpellController => SceneObject.Get<PlayerSpellController>();

    public StunController_Legacy StunController => SceneObject.Get<StunController_Legacy>();

    public PlayerWaterFinder WaterFinder => SceneObject.Get<PlayerWaterFinder>();
}
