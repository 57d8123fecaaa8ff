/// <summary>Brings the player into the sea, and back there after death.</summary>
public sealed class PlayerSpawner : PlayerSpawnerBase<PlayerSpawner, Player>
{
    private PlayerModel playerModel = null!;
    private PlayerManager playerManager = null!;

    protected override int PlayerLevel => playerModel.progress.level;

    protected override LayerMask GroundLayerMask => playerManager.movementConfig.colliderLayerMask;

    public void Construct(PlayerModel playerModel, PlayerManager playerManager) => (this.playerModel, this.playerManager) = (playerModel, playerManager);

    /// <summary>A game saved while the player was dead goes on with a living one, and one that hunger killed is not starving again at once.</summary>
    protected override void OnSingletonInitialize()
    {
        var health = playerModel.combat.damageTaker;
        if (health.IsAlive) { return; }
        health.CurHealth = health.MaxHealth;
        health.CurLifeState = EntityLifeState.Active;
        playerModel.satiety.CurSatiety = playerModel.satiety.maxSatiety;
    }

    /// <summary>A player that stands in the scene stays where it is.</summary>
    protected override void Bring()
    {
        if (Scenes.FindFirst<Player>() is not { } player)
        {
            base.Bring();
            return;
        }
        Player = player;
        player.Initialize();
        var camera = Scenes.FindFirst<PlayerCamera>() ?? throw new InvalidOperationException("The scene has a player, but no camera for it.");
        Connect(camera);
        // It started before there was anybody to follow.
        camera.Teleport();
        player.Transform.SetParent(PlayerParent);
        camera.Transform.SetParent(PlayerParent);
    }

    protected override void Revive()
    {
        Player!.DamageTaker.Revive();
        playerModel.satiety.CurSatiety = playerModel.satiety.maxSatiety;
        playerModel.family.CurHealth = playerModel.family.MaxHealth;
    }

    protected override void OnRespawned() => SaveManager.Required.SaveToLocal();
}
