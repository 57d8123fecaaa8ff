/// <summary>The player's creature in the world.</summary>
public sealed class Player : Component
{
    public static event EventHandler? CameraConnected;

    public static event EventHandler? SkinConnected;

    public PlayerModel PlayerModel { get; private set; } = null!;

    public PlayerCamera PersonCamera { get; private set; } = null!;

    /// <summary>The visible body; the skin is placed below it, and the camera follows it.</summary>
    public SceneObject GraphicGo { get; set; } = null!;

    /// <summary>What others hit, and what touches triggers in the world.</summary>
    public SphereCollider Trigger { get; set; } = null!;

    public VFXTarget VfxTarget { get; private set; } = null!;

    public bool IsSkinConnected { get; private set; }

    public void Construct(PlayerModel playerModel, CombatEntityRegistry combatEntityRegistry) => throw new NotImplementedException();

    public void Initialize() => throw new NotImplementedException();

    public void ConnectCamera(PlayerCamera playerCamera) => throw new NotImplementedException();

    public void ConnectSkin(SceneObject skinGo) => throw new NotImplementedException();
}
