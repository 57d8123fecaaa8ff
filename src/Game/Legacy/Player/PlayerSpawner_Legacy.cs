/// <summary>Brings the older generation's player into the forest. Until then that generation waits.</summary>
public sealed class PlayerSpawner_Legacy : PlayerSpawnerBase<PlayerSpawner_Legacy, Player_Legacy>
{
    protected override int PlayerLevel => PlayerManager_Legacy.Required.level;

    protected override LayerMask GroundLayerMask => PlayerManager_Legacy.Required.ColliderLayerMask;

    protected override void Revive()
    {
        if (!Player!.DamageTaker.IsAlive) { Player.DamageTaker.Respawn(); }
    }
}
