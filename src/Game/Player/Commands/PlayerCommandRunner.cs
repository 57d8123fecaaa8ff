/// <summary>Runs what the player is told to do. At most one command is current.</summary>
public abstract class PlayerCommandRunner : Component
{
    public event Action<PlayerCommand>? beforeStartCommandEvent;

    /// <summary>Not told of what is done at once.</summary>
    public event Action<PlayerCommand>? startCommandEvent;

    public event Action<PlayerCommand>? endCommandEvent;

    /// <summary>A finished one stays until the end of the frame.</summary>
    public PlayerCommand? CurCommand { get; private set; }

    public bool HasActiveCommand => CurCommand is not null;

    public bool IsCommandExecuting => CurCommand is { IsExecuting: true };

    /// <summary>The player can do something at all.</summary>
    protected abstract bool CanAct { get; }

    /// <returns>False if the command was refused.</returns>
    public bool ExecuteCommand(PlayerCommand command)
    {
        if (command == CurCommand || !CanAct) { return false; }
        if (CurCommand is { IsExecuting: true } current)
        {
            if ((command.CancelMask & current.Id) == 0) { return false; }
            CancelCommand();
        }

        beforeStartCommandEvent?.Invoke(command);
        CurCommand = command;
        command.Execute();
        if (command.IsExecuting) { startCommandEvent?.Invoke(command); }
        else { CurCommand = null; }
        return true;
    }

    public void CancelCommand()
    {
        if (CurCommand is not { } command) { return; }
        endCommandEvent?.Invoke(command);
        command.Cancel();
    }

    protected void CancelExecutingCommand()
    {
        if (IsCommandExecuting) { CancelCommand(); }
    }

    protected void UpdateCommand()
    {
        if (CurCommand is not { } command) { return; }
        if (command.IsExecuting) { command.Update(Time.Delta); }
        if (command.IsExecuting) { return; }
        endCommandEvent?.Invoke(command);
        CurCommand = null;
    }
}
