/// <summary>Turns what is pressed into the deeds of the older generation's player, one at a time.</summary>
public sealed class PlayerInputHandler_Legacy : Component, IInitializable
{
    public readonly PlayerAttackCommand_Legacy attackCommand = new();
    public readonly PlayerJumpCommand jumpCommand = new();
    public readonly PlayerPickCommand pickCommand = new();
    public readonly PlayerDropCommand dropCommand = new();
    public readonly PlayerEatCommand_Legacy eatCommand = new();
    public readonly PlayerDrinkCommand drinkCommand = new();
    public readonly PlayerDigCommand digCommand = new();
    public readonly PlayerSleepCommand sleepCommand = new();

    private Player_Legacy player = null!;

    public delegate void StartCommandDelegate(PlayerCommand command);

    public event StartCommandDelegate? beforeStartCommandEvent;

    /// <summary>Not told of what is done at once.</summary>
    public event StartCommandDelegate? startCommandEvent;

    public event StartCommandDelegate? endCommandEvent;

    public PlayerCommand? CurCommand { get; private set; }

    public bool HasActiveCommand => CurCommand is not null;

    public bool IsCommandExecuting => CurCommand is { IsExecuting: true };

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        Input.jumpPressedEvent += OnJumpPressed;
    }

    /// <summary>Says whether the command has begun.</summary>
    public bool ExecuteCommand(PlayerCommand command) => throw new NotImplementedException();

    public void CancelCommand() => throw new NotImplementedException();

    protected override void OnUpdate()
    {
        if (player is null) { return; }
        var stick = Input.MoveInput;
        player.Movement.ApplyMovement(stick.Y, stick.X, 0);
        PlayerManager_Legacy.Instance.speedForwardCurrent = player.Movement.CurForwardMoveSpeed;
    }

    protected override void OnDestroy() => Input.jumpPressedEvent -= OnJumpPressed;

    private void OnJumpPressed() => player.Movement.Jump();
}
