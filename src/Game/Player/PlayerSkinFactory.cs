/// <summary>Dresses the player.</summary>
public sealed class PlayerSkinFactory(Container container, VfxTargetRegistry vfxTargetRegistry, PlayerModel playerModel, SkinManager skinManager)
    : SkinFactory(container, vfxTargetRegistry)
{
    /// <param name="skin">What to wear.</param>
    /// <param name="player">Who wears it.</param>
    /// <param name="curSkin">What was worn so far; the new skin takes its pose.</param>
    public SceneObject Create(Skin skin, Player player, SceneObject? curSkin)
    {
        var skinGo = Create(skin, WearerOf(player), player.GraphicGo, curSkin);
        player.SceneObject.Get<CharacterController>().Radius = skin.navAgentRadius * skinManager.charControllerRadiusMult;
        player.SceneObject.Get<NavObstacle>().Radius = skin.navAgentRadius;
        player.Trigger.Radius = skin.navAgentRadius;
        Align(skinGo, player.Transform.Position.Y);
        player.ConnectSkin(skinGo);
        return skinGo;
    }

    public void Destroy(SceneObject skinGo, Player player) => Destroy(skinGo, WearerOf(player));

    private SkinWearer WearerOf(Player player) =>
        new(player.Trigger, playerModel.combat.damageTaker, playerModel.combat.damageDealer, playerModel.combat.stun);
}
