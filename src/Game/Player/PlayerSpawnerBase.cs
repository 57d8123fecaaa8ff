/// <summary>Brings the player into the world at one of its caves, and back there when it falls out of the world.</summary>
public abstract class PlayerSpawnerBase<TSpawner, TPlayer> : Singleton<TSpawner>
    where TSpawner : PlayerSpawnerBase<TSpawner, TPlayer>
    where TPlayer : Component, IPlayerBody
{
    private const float groundSearchLength = 1000;

    /// <summary>Metres below the ground at which the player has fallen out of the world.</summary>
    private const float fallDepth = 10;

    private PlayerFactory playerFactory = null!;
    private float lowestHeight = float.NegativeInfinity;

    public static event Action? PlayerSpawned;

    public static event Action? PlayerRespawning;

    public static event Action? PlayerRespawned;

    /// <summary>Whoever plays, if anybody does. Only its spawner brings one in.</summary>
    public static TPlayer? Player { get; set; }

    public static bool IsPlayerSpawned => Player.Exists();

    public required Template PlayerTemplate { get; init; }

    public required Template CameraTemplate { get; init; }

    public Transform PlayerParent { get; private set; } = null!;

    protected abstract int PlayerLevel { get; }

    protected abstract LayerMask GroundLayerMask { get; }

    public void Construct(PlayerFactory playerFactory)
    {
        this.playerFactory = playerFactory;
        PlayerParent = new SceneObject("Player").Transform;
        PlayerParent.SiblingIndex = 0;
    }

    public void Spawn()
    {
        using var chance = Dice.Of(this);
        if (IsPlayerSpawned) { return; }
        Bring();
        if (Terrain.Active.Current is { } terrain) { lowestHeight = terrain.WorldBounds.Min.Y; }
        PlayerSpawned?.Invoke();
    }

    public void Respawn()
    {
        using var chance = Dice.Of(this);
        PlayerRespawning?.Invoke();
        Revive();
        MovePlayerToSpawnPoint();
        PlayerRespawned?.Invoke();
        OnRespawned();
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

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    protected override void OnUpdate()
    {
        if (IsPlayerSpawned && Player!.Transform.Position.Y < lowestHeight - fallDepth) { MovePlayerToSpawnPoint(); }
    }

    /// <summary>Sets <see cref="Player"/>.</summary>
    protected virtual void Bring()
    {
        var (position, _) = GetSpawnTransform(GetSpawnPoint());
        (Player, var camera) = playerFactory.Create<TPlayer>(PlayerTemplate, CameraTemplate, position, Quaternion.Identity, PlayerParent);
        Player.Initialize();
        Connect(camera);
        MovePlayerToSpawnPoint();
    }

    protected static void Connect(PlayerCamera camera)
    {
        camera.Body = Player;
        camera.Initialize();
        Player!.ConnectCamera(camera);
    }

    protected abstract void Revive();

    protected virtual void OnRespawned() { }
}
