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

    public delegate void StartCommandDelegate(PlayerCommand command);

    public event StartCommandDelegate? beforeStartCommandEvent;

    /// <summary>Not told of what is done at once.</summary>
    public event StartCommandDelegate? startCommandEvent;

    public event StartCommandDelegate? endCommandEvent;

    public PlayerCommand? CurCommand { get; private set; }

    public bool HasActiveCommand => CurCommand is not null;

    public bool IsCommandExecuting => CurCommand is { IsExecuting: true };

    public void Initialize() => throw new NotImplementedException();

    /// <summary>Says whether the command has begun.</summary>
    public bool ExecuteCommand(PlayerCommand command) => throw new NotImplementedException();

    public void CancelCommand() => throw new NotImplementedException();
}
