/// <summary>Brings the player into the world at one of its caves, and back there after death.</summary>
public sealed class PlayerSpawner : Singleton<PlayerSpawner>
{
    private const float groundSearchLength = 1000;

    /// <summary>So far below the ground the player has fallen out of the world.</summary>
    private const float fallDepth = 10;

    private PlayerModel playerModel = null!;
    private PlayerFactory playerFactory = null!;
    private PlayerManager playerManager = null!;
    private float lowestHeight = float.NegativeInfinity;

    public static event Action? PlayerSpawned;

    /// <summary>The player is still dead.</summary>
    public static event Action? PlayerRespawning;

    public static event Action? PlayerRespawned;

    public static Player? Player { get; private set; }

    public static bool IsPlayerSpawned => Player.Exists();

    public required Template PlayerTemplate { get; init; }

    public required Template CameraTemplate { get; init; }

    public Transform PlayerParent { get; private set; } = null!;

    private int PlayerLevel => playerModel.progress.level;

    private LayerMask GroundLayerMask => playerManager.movementConfig.colliderLayerMask;

    public void Construct(PlayerModel playerModel, PlayerFactory playerFactory, PlayerManager playerManager)
    {
        this.playerModel = playerModel;
        this.playerFactory = playerFactory;
        this.playerManager = playerManager;
        PlayerParent = new SceneObject("Player").Transform;
        PlayerParent.SiblingIndex = 0;
    }

    public void Spawn()
    {
        if (IsPlayerSpawned) { return; }
        if (Scenes.FindFirst<Player>() is { } placed) { Adopt(placed); }
        else { Create(); }
        if (Terrain.Active.Current is { } terrain) { lowestHeight = terrain.WorldBounds.Min.Y; }
        PlayerSpawned?.Invoke();
    }

    public void Respawn()
    {
        PlayerRespawning?.Invoke();
        Player!.DamageTaker.Revive();
        playerModel.satiety.CurSatiety = playerModel.satiety.maxSatiety;
        playerModel.family.CurHealth = playerModel.family.MaxHealth;
        MovePlayerToSpawnPoint();
        PlayerRespawned?.Invoke();
        SaveManager.Instance.SaveToLocal();
    }

    public void MovePlayerToSpawnPoint()
    {
        var (position, rotation) = GetSpawnTransform(GetSpawnPoint());
        Player!.Movement.Teleport(position, rotation);
        Player.Graphic.UpdateTransformInstantly();
        if (Player.PersonCamera.Enabled) { Player.PersonCamera.Teleport(); }
    }

    /// <summary>In one of the caves for the player's level; without any cave, where the spawner stands.</summary>
    public Transform GetSpawnPoint()
    {
        var caves = Cave.SimpleCaves.FindAll(cave => cave.MinPlayerLevel <= PlayerLevel);
        if (caves.Count == 0) { caves = Cave.SimpleCaves; }
        if (caves.Count > 0) { return caves[Dice.Int(0, caves.Count)].PlayerSpawnPoint.Transform; }
        Log.Error("There is no cave for the player to come from.");
        return Transform;
    }

    /// <summary>The ground below a spawn point, or the point itself where there is none.</summary>
    public (Vector3 Position, Quaternion Rotation) GetSpawnTransform(Transform spawnPoint)
    {
        bool hasGround = Physics.CastRay(spawnPoint.Position, -Vector3.UnitY, groundSearchLength, GroundLayerMask, out var hit);
        return (hasGround ? hit.Point : spawnPoint.Position, spawnPoint.Rotation);
    }

    /// <summary>A game saved while the player was dead goes on with a living one.</summary>
    protected override void OnSingletonInitialize()
    {
        var health = playerModel.combat.damageTaker;
        if (health.CurLifeState == EntityLifeState.Active) { return; }
        health.CurHealth = health.MaxHealth;
        health.CurLifeState = EntityLifeState.Active;
    }

    protected override void OnSingletonDestroy() { }

    protected override void OnUpdate()
    {
        if (IsPlayerSpawned && Player!.Transform.Position.Y < lowestHeight - fallDepth) { MovePlayerToSpawnPoint(); }
    }

    /// <summary>A player that stands in the scene stays where it is.</summary>
    private void Adopt(Player player)
    {
        Player = player;
        player.Initialize();
        var camera = Scenes.FindFirst<PlayerCamera>() ?? throw new InvalidOperationException("The scene has a player, but no camera for it.");
        Connect(camera);
        // It started before there was anybody to follow.
        camera.Teleport();
        player.Transform.SetParent(PlayerParent);
        camera.Transform.SetParent(PlayerParent);
    }

    private void Create()
    {
        var (position, _) = GetSpawnTransform(GetSpawnPoint());
        (Player, var camera) = playerFactory.Create(PlayerTemplate, CameraTemplate, position, Quaternion.Identity, PlayerParent);
        Player.Initialize();
        Connect(camera);
        MovePlayerToSpawnPoint();
    }

    private static void Connect(PlayerCamera camera)
    {
        camera.Body = Player;
        camera.Initialize();
        Player!.ConnectCamera(camera);
    }
}
